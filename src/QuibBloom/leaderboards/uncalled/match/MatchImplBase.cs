/*
 * Drives a two-player match through NONE, OPEN, OPENED, READY, PLAY, FIN and REMATCH. The public
 * calls check the expected state, move it on and send a packet by way of SendInternal, which ends
 * in the subclass's SendInternalImpl. The subclass reports back through OnOpenInternal and
 * FinInternal, and these raise the callbacks and events. The state is static, while callbacks and
 * events belong to one instance.
 */
namespace Zintra.MultiPlayer;

/// <summary>The course of a match; a subclass carries its packets. A call at the wrong time is logged and goes on.</summary>
public partial class MatchImplBase
{
    static STATE state;

    object? opponentReadyMessage;
    /// <summary>
    /// Held from Open until OnOpenInternal or Close takes it. Whichever comes first calls it, and
    /// the other then finds null.
    /// </summary>
    Action<bool>? openCallback;
    Action<Match.User, object?>? readyCallback;
    Action<bool>? rematchCallback;

    public event Action<object?>? OnRecv;
    public event Action<object?>? OnFin;
    public event Action<bool>? OnClose;

    /// <summary>
    /// The order counts: Ready accepts whatever compares greater than OPEN, so a new member's place
    /// decides whether Ready asserts on it.
    /// </summary>
    public enum STATE
    {
        NONE,
        OPEN,
        OPENED,
        READY,
        PLAY,
        FIN,
        REMATCH,
    }

    /// <summary>One for all implementations.</summary>
    public static STATE State
    {
        get => state;
        private set
        {
            EngineLog.Info($"Match101.Set state called : {state}->{value}");
            state = value;
        }
    }

    public void Open(int gameVariant, Action<bool>? callback)
    {
        Debugger.Assert(State == STATE.NONE, $"Match101.Open state:{State}");
        Debugger.Assert(callback != null, "Match101.Open : callback is null");
        openCallback = callback;
        // State and callback are in place before OpenImpl, so an implementation may report through
        // OnOpenInternal before it returns.
        State = STATE.OPEN;
        OpenImpl(gameVariant, callback);
    }

    public void Ready(object? userData, object? pkt, Action<Match.User, object?>? callback)
    {
        Debugger.Assert(State > STATE.OPEN, $"Match101.Ready state:{State}");
        Debugger.Verbose($"Match101.Ready called {State}");
        // Read before the send, so a flag set while the packet goes out does not count as the
        // opponent being first.
        var wasOpponentFirst = Match.Opponent is { ready: true };
        Match.Me?.userData = userData;
        Match.Me?.ready = true;
        State = STATE.READY;
        readyCallback = callback;
        SendInternal(PACKET.READY, new ReadyPacket(userData, pkt));
        if (wasOpponentFirst)
        {
            State = STATE.PLAY;
            // The state is PLAY at once, but the report waits a frame, so Ready returns to its
            // caller first.
            TaskManager.DoNextFrame(ReportReady);
        }
    }

    public void Send(object? msg) => SendInternal(PACKET.PLAY, msg);

    public void Fin(object? pkt)
    {
        Debugger.Assert(State == STATE.PLAY, $"Match101.Fin state is not PLAY : {State}");
        Debugger.Verbose($"Match101.Fin isMaster({Match.IsMaster}), pkt({pkt?.GetType().Name})");
        // The master sends FIN and ends its own match at once. The other side only asks with
        // REQFIN and stays in PLAY until FinInternal is called.
        SendInternal(Match.IsMaster ? PACKET.FIN : PACKET.REQFIN, pkt);
        if (Match.IsMaster)
        {
            FinInternal(pkt);
        }
    }

    public void ReMatch(bool answer, Action<bool>? callback)
    {
        Debugger.Assert(State == STATE.FIN, $"Match101.ReMatch state is not FIN : {State}");
        Debugger.Verbose($"Match101.ReMatch , state {State}");
        State = STATE.REMATCH;
        var mine = answer ? Match.User.Yes : Match.User.No;
        Match.Me?.rematchAnswer = mine;
        rematchCallback = callback;
        SendInternal(PACKET.REMATCH, mine);
        SettleRematch();
    }

    public void Close(bool opponent)
    {
        Debugger.Verbose($"Match101.Close called {State}");
        // A second Close ends here, so OnClose is raised once for each match.
        if (State == STATE.NONE)
        {
            return;
        }

        // Reset before anything is called, so a handler that calls Close again returns at the
        // check above. Writing the field skips the setter's log line.
        state = STATE.NONE;
        readyCallback = null;
        rematchCallback = null;
        // An opening still pending is told false, while the ready and rematch callbacks were
        // dropped without a call.
        Take(ref openCallback)?.Invoke(false);
        OnClose?.Invoke(opponent);
        CloseImpl(opponent);
    }

    protected virtual void OpenImpl(int gameVariant, Action<bool>? callback) =>
        Debugger.Assert(false, "MatchImplBase.OpenImpl called");

    protected virtual void CloseImpl(bool opponent) => Debugger.Assert(false, "MatchImplBase.CloseImpl called");

    protected virtual void SendInternalImpl(PACKET cmd, object? msg) =>
        Debugger.Assert(false, "MatchImplBase.SendInternalImpl called");

    protected void OnOpenInternal(bool success)
    {
        Debugger.Assert(State == STATE.OPEN, $"Match101.OnOpenInternal state: {State}");
        Debugger.Assert(openCallback != null, "MatchImplBase.OnOpenInternal : openCallback is null");
        if (State != STATE.OPENED)
        {
            // Set before the callback runs, so that the callback may call Ready, which needs a
            // state beyond OPEN.
            State = success ? STATE.OPENED : STATE.NONE;
        }

        Take(ref openCallback)?.Invoke(success);
    }

    protected void FinInternal(object? msg)
    {
        Debugger.Assert(State == STATE.PLAY, $"Match101.FinInternal state is not PLAY : {State}");
        // FIN comes before the event, so a handler may call ReMatch directly.
        State = STATE.FIN;
        OnFin?.Invoke(msg);
    }

    protected void SendInternal(PACKET cmd, object? msg)
    {
        Debugger.Verbose($"Match101.Send : cmd({(byte)cmd}), msg type{msg?.GetType().FullName}");
        SendInternalImpl(cmd, msg);
    }

    // Forgotten before it is called, so that a callback may start the next step and leave its own.
    static T? Take<T>(ref T? callback) where T : Delegate => Interlocked.Exchange(ref callback, null);

    public sealed record ReadyPacket(object? userData, object? message);
}
