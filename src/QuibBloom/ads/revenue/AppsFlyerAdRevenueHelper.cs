/*
 * Sends the store, advert type and locale as one encrypted query and reads the answer as a bare
 * number. GetECPMCap makes one request per call once the address and key are there, keeps no
 * earlier answer and makes no second attempt.
 */
using System.Globalization;

namespace Zintra.Promotion;

/// <summary>The client of the ad-revenue cap service.</summary>
public static class AppsFlyerAdRevenueHelper
{
    public const string HostKey = "AdRevenueCapHost";

    const float TimeOutSeconds = 10;

    /// <summary>The most that a thousand impressions may count; null without an address, a key or a usable answer.</summary>
    public static async Task<double?> GetECPMCap(string adType)
    {
        if (Servers.Url(HostKey, "/api/v1/ecpm_cap?data=") is not { } address || !Encryptor.HasKey)
        {
            return null;
        }

        var store = ApplicationUtil.IsAppleStore || ApplicationUtil.IsGoogleStore || ApplicationUtil.IsAmazonStore
            ? PlatformContext.storeType.ToLabel()
            : "none";
        var query = $"platform={store}&adtype={adType}&geo={NativeInterface.GetCurrentLocaleID()}".ToLowerInvariant();
        Debugger.Verbose($"GetECPMCap params {query}");
        // The query is escaped after it is encrypted, so that the cipher text stays one value of
        // "data" whatever characters it has.
        var request = new HttpTransfer(HttpMethod.Get, address + Uri.EscapeDataString(Encryptor.Encrypt(query)));
        await request.SendAsync(TimeOutSeconds);
        if (request.Error.IsFailure)
        {
            Debugger.Error($"Failed to retrieve ECPMCap {request.Error.text}");
            return null;
        }

        // The invariant culture reads "1.5" alike on every device. "NaN" and "-1" may parse but
        // end as null, while 0 passes as a real cap.
        var isNumber = double.TryParse(request.Text, NumberStyles.Float, CultureInfo.InvariantCulture, out var ECPM);
        return isNumber && double.IsFinite(ECPM) && ECPM >= 0 ? ECPM : null;
    }
}
