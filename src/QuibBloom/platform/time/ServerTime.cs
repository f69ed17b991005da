using QorvModule.TimeUtility.Implements;

namespace QorvModule.TimeUtility;

/// <summary>
/// The time that a server told, carried on by a stopwatch, so turning the device's clock does not move it. Until a server has
/// answered it runs on from the device's time at its first use.
/// </summary>
public sealed class ServerTime : Singleton<ServerTime>
{
    // The watch on the source: failed checks until it counts as gone, and seconds to the next check after each outcome.
    const byte Tries = 5;
    const float AfterFailure = 1;
    const float AfterSuccess = 300;

    const int LastRetry = 3;
    const double RetrySeconds = 1;

    // A source that answers with errors is reachable, so its next check would be a long time off.
    const float AfterFailedFetch = 30;

    // Nobody who adds to such a date leaves the calendar.
    const int LastYear = 9000;

    // A reply that came while the window was minimised is as old as that.
    static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(10);

    DateTime serverDate = WallClock.UtcNow;
    long serverDateSetAt = Time.Clock.GetTimestamp();
    ClockDrift sinceAsked = new();
    int prevCheckerKey = NetworkChecker.NoKey;
    BaseTimeGetter? timeGetter;

    public ServerTime() => SwitchToZintra();

    public delegate void ServerTimeChanged(ServerTimeState state);

    /// <summary>Raised whenever the state is set, also to the value that it had.</summary>
    public static event ServerTimeChanged? onServerTimeStateChangedHandler;

    public ServerTimeState State
    {
        get;
        private set
        {
            field = value;
            foreach (var listener in Delegate.EnumerateInvocationList(onServerTimeStateChangedHandler))
            {
                EngineLog.Guard(listener.Invoke, value);
            }
        }
    }

    /// <summary>The seconds by which the server lets developers travel.</summary>
    public double JumpSec { get; set; }

    public bool IsCheater { get; set; } = Profile.IsEnableCheat;

    public bool IsValidServerTime => State is ServerTimeState.Valid or ServerTimeState.Updating;

    /// <summary>Until the next reply the time may be wrong by as long as the machine has slept.</summary>
    public bool IsInDoubt => sinceAsked.HasHappened;

    public static string GetBundleId() => Servers.AppName;

    /// <returns>A UTC time.</returns>
    public DateTime GetServerTime(bool withoutJump = false)
    {
        var now = serverDate + Time.Clock.GetElapsedTime(serverDateSetAt);
        return IsCheater && IsValidServerTime && !withoutJump ? now.AddSeconds(JumpSec) : now;
    }

    public bool TryGetServerTime(out DateTime time)
    {
        time = GetServerTime();
        return IsValidServerTime;
    }

    public DateTime GetClientTime() => ClientTime.GetClientTime(false);

    public void SwitchToZintra()
    {
        var url = Servers.Url(Servers.TimeHostKey, "/api/time.php");
        Use(url == null ? null : new ZintraTimeGetter(url), headUrl: url);
    }

    [Obsolete("Many networks block NTP; use SwitchToZintra.")]
    public void SwitchToGoogle() =>
        Use(Servers.Url(Servers.NtpHostKey, "", "udp") is { } url ? new GoogleNTPTimeGetter(url) : null);

    public void SwitchToCustomAPI(string? url) => Use(string.IsNullOrEmpty(url) ? null : new CustomTimeGetter(url));

    public void SwitchToFirebaseAPI(string databaseUrl, string? testDBName = null)
    {
        Debugger.Assert(!string.IsNullOrWhiteSpace(databaseUrl), "ServerTime:: use firebaseAPI must need database url!!");
        var query = $"dbUrl={databaseUrl}&bundleId={GetBundleId()}{(testDBName == null ? "" : $"&dbName={testDBName}")}";
        SwitchToCustomAPI(Servers.Url(Servers.CloudTimeHostKey, $"/getTime?{query}"));
    }

    public void NetworkStateChanged(bool reachable)
    {
        if (reachable)
        {
            RunGetServerTime(0);
        }
        else
        {
            State = ServerTimeState.Invalid;
        }
    }

    public void RunGetServerTime(int retryCount) => Fetch(retryCount).Forget();

    void Use(BaseTimeGetter? source, string? headUrl = null)
    {
        NetworkChecker.RemoveChecker(prevCheckerKey);
        timeGetter?.Dispose();
        timeGetter = source;
        if (source != null)
        {
            prevCheckerKey = headUrl == null
                ? NetworkChecker.AddCheckerWithEngineDefault(Tries, AfterFailure, AfterSuccess, NetworkStateChanged)
                : NetworkChecker.AddCheckerWithHttpHead(headUrl, Tries, AfterFailure, AfterSuccess, NetworkStateChanged);
            NetworkChecker.Find(prevCheckerKey)!.Confirmed += () => RunGetServerTime(0);
        }
        else if (State != ServerTimeState.Invalid)
        {
            State = ServerTimeState.Invalid;
        }
    }

    async Task Fetch(int retryCount)
    {
        if (timeGetter is not { } source)
        {
            return;
        }

        State = IsValidServerTime ? ServerTimeState.Updating : ServerTimeState.Receiving;
        Debugger.Verbose("Get ServerTime!");
        var asked = new ClockDrift();
        var (isSuccess, time, jumpSec) = await Ask(source);
        Debugger.Verbose($"Received ServerTime >> {time.ToExactString()}");
        if (isSuccess)
        {
            Debugger.Verbose($"Success! >> {retryCount}");
            serverDateSetAt = Time.Clock.GetTimestamp();
            serverDate = DateTime.SpecifyKind(time, DateTimeKind.Utc);
            sinceAsked = asked;
            State = ServerTimeState.Valid;
            JumpSec = jumpSec;
            return;
        }

        Debugger.Verbose($"Fail! >> {retryCount}");
        if (retryCount < LastRetry)
        {
            await Frame.Delay(RetrySeconds);
            RunGetServerTime(retryCount + 1);
        }
        else
        {
            State = ServerTimeState.Invalid;
            NetworkChecker.Find(prevCheckerKey)?.CheckWithin(AfterFailedFetch);
        }
    }

    // A reply that makes no sense is one more failure: if it ended the fetch, the clock would be receiving for ever.
    static async Task<(bool isSuccess, DateTime time, float jumpSec)> Ask(BaseTimeGetter source)
    {
        try
        {
            var askedAt = Time.Clock.GetTimestamp();
            var reply = await source.GetTime();
            return reply.time.Year < LastYear && Time.Clock.GetElapsedTime(askedAt) < LongestWait ? reply : default;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Debugger.Warning($"The time could not be read: {error.Message}");
            return default;
        }
    }
}
