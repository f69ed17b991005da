namespace Zintra.Promotion;

/// <summary>Asks the audience network, once for each install, to make limited use of the player's data.</summary>
public static class AdSettingSender
{
    const string SentKey = "QorvPlatform_AudienceNetworkLduFlagEnabled";

    /// <summary>Load phase: before the first scene.</summary>
    public static void OnRuntimeMethodLoad()
    {
        if (Preferences.HasKey(SentKey))
        {
            Debugger.Verbose("Promotion LDU already enabled");
        }
        else if (AdSettings.Sdk != null)
        {
            AdSettings.SetDataProcessingOptions(["LDU"], country: 0, state: 0);
            Preferences.SetInt(SentKey, 1);
            Debugger.Verbose("Promotion LDU enabled");
        }
    }
}
