using System.Text.Json;

namespace QorvPlatform;

/// <summary>Keeps log lines on the device while a player in the consent region has not agreed to the terms.</summary>
public sealed class DebuggerInitializer : IDebuggerInitializer
{
    public bool IsDebuggerBlocked() => Platform.IsNeedTargetingAdsAgree() && !Platform.IsTOSAgreed;

    /// <summary>Writes what identifies this build to the console.</summary>
    public void Initialize()
    {
        var table = new Dictionary<string, string>
        {
            ["app_id"] = NativeInterface.GetBundleIdentifier(),
            ["app_ver"] = NativeInterface.GetBundleVersion(),
            ["device_model"] = DeviceInfo.Model,
            ["store_type"] = PlatformContext.storeType.ToString(),
        };
        EngineLog.Info(JsonSerializer.Serialize(table));
        TraceListener.Init(table);
    }
}
