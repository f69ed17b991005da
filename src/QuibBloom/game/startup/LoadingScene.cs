using Vessik;

namespace QuibBloom;

/// <summary>The first scene: asks for the terms, starts the platform and the director, and hands over to the game.</summary>
[Template(SceneName)]
public sealed class LoadingScene : Component
{
    public const string SceneName = "LoadingScene";

    const float WatchdogSeconds = 9;
    const float AfterTermsSeconds = 0.03f;

    /// <summary>The title stays for two pauses: services settle in the first, the scenes are built in the second.</summary>
    const float PauseSeconds = 2;

    const float FadeSeconds = 0.3f;

    // The last two are too large to be built within a frame.
    static readonly string[] MainScreens =
    [
        PlaySceneHandler.SceneName, WorldSceneHandler.SceneName, SettingOverlayHandler.Name,
        StorePopupHandler.Name, SeasonPassPopupHandler.Name,
    ];

    readonly LoadingView view = new();
    readonly LoadingProgress progress = new();
    Task pictures = Task.CompletedTask;
    double titleEnd = double.PositiveInfinity;

    /// <summary>Also while it fades, over the first scene. Whatever waits for its end asks in every frame.</summary>
    public static bool IsShown { get; private set; }

    protected override void Build() => Object.Add(view);

    protected override void OnEnable()
    {
        IsShown = true;
        ScreenLock.HasScreenOfItsOwn = true;
    }

    protected override void OnDisable()
    {
        IsShown = false;
        ScreenLock.HasScreenOfItsOwn = false;
    }

    protected override void Start()
    {
        Debugger.Log(FormattableString.Invariant($"Load complete: {Time.RealSinceStart:0.000} s"));
        CheckWatchdog();
        if (!InstallCheck.HasTexts())
        {
            return;
        }

        SaveNotice.Watch();

        // Pictures need no consent, so they get ready while the terms are being read.
        pictures = PreparePictures();
        if (EnvironmentArgumentHelper.HasArgument)
        {
            // Nobody is there to answer; the terms stay unaccepted.
            Load().Forget();
            return;
        }

        ZNConsentHelper.Begin(() => After(AfterTermsSeconds, () => Load().Forget()));
    }

    // The bar never runs ahead of the work, nor does it stand full while the title still has time to stay.
    protected override void Update()
    {
        var waited = Math.Clamp(1 - (titleEnd - Time.UnscaledNow) / (2 * PauseSeconds), 0, 1);
        view.ShowProgress(Math.Min(progress.Total, (float)waited));
    }

    static void CheckWatchdog()
    {
        Watchdog.Timeout = WatchdogSeconds;
        if (Watchdog.TryGetStacktrace(out var trace))
        {
            Debugger.Verbose($"Watchdog time-out {Watchdog.Timeout} s: {trace}");
            Debugger.Assert(false, "Watchdog Exit");
        }
    }

    // The first frame has enough to do without sharing the machine with this.
    async Task PreparePictures()
    {
        await Frame.Next();
        WarmUp.Start();
        await Art.Preload(Art.Names, progress.Pictures.Report);
    }

    async Task Load()
    {
        titleEnd = Time.UnscaledNow + 2 * PauseSeconds;
        await Director.StartPlatform(progress.Platform);
        if (!InstallCheck.HasLevels())
        {
            return;
        }

        Director.Initialize(progress.Director).Forget();
        await Frame.Until(() => Director.IsReadyToPlay && Time.UnscaledNow >= titleEnd - PauseSeconds);

        StartupStep[] preparations =
        [
            new("Pictures", () => pictures),
            .. MainScreens.Select(name => new StartupStep(name, () => Scene.Preload(name))),
        ];
        await StartupStep.RunAll(preparations, progress.Scenes);
        await Frame.Until(() => Time.UnscaledNow >= titleEnd);

        // No tap may reach the scene under the fading title, and so come before its greeting.
        Object.Order = Layer.Transition + 1;
        Object.Add(new Backdrop { Dim = Color.Clear, Blurs = false });
        var fade = Frame.For(Object.FadeTo(0, FadeSeconds).Unscaled());
        EngineLog.Guard(Director.StartGame);
        await fade;
        Object.Destroy();
    }
}
