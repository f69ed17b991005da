using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Ui;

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

    public override void Show(bool activate, Action? onClose)
    {
        IsActivate = activate;
        closeCallback = activate ? onClose : closeCallback;
        CrossPromotionManagerV2.Instance?.Object.Zoom = activate ? 0 : 1;
        EngineLog.Guard(activate ? Prepare : Leave);
        Object.Zoom = activate ? 1 : 0;
        if (activate)
        {
            Director.OnRefreshCanvas();
            StartRoutine(CoverFirstLoad());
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

    public void UpdateScore(int level, int crown) => tab.UpdateScore(level, crown);

    /// <summary>Reads the player's membership and then reports their level, as every screen needs that shows teams.</summary>
    public void CatchUp(int cleared)
    {
        TeamSceneHandler.MyLevel = cleared;
        AurikHelper.Reconnect().Forget();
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
        GameSceneEvent.OnDidEnter += ReportProgress;
        TeamDBController.OnMyDataValueChanged.AddListener((_, _) => ReportProgress());
    }

    protected override void Start()
    {
        if (!Director.isMemoryLow && tessarCustom == null)
        {
            tessarCustom = new TessarCustom();
            tab.Init(tessarCustom);
        }
    }

    // The first time nothing is known yet; with nobody to ask there is nothing to wait for either.
    static IEnumerator CoverFirstLoad()
    {
        if (runFirst || !Teams.IsTeamDBValid)
        {
            yield break;
        }

        runFirst = true;
        using var hold = ScreenLock.Hold(ScreenLock.DefaultMessage);
        var load = Teams.WaitForMyInfo();
        var end = Time.Now + FirstLoadSeconds;
        yield return Wait.Until(() => load.IsCompleted || Time.Now >= end);
    }

    // A level that was won counts in the team at once, and not only when the panel is next opened. Nor may the next account's
    // team hear of the level that this one had.
    void ReportProgress()
    {
        var cleared = DataContainer<Data.Root>.Data.ClearLevelCount();
        if ((Teams.HasTeam() || TeamSceneHandler.MyLevel > 0) && cleared != TeamSceneHandler.MyLevel)
        {
            UpdateScore(cleared, KeepCrown);
        }
    }

    void Prepare()
    {
        Teams.ManuallyConnectSocketAsync().Forget();
        CatchUp(DataContainer<Data.Root>.Data.ClearLevelCount());
        LeaderboardControl.ReportMe();
    }

    void Leave()
    {
        tab.Refresh();
        Teams.ManuallyDisconnectSocketAsync().Forget();
    }
}
