namespace QorvPlatform.FacebookSDK;

/// <summary>The Android class "com.facebook.ads.AdSettings", under its Java names.</summary>
public interface IAudienceNetworkSdk
{
    void setDataProcessingOptions(string[] options);

    void setDataProcessingOptions(string[] options, int country, int state);
}

/// <summary>How the Audience Network may use the player's data. Does nothing where there is no such SDK.</summary>
public static class AdSettings
{
    /// <summary>Set by a phone's launcher.</summary>
    public static IAudienceNetworkSdk? Sdk { get; set; }

    public static void SetDataProcessingOptions(string[] options) => Sdk?.setDataProcessingOptions(options);

    public static void SetDataProcessingOptions(string[] options, int country, int state) =>
        Sdk?.setDataProcessingOptions(options, country, state);
}
