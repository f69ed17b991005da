namespace QuibBloom;

/// <summary>The calls that the game makes of the attribution service's SDK and of its ad-revenue connector.</summary>
public interface IAppsFlyerSdk
{
    /// <summary>The service's id for this install; empty while it has none.</summary>
    string DeviceId { get; }

    void SetIsDebug(bool isDebug);

    void Init(string devKey, string appId, AppsFlyerObjectScript? conversionDataReceiver);

    void Start();

    /// <summary>False resumes.</summary>
    void Stop(bool isStopped);

    void UpdateServerUninstallToken(string token);

    void SendEvent(string eventName, IReadOnlyDictionary<string, string> values);

    void StartAdRevenue(AppsFlyerAdRevenueType[] types);

    void LogAdRevenue(
        string network, string mediation, double revenue, string currency, IReadOnlyDictionary<string, string> parameters);
}

public enum AppsFlyerAdRevenueType
{
    Generic,
}

/// <summary>Stands in on a desktop, and tells nobody anything.</summary>
public sealed class NoAppsFlyer : IAppsFlyerSdk
{
    public string DeviceId => "";

    public void SetIsDebug(bool isDebug) { }

    public void Init(string devKey, string appId, AppsFlyerObjectScript? conversionDataReceiver) { }

    public void Start() => Debugger.Info("This build has no attribution SDK: events for it are sent nowhere.");

    public void Stop(bool isStopped) { }

    public void UpdateServerUninstallToken(string token) { }

    public void SendEvent(string eventName, IReadOnlyDictionary<string, string> values) { }

    public void StartAdRevenue(AppsFlyerAdRevenueType[] types) { }

    public void LogAdRevenue(
        string network, string mediation, double revenue, string currency, IReadOnlyDictionary<string, string> parameters)
    { }
}
