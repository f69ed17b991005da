/*
 * Plain data that PlatformContext fills from JSON on first use and then shares for the run.
 */
namespace QorvPlatform.Core;

/// <summary>The resource "qorvplatform.configuration". It has fields for secrets: never log it, and ship those empty.</summary>
public sealed class ConfigurationTable
{
    public string? appname;
    public string? flurrykey;
    public string? helpshift_apikey;
    public string? admob_appid;
    public string? auto_campaign_mgr;
    public string? team;
    public string? kochava_appid;
    public string? storekey;
    /// <summary>
    /// PublisherTransfer compares this with the stored publisher, and a difference, even in case,
    /// withdraws the player's consent.
    /// </summary>
    public string? pubid;
    public string? helpshift_domain;
    public string? googleplaygames_key;
    public string? facebook_secret;
    public string? fabrickey;
    /// <summary>
    /// AppID is the part after the last dot: "com.sample.game" gives "game".
    /// </summary>
    public string? bundle;
    /// <summary>
    /// Written in the text as the member's name.
    /// </summary>
    public PlatformContext.StoreType storeType;
    public string? facebook_appid;
    public string? facebook_clienttoken;
    public string? helpshift_appid;
    public string? appsflyer_appid;
    public string? backtrace_address;
    public string? vungle_appid;
}
