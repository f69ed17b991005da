/*
 * Turns one paid impression into an attribution event, an analytics event and higher running
 * totals. Report builds one set of parameters for both events, then adds the revenue to the totals
 * kept in Platform. The cap in SendAdRevenueEvent changes only its own copy of the revenue, so the
 * parameters and totals keep the uncapped figure.
 */
using System.Globalization;

namespace Zintra.Promotion;

/// <summary>Tells attribution and the running totals what an impression has earned.</summary>
static class AdRevenue
{
    const float Micro = 0.000001f;

    public static void Report(string source, AdManager.AdType type, AdValue value, AdResponse response)
    {
        Debugger.Verbose($"{source} received with ad value (in micros): {value.Micros}, precision: {value.Precision}, "
            + $"currency: {value.Currency} from ad network adapter {response.AdapterName}");
        // 1500 micros become 0.0015 of the currency.
        var revenue = value.Micros * Micro;
        var parameters = new Dictionary<string, string>
        {
            ["ad_status"] = "ilrd",
            ["ad_unit_network_name"] = response.AdapterName,
            ["ad_unit_precision"] = value.Precision.ToString(),
            ["mediation"] = "admob",
            ["ad_unit_format"] = type.ToString(),
            ["ad_imp_id"] = string.IsNullOrEmpty(response.Id) ? "unknown" : response.Id,
            ["af_revenue"] = "0",
            ["imp_level_revenue"] = Text(revenue),
            ["af_currency"] = value.Currency,
        };
        // Not awaited, so the totals below do not wait for the cap to be fetched.
        AdMobMediationHelper
            .SendAdRevenueEvent(value.Precision, type, revenue, response.AdapterName, value.Currency, parameters).Forget();
        AnalyticsHelper.LogEvent("impression", ANALYTICS_TYPE.APPSFLYER, parameters);
        AnalyticsHelper.SetUserProperty("iaa_revenue", Text(Platform.IAARevenue += revenue));
        AnalyticsHelper.SetUserProperty("ltv", Text(Platform.LTV += revenue));
        if (type == AdManager.AdType.VIDEO)
        {
            AnalyticsHelper.SetUserProperty("iaa_reward_imp", Text(++Platform.IAARewardImp));
            AnalyticsHelper.SetUserProperty("iaa_reward_revenue", Text(Platform.IAARewardRevenue += revenue));
        }
    }

    /// <summary>
    /// The invariant culture keeps the decimal point, so 0.5 is not sent as "0,5" from some
    /// devices.
    /// </summary>
    static string Text(IFormattable number) => number.ToString(null, CultureInfo.InvariantCulture);
}
