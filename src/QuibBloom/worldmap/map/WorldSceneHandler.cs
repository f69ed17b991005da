namespace QuibBloom;

/// <summary>The world map, the player's home between levels.</summary>
[Template(SceneName)]
public sealed partial class WorldSceneHandler : Component, IGameScene
{
    public const string SceneName = "WorldScene";

    readonly MapScroll scroll = new();
    Param param = new();

    // What waits across frames belongs to one stay on the map, and ends when this has moved on.
    int stay;

    public WorldSceneHandler()
    {
        mapHandler = new(scroll, this);
        greetings = new(this);
        topNavigator = new(1, OnClickNavigator);
        bottomNavigator = new(-1, OnClickNavigator);
    }

    /// <summary>The map, whether it is showing or not.</summary>
    public static WorldSceneHandler Instance => ScreenCache.Get(SceneName, "scene")!.Get<WorldSceneHandler>()!;

    public WorldMapHandler mapHandler { get; }

    public bool EnableTouch
    {
        get;
        set
        {
            field = scroll.Interactable = value;
            settingOverlay?.EnableTouch = value;
        }
    } = true;

    static Data.Root Root => DataContainer<Data.Root>.Data;

    SettingOverlayHandler? settingOverlay { get; set; }

    bool IsCurrentScene => Scene.currentScene == Object;

    public void OnEnterScene(object param)
    {
        Debugger.Verbose("Called WorldScene.OnEnterScene()");
        Director.bgmName = Director.MainTheme;
        Director.BGMSetting();
        Director.FollowSeasons();
        TessarControl.Install();
        LeaderboardControl.Install();
        settingOverlay = Scene.ShowOverlay(SettingOverlayHandler.Name)?.Get<SettingOverlayHandler>();
        Scene.onPopupClosed += OnPopupClosed;
        scroll.Scrolled = _ => OnScroll();
        this.param = param as Param ?? new Param();
        var shown = LevelTool.AllLevels[this.param.LevelIndex];
        PlanNextStep(shown);
        EnableTouch = !IsStepDue;
        scroll.FitWindow();
        mapHandler.Load(true);
        SetQuib(isWalkDue ? shown : LevelTool.GetFirstUnClearedLevel());
        ScrollTo(shown.levelNumber);
        GreetOnEntry().Forget();
    }

    public void OnLeaveScene()
    {
        Debugger.Verbose("Called WorldSceneHandler.OnLeaveScene");
        stay++;
        Scene.onPopupClosed -= OnPopupClosed;
        scroll.Scrolled = null;
        StopMarker();
        EnableTouch = true;
        Scene.CloseOverlay(SettingOverlayHandler.Name);
    }

    public void OnEscape()
    {
        Debugger.Verbose("Called WorldSceneHandler.OnEscape");
        if (!EnableTouch || Scene.currentPopup != null || Director.AnySocialCanvasActive)
        {
            return;
        }

        if (settingOverlay is { isOpened: true })
        {
            settingOverlay.OpenAnimation();
            return;
        }

        LogOpening(AlertPopupHandler.Name);
        AlertPopupHandler.Show("Exit", result =>
        {
            if (result is AlertPopupHandler.Result.OK)
            {
                Statistic.Instance.SendSessionLog();
                Application.Quit();
            }
        });
    }

    public void OnAfterSync()
    {
        Debugger.Verbose("Called WorldScene.OnAfterSync()");
        Refresh();
    }

    /// <summary>
    /// Follows progress that came from outside. Every change in the wallet arrives here too, so it leaves alone a walk that is
    /// due, and the view while the marker is where it belongs.
    /// </summary>
    public void Refresh()
    {
        Debugger.Verbose("Called WorldScene.Refresh()");
        if (!IsCurrentScene)
        {
            return;
        }

        if (!isWalkDue)
        {
            FollowProgress();
        }

        mapHandler.Load(true);
        settingOverlay?.RefreshSyncItem();
    }

    /// <summary>A sign-in may have replaced all progress.</summary>
    public void OnPopupClosed()
    {
        if (FacebookDatasyncPopupHandler.onShown)
        {
            FacebookDatasyncPopupHandler.onShown = false;
            OnAfterSync();
        }
    }

    public Vector2 GetCurtainPosition() => Object.WorldPosition;

    protected override void Build()
    {
        scroll.Strip.Children.Add([mapHandler.Object, arriveAnim.Object, marker]);
        Object.Children.Add([scroll, new TopShade { Wide = true }, topNavigator, bottomNavigator]);
        Object.AddComponent<ItemNotificationHandler>();

        // The first entry then finds the buttons' pictures and numbers looked up already.
        mapHandler.Load(true);
    }
}
