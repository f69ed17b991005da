using System.Globalization;

namespace Zintra;

// The player's answers to the terms and to targeted advertising, and who hears of them.
public static partial class Platform
{
    const string Yes = "yes";
    const string No = "no";
    const string AgreedTimeKey = "targeting_ads_agreed_time";
    const string ConsentLogPrefix = "Zintra.GDPR.Promotion.GDPRAgreeAdvertisement::";

    // The European Union, the United Kingdom and Brazil.
    static readonly HashSet<string> ConsentRegion =
    [
        "BE", "FR", "IT", "LU", "NL", "DE", "DK", "IE", "GB", "GR", "PT", "ES", "AT", "FI", "SE",
        "HU", "CY", "CZ", "EE", "LV", "LT", "MT", "PL", "SK", "SI", "BG", "RO", "HR", "BR",
    ];

    static readonly List<Action<CONSENT, bool>> consentSubscribers = [];

    /// <summary>The names are the preference keys.</summary>
    public enum CONSENT
    {
        TOS_Agreed,
        Targeting_Ads_Agreed,
    }

    /// <summary>The keys under which older versions kept the terms answer.</summary>
    public enum CONSENT_DEPRECATED
    {
        GDPR_Agreed,
        ZN_TermsAgree,
    }

    /// <summary>Told of every answer and, when subscribed before the start-up, of the stored ones.</summary>
    public static event Action<CONSENT, bool> OnChangeConsentAgree
    {
        add => consentSubscribers.Add(value);
        remove => consentSubscribers.Remove(value);
    }

    public static event Action<bool>? ATTAgree;

    public static bool IsTOSAgreed
    {
        get
        {
            MigrateOlderTermsAnswer();
            return GetConsentAgree(CONSENT.TOS_Agreed);
        }
        set => SetConsentAgree(CONSENT.TOS_Agreed, value);
    }

    public static bool IsTargetingAdsAgreed
    {
        get => GetConsentAgree(CONSENT.Targeting_Ads_Agreed);
        set => SetConsentAgree(CONSENT.Targeting_Ads_Agreed, value);
    }

    public static bool IsShownTargetingAdsAgreed => Preferences.HasKey(nameof(CONSENT.Targeting_Ads_Agreed));

    public static string GetTargetingAdsAgreedTime() => Preferences.GetString(AgreedTimeKey);

    /// <summary>Whether a country, by default the device's, lies in the consent region. Case counts.</summary>
    public static bool IsEU(string? cc = null) => ConsentRegion.Contains(cc ?? NativeInterface.GetCurrentLocaleID());

    public static bool IsNeedTargetingAdsAgree(string? cc = null) => IsEU(cc);

    public static bool GetConsentAgree(CONSENT type) => Preferences.GetString(type.ToString()) == Yes;

    public static void SetConsentAgree(CONSENT type, bool isAgree)
    {
        Preferences.SetString(type.ToString(), isAgree ? Yes : No);
        switch (type, isAgree)
        {
            case (CONSENT.TOS_Agreed, false):
                Preferences.DeleteKey(nameof(CONSENT_DEPRECATED.GDPR_Agreed));
                Preferences.DeleteKey(nameof(CONSENT_DEPRECATED.ZN_TermsAgree));
                break;
            case (CONSENT.Targeting_Ads_Agreed, false):
                Preferences.DeleteKey(AgreedTimeKey);
                break;
            case (CONSENT.Targeting_Ads_Agreed, true) when !Preferences.HasKey(AgreedTimeKey):
                Preferences.SetString(AgreedTimeKey, WallClock.Now.ToString(CultureInfo.InvariantCulture));
                break;
        }

        Preferences.Save();
        EngineLog.Info($"{ConsentLogPrefix}GDPRAgree : {isAgree}");
        InvokeOnChangeConsentAgree(type, isAgree);
    }

    public static void SetATTAgree(bool isAgree)
    {
        EngineLog.Info($"Zintra.Promotion.ATTAgree : {isAgree}");
        ATTAgree?.Invoke(isAgree);
    }

    /// <summary>One that throws must keep neither the others from hearing of a refusal nor the player on the terms.</summary>
    public static void InvokeOnChangeConsentAgree(CONSENT type, bool isAgree)
    {
        foreach (var subscriber in consentSubscribers.ToArray())
        {
            EngineLog.Guard(() => subscriber(type, isAgree));
        }
    }

    public static Task InvokeOnChangeConsentAgreeAsync(CONSENT type, bool isAgree, IProgress<float>? progress)
    {
        var subscribers = consentSubscribers.ToArray();
        return StartupSteps.Run("InvokeOnChangeConsentAgreeAsync", subscribers, StartupSteps.NameOf, (i, subscriber, share) =>
        {
            var name = StartupSteps.NameOf(subscriber);
            Debugger.Verbose($"RunActions: Platform.InvokeOnChangeConsentAgreeAsync: Called {i}: {name}");
            subscriber(type, isAgree);
            return StartupSteps.Done(share);
        }, progress);
    }

    /// <summary>Tells the subscribers the stored terms answer and, in the consent region, the advertising answer.</summary>
    public static async Task InitConsentAsync(IProgress<float>? progress)
    {
        EngineLog.Info($"{ConsentLogPrefix}IsTOSAgreed: {IsTOSAgreed}");
        await InvokeOnChangeConsentAgreeAsync(CONSENT.TOS_Agreed, IsTOSAgreed, ProgressRelay.Slice(progress, 0, 2));
        if (IsNeedTargetingAdsAgree())
        {
            EngineLog.Info($"{ConsentLogPrefix}IsTargetingAdsAgreed: {IsTargetingAdsAgreed}");
            await InvokeOnChangeConsentAgreeAsync(CONSENT.Targeting_Ads_Agreed, IsTargetingAdsAgreed, progress);
        }

        progress?.Report(1);
    }

    /// <summary>The broadcast of <see cref="InitConsentAsync"/> within one call.</summary>
    public static void InitConsent()
    {
        EngineLog.Info($"{ConsentLogPrefix}IsTOSAgreed: {IsTOSAgreed}");
        InvokeOnChangeConsentAgree(CONSENT.TOS_Agreed, IsTOSAgreed);
        if (IsNeedTargetingAdsAgree())
        {
            EngineLog.Info($"{ConsentLogPrefix}IsTargetingAdsAgreed: {IsTargetingAdsAgreed}");
            InvokeOnChangeConsentAgree(CONSENT.Targeting_Ads_Agreed, IsTargetingAdsAgreed);
        }
    }

    // Only while there is no newer answer: a refusal must stay one, and the log asks this for every line.
    static void MigrateOlderTermsAnswer()
    {
        const string gdprKey = nameof(CONSENT_DEPRECATED.GDPR_Agreed);
        const string termsKey = nameof(CONSENT_DEPRECATED.ZN_TermsAgree);
        var agreedEarlier = Preferences.GetInt(gdprKey) == 1 || Preferences.GetInt(termsKey) == 1;
        if (agreedEarlier && !Preferences.HasKey(nameof(CONSENT.TOS_Agreed)))
        {
            Preferences.SetString(nameof(CONSENT.TOS_Agreed), Yes);
            Preferences.SetInt(gdprKey, 1);
            Preferences.SetInt(termsKey, 1);
            Preferences.Save();
        }
    }
}
