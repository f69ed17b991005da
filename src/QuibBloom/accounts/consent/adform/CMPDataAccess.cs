/*
 * Looks up each answer in NativeDataStore at the moment of the call, so a form that has just
 * closed is seen at once. The getters hand back raw values or a default for a missing key; only
 * IsAgreed draws a conclusion, from the vendor digits.
 */
namespace QorvPlatform.Cmp;

/// <summary>The answers that the consent form leaves behind, under the keys of the IAB's framework (TCF 2).</summary>
public static class CMPDataAccess
{
    /// <summary>
    /// DesktopUmpSdk writes under this key too, and takes its mere presence as consent already
    /// obtained, whatever the digits say.
    /// </summary>
    public const string VendorConsentsKey = "IABTCF_VendorConsents";

    /// <summary>The text has a digit for each vendor; nothing but zeros allows nobody.</summary>
    public static bool IsAgreed() => GetVendorConsents() is { Length: > 1 } vendors && vendors.Contains('1');

    public static int GetCmpSdkID() => NativeDataStore.GetInt("IABTCF_CmpSdkID", -1);

    public static int GetCmpSdkVersion() => NativeDataStore.GetInt("IABTCF_CmpSdkVersion", -1);

    public static int GetPolicyVersion() => NativeDataStore.GetInt("IABTCF_PolicyVersion", -1);

    /// <summary>
    /// The default of -1 keeps a missing entry apart from a stored 0.
    /// </summary>
    public static int GetGDPRApplicability() => NativeDataStore.GetInt("IABTCF_gdprApplies", -1);

    /// <summary>
    /// A missing code reads as AA, not as empty text, so a test for emptiness does not reveal that
    /// nothing is stored.
    /// </summary>
    public static string GetPublisherCC() => NativeDataStore.GetString("IABTCF_PublisherCC", "AA");

    /// <summary>
    /// Here a missing entry and a stored 0 look the same.
    /// </summary>
    public static int GetPurposeOneTreatment() => NativeDataStore.GetInt("IABTCF_PurposeOneTreatment", 0);

    public static int GetUseNonStandardTexts() => NativeDataStore.GetInt("IABTCF_UseNonStandardTexts", 0);

    public static string GetTCString() => NativeDataStore.GetString("IABTCF_TCString", "");

    /// <summary>
    /// Empty when nothing is stored, which IsAgreed counts as no. It wants at least two characters
    /// with a 1 among them: 01 agrees, while 00 and a lone 1 do not.
    /// </summary>
    public static string GetVendorConsents() => NativeDataStore.GetString(VendorConsentsKey, "");

    public static string GetVendorLegitimateInterests() => NativeDataStore.GetString("IABTCF_VendorLegitimateInterests", "");

    public static string GetPurposeConsents() => NativeDataStore.GetString("IABTCF_PurposeConsents", "");

    public static string GetPurposeLegitimateInterests() => NativeDataStore.GetString("IABTCF_PurposeLegitimateInterests", "");

    public static string GetSpecialFeaturesOptIns() => NativeDataStore.GetString("IABTCF_SpecialFeaturesOptIns", "");

    public static string GetPublisherConsent() => NativeDataStore.GetString("IABTCF_PublisherConsent", "");

    public static string GetPublisherLegitimateInterests() =>
        NativeDataStore.GetString("IABTCF_PublisherLegitimateInterests", "");

    public static string GetPublisherCustomPurposesConsents() =>
        NativeDataStore.GetString("IABTCF_PublisherCustomPurposesConsents", "");

    public static string GetPublisherCustomPurposesLegitimateInterests() =>
        NativeDataStore.GetString("IABTCF_PublisherCustomPurposesLegitimateInterests", "");

    /// <summary>
    /// Each id has a key of its own: 5 reads IABTCF_PublisherRestrictions5. Invariant formatting
    /// keeps the device's culture out of the key.
    /// </summary>
    public static string GetPublisherRestrictions(int id) =>
        NativeDataStore.GetString(FormattableString.Invariant($"IABTCF_PublisherRestrictions{id}"), "");
}
