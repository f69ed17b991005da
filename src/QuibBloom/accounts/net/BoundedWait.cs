namespace QuibBloom;

/// <summary>Waits for what may never come, and before a locked screen no longer than the player's <see cref="PlayerWait"/>.</summary>
static class BoundedWait
{
    const int Limit = 15;

    /// <returns>Whether it holds.</returns>
    public static async Task<bool> Until(Func<bool> condition, float timeOutSec)
    {
        var player = PlayerWait.Current;
        if (!condition())
        {
            await Frame.Until(() => condition() || player?.IsOver(timeOutSec) == true);
        }

        return condition();
    }

    /// <summary>The work goes on behind the screen when the player's time for it is out.</summary>
    public static async Task For(Task work, float timeOutSec)
    {
        if (PlayerWait.Current == null || await Until(() => work.IsCompleted, timeOutSec))
        {
            await work;
        }
    }

    /// <summary>For another service that may never get ready: fifteen looks, a second apart.</summary>
    public static async Task<bool> Until(Func<bool> isReady, float timeOutSec, string logName, string timeoutLine)
    {
        Debugger.Verbose(logName);
        var player = PlayerWait.Current;
        for (var waits = 0; waits < Limit; waits++)
        {
            if (isReady())
            {
                Debugger.Verbose($"{logName} : wait complete");
                return true;
            }

            if (player?.IsOver(timeOutSec) == true)
            {
                break;
            }

            Debugger.Verbose($"{logName} : wait ..");
            await Frame.Delay(1);
        }

        Debugger.Verbose(timeoutLine);
        return false;
    }
}
