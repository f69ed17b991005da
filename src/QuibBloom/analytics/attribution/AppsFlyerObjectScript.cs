/*
 * Configures and starts the attribution SDK from the values that AppsFlyerManager puts into its
 * fields, then serves as the receiver of the SDK's answers. A successful answer is parsed and
 * copied into Profile; the other callbacks only log.
 */
using System.Text.Json;

namespace QuibBloom;

/// <summary>Sets the attribution SDK up, and hears from it where the install came from.</summary>
public sealed class AppsFlyerObjectScript : Component
{
    public string devKey = "";
    public string appID = "";
    public string? UWPAppID;
    public bool isDebug;
    public bool getConversionData;

    public void onConversionDataSuccess(string conversionData)
    {
        Debugger.Verbose($"didReceiveConversionData {conversionData}");
        Dictionary<string, object?> data;
        try
        {
            // The text "null" gives an empty map, which is handled like one whose keys are all
            // missing. Parsing is finished before Profile is touched, so unreadable text leaves
            // the earlier values in place.
            data = SimpleJsonConverter.Deserialize<Dictionary<string, object?>>(conversionData) ?? [];
        }
        catch (JsonException error)
        {
            onConversionDataFail(error.Message);
            return;
        }

        Profile.Campaign = Read("campaign");
        Profile.AFSiteID = Read("af_siteid");
        Profile.MediaSource = Read("media_source");
        Profile.AFKeywords = Read("af_keywords");

        string Read(string key) => AnalyticsUtils.TextOf(data.GetValueOrDefault(key));
    }

    public void onConversionDataFail(string error) => Debugger.Verbose($"didReceiveConversionDataWithError {error}");

    public void onAppOpenAttribution(string attributionData) => Debugger.Verbose($"onAppOpenAttribution {attributionData}");

    public void onAppOpenAttributionFailure(string error) => Debugger.Verbose($"onAppOpenAttributionFailure {error}");

    protected override void Start()
    {
        Debugger.Verbose($"AppsFlyerObjectScript: appID {appID}, getConversionData {getConversionData}");
        var sdk = AppsFlyerManager.Sdk;
        sdk.SetIsDebug(isDebug);
        // UWPAppID is null except on a Windows store run, where it takes precedence. Without
        // getConversionData the SDK gets no receiver.
        sdk.Init(devKey, UWPAppID ?? appID, getConversionData ? this : null);
        // Has to stay between Init and Start: subscribers such as the ad-revenue connector expect
        // an SDK that is set up but not yet started.
        AppsFlyerManager.RaiseAfterInitialize();
        sdk.Start();
    }
}
