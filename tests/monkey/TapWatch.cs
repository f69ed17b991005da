namespace Tests;

/// <summary>
/// Fails on a button that looks alive and does nothing, however often it is tapped. Once may have been too soon.
/// </summary>
sealed class TapWatch
{
    const int Patience = Time.StepsPerSecond / 4;
    const int MostInVain = 3;
    const int StepsBetweenLooks = 5;

    readonly Dictionary<string, int> tapsInVain = [];
    string? button;
    int before;
    int steps;

    static int Look()
    {
        var look = new HashCode();
        look.Add(Sight.Front);
        foreach (var thing in World.Root.GetAll<SceneObject>())
        {
            // What moves by itself is no answer: a countdown, a quib that blinks.
            look.Add(thing switch
            {
                Label label => label.Text.Contains(':') ? null : label.Text,
                Sprite sprite => sprite.GetInParents<QuibView>() == null ? sprite.Image : null,
                IconButton icon => $"{icon.Color}",
                _ => thing.Name,
            });
        }

        return look.ToHashCode();
    }

    /// <summary>The back key undoes what the tap began.</summary>
    public void SeeEscape() => button = null;

    /// <summary>Called just before the button is let go.</summary>
    public void SeeTap(TouchArea area)
    {
        // A number may stand at its end, a tab may be open already, a locked level only shivers, and in a level the board may
        // still move.
        var hasToAct = area is (TextButton or IconButton or CloseButton or BadgeFace) && Sight.Front != Sight.Play
            && !area.Name.StartsWith("Required level");
        button = hasToAct ? area.Name : null;
        before = button == null ? 0 : Look();
        steps = 0;
    }

    public void Check()
    {
        if (button == null || ++steps % StepsBetweenLooks != 0)
        {
            return;
        }

        if (ScreenLock.IsLock || !Scene.IsSettled || Look() != before)
        {
            tapsInVain[button] = 0;
            button = null;
        }
        else if (steps >= Patience)
        {
            tapsInVain[button] = tapsInVain.GetValueOrDefault(button) + 1;
            Assert.True(tapsInVain[button] < MostInVain, $"'{button}' of {Sight.Front} takes taps and does nothing.");
            button = null;
        }
    }
}
