namespace QuibBloom;

/// <summary>
/// The order of what one service is sent. A request that changes something is not over when its time is out: the server may
/// still carry it out. Until its answer comes or its connection ends, nothing else is sent, which might overtake it or be told
/// what is about to change.
/// </summary>
public sealed class ServiceLine
{
    /// <summary>A line that has died unheard must not keep the service from the player for longer.</summary>
    const float LongestSeconds = 60;

    int lateCount;

    /// <summary>The server may still be at work on a request that was given up here.</summary>
    public bool IsBusy => lateCount > 0;

    /// <summary>Ends when the server can be asked what came of it.</summary>
    public Task Ended => IsBusy ? Frame.Until(() => !IsBusy) : Task.CompletedTask;

    /// <returns>Whether a request may be sent now. Whoever waits for an answer waits no longer than that for its turn.</returns>
    internal async Task<bool> WaitForTurn(float seconds)
    {
        if (IsBusy)
        {
            var limit = Wait.RealSeconds(seconds);
            await Frame.Until(() => !IsBusy || limit.IsDone);
        }

        return !IsBusy;
    }

    /// <summary>Keeps the line for a request that nobody waits for any longer.</summary>
    internal async Task Follow(HttpTransfer late)
    {
        lateCount++;
        try
        {
            var limit = Wait.RealSeconds(LongestSeconds);
            await Frame.Until(() => late.IsDone || limit.IsDone);
        }
        finally
        {
            late.Abort();
            lateCount--;
        }
    }
}
