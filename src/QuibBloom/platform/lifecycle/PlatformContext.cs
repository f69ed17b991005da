namespace QorvPlatform;

/// <summary>The first module of the start-up: knows the first run and the play dates, and notices the player's return.</summary>
public sealed partial class PlatformContext : IModuleContext, IApplicationEventListener, IOnGUIListener
{
    const string LastPlayedKey = "lastPlayed";
    const string InstalledKey = "installed";
    const string BannerRule = "============================================================";

    bool hasPaused;

    /// <summary>Set by the module step of the start-up; see <see cref="IsReady"/>.</summary>
    public static PlatformContext Instance { get; private set; } = null!;

    public static bool IsReady => Instance != null;

    public static bool hidePlatformContextMenu { get; set; }

    public string revision { get; set; } = "";

    public string sharedRevision { get; set; } = "";

    public bool isFirstRun { get; private set; }

    /// <summary>The outside screen that the game has just opened, if any.</summary>
    public string? recoverPoint { get; set; }

    public DateTime lastPlayed { get; private set; }

    public DateTime installed { get; private set; }

    public int callbackOrder => 0;

    public string appID => AppID;

    public string appDisplayName => Application.ProductName;

    public void Initialize()
    {
        Debugger.Verbose("qorvplatform.core :: PlatformContext.Initialize Start");
        Instance = this;
        isFirstRun = !Preferences.HasKey(LastPlayedKey);
        LoadDates();
        Debugger.Info("Initialize Debugger");
        Debugger.Info($"Debugger.EnableLocalLog:{Debugger.EnableLocalLog}");
        Debugger.Info(Banner());
        if (Profile.IsEchoInput)
        {
            Debugger.Verbose("IsEchoInput");
            TaskManager.StartRoutine(Probes.EchoTouches());
        }

        TaskManager.StartRoutine(Probes.SampleFrameRate());
        ApplicationEventHelper.AddListener(this);
        ApplicationEventHelper.AddGuiListener(this);
        Presence.Returned += OnReturned;
        Debugger.Verbose("qorvplatform.core :: PlatformContext.Initialize End");
    }

    public void OnApplicationPause(bool paused)
    {
        Debugger.Verbose($"OnApplicationPause: {paused} recoverPoint: {recoverPoint}");
        if (paused)
        {
            hasPaused = true;
            SaveNow(LastPlayedKey);
            return;
        }

        Profile.UpdateSessionStartTime();
    }

    public void OnApplicationQuit()
    {
        Debugger.Verbose($"OnApplicationQuit : recoverPoint:{recoverPoint}");
        SaveNow(LastPlayedKey);
    }

    public void OnApplicationFocus(bool focused)
    {
    }

    public void OnGUI()
    {
    }

    // A window is left open rather than put into the background, and a glance elsewhere is no absence. A browser that the game
    // has opened takes the focus, and uses up the recover point when that comes back.
    void OnReturned(TimeSpan away)
    {
        if (string.IsNullOrEmpty(recoverPoint) && (hasPaused || away >= Presence.Patience))
        {
            Platform.InvokeOnEnterFromApplicationPause();
        }

        hasPaused = false;
        recoverPoint = null;
    }

    string Banner()
    {
        var vid = Debugger.EnableLocalLog ? $"\n\tVID: {Profile.VID}" : "";
        return $"{BannerRule}\n    {appID} ({NativeInterface.GetBundleIdentifier()}) "
            + $"Version: {NativeInterface.GetBundleVersion()}[r{revision}/{sharedRevision}]{vid}"
            + $"\n\tScreen - Width: {View.PixelWidth}, Height: {View.PixelHeight}\n{BannerRule}";
    }
}
