/*
 * Brings the attribution SDK to life in steps: Initialize waits a frame and checks consent, then
 * InitializeInternal creates a kept scene object whose AppsFlyerObjectScript sets up the SDK. That
 * script calls RaiseAfterInitialize just before it starts the SDK, which is when the retention
 * events are logged and other subscribers run. Later changes of consent go through TrackingONOFF.
 * Sdk has to be set before this begins, or the calls go to NoAppsFlyer.
 */
namespace QuibBloom;

/// <summary>Starts and stops, as the player's consent says, the service that tells which advert an install came from.</summary>
public sealed class AppsFlyerManager : IModuleContext
{
    static readonly int[] RetentionDays = [1, 2, 3, 7, 14, 28];

    SceneObject? appsFlyerObject;

    /// <summary>
    /// Construct this once: the handlers go onto static events and are not taken off, so a second
    /// manager would log each retention event twice.
    /// </summary>
    public AppsFlyerManager()
    {
        OnAfterInitialize += LogAFRetentionEvent;
        Platform.OnChangeConsentAgree += (_, isAgreed) => Instance?.TrackingONOFF(turnOff: !isAgreed);
        FirebaseInitializer.OnTokenReceived += (_, token) =>
        {
            if (ApplicationUtil.IsRuntimeAndroid)
            {
                Sdk.UpdateServerUninstallToken(token);
            }
        };
    }

    /// <summary>The SDK is set up and about to start.</summary>
    public static event Action? OnAfterInitialize;

    /// <summary>Set by a phone's launcher.</summary>
    public static IAppsFlyerSdk Sdk { get; set; } = new NoAppsFlyer();

    /// <summary>Nothing in a run that began without the consent that it needs.</summary>
    public static AppsFlyerManager? Instance { get; private set; }

    public static string CampaignName { get; set; } = "none";

    public bool IsInitialized { get; private set; }

    /// <summary>
    /// Apple and Windows stores know an app by its store key, the others here by its bundle name. A
    /// missing value becomes an empty string.
    /// </summary>
    public static string GetAppId(ConfigurationTable defaultTable) =>
        (defaultTable.storeType is PlatformContext.StoreType.AppleStore or PlatformContext.StoreType.WindowsStore
            ? defaultTable.storekey
            : defaultTable.bundle) ?? "";

    /// <summary>
    /// Consent is read in the next frame, not at the call. If two calls fall in one frame, the
    /// second finds IsInitialized set and does nothing.
    /// </summary>
    public void Initialize() => TaskManager.DoNextFrame(() =>
    {
        Debugger.Verbose("qorvplatform.appsflyer :: AppsFlyerManager Start Start");
        if (!AnalyticsManager.LacksConsent && !IsInitialized)
        {
            InitializeInternal();
            AnalyticsHelper.SetUserProperty("af_id", Sdk.DeviceId);
            Debugger.Verbose($"AppsFlyerId : {Sdk.DeviceId}");
        }

        Debugger.Verbose("qorvplatform.appsflyer :: AppsFlyerManager Start End");
    });

    public void TrackingONOFF(bool turnOff)
    {
        Debugger.Verbose(turnOff ? "AppsFlyer off" : "AppsFlyer on");
        // Turning off reaches the SDK even before set-up. Turning on resumes an SDK that is set
        // up, and otherwise goes through Initialize with its consent check.
        if (turnOff || IsInitialized)
        {
            Sdk.Stop(turnOff);
        }
        else
        {
            Initialize();
        }
    }

    /// <summary>
    /// An event can be raised only from inside its own class, so AppsFlyerObjectScript comes
    /// through here.
    /// </summary>
    internal static void RaiseAfterInitialize() => EngineLog.Guard(OnAfterInitialize);

    static void LogAFRetentionEvent()
    {
        // Whole days of 24 hours, rounded down: 47 hours after the install gives 1, and 48 gives
        // 2. Day 3 logs "af_d3" for APPSFLYER alone and "d3" with the default mask; day 4 is not
        // listed and logs nothing.
        var days = (WallClock.Now - Profile.InstallTime).Days;
        Debugger.Verbose($"AnalyticsHelper dx sent{days}");
        if (RetentionDays.Contains(days))
        {
            var name = $"af_d{days}";
            AnalyticsHelper.LogEvent(name, ANALYTICS_TYPE.APPSFLYER, new EventParameters().Add(name, "1"));
            AnalyticsHelper.LogEvent($"d{days}", "1");
        }
    }

    void InitializeInternal()
    {
        Debugger.Verbose("AppsFlyer::Initialize()");
        Instance = this;
        appsFlyerObject ??= CreateAppsFlyerObject();
        // Set last, so that if creating the object throws, a later Initialize can try again.
        IsInitialized = true;
    }

    static SceneObject CreateAppsFlyerObject()
    {
        Debugger.Verbose("AppsFlyer::CreateAppsFlyerObject()");
        var table = PlatformContext.ConfigurationTable;
        var appsflyerObjScript = new AppsFlyerObjectScript
        {
            devKey = table.appsflyer_appid ?? "",
            appID = GetAppId(table),
            UWPAppID = ApplicationUtil.IsRuntimeWindowsStore ? GetAppId(table) : null,
            getConversionData = true,
        };
        return World.Keep(new SceneObject("AppsFlyerObject") { Components = { appsflyerObjScript } });
    }
}
