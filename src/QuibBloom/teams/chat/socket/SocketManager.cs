namespace QorvPlatform.Tessar.Database.MarqelServer;

/// <summary>Keeps a Socket.IO connection up from <see cref="Open"/> to <see cref="Close"/>. Main thread only.</summary>
sealed class SocketManager(Uri endpoint, float timeoutSec)
{
    /// <summary>Servers ping every 25 seconds or so. A line that has died quietly shows in no other way.</summary>
    public const float SilenceSeconds = 60;

    const float FirstPauseSeconds = 0.25f;
    const float LongestPauseSeconds = 5;

    readonly Dictionary<string, Action<string>> handlers = [];
    readonly CancellationTokenSource closed = new();
    ISocketLink? link;

    /// <summary>A run that has to repeat is connected in memory, on the main thread.</summary>
    internal static Func<Uri, TimeSpan, ISocketLink> Dial { get; set; } =
        static (endpoint, timeout) => new SocketLink(endpoint, timeout);

    /// <summary>With the server's id of the connection; again after every reconnection.</summary>
    public event Action<string>? Connected;

    public event Action? Disconnected;

    public event Action<SocketError>? Failed;

    public bool IsOpen { get; private set; }

    /// <param name="name">The event.</param>
    /// <param name="handler">Gets the packet: the JSON array of the name and the arguments.</param>
    public void On(string name, Action<string> handler) => handlers[name] = handler;

    public void Open() => KeepOpen().Forget();

    public void Close()
    {
        closed.Cancel();
        Drop();
    }

    /// <summary>Gives up the present line; a new one follows.</summary>
    public void Drop()
    {
        Application.Idling -= HandOn;
        Application.QuitRequested -= HandOn;
        link?.Close();
        if (IsOpen)
        {
            IsOpen = false;
            EngineLog.Guard(Disconnected);
        }
    }

    /// <summary>Can be false a step before <see cref="IsOpen"/>, which waits until the last events are handed on.</summary>
    public bool TryEmit(string name, object payload) => IsOpen && link!.Send(name, JsonDotNetParser.WriteArgument(payload));

    async Task KeepOpen()
    {
        for (var pause = FirstPauseSeconds; ; pause = Math.Min(pause * 2, LongestPauseSeconds))
        {
            var current = link = Dial(endpoint, TimeSpan.FromSeconds(Math.Max(timeoutSec, 1)));
            await Frame.Until(() => current.Sid != null || current.HasEnded, closed.Token);
            if (current is { Sid: { } sid, HasEnded: false })
            {
                pause = FirstPauseSeconds;
                IsOpen = true;
                EngineLog.Guard(Connected, sid);

                // For the server all of it is delivered, also what comes while no step runs, or just before the window closes.
                Application.Idling += HandOn;
                Application.QuitRequested += HandOn;
                await Listen(current);
            }

            Drop();
            if (current.Error is { } error)
            {
                EngineLog.Guard(Failed, error);
            }

            await Frame.DelayReal(pause, closed.Token);
        }
    }

    void HandOn()
    {
        while (IsOpen && link!.TryReceive(out var arrived))
        {
            EngineLog.Guard(handlers.GetValueOrDefault(arrived.Name), arrived.Packet);
        }
    }

    async Task Listen(ISocketLink current)
    {
        var signs = current.SignsOfLife;
        var heardAt = Time.UnscaledNow;
        while (IsOpen && Time.UnscaledNow - heardAt < SilenceSeconds)
        {
            // Read first, so that what came just before the end is still handed on: it may be a life.
            var hasEnded = current.HasEnded;
            HandOn();
            if (hasEnded)
            {
                return;
            }

            if (signs != current.SignsOfLife)
            {
                signs = current.SignsOfLife;
                heardAt = Time.UnscaledNow;
            }

            await Frame.Next(closed.Token);
        }
    }
}
