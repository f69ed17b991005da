namespace Engine;

/// <summary>All running tweens, reached by id, by target or together. Main thread only.</summary>
public static class Tweens
{
    // Callbacks start and end tweens while this list is walked. So it is only ever appended to, each walk stops at
    // the length that it began with, and ended tweens are swept out after the frame's step.
    static readonly List<Tween> running = [];

    public static bool IsPlaying(string id)
    {
        foreach (var tween in running)
        {
            if (tween.Name == id && !tween.IsStep && tween.IsPlaying)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Kills without completing, and answers how many had that id.</summary>
    public static int Kill(string id) => Each(id, static tween => tween.Kill());

    /// <inheritdoc cref="Tween.Complete"/>
    public static int Complete(string id, bool innerCallbacks = false) =>
        Each(id, innerCallbacks ? static tween => tween.Complete(true) : static tween => tween.Complete());

    public static int Pause(string id) => Each(id, static tween => tween.Pause());

    public static int Resume(string id) => Each(id, static tween => tween.Resume());

    /// <summary>Kills every tween of a target, its steps inside sequences too.</summary>
    public static void KillOf(object target)
    {
        for (int i = 0, count = running.Count; i < count; i++)
        {
            running[i].KillFor(target);
        }
    }

    /// <summary>Holds the tweens that exist now. Later ones play, so whatever covers the game can still move.</summary>
    public static void PauseAll() => Each(null, static tween => tween.IsHeld = true);

    /// <summary>Undoes <see cref="PauseAll"/>. A tween that was paused on its own stays paused.</summary>
    public static void ResumeAll() => Each(null, static tween => tween.IsHeld = false);

    internal static void Add(Tween tween) => running.Add(tween);

    internal static void Update()
    {
        Each(null, static tween => tween.Advance());
        running.RemoveAll(static tween => tween.IsDone || tween.IsStep);
    }

    static int Each(string? id, Action<Tween> act)
    {
        int found = 0;
        for (int i = 0, count = running.Count; i < count; i++)
        {
            var tween = running[i];
            if (!tween.IsDone && !tween.IsStep && (id == null || tween.Name == id))
            {
                found++;
                act(tween);
            }
        }

        return found;
    }
}
