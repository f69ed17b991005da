/*
 * Connects push messages and the device token to the rest of the game. RegisterPushHandlers
 * subscribes to the SDK, asks for the notification permission and turns on token registration. A
 * token arrives either through the SDK's event or through SendDeviceTokenDaily, and both ways meet
 * in ReportToken, which logs it to analytics, tells the subscribers and stores the date. That date
 * keeps the daily report from repeating on the same local day.
 */
namespace QorvPlatform;

// Push messages, and the token by which a server reaches this device.
public static partial class FirebaseInitializer
{
    public const string DeviceTokenEvent = "devicetoken";
    public const string REGISTERED_FBM_TOKEN = "registered_fbm_token";
    public const string DEVICE_TOKEN_SENDDATE = "firebase_devicetoken_senddate";
    public const string DEVICE_TOKEN = "firebase_devicetoken";

    const string CheckedPermissionKey = "checked_noti_permission";
    const string NotificationPermission = "android.permission.POST_NOTIFICATIONS";
    const string DailyLog = "FirebaseInitializer.SendDeviceTokenDaily";
    /// <summary>
    /// Android asks for this permission at run time from API level 33, so devices up to 32 are
    /// passed over.
    /// </summary>
    const int LastApiLevelWithoutPermission = 32;
    const int MaxEventValueLength = 64;

    public static event EventHandler<string>? OnTokenReceived;

    public static event EventHandler<FirebaseMessageArgs>? OnMessageReceived;

    /// <summary>
    /// Set when the SDK's token event arrives, and null until then.
    /// </summary>
    public static string? FirebaseDeviceToken { get; private set; }

    /// <summary>A text whose length is a multiple of <paramref name="partLen"/> ends in an empty part.</summary>
    public static string[] SplitStrByPartLen(string text, int partLen) =>
    [
        .. Enumerable.Range(0, (text.Length / partLen) + 1)
            .Select(i => text[(i * partLen)..Math.Min((i + 1) * partLen, text.Length)]),
    ];

    static void RegisterPushHandlers()
    {
        // Without a real SDK, or in a store other than these two, no handler is attached and no
        // permission is asked for.
        if (Type == FirebaseType.Mock || !(ApplicationUtil.IsGoogleStore || ApplicationUtil.IsAppleStore))
        {
            return;
        }

        // Attached before registration is switched on below, so that the token it brings finds a
        // listener.
        Sdk.TokenReceived += OnFIRTokenReceived;
        Sdk.MessageReceived += OnFIRMessageReceived;
        if (ApplicationUtil.IsGoogleStore)
        {
            RequestNotificationPermissionOnce();
        }

        // The marker makes this happen once for each install; later runs only attach the handlers.
        if (!Preferences.HasKey(REGISTERED_FBM_TOKEN))
        {
            Sdk.EnableTokenRegistrationOnInit();
            PreferenceUtil.SetAndSave(REGISTERED_FBM_TOKEN, 1);
        }
    }

    static void RequestNotificationPermissionOnce()
    {
        if (AndroidHost.Current?.System is { } android
            && !android.HasPermission(NotificationPermission)
            && !Preferences.HasKey(CheckedPermissionKey)
            && NativeInterface.GetAndroidAPILevel() > LastApiLevelWithoutPermission)
        {
            // The marker is set whatever the player answers, so a refusal does not bring the
            // question back at the next start.
            android.RequestPermission(NotificationPermission);
            Preferences.SetInt(CheckedPermissionKey, 1);
        }
    }

    internal static void OnFIRTokenReceived(object? sender, string token)
    {
        // Log lines go to the crash reporter; the token itself must not.
        Debugger.Verbose($"FirebaseInitializer.OnFIRTokenReceived::devicetoken length:{token.Length}");
        FirebaseDeviceToken = token;
        ReportToken(sender, token);
    }

    static void OnFIRMessageReceived(object? sender, FirebaseMessage message)
    {
        Debugger.Verbose("FirebaseInitializer.OnFIRMessageReceived::");
        OnMessageReceived?.Invoke(sender, new FirebaseMessageArgs(message));
    }

    static void ReportToken(object? sender, string token)
    {
        // Cuts the token to fit the event's values: 150 characters become parts of 64, 64 and 22,
        // while 128 become 64, 64 and an empty part.
        object?[] parts = [.. SplitStrByPartLen(token, MaxEventValueLength)];
        AnalyticsHelper.LogEvent(DeviceTokenEvent, ANALYTICS_TYPE.VARROW | ANALYTICS_TYPE.FIREBASE, parts);
        OnTokenReceived?.Invoke(sender, token);
        // Written last: if logging or a subscriber throws, the old date stays, and a report that
        // was due remains due. Only the day is kept, as WasTokenSentToday compares days.
        PreferenceUtil.SetDateTime(DEVICE_TOKEN_SENDDATE, WallClock.Now.Date);
    }

    static async Task SendDeviceTokenDaily()
    {
        // A token that came through the SDK's event today also counts, since ReportToken stored
        // the date for it.
        if (Type == FirebaseType.Mock || ApplicationUtil.IsAmazonStore || WasTokenSentToday())
        {
            return;
        }

        // Failures end in the log, including those thrown by subscribers within ReportToken, so
        // the returned task does not fault because of them.
        try
        {
            Debugger.Verbose($"{DailyLog}: GetTokenAsync");
            var token = await Sdk.GetTokenAsync();
            Debugger.Verbose($"{DailyLog}: GetTokenAsync complete");
            // Returns without storing the date, so the next call tries again.
            if (string.IsNullOrEmpty(token))
            {
                Debugger.Error($"{DailyLog}.GetTokenAsync failed result null");
                return;
            }

            ReportToken(null, token);
        }
        catch (Exception error)
        {
            Debugger.Error($"{DailyLog}.GetTokenAsync failed {error}");
        }
    }

    // An unreadable date counts as another day, so that the report replaces it.
    static bool WasTokenSentToday()
    {
        if (!PreferenceUtil.TryGetDateTime(DEVICE_TOKEN_SENDDATE, out var sent))
        {
            return false;
        }

        Debugger.Verbose($"{DailyLog}: senddate: {sent}");
        // A report from yesterday gives 1 and is due again. A stored date that lies ahead, as
        // after the clock was set back a day, gives -1 and is due as well.
        return (WallClock.Now.Date - sent).Days == 0;
    }
}
