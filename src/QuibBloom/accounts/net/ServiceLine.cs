namespace QuibBloom;

/// <summary>
/// The order of what one service is sent. A request that changes something is not over when its time is out: the server may
/// still carry it out. Until its answer comes or its connection ends, nothing else is sent, which might overtake it or be told
/// what is about to change. That holds for the next start too, when the game has ended over a request.
/// </summary>
public sealed class ServiceLine
{
    const string KeyPrefix = "SERVICE_LINE_BUSY_UNTIL_";

    /// <summary>A line that has died unheard must not keep the service from the player for longer.</summary>
    static readonly TimeSpan longest = TimeSpan.FromMinutes(1);

    readonly List<HttpTransfer> changes = [];
    int lateCount;

    /// <param name="service">Its name in the preferences; none for a service that may be asked at once after a restart.</param>
    public ServiceLine(string? service = null)
    {
        if (service != null)
        {
            var key = KeyPrefix + service;
            Occupy(key).Forget();
            Application.Quitting += () => Remember(key);
        }
    }

    /// <summary>The server may still be at work on a request that was given up here.</summary>
    public bool IsBusy => lateCount > 0;

    /// <summary>Ends when the server can be asked what came of it.</summary>
    public Task Ended => IsBusy ? Frame.Until(() => !IsBusy) : Task.CompletedTask;

    /// <returns>Whether a request may be sent now.</returns>
    internal async Task<bool> WaitForTurn(Func<bool> isTimeUp)
    {
        // Also with no time left this takes a frame, or somebody who asks until there is an answer would stop the game.
        if (IsBusy || isTimeUp())
        {
            await Frame.Until(() => !IsBusy || isTimeUp());
        }

        return !IsBusy && !isTimeUp();
    }

    /// <summary>For each request that changes something, when it is sent.</summary>
    internal void Note(HttpTransfer change)
    {
        changes.RemoveAll(earlier => earlier.IsDone);
        changes.Add(change);
    }

    /// <summary>Keeps the line for a request that nobody waits for any longer.</summary>
    internal async Task Follow(HttpTransfer late)
    {
        lateCount++;
        try
        {
            var limit = Wait.RealSeconds(longest.TotalSeconds);
            await Frame.Until(() => late.IsDone || limit.IsDone);
        }
        finally
        {
            late.Abort();
            lateCount--;
        }
    }

    // What has been sat out is forgotten: by a clock that is set back, it would seem to lie ahead again.
    async Task Occupy(string key)
    {
        var span = StoredDate.Read(key, longest) - DeviceTimeController.Instance.Now;
        if (span > TimeSpan.Zero)
        {
            lateCount++;
            await Frame.DelayReal(span.TotalSeconds);
            lateCount--;
        }

        Preferences.DeleteKey(key);
    }

    void Remember(string key)
    {
        if (changes.Exists(change => !change.IsDone))
        {
            StoredDate.Write(key, DeviceTimeController.Instance.Now + longest);
            Preferences.Save();
        }
    }
}
