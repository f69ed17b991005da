using QorvPlatform.Strevik.Template;
using QorvPlatform.Tessar.Ui;

namespace QuibBloom;

/// <summary>Hosts the leaderboards over the map. The panel hides by shrinking to nothing.</summary>
public sealed class LeaderboardControl : SocialPanelControl<LeaderboardControl>
{
    const float LockSeconds = 0.2f;

    readonly LeaderboardRoot root = new();
    Action? closeCallback;

    /// <summary>Puts the player on the boards with what the game knows of them now.</summary>
    public static void ReportMe()
    {
        var data = DataContainer<Data.Root>.Data;
        LeaderboardDataHelper.UploadPlayerData(data.StarCount(), data.ClearLevelCount(), null);
    }

    /// <summary>On a device that is low on memory it does not open, and says at once that it has closed.</summary>
    public override void Show(bool activate, Action? onClose)
    {
        if (Director.isMemoryLow)
        {
            onClose?.Invoke();
        }
        else
        {
            StartRoutine(CoShow(activate, onClose));
        }
    }

    protected override void Init()
    {
        Object.Order = Layer.Panels;
        Object.Zoom = 0;
        var board = new SocialPanel("Ranks", OnClickClose);
        board.Content.Children.Add(root);
        Object.Add(board);
        root.Init();
        AurikHelper.OnCompleteInit += CatchUpWithLogin;
    }

    // Until now the player's entry could not be uploaded, and the list comes with that.
    static void CatchUpWithLogin(LoginResult result, LoginBridge.TYPE bridgeType)
    {
        if (IsActivate && result.IsSuccess())
        {
            ReportMe();
        }
    }

    IEnumerator CoShow(bool activate, Action? onClose)
    {
        IsActivate = activate;
        closeCallback = activate ? onClose : closeCallback;
        EngineLog.Guard(activate ? Prepare : root.Abandon);
        Object.Zoom = activate ? 1 : 0;
        CrossPromotionManagerV2.Instance?.Object.Zoom = activate ? 0 : 1;
        EngineLog.Guard(activate ? Director.OnRefreshCanvas : ReportClosed);
        using (ScreenLock.Hold(ScreenLock.DefaultMessage))
        {
            yield return Wait.Seconds(LockSeconds);
            root.SetInitPage();
        }
    }

    void Prepare()
    {
        // The lists mark the player's team, and lead to popups in which one can be joined.
        TessarControl.Instance.CatchUp(DataContainer<Data.Root>.Data.ClearLevelCount());
        ReportMe();
        root.Refresh();
    }

    void ReportClosed()
    {
        var callback = closeCallback;
        closeCallback = null;
        callback?.Invoke();
    }
}
