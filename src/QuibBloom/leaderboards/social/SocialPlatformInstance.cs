/*
 * Starts the game service and carries the player's sign-in, sign-out and requests for its screens
 * to it. Initialize publishes the instance, loads the settings, lets the helper activate its
 * service and then signs in silently if the stored flag allows it. Authenticate is the path for a
 * sign-in on request; it updates the same flag, answers the caller and sends the player's
 * statistics one frame later. A helper other than the mock has to be set before Initialize, which
 * activates the one it finds.
 */
using static QuibBloom.SocialPlatformContext;
using PlatformID = QuibBloom.SocialPlatformContext.PlatformID;

namespace QorvPlatform.Social;

/// <summary>Signs the player in to the device's game service, by itself once they have done so, and opens its screens.</summary>
public sealed partial class SocialPlatformInstance : IModuleContext
{
    const string AutoAuthKey = "AutoSocialAuth";
    const string RecoverPoint = "social";

    SocialPlatformScriptable scriptable = new();

    public static SocialPlatformInstance? Instance { get; private set; }

    public static ISocialThirdPartyHelper? SocialThirdPartyHelper { get; set; } = new SocialThirdPartyMockHelper();

    /// <summary>The last sign-in succeeded, and the player has not signed out since.</summary>
    public static bool AutoSocialAuth
    {
        get => Preferences.GetInt(AutoAuthKey) == 1;
        set => PreferenceUtil.SetBool(AutoAuthKey, value);
    }

    public bool Authenticated => SocialService.Active.Authenticated;

    public void Initialize()
    {
        Debugger.Verbose("SocialPlatformContext.Initialize");
        // Set before the helper is activated, because SocialGooglePlayGamesHelper reads the
        // saved-games setting through Instance. If loading fails below, the instance remains with
        // empty default settings.
        Instance = this;
        if (Resources.LoadText(nameof(SocialPlatformScriptable)) == null
            || SettingsAsset.Load<SocialPlatformScriptable>(nameof(SocialPlatformScriptable)) is not { } settings)
        {
            Debugger.Assert(false, "SocialPlatformScriptable리소스를 로드할 수 없습니다. Platform 가이드에 따라 생성되었는지 확인해주세요.");
            return;
        }

        scriptable = settings;
        // Has to follow the line above: the property writes into the current scriptable, and the
        // store's platform overrides whatever was loaded.
        platform = PlatformOfStore();
        // Activation comes before the sign-in, as it may replace the active service. The other way
        // round, the initial service would answer false and the callback would clear the flag.
        SocialThirdPartyHelper?.Activate();
        if (AutoSocialAuth)
        {
            SocialService.Active.Authenticate(success =>
            {
                Debugger.Verbose($"SocialPlatformContext.Authenticate on Activate : {success}");
                // A failure here also ends the automatic sign-in at later starts, until
                // Authenticate succeeds.
                AutoSocialAuth = success;
            });
        }
    }

    public void Authenticate(Action<bool>? callback)
    {
        Platform.SetRecoverPoint(RecoverPoint);
        SocialService.Active.Authenticate(success =>
        {
            Debugger.Verbose($"SocialPlatformContext.Authenticate : {success}");
            AutoSocialAuth = success;
            callback?.Invoke(success);
            if (success)
            {
                TaskManager.DoNextFrame(SendPlayerStatData);
            }
        });
    }

    public void UnAuthenticate()
    {
        // Without this the next start would sign the player in again.
        AutoSocialAuth = false;
        SocialThirdPartyHelper?.UnAuthenticate();
    }

    public void ShowAchievementsUI()
    {
        Platform.SetRecoverPoint(RecoverPoint);
        SocialService.Active.ShowAchievementsUI();
    }

    public void ShowLeaderboardUI()
    {
        Platform.SetRecoverPoint(RecoverPoint);
        SocialService.Active.ShowLeaderboardUI();
    }

    // A second click may have signed the player out again.
    void SendPlayerStatData()
    {
        if (Authenticated)
        {
            SocialThirdPartyHelper?.SendPlayerStatData();
        }
    }

    static PlatformID PlatformOfStore()
    {
        if (ApplicationUtil.IsAppleStore || ApplicationUtil.IsGoogleStore)
        {
            return ApplicationUtil.IsAppleStore ? PlatformID.AppleGameCenter : PlatformID.GooglePlayGames;
        }

        // Any other store ends up here, after both store checks have failed.
        Debugger.Verbose(
            $"<color=red>{PlatformContext.storeType} is not supported. SocialPlatformContext.platform set to Mock</color>");
        return PlatformID.Mock;
    }
}
