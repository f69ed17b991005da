namespace QorvPlatform;

/// <summary>Work for later that belongs to no scene object and so outlives scene changes.</summary>
public static class TaskManager
{
    /// <summary>With a count of 0 the action runs within this call.</summary>
    public static void DoNextFrame(Action act, int yieldCount = 1) => StartRoutine(AfterFrames(act, yieldCount));

    /// <summary>The seconds are scaled game time.</summary>
    public static void DoSecondsAfter(Action act, float sec) => StartRoutine(AfterSeconds(act, sec));

    public static Routine? StartRoutine(IEnumerator routine) => TaskRunner.Instance.Run(routine);

    /// <summary>Runs the action now on the main thread, and at the next frame when called from any other.</summary>
    public static void ExecuteOnMainThread(Action? act)
    {
        if (Frame.IsMainThread)
        {
            act?.Invoke();
        }
        else if (act != null)
        {
            TaskComponent.Enqueue(act);
        }
    }

    static IEnumerator AfterFrames(Action act, int frames)
    {
        for (var i = 0; i < frames; i++)
        {
            yield return null;
        }

        act();
    }

    static IEnumerator AfterSeconds(Action act, float seconds)
    {
        yield return Wait.Seconds(seconds);
        act();
    }
}
