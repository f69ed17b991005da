using QorvPlatform.Tessar;
using StandIn;

namespace Tests;

/// <summary>
/// The line between one start of the game and the stand-in. Calls and chat events fail and lag at random, in fair spells and in
/// storms. What befalls one follows from the seed, its path and how many of that path came before.
/// </summary>
sealed class Weather : IDisposable
{
    public const int TimeOutSeconds = 5;

    const int Second = Time.StepsPerSecond;
    const int Minute = 60 * Second;
    const int TimeOut = TimeOutSeconds * Second;
    const string Chat = "/chat";
    const string Handshake = "/chat/socket/";

    // A server may be at work for longer than the game waits, though not for longer than a connection lives.
    const double LateShare = 0.04;
    const int LongestLate = 45 * Second;

    static readonly double[] FailingShares = [0, 0.05, 0.05, 0.15, 0.15, 0.3, 0.9];

    readonly Diary diary;
    readonly int seed;
    readonly Random chance;
    readonly MemoryLine line;
    readonly Dictionary<string, int> counts = [];
    readonly Dictionary<string, long> lastSpoiled = [];
    readonly Dictionary<string, (bool IsSpoiled, long Frame)> newest = [];
    double failingShare;
    int lockedSteps;

    public Weather(FarSide farSide, Diary diary, int seed)
    {
        FarSide = farSide;
        this.diary = diary;
        this.seed = seed;
        chance = new(seed);
        failingShare = FailingShares[chance.Next(FailingShares.Length - 1)];
        farSide.Now = Time.Clock.GetUtcNow();
        farSide.MoveOn(chance);
        farSide.Server.Connect(TimeOutSeconds);
        line = new(farSide.Server, Meet, entry => diary.Write($"    LINE {entry}"));
        line.Connect();
    }

    public FarSide FarSide { get; }

    /// <summary>After every step of the game.</summary>
    public void Pass()
    {
        FarSide.Now = Time.Clock.GetUtcNow();
        if (Time.FrameCount % Second == 0)
        {
            Change();
        }

        // Servers ping, and a game that hears nothing for a minute hangs up.
        if (Time.FrameCount % (25 * Second) == 0 && AurikHelper.UserId is { } userId)
        {
            FarSide.Server.Chat().SendPacket(userId, "2");
        }

        FarSide.Deliveries.Look();
        line.Pass();
        FarSide.Company.Pass();
        lockedSteps = ScreenLock.IsLock ? lockedSteps + 1 : 0;
        LastCut = lockedSteps >= TimeOut - Second ? Time.FrameCount : LastCut;
    }

    /// <summary>No step has run for that long.</summary>
    public void PassBy(TimeSpan time) => line.PassBy((int)(time.TotalSeconds * Second));

    /// <summary>
    /// Whether the error line only reports a failure that was brought on the game just now. A tap has only so much time, which several
    /// good answers can use up.
    /// </summary>
    public bool Explains(string errorLine) => FailureReports.IsOfUnknownItem(errorLine)
        || FailureReports.IsOfBusyLine(errorLine)
        || FailureReports.ServicesOf(errorLine).Any(service => HasSpoiled(service, Minute) || Time.FrameCount - LastCut < Second);

    /// <summary>The newest call of that path in this start of the game was answered properly.</summary>
    /// <param name="path">The whole one.</param>
    /// <param name="since">The step after which it has to be sent.</param>
    public bool HasAnswered(string path, long since = 0) =>
        newest.TryGetValue(path, out var call) && !call.IsSpoiled && call.Frame > since;

    /// <summary>The step in which the newest failure of that service is over.</summary>
    public long LastSpoiled(string service) => lastSpoiled.GetValueOrDefault(service);

    /// <summary>When a tap last ran into its time-out. Whatever it had asked for until then was in vain.</summary>
    public long LastCut { get; private set; }

    public void Dispose() => line.End();

    bool HasSpoiled(string service, int withinSteps) =>
        lastSpoiled.TryGetValue(service, out var when) && Time.FrameCount - when <= withinSteps;

    (Fault? Fault, int Lag) Meet(string path)
    {
        var count = counts[path] = counts.GetValueOrDefault(path) + 1;
        var dice = new Random(path.Aggregate(seed + count, static (hash, letter) => unchecked(hash * 31 + letter)));
        Fault? fault = dice.NextDouble() < failingShare ? Enum.GetValues<Fault>()[dice.Next(5)] : null;
        var isChat = path.StartsWith(Chat, StringComparison.Ordinal);
        var isLate = fault == null && !isChat && dice.NextDouble() < LateShare;
        var lag = fault == Fault.Silence ? path == Handshake ? TimeOut : isChat ? 0 : Minute / 2
            : isLate ? dice.Next(TimeOut + Second, LongestLate)
            : dice.Next(10) == 0 ? dice.Next(isChat ? Second : TimeOut - Second)
            : dice.Next(Second / 3);
        newest[path] = (fault != null || isLate, Time.FrameCount);
        if (newest[path].IsSpoiled)
        {
            var service = path[..path.IndexOf('/', 1)];
            var over = Time.FrameCount + (isLate ? lag : Math.Min(lag, TimeOut));
            lastSpoiled[service] = Math.Max(lastSpoiled.GetValueOrDefault(service), over);
            diary.Count($"fault: {service[1..]}", $"    FAULT {(isLate ? $"an answer after {lag / Second} s" : fault)} on {path}");
        }

        return (fault, lag);
    }

    void Change()
    {
        if (chance.Next(failingShare > 0.5 ? 20 : 90) == 0)
        {
            failingShare = FailingShares[chance.Next(FailingShares.Length)];
        }

        if (TeamDBController.Instance.IsSocketConnected && chance.NextDouble() < failingShare / 20)
        {
            diary.Count("dropped socket", "    FAULT the socket drops");
            lastSpoiled[Chat] = Time.FrameCount;
            line.DropSockets();
        }
    }
}
