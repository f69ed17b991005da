/*
 * Applies each incoming packet to the match, according to its command and the current State. An
 * implementation calls OnRecvInternal with an unpacked message, which is dispatched to a handler
 * here or passed on through OnRecv. Ready and rematch each need both players: the handler stores
 * the opponent's part in Match.Opponent and goes on only if the local player's part is there too.
 */
namespace Zintra.MultiPlayer;

// What the opponent's packets do.
public partial class MatchImplBase
{
    protected void OnRecvInternal(PACKET cmd, object? msg)
    {
        Debugger.Verbose($"Match101.OnRecvInternal : {cmd}");

        // A packet that was under way at the close must not bring the match back to life.
        if (State == STATE.NONE)
        {
            return;
        }

        switch (cmd)
        {
            case PACKET.READY:
                OnOpponentReady(msg);
                break;
            case PACKET.PLAY:
                OnRecv?.Invoke(msg);
                break;
            // FIN is meant for the player who is not master and REQFIN for the master, so that one
            // side alone decides the end.
            case PACKET.FIN:
                Debugger.Assert(!Match.IsMaster, "Match101.OnRecvInternal : FIN has reached the master");
                FinInternal(msg);
                break;
            case PACKET.REQFIN:
                OnFinRequested(msg);
                break;
            case PACKET.REMATCH:
                OnRematchAnswer(msg);
                break;
            default:
                Debugger.Assert(false, $"Match101.OnReceive Unknown command : {(byte)cmd}");
                break;
        }
    }

    void OnOpponentReady(object? msg)
    {
        Debugger.Assert(msg is ReadyPacket, $"OnRealTimeMessageReceived.packet is null:{msg?.GetType()}");
        Debugger.Assert(Match.Me != null, "OnRealTimeMessageReceived.PACKET.READY me null");
        Debugger.Assert(Match.Opponent != null, "OnRealTimeMessageReceived.PACKET.READY opponent null");
        // The assertions above only report; this test is what stops a malformed packet or one
        // without players.
        if (msg is not ReadyPacket packet || Match.Me is not { } me || Match.Opponent is not { } opponent)
        {
            return;
        }

        // One that comes late would start a round over again that is being played or has ended.
        Debugger.Assert(State is STATE.OPENED or STATE.READY, $"OnRealTimeMessageReceived opened nor ready{State}");
        if (State is not (STATE.OPENED or STATE.READY))
        {
            return;
        }

        // Stored even if the local player is not ready yet; the message then waits in
        // opponentReadyMessage.
        opponent.ready = true;
        opponent.userData = packet.userData;
        opponentReadyMessage = packet.message;
        if (me.ready)
        {
            Debugger.Assert(readyCallback != null, "OnRealTimeMessageReceived.readycallback is null");
            // Set before the callback, so that code called from it already finds the match in
            // play.
            State = STATE.PLAY;
            ReportReady();
        }
    }

    void ReportReady() => Take(ref readyCallback)?.Invoke(Match.Opponent!, opponentReadyMessage);

    void OnFinRequested(object? msg)
    {
        Debugger.Assert(Match.IsMaster, "Match101.OnRecvInternal : REQFIN has reached the other player");
        // Only a request during play ends the round; a repeated one that arrives after the end is
        // logged and dropped.
        if (State == STATE.PLAY)
        {
            Fin(msg);
        }
        else
        {
            EngineLog.Warning($"Match101.OnRealTimeMessageReceived : packet.reqfin dupplicated{State}");
        }
    }

    void OnRematchAnswer(object? msg)
    {
        Debugger.Assert(State is STATE.FIN or STATE.REMATCH, $"Match101.OnRecvInternal : REMATCH in state {State}");
        Debugger.Assert(
            msg is Match.User.Yes or Match.User.No,
            $"MatchImplBase.OnRecv[Packet.REMATCH] Recieve message must 1 or 2,msg is{msg}");
        // Only the int 1 is a yes; 2, null or a value of another type all count as no.
        Match.Opponent?.rematchAnswer = msg is Match.User.Yes ? Match.User.Yes : Match.User.No;
        SettleRematch();
    }

    void SettleRematch()
    {
        // NotAnswered is 0, so the pattern fails until both have answered. It also copies the
        // answers, which InitUser resets to 0 before they are compared: 1 and 1 give true, 1 and 2
        // give false.
        if (Match.Me is { rematchAnswer: > 0 and var mine } && Match.Opponent is { rematchAnswer: > 0 and var theirs })
        {
            // Back to OPENED whatever the answers were, the state in which OnOpponentReady accepts
            // a new READY.
            State = STATE.OPENED;
            Match.InitUser();
            Take(ref rematchCallback)?.Invoke(mine == Match.User.Yes && theirs == Match.User.Yes);
        }
    }
}
