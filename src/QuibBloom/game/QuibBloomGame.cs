using QorvPlatform.Social;
using QorvPlatform.SocialInternal;
using QorvPlatform.Strevik;
using QorvPlatform.Strevik.Template;
using Zintra.Promotion;

namespace QuibBloom;

/// <summary>The game as its hosts see it, and the one table of what is wired up in which load phase.</summary>
public class QuibBloomGame : Game
{
    public override string ProductName => "Quib Bloom";
    public override string CompanyName => "Zintra";
    public override string Identifier => "com.zintra.quibbloom";
    public override string FirstScene => LoadingScene.SceneName;
    public override string Icon => "icon_app";
    public override IEnumerable<System.Reflection.Assembly> Code => [.. base.Code, typeof(Round).Assembly];

    public override SceneObject MakeSplash() => new LoadingView();

    public override void Rehearse() => WarmUp.WhileWindowOpens();

    public override void SubsystemRegistration()
    {
        // Before anything can read a preference and remember it.
        AurikHelper.CheckAccountDeletion();
        Debugger.DebuggerInitializer = new DebuggerInitializer();
        Point.Assert = (holds, message) => Debugger.Assert(holds, message);
    }

    public override void AfterAssembliesLoaded()
    {
        Alerts.Presenter = AlertBox.Show;
        AdBreak.Show = InterstitialBreak.Show;
        AurikConfig.AfterAssembliesLoaded();
        AurikHelper.AfterAssembliesLoaded();
        QorvPlatform.Tessar.TessarConfig.AfterAssembliesLoaded();
        MirrowenConfig.AfterAssembliesLoaded();
        YorvickConfig.AfterAssembliesLoaded();
        StrevikConfig.AfterAssembliesLoaded();
        MirrowenHelper.Init();
        AdMobUmpConsent.Load();
        CloudStartup.Subscribe();
        StrevikHelper.SetAurikCallback();
        ExternalFunctionsDelegate.Init();

        SocialPlatformInstance.SocialThirdPartyHelper = new SocialGooglePlayGamesHelper();
        UmpHelper.SetUmpConsent(new AdMobUmpConsent());
        StrevikHelper.SetExternalFunctionsDelegate(new ExternalFunctionsDelegate());
        AurikHelper.SetDuplicateLoginResolver(new DuplicateLoginResolver());
        AurikHelper.AddLoginBridge(new GoogleLoginBridge());
        AurikHelper.AddLoginBridge(new FacebookLoginBridge(new TestFacebookLogin()));
        MirrowenHelper.AllRecords = CloudRecords.All;
        MirrowenHelper.SetDataConflictResolver(new DataConflictResolver());
        MirrowenHelper.AddDataConverter(new UserGameDataConverter());
        MirrowenHelper.AddDataConverter(new UserPackageLevelDataConverter());
        MirrowenHelper.AddDataConverter(new UserWalletDataConverter());
        AnalyticsStartup.AddMilestones();
    }

    public override void BeforeSplashScreen()
    {
        Debugger.OnRuntimeMethodLoad();
        BootTimeLogger.RegisterEvent();
    }

    public override void BeforeSceneLoad()
    {
        Module.AddModuleContext(new PlatformContext());
        Module.AddModuleContext(AdManager.Instance);
        Module.AddModuleContext(BrimwellContext.Instance);
        Module.AddModuleContext(new AppsFlyerManager());
        Module.AddModuleContext(new HelpShiftManager());
        Module.AddModuleContext(new SocialPlatformInstance());
        AnalyticsStartup.AddSenders();

        ApplicationEventHelper.Initialize();
        PublisherTransfer.Init();
        AnalyticsHelper.BindEvents();
        ActionEventManager.BeforeSceneLoad();
        AppsFlyerAdRevenueInitializer.OnRuntimeMethodLoad();
        DeveloperTools.BeforeSceneLoad();
        ControlCenter.OnRuntimeMethodLoad();
        PoolManager.Install();
        FontAssetCacheHelper.InitializeOnLoad();
        CrashlyticsInitializer.OnRuntimeMethodLoad();
        FirebaseInitializer.OnRuntimeMethodLoad();
        FacebookInitializer.OnRuntimeMethodLoad();
        InitializeGooglePlayGames.OnRuntimeMethodLoad();
        LeaderboardRoot.PrepareResources();
        AdMobMediationHelper.OnRuntimeMethodLoad();
        AdMobBannerImpl.OnRuntimeMethodLoad();
        AdMobInterstitialImpl.OnRuntimeMethodLoad();
        AdMobVideoImpl.OnRuntimeMethodLoad();
        AdSettingSender.OnRuntimeMethodLoad();
        CrossPromotionManagerV2.OnRuntimeMethodLoad();
        AurikHelper.Init();
    }

    public override void AfterSceneLoad()
    {
        StoreUpdateChecker.StoreVersionGetter = new GooglePlayStoreVersionGetter();
        StoreUpdateChecker.VersionSuggestionsGetter = new QorvServerVersionSuggestionsGetter();
        StoreUpdateChecker.SystemUpdatePopupHandler = new GoogleSystemUpdatePopupHandler();
        Watchdog.Start();
        BackupHandler.AfterSceneLoad();
        PerformanceInfoLogger.Initialize();
    }
}
