using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Ui;
using LeaderboardDataHelper = QorvPlatform.Strevik.Template.LeaderboardDataHelper;

namespace QuibBloom;

/// <summary>Hosts the team panel over the map. It hides by shrinking to nothing, so it keeps hearing the controller.</summary>
public sealed class TessarControl : SocialPanelControl<TessarControl>
{
    const float FirstLoadSeconds = 2;
    const int KeepCrown = -1;

    static bool runFirst;

    TeamTab tab = null!;
    int leaveCount;
    TessarCustom? tessarCustom;
    Action? closeCallback;

    static TeamDBController Teams => TeamDBController.Instance;

    public override void Show(bool activate, Action? onClose) => StartRoutine(OpenOrClose(activate, onClose));

    public void UpdateScore(int level, int crown) => tab.UpdateScore(level, crown);

    /// <summary>Reads the player's membership and then reports their level, as every screen needs that shows teams.</summary>
    public void CatchUp(int cleared)
    {
        TeamSceneHandler.MyLevel = cleared;
        Art.Preload(TeamBadges.Define()).Forget();
        tab.Refresh();
        UpdateScore(cleared, KeepCrown);
    }

    protected override void Init()
    {
        Object.Zoom = 0;
        Object.Order = Layer.Panels;
        tab = new TeamTab(OnClickClose);
        Object.Add(tab.Object);
    }

    protected override void Start()
    {
        if (!Director.isMemoryLow && tessarCustom == null)
        {
            tessarCustom = new TessarCustom();
            tab.Init(tessarCustom);
        }
    }

    IEnumerator OpenOrClose(bool activate, Action? onClose)
    {
        // The first time nothing is known yet; with nobody to ask there is nothing to wait for either.
        var waits = !runFirst && Teams.IsTeamDBValid;
        if (waits)
        {
            ScreenLock.Lock(enableCurtain: true);
        }

        IsActivate = activate;
        closeCallback = activate ? onClose : closeCallback;
        CrossPromotionManagerV2.Instance?.Object.Zoom = activate ? 0 : 1;
        EngineLog.Guard(activate ? Prepare : Leave);
        if (waits)
        {
            yield return Wait.Seconds(FirstLoadSeconds);
            ScreenLock.Unlock();
            runFirst = true;
        }

        Object.Zoom = IsActivate ? 1 : 0;
        if (activate)
        {
            Director.OnRefreshCanvas();
            if (leaveCount > 0)
            {
                Teams.ManuallyConnectSocketAsync().Forget();
            }
        }
        else
        {
            leaveCount++;
            var callback = closeCallback;
            closeCallback = null;
            callback?.Invoke();
        }
    }

    void Prepare()
    {
        var root = DataContainer<Data.Root>.Data;
        var cleared = root.ClearLevelCount();
        Teams.ManuallyConnectSocketAsync().Forget();
        CatchUp(cleared);
        LeaderboardDataHelper.UploadPlayerData(root.StarCount(), cleared, null);
    }

    void Leave()
    {
        tab.Refresh();
        Teams.ManuallyDisconnectSocketAsync().Forget();
    }
}
