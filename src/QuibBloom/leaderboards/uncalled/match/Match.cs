namespace Zintra.MultiPlayer;

/// <summary>A real-time match of two players, over whichever implementation is active. Without one it cannot be opened.</summary>
public static class Match
{
    static MatchImplBase? impl;

    public static event Action<object?>? OnSend;
    public static event Action<object?>? OnRecv;
    public static event Action<object?>? OnFin;

    /// <summary>With true when the opponent is the cause.</summary>
    public static event Action<bool>? OnClose;

    public static User? Me { get; set; }

    public static User? Opponent { get; set; }

    /// <summary>The one of the two who decides how a round has ended.</summary>
    public static bool IsMaster { get; set; }

    public static int gameVariant { get; private set; }

    public static string? TypeName => impl?.GetType().FullName;

    public static bool IsOpen => MatchImplBase.State > MatchImplBase.STATE.OPEN;

    public static void SetActive(MatchImplBase active)
    {
        Debugger.Verbose($"Match.SetActive : {active.GetType().FullName}");
        impl?.OnRecv -= ForwardRecv;
        impl?.OnFin -= ForwardFin;
        impl?.OnClose -= ForwardClose;
        impl = active;
        impl.OnRecv += ForwardRecv;
        impl.OnFin += ForwardFin;
        impl.OnClose += ForwardClose;
    }

    public static void Open(int gameVariant, Action<bool>? callback)
    {
        Match.gameVariant = gameVariant;
        if (impl == null)
        {
            callback?.Invoke(false);
        }

        impl?.Open(gameVariant, callback);
    }

    /// <summary>The callback comes when both are ready, with the opponent and their message.</summary>
    public static void Ready(object? userData, object? pkt, Action<User, object?>? callback) =>
        impl?.Ready(userData, pkt, callback);

    public static void Send(object? msg)
    {
        impl?.Send(msg);
        OnSend?.Invoke(msg);
    }

    /// <summary>Both players end with the message that reaches the master first.</summary>
    public static void Fin(object? pkt) => impl?.Fin(pkt);

    /// <summary>The callback comes when both have answered, with true for two yeses.</summary>
    public static void ReMatch(bool answer, Action<bool>? callback) => impl?.ReMatch(answer, callback);

    public static void Close(bool opponent) => impl?.Close(opponent);

    public static void InitUser()
    {
        foreach (var user in (User?[])[Me, Opponent])
        {
            user?.ready = false;
            user?.rematchAnswer = User.NotAnswered;
        }
    }

    static void ForwardRecv(object? msg) => OnRecv?.Invoke(msg);

    static void ForwardFin(object? msg) => OnFin?.Invoke(msg);

    static void ForwardClose(bool opponent) => OnClose?.Invoke(opponent);

    public sealed class User
    {
        public const int NotAnswered = 0;
        public const int Yes = 1;
        public const int No = 2;

        public object? userData;
        public bool ready;
        public int rematchAnswer;
    }
}
