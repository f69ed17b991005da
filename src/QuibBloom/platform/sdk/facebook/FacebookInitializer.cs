namespace QorvPlatform.FacebookSDK;

/// <summary>Starts the Facebook SDK and switches it to limited data use, once for each install.</summary>
public static class FacebookInitializer
{
    const string LduKey = "QorvPlatform_FacebookLduFlagEnabled";

    /// <summary>A phone's launcher replaces the stand-in.</summary>
    public static IFacebookSdk Sdk { get; set; } = new NoFacebook();

    /// <summary>Load phase: before the first scene.</summary>
    public static void OnRuntimeMethodLoad() => TaskManager.StartRoutine(EnableLimitedDataUse());

    /// <summary>Reports an activation of the app, starting the SDK first where that is still to do.</summary>
    public static void Initialize()
    {
        if (Sdk.IsInitialized)
        {
            Sdk.ActivateApp();
        }
        else
        {
            Sdk.Init(Sdk.ActivateApp);
        }
    }

    static IEnumerator EnableLimitedDataUse()
    {
        if (Preferences.HasKey(LduKey))
        {
            EngineLog.Info("FacebookSDK LDU already enabled");
            yield break;
        }

        // Marked as done, the switch would never reach an SDK that a later version brings.
        if (Sdk is NoFacebook)
        {
            yield break;
        }

        if (!Sdk.IsInitialized)
        {
            EngineLog.Info("FacebookSDK ready for FB.Init");
            yield return Wait.Until(() => Sdk.IsInitialized);
        }

        Sdk.SetDataProcessingOptions(["LDU"], country: 0, state: 0);
        Preferences.SetInt(LduKey, 1);
        EngineLog.Info("FacebookSDK LDU enabled");
    }
}
