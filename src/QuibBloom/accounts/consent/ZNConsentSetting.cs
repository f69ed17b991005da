/*
 * Holds the texts the consent screens need, finds the page for a link id and tells whether a field
 * is still empty.
 */
namespace QorvModule.ZNConsent;

/// <summary>The company's name and the addresses of its legal pages, from the settings asset that is named after it.</summary>
public sealed class ZNConsentSetting
{
    public string companyDisplayName = "";
    public string termsOfServiceURL = "";
    public string privacyPolicyURL = "";
    public string advertisingPartnersURL = "";
    public string emailAddressForCRM = "";
    public string termsOfServiceKRURL = "";
    public string privacyPolicyKRURL = "";

    /// <summary>
    /// One null or empty field is enough for false; a field of blanks counts as filled.
    /// </summary>
    public bool DidFillEverything() => !new[]
    {
        companyDisplayName, termsOfServiceURL, privacyPolicyURL, advertisingPartnersURL,
        emailAddressForCRM, termsOfServiceKRURL, privacyPolicyKRURL,
    }.Any(string.IsNullOrEmpty);

    /// <summary>
    /// Ids are case-sensitive, so "tos" throws. A known id whose field was not filled returns empty
    /// text.
    /// </summary>
    public string AddressOf(string linkId) => linkId switch
    {
        "TOS" => termsOfServiceURL,
        "PrivacyPolicy" => privacyPolicyURL,
        "Ads" => advertisingPartnersURL,
        "TOS_KR" => termsOfServiceKRURL,
        "PrivacyPolicy_KR" => privacyPolicyKRURL,
        _ => throw new ArgumentOutOfRangeException(nameof(linkId), linkId, "No page has this link id."),
    };
}
