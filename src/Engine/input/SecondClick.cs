namespace Engine;

/// <summary>
/// Players click twice, and click on while they wait. What has only just come under the finger must not be hit by that, so for a
/// moment a press at the place of the last one reaches only what lay there then.
/// </summary>
public static class SecondClick
{
    const double Seconds = 0.35;

    /// <summary>Small, since a quick hand may already be at the next button.</summary>
    const float Reach = 0.4f;

    static Vector2 place;
    static (object? Subject, string? Name) known;
    static double end;
    static bool hasCome;

    /// <summary>
    /// For changes that come by themselves: what the player points at now counts as pressed, so a click that is already on its
    /// way does not hit what takes its place.
    /// </summary>
    public static void Expect()
    {
        if (!IsDueAt(Input.Pointer))
        {
            Remember(Input.Pointer);
        }
    }

    /// <summary>Whether a press at this point would be ignored now.</summary>
    internal static bool IsDueAt(Vector2 point) => Time.UnscaledNow < end && Vector2.Distance(point, place) < Reach
        && ThingAt(point) != known && ThingAt(place) != known;

    /// <summary>Hears of every press. True for one that must reach nothing.</summary>
    internal static bool Take(Vector2 point)
    {
        if (!IsDueAt(point))
        {
            Remember(point);
            return false;
        }

        // Once only, or someone who hammers on would never get through.
        if (!hasCome)
        {
            hasCome = true;
            end = Time.UnscaledNow + Seconds;
        }

        return true;
    }

    /// <summary>A click acts when it is let go. After a drag, the next press is no second click.</summary>
    internal static void EndPress(bool isDrag)
    {
        if (isDrag)
        {
            end = 0;
        }
        else if (!hasCome)
        {
            end = Time.UnscaledNow + Seconds;
        }
    }

    static void Remember(Vector2 point)
    {
        // A button may be locked for a moment and still be seen: whoever presses there means it.
        var thing = ThingAt(point);
        if (thing != default || Vector2.Distance(point, place) >= Reach)
        {
            known = thing;
        }

        place = point;
        end = Time.UnscaledNow + Seconds;
        hasCome = false;
    }

    // What takes no tap yet is not there yet.
    static (object? Subject, string? Name) ThingAt(Vector2 point) =>
        Input.AreaAt(point) is { Interactable: true } area ? (SubjectOf(area) ?? area, area.Name) : default;

    static object? SubjectOf(SceneObject? node)
    {
        while (node is { Subject: null })
        {
            node = node.Parent;
        }

        return node?.Subject;
    }
}
