/*
 * Builds a tracking address from a map of advert fields and requests it without making the caller
 * wait. Both public methods run Prepare, which completes and checks the map, then PathAndQuery,
 * then SendEventLog, which sends only with an address, a network and consent. An impression also
 * carries the device id; a click does not. Callers get no result, and the outcome shows only in
 * the log.
 */
using System.Net;

namespace QuibBloom;

/// <summary>Tells the attribution service that an advert for another of our games was seen or clicked. No retries.</summary>
public static class AppsFlyerCustomSender
{
    public const string ImpressionHostKey = "AttributionImpressionHost";
    public const string ClickHostKey = "AttributionClickHost";

    const string AppIdKey = "appid";
    const float TimeoutSeconds = 10;

    /// <summary>
    /// Prepare fills in pid, af_cost_model and af_cost_currency, so the caller has to bring the
    /// other five.
    /// </summary>
    static readonly string[] keys =
        [AppIdKey, "af_siteid", "af_ad", "pid", "af_cost_model", "af_cost_currency", "af_cost_value", "c"];

    public static void SendCPImpressionEvent(IDictionary<string, string> ps)
    {
        if (Prepare(ps, nameof(SendCPImpressionEvent), "paramters are invalid!!!"))
        {
            var deviceId = Field(IsStoreNumber(ps[AppIdKey]) ? "advertising_id" : "idfa", Profile.VID);
            SendEventLog(ImpressionHostKey, PathAndQuery(ps, deviceId)).Forget();
        }
    }

    public static void SendCPClickEvent(IDictionary<string, string> ps)
    {
        if (Prepare(ps, nameof(SendCPClickEvent), "parameters are invalid!!!"))
        {
            SendEventLog(ClickHostKey, PathAndQuery(ps, "")).Forget();
        }
    }

    public static bool ValidateParameters(IDictionary<string, string> param)
    {
        // Find gives null when no key is missing, and otherwise the first missing one in the order
        // of the list. Only the presence of a key is checked, so an empty value passes.
        if (Array.Find(keys, key => !param.ContainsKey(key)) is not { } missing)
        {
            return true;
        }

        Debugger.Warning($"AppsFlyerCustomSender.ValidateParameters::paramters are invalid!!! ({missing})");
        return false;
    }

    static bool Prepare(IDictionary<string, string> ps, string caller, string complaint)
    {
        // These three are written into the caller's own map, over any values it had, and before
        // the check, which would otherwise miss them.
        ps["pid"] = "zintra";
        ps["af_cost_model"] = "CPI";
        ps["af_cost_currency"] = "USD";
        if (!ValidateParameters(ps))
        {
            Debugger.Warning($"AppsFlyerCustomSender.{caller}::{complaint}");
            return false;
        }

        Debugger.Verbose($"AppsFlyerCustomSender.{caller}::send to appsflyer. {string.Join(", ", ps)}");
        return true;
    }

    // A package name may have digits in it too.
    static bool IsStoreNumber(string? appId) => !string.IsNullOrEmpty(appId) && appId.All(char.IsAsciiDigit);

    // The map is downloaded, so its app id and its names are escaped like its values.
    static string PathAndQuery(IDictionary<string, string> ps, string deviceId)
    {
        var appId = ps[AppIdKey];
        var fields = ps.Where(entry => entry.Key != AppIdKey).Select(entry => Field(entry.Key, entry.Value));
        // The app id forms the path and is therefore left out of the fields. Each field brings its
        // own "&", so appid 123 with c "a b" gives "/id123?&c=a+b", while a package name gets no
        // "id" before it.
        return $"/{(IsStoreNumber(appId) ? "id" : "")}{Uri.EscapeDataString(appId ?? "")}?{deviceId}{string.Concat(fields)}";
    }

    static string Field(string name, string value) => $"&{WebUtility.UrlEncode(name)}={WebUtility.UrlEncode(value)}";

    static async Task SendEventLog(string hostKey, string param)
    {
        if (Servers.Url(hostKey, param) is not { } url || !DeviceInfo.IsNetworkReachable)
        {
            return;
        }

        // Consent is read for each event as it is sent. An event without it is dropped, not kept
        // for later.
        if (AnalyticsManager.LacksConsent)
        {
            Debugger.Verbose("AppsFlyerCustomSender.SendEventLog:: GDPR not agreed");
            return;
        }

        var request = new HttpTransfer(HttpMethod.Get, url) { SkipsBody = true };
        await request.SendAsync(TimeoutSeconds);
        Debugger.Verbose($"AppsFlyerCustomSender.SendLog result : {request.Error.text}");
    }
}
