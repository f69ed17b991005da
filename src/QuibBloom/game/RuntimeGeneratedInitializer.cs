/*
 * Hands concrete classes to the helpers that use them, with one method for each load phase.
 * QuibBloomGame calls each method from its own phase of the same name, so moving a line to another
 * method changes when that implementation becomes available. No state is kept here: the objects go
 * to the static members and registries of the helpers.
 */
using QorvModule.StoreUpdateBase;
using QorvModule.StoreUpdateGoogleStore;
using QorvModule.StoreUpdateQorvServer;
using QorvPlatform.HelpHelpshift;
using QorvPlatform.Social;
using QorvPlatform.SocialInternal;
using QorvPlatform.Strevik;
using QorvPlatform.Strevik.Template;
using QorvPlatform.Ump;

namespace QorvModule.Thistlan.Generated;

/// <summary>Which implementation stands behind which interface. Kept by hand: a search for them would slow the start.</summary>
static class RuntimeGeneratedInitializer
{
    public static void SubsystemRegistration() => Debugger.DebuggerInitializer = new DebuggerInitializer();

    public static void AfterAssembliesLoaded()
    {
        SocialPlatformInstance.SocialThirdPartyHelper = new SocialGooglePlayGamesHelper();
        UmpHelper.SetUmpConsent(new AdMobUmpConsent());
        StrevikHelper.SetExternalFunctionsDelegate(new ExternalFunctionsDelegate());
        AurikHelper.SetDuplicateLoginResolver(new DuplicateLoginResolver());
        // Login bridges are added, not set, as there are two of them; the same goes for the three
        // data converters below.
        AurikHelper.AddLoginBridge(new GoogleLoginBridge());
        AurikHelper.AddLoginBridge(new FacebookLoginBridge(new TestFacebookLogin()));
        MirrowenHelper.AllRecords = CloudRecords.All;
        MirrowenHelper.SetDataConflictResolver(new DataConflictResolver());
        MirrowenHelper.AddDataConverter(new UserGameDataConverter());
        MirrowenHelper.AddDataConverter(new UserPackageLevelDataConverter());
        MirrowenHelper.AddDataConverter(new UserWalletDataConverter());
        AnalyticsStartup.AddMilestones();
    }

    /// <summary>No interface is needed that early.</summary>
    public static void BeforeSplashScreen()
    {
    }

    public static void BeforeSceneLoad()
    {
        Module.AddModuleContext(new PlatformContext());
        // The shared instance and not a new one, since callers such as the daily spin reach the
        // ads through AdManager.Instance too.
        Module.AddModuleContext(AdManager.Instance);
        Module.AddModuleContext(BrimwellContext.Instance);
        Module.AddModuleContext(new AppsFlyerManager());
        Module.AddModuleContext(new HelpShiftManager());
        Module.AddModuleContext(new SocialPlatformInstance());
        AnalyticsStartup.AddSenders();
    }

    public static void AfterSceneLoad()
    {
        // Set only in the last phase, so a store check made before the scene has loaded cannot
        // count on these three.
        StoreUpdateChecker.StoreVersionGetter = new GooglePlayStoreVersionGetter();
        StoreUpdateChecker.VersionSuggestionsGetter = new QorvServerVersionSuggestionsGetter();
        StoreUpdateChecker.SystemUpdatePopupHandler = new GoogleSystemUpdatePopupHandler();
    }
}
