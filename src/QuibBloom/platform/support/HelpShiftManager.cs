/*
 * Connects the game's Help hooks to the support SDK. The constructor fills the hooks and listens
 * for push tokens, while Initialize publishes Instance, replays early metadata, installs the SDK
 * and passes on a token that came too soon. Until then the show hooks do nothing. Afterwards both
 * screens open through PrepareScreen, which sends the collected metadata first.
 */
namespace QorvPlatform.HelpHelpshift;

/// <summary>The support module. Without an SDK, as on a desktop, it quietly shows nothing.</summary>
public sealed class HelpShiftManager : IModuleContext
{
    const string LogPrefix = "qorvplatform.helpshift ::";

    static readonly List<(string Key, string Value)> SetCustomMetaDataAfterInit = [];

    readonly Dictionary<string, string> customMetaData = [];
    IHelpshiftSdk? helpshiftSdk;
    string? receivedToken;

    public HelpShiftManager()
    {
        FirebaseInitializer.OnTokenReceived += (_, token) => RegisterToken(token);
        Help.OnShowHelp = () => Instance?.ShowHelp();
        Help.OnShowContact = () => Instance?.ShowContact();
        Help.OnSetCustomMetaData = SetCustomMetaDataWithInitSafety;
    }

    public static HelpShiftManager? Instance { get; private set; }

    /// <summary>Set by a phone's launcher.</summary>
    public static IHelpshiftSdk? Sdk { get; set; }

    /// <summary>
    /// Instance is null until Initialize, so earlier pairs wait in the static list and are replayed
    /// there.
    /// </summary>
    public static void SetCustomMetaDataWithInitSafety(string key, string value)
    {
        if (Instance != null)
        {
            Instance.SetCustomMetaData(key, value);
        }
        else
        {
            SetCustomMetaDataAfterInit.Add((key, value));
        }
    }

    public void Initialize()
    {
        Debugger.Verbose($"{LogPrefix} HelpShift.Initialize Start");
        Instance = this;
        // Replayed in order of arrival, and the first value of a key stays: an early "level" of 3
        // wins over a later 4.
        SetCustomMetaDataAfterInit.ForEach(early => SetCustomMetaData(early.Key, early.Value));
        if (ApplicationUtil.IsRuntimeAndroid || ApplicationUtil.IsRuntimeIOS)
        {
            helpshiftSdk = Sdk;
            if (helpshiftSdk == null)
            {
                Debugger.Error($"{LogPrefix} helpshiftSdk is not initialized");
            }
        }

        Help.IsAvailable = helpshiftSdk != null;
        var table = PlatformContext.ConfigurationTable;
        var config = new Dictionary<string, string> { ["enableLogging"] = "YES" };
        helpshiftSdk?.install(table.helpshift_apikey, table.helpshift_domain, table.helpshift_appid, config);
        // A token received before this point was only stored, as helpshiftSdk was still null. It
        // is registered now, after install.
        if (!string.IsNullOrWhiteSpace(receivedToken))
        {
            RegisterToken(receivedToken);
        }

        Debugger.Verbose($"{LogPrefix} HelpShift.Initialize End");
    }

    /// <summary>The first value of a key stays.</summary>
    public void SetCustomMetaData(string key, string value) => customMetaData.TryAdd(key, value);

    public void RegisterToken(string token)
    {
        receivedToken = token;
        helpshiftSdk?.registerDeviceToken(token);
    }

    public void ShowHelp() => PrepareScreen()?.showFAQs();

    public void ShowContact() => PrepareScreen()?.showConversation();

    IHelpshiftSdk? PrepareScreen()
    {
        Platform.SetRecoverPoint("helpshift");
        var metaData = new Dictionary<string, string>
        {
            ["vid"] = Profile.VID,
            ["agreed_ad_targeting_time"] = Platform.GetTargetingAdsAgreedTime(),
        };
        // The two built-in entries are already in place, so a custom "vid" is ignored by TryAdd
        // and cannot replace the player's.
        foreach (var (key, value) in customMetaData)
        {
            metaData.TryAdd(key, value);
        }

        helpshiftSdk?.updateMetaData(metaData);
        // Null without an SDK, which makes the callers' ?. skip the screen.
        return helpshiftSdk;
    }
}
