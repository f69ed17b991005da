namespace QorvPlatform.Tessar.Database.MarqelServer;

/// <summary>
/// The game's one connection to the team chat. Once opened it comes back by itself until it is closed.
/// Everything here, the events too, happens on the main thread, and only <see cref="Init"/> throws.
/// </summary>
static partial class QorvChatServerConnector
{
    const string Tag = "QorvChatServerConnector :: ";

    static readonly float TimeoutSec = TessarConfig.TimeOutSecond;

    /// <summary>The teams whose rooms were entered on this connection, or will be as soon as it stands.</summary>
    static readonly Dictionary<string, Task<bool>> EnteredTeamList = [];

    static SocketManager? socketManager;
    static Tessar? tessar;
    static bool registered;
    static string? cachedChatLogTeamId = "";
    static string? loggedTeamId = "";
    static bool _connecting;
    static bool _disconnecting;

    public static event SocketStatusEventHandler? SocketStatusChanged;

    public static bool Initialized { get; private set; }

    public static bool Connected => socketManager is { IsOpen: true };

    public static void Init(Tessar? tessar)
    {
        if (tessar == null)
        {
            Debugger.Verbose($"{Tag}Init failed, tessar is null");
            throw new ArgumentException("tessar is null");
        }

        Debugger.Verbose($"{Tag}Init ChatServerURL : {TessarConfig.ChatUrl}");
        QorvChatServerConnector.tessar = tessar;
        Initialized = true;
    }

    /// <summary>After a time-out the tries go on, and <see cref="SocketStatusChanged"/> tells when one succeeds.</summary>
    public static async Task<bool> ConnectAsync()
    {
        if (Connected)
        {
            Debugger.Verbose($"{Tag}ConnectAsync : passed, already connected");
            return true;
        }

        if (_connecting)
        {
            Debugger.Warning($"{Tag}ConnectAsync : cancelled, already connecting");
            return false;
        }

        _connecting = true;
        try
        {
            InitSocketIO();
            var manager = socketManager;
            await WaitUntil(() => manager == null || manager != socketManager || Connected);
            return Connected;
        }
        catch (Exception error)
        {
            Debugger.Error($"{Tag}ConnectAsync, error : {error}");
            return false;
        }
        finally
        {
            _connecting = false;
        }
    }

    public static Task<bool> DisconnectAsync()
    {
        if (socketManager == null)
        {
            Debugger.Verbose($"{Tag}DisconnectAsync : passed, already disconnected");
            return Task.FromResult(true);
        }

        if (_disconnecting)
        {
            Debugger.Warning($"{Tag}DisconnectAsync : cancelled, already disconnecting");
            return Task.FromResult(false);
        }

        _disconnecting = true;
        try
        {
            DisposeSocketIO();
            return Task.FromResult(true);
        }
        catch (Exception error)
        {
            Debugger.Error($"{Tag}DisconnectAsync, error : {error}");
            return Task.FromResult(false);
        }
        finally
        {
            _disconnecting = false;
        }
    }

    public static void ClearAllCache()
    {
        registered = false;
        ClearTeamChatCache();
    }

    public static void ClearTeamChatCache()
    {
        ForgetChatLog();
        EnteredTeamList.Clear();
    }

    /// <summary>The log may be asked for again.</summary>
    public static void ForgetChatLog()
    {
        cachedChatLogTeamId = "";
        loggedTeamId = "";
    }

    /// <summary>The team's log has come on this connection, and with it all that went out before.</summary>
    public static bool HasChatLog(string? teamId) => registered && !string.IsNullOrEmpty(teamId) && loggedTeamId == teamId;

    public static bool HasEntered(string teamId) =>
        registered && EnteredTeamList.GetValueOrDefault(teamId) is { IsCompletedSuccessfully: true, Result: true };

    static void InitSocketIO()
    {
        if (!Initialized)
        {
            throw new InvalidOperationException("InitSocketIO must be called after Init");
        }

        if (socketManager != null)
        {
            Debugger.Warning($"{Tag}InitSocketIO socketManager is not null");
            return;
        }

        if (string.IsNullOrEmpty(tessar?.MyUserId))
        {
            throw new InvalidOperationException("InitSocketIO UserId is null or empty");
        }

        if (string.IsNullOrWhiteSpace(TessarConfig.ChatUrl))
        {
            return;
        }

        var endpoint = new Uri(TessarConfig.ChatUrl + "/socket/");
        if (!Servers.MayReach(endpoint.IdnHost))
        {
            throw new InvalidOperationException($"InitSocketIO may not reach {endpoint.Host}");
        }

        // Nobody may have been listening when the last connection closed.
        ClearAllCache();
        socketManager = new SocketManager(endpoint, TimeoutSec);
        Subscribe(socketManager);
        socketManager.Open();
    }

    static void DisposeSocketIO()
    {
        socketManager?.Close();
        socketManager = null;
    }

    // In frames, so that time in which the game stood still is not held against the server.
    static async Task WaitUntil(Func<bool> condition)
    {
        var end = Time.UnscaledNow + TimeoutSec;
        while (!condition())
        {
            if (Time.UnscaledNow >= end)
            {
                throw new TimeoutException($"No answer in {TimeoutSec} seconds");
            }

            await Frame.Next();
        }
    }
}
