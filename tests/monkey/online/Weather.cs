using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Database.MarqelServer;
using StandIn;

namespace Tests;

/// <summary>
/// The line between one start of the game and the stand-in. Calls fail and lag at random, in fair spells and in storms.
/// Every lag is one of game time: the clock stands while a call is really on the wire, and slows down while the chat waits.
/// So a loaded machine makes the run slower, and at worst adds a time-out of the chat to those that it has to bear anyway.
/// </summary>
sealed class Weather : IDisposable
{
    public const int TimeOutSeconds = 5;

    const int Second = Time.StepsPerSecond;
    const int Minute = 60 * Second;
    const int TimeOut = TimeOutSeconds * Second;
    const int ChatStepMilliseconds = 2;
    const string Chat = "/chat";
    const string Handshake = "/chat/socket/";

    // A server may be at work for longer than the game waits, though not for longer than a connection lives.
    const double LateShare = 0.04;
    const int LongestLate = 45 * Second;

    static readonly double[] FailingShares = [0, 0.05, 0.05, 0.15, 0.15, 0.3, 0.9];

    readonly Diary diary;
    readonly Random chance;
    readonly Lock gate = new();
    readonly Lags lags = new();
    readonly List<(string Path, string Fault)> untold = [];
    readonly Dictionary<string, long> lastSpoiled = [];
    readonly Dictionary<string, (bool IsSpoiled, long Frame)> newest = [];
    double failingShare;
    long frame;
    Task? saving;

    public Weather(FarSide farSide, Diary diary, int seed)
    {
        FarSide = farSide;
        this.diary = diary;
        chance = new(seed);
        failingShare = FailingShares[chance.Next(FailingShares.Length - 1)];
        farSide.MoveOn(chance);
        KeepClocksTogether();
        Server.Connect(TimeOutSeconds);
        Server.Faults.Otherwise = Meet;
    }

    public FarSide FarSide { get; }

    public bool KeepsGameWaiting { get; private set; }

    static bool ChatWaits => QorvChatServerConnector.LastWaitFrame == Time.FrameCount;

    Server Server => FarSide.Server;

    /// <summary>After every step of the game.</summary>
    public void Pass()
    {
        lock (gate)
        {
            frame = Time.FrameCount;
            Change();
        }

        if (frame % Second == 0)
        {
            KeepClocksTogether();
        }

        // Servers ping, and a game that hears nothing for a minute hangs up.
        if (frame % (25 * Second) == 0 && AurikHelper.UserId is { } userId)
        {
            Server.Chat().SendPacket(userId, "2");
        }

        FarSide.Company.Pass();
        lags.Settle(frame);
        KeepsGameWaiting = ChatWaits || lags.HoldsCallSince(frame - TimeOut);
        AwaitDisk();
        if (ChatWaits && !HasSpoiled(Chat, withinSteps: TimeOut))
        {
            Thread.Sleep(ChatStepMilliseconds);
        }
    }

    /// <summary>No step has run for that long.</summary>
    public void PassBy(TimeSpan time)
    {
        lags.Shorten((int)(time.TotalSeconds * Second));
        lags.Settle(frame);
    }

    /// <summary>Whether the error line only reports a failure that was brought on the game just now.</summary>
    /// <remarks>The chat's line runs in real time, so a machine that stalls can fail it too.</remarks>
    public bool Explains(string errorLine) => FailureReports.IsOfUnknownItem(errorLine)
        || FailureReports.IsOfBusyLine(errorLine)
        || FailureReports.ServicesOf(errorLine).Any(service => service == Chat || HasSpoiled(service, Minute));

    /// <summary>The newest call of that path in this start of the game was answered properly.</summary>
    /// <param name="path">The whole one.</param>
    /// <param name="since">The step after which it has to be sent.</param>
    public bool HasAnswered(string path, long since = 0)
    {
        lock (gate)
        {
            return newest.TryGetValue(path, out var call) && !call.IsSpoiled && call.Frame > since;
        }
    }

    // Nothing of this start may reach the server during the next.
    public void Dispose()
    {
        Server.Faults.Otherwise = null;
        lags.Settle(long.MaxValue);
    }

    bool HasSpoiled(string service, int withinSteps)
    {
        lock (gate)
        {
            return lastSpoiled.TryGetValue(service, out var when) && frame - when <= withinSteps;
        }
    }

    object? Meet(string path)
    {
        lock (gate)
        {
            Fault? fault = chance.NextDouble() < failingShare ? Enum.GetValues<Fault>()[chance.Next(5)] : null;
            var isChat = path.StartsWith(Chat);
            var isLate = fault == null && !isChat && chance.NextDouble() < LateShare;
            var lag = isLate ? chance.Next(TimeOut + Second, LongestLate)
                : chance.Next(10) == 0 ? chance.Next(TimeOut - Second)
                : chance.Next(Second / 3);
            newest[path] = (fault != null || isLate, frame);
            if (newest[path].IsSpoiled)
            {
                var service = path[..path.IndexOf('/', 1)];
                lastSpoiled[service] = Math.Max(lastSpoiled.GetValueOrDefault(service), frame + (isLate ? lag : 0));
                untold.Add((path, isLate ? $"an answer after {lag / Second} s" : $"{fault}"));
            }

            // A handshake is the one thing that the game gives up on in real time, so its silence too must end in game time.
            if (isChat && path != Handshake)
            {
                return fault;
            }
            return fault == Fault.Silence
                ? lags.Hold(path, frame, path == Handshake ? TimeOut : Minute / 2, Fault.CutBefore)
                : lags.Hold(path, frame, path == Handshake ? 0 : lag, fault);
        }
    }

    void Change()
    {
        untold.ForEach(call => diary.Count($"fault: {call.Path.Split('/')[1]}", $"    FAULT {call.Fault} on {call.Path}"));
        untold.Clear();
        if (frame % Second != 0)
        {
            return;
        }

        if (chance.Next(failingShare > 0.5 ? 20 : 90) == 0)
        {
            failingShare = FailingShares[chance.Next(FailingShares.Length)];
        }

        if (TeamDBController.Instance.IsSocketConnected && chance.NextDouble() < failingShare / 20)
        {
            diary.Count("dropped socket", "    FAULT the socket drops");
            lastSpoiled[Chat] = frame;
            Server.Faults.DropSockets();
        }
    }

    // A claim waits for the disk under its lock, and the disk too runs in real time. Saves end in their order.
    void AwaitDisk()
    {
        saving?.Wait(TimeSpan.FromMinutes(1));
        var isLocked = ScreenLock.IsLock && !KeepsGameWaiting && !SystemDialog.IsAnyOpen;
        saving = isLocked && frame % Second == 0 ? Preferences.SaveAsync() : null;
    }

    void KeepClocksTogether() => Server.AdvanceClock(Time.Clock.GetUtcNow() - Server.Now);
}
