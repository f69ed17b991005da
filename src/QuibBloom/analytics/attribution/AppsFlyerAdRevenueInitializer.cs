namespace QuibBloom;

/// <summary>Switches on the connector through which the ads report what they earn.</summary>
public static class AppsFlyerAdRevenueInitializer
{
    /// <summary>Load phase: before the first scene.</summary>
    public static void OnRuntimeMethodLoad() => AppsFlyerManager.OnAfterInitialize += Init;

    static void Init() => AppsFlyerManager.Sdk.StartAdRevenue([AppsFlyerAdRevenueType.Generic]);
}
