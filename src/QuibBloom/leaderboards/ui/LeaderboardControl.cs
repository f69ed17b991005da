using QorvPlatform.Strevik.Template;
using QorvPlatform.Tessar.Ui;

namespace QuibBloom;

/// <summary>Hosts the leaderboards over the map. The panel hides by shrinking to nothing.</summary>
public sealed class LeaderboardControl : SingletonComponent<LeaderboardControl>
{
    const float CloseDelaySeconds = 0.3f;
    const float LockSeconds = 0.2f;

    readonly LeaderboardRoot root = new();
    Action? closeCallback;

    public static bool IsActivate { get; private set; }

    /// <summary>On a device that is low on memory it does not open, and says at once that it has closed.</summary>
    public void Show(bool activate, Action? onClose)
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

    public void OnClickClose() => StartRoutine(CloseSoon());

    public void CloseUI() => Show(false, null);

    protected override void Init()
    {
        Object.Order = Layer.Panels;
        Object.Zoom = 0;
        var board = new SocialPanel("Ranks", OnClickClose);
        board.Content.Children.Add(root);
        Object.Add(board);
        root.Init();
    }

    protected override void Update()
    {
        if (IsActivate && !ScreenLock.IsLock && !ScreenMultiLock.IsLock)
        {
            Director.CheckEscape(OnClickClose);
        }
    }

    IEnumerator CloseSoon()
    {
        // A team's popup opened in this moment would be left standing over the map.
        ScreenMultiLock.Lock();
        yield return Wait.Seconds(CloseDelaySeconds);
        ScreenMultiLock.Unlock();
        CloseUI();
    }

    IEnumerator CoShow(bool activate, Action? onClose)
    {
        IsActivate = activate;
        closeCallback = activate ? onClose : closeCallback;
        EngineLog.Guard(activate ? Prepare : root.Abandon);
        Object.Zoom = activate ? 1 : 0;
        CrossPromotionManagerV2.Instance?.Object.Zoom = activate ? 0 : 1;
        EngineLog.Guard(activate ? Director.OnRefreshCanvas : ReportClosed);
        ScreenLock.Lock(enableCurtain: true);
        try
        {
            yield return Wait.Seconds(LockSeconds);
            root.SetInitPage();
        }
        finally
        {
            ScreenLock.Unlock();
        }
    }

    void Prepare()
    {
        var data = DataContainer<Data.Root>.Data;
        var cleared = data.ClearLevelCount();
        TeamSceneHandler.MyLevel = cleared;
        Art.Preload(TeamBadges.Define()).Forget();
        LeaderboardDataHelper.UploadPlayerData(data.StarCount(), cleared, null);
        root.Refresh();
    }

    void ReportClosed()
    {
        var callback = closeCallback;
        closeCallback = null;
        callback?.Invoke();
    }
}
