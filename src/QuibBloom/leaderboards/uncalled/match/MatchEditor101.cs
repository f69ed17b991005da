namespace Zintra.MultiPlayer.Editor;

/// <summary>For runs without a game service: the opponent is the player's own echo, a second late.</summary>
public sealed class MatchEditor101 : MatchImplBase
{
    const float EchoSeconds = 1;

    protected override void OpenImpl(int gameVariant, Action<bool>? callback)
    {
        EngineLog.Info("MatchEditor101.OpenImpl");
        Match.Me = new();
        Match.Opponent = new();
        Match.IsMaster = true;
        Later(() => OnOpenInternal(true));
    }

    protected override void CloseImpl(bool opponent) => EngineLog.Info("MatchEditor101.CloseImpl");

    protected override void SendInternalImpl(PACKET cmd, object? msg)
    {
        EngineLog.Info($"MatchEditor101.SendInternalImpl : {cmd}");
        if (cmd != PACKET.FIN)
        {
            Later(() => OnRecvInternal(cmd, msg));
        }
    }

    // Each opening has its own players, which tells an echo of an earlier match from one of this.
    static void Later(Action echo)
    {
        var sender = Match.Me;
        TaskManager.DoSecondsAfter(
            () =>
            {
                if (State != STATE.NONE && Match.Me == sender)
                {
                    echo();
                }
            },
            EchoSeconds);
    }
}
