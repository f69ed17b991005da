/*
 * Names the game, its first scene and its code for the host, and starts the game's services phase
 * by phase. Each phase method calls its namesake in RuntimeGeneratedInitializer, which hands
 * implementations to the helpers, and starts the remaining services itself. Within a phase the
 * calls run one after another, so a new entry must stand below what it relies on, and one that
 * throws keeps those after it from running.
 */
using QorvModule.RichTextCacheSystem;
using QorvModule.SimpleJsonGeneral;
using QorvModule.SimpleJsonPathJson;
using QorvModule.Thistlan.Generated;
using QorvPlatform.Social;
using QorvPlatform.Strevik;
using QorvPlatform.Strevik.Template;
using QorvPlatform.Ump;
using Vessik;
using Zintra.Promotion;

namespace QuibBloom;

/// <summary>The game as its hosts see it, and the one table of what runs in which load phase.</summary>
public class QuibBloomGame : Game
{
    public override string ProductName => "Quib Bloom";
    public override string CompanyName => "Zintra";
    public override string Identifier => "com.zintra.quibbloom";
    public override string FirstScene => LoadingScene.SceneName;
    public override string Icon => "icon_app";
    /// <summary>
    /// The second assembly is found through Round, so moving that type to another assembly changes
    /// what is listed here.
    /// </summary>
    public override IEnumerable<System.Reflection.Assembly> Code => [.. base.Code, typeof(Round).Assembly];

    public override SceneObject MakeSplash() => new LoadingView();

    public override void Rehearse() => WarmUp.WhileWindowOpens();

    public override void SubsystemRegistration()
    {
        // Before anything can read a preference and remember it.
        AurikHelper.CheckAccountDeletion();
        RuntimeGeneratedInitializer.SubsystemRegistration();
        // Passes the assertions of Point on to the game's Debugger, whose initializer the line
        // before has set.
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
        // Runs before the records, the conflict resolver and the converters are handed over at the
        // end of this phase, so it cannot count on them.
        MirrowenHelper.Init();
        AdMobUmpConsent.Load();
        CloudStartup.Subscribe();
        StrevikHelper.SetAurikCallback();
        ExternalFunctionsDelegate.Init();

        RuntimeGeneratedInitializer.AfterAssembliesLoaded();
    }

    public override void BeforeSplashScreen()
    {
        RuntimeGeneratedInitializer.BeforeSplashScreen();
        Debugger.OnRuntimeMethodLoad();
        BootTimeLogger.RegisterEvent();
    }

    public override void BeforeSceneLoad()
    {
        GeneralSimpleJsonSerializer.Initialize();
        PathJsonSimpleJsonSerializer.Initialize();
        // Registers the module contexts, AdManager among them, before the ad and sign-in services
        // below are started.
        RuntimeGeneratedInitializer.BeforeSceneLoad();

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
        // By now the login bridges are in place, as they were added a phase earlier, in
        // AfterAssembliesLoaded.
        AurikHelper.Init();
    }

    public override void AfterSceneLoad()
    {
        RuntimeGeneratedInitializer.AfterSceneLoad();
        Watchdog.Start();
        BackupHandler.AfterSceneLoad();
        PerformanceInfoLogger.Initialize();
    }
}
