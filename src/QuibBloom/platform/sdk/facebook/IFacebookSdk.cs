namespace QorvPlatform.FacebookSDK;

/// <summary>The calls that the start-up makes of the Facebook SDK.</summary>
public interface IFacebookSdk
{
    bool IsInitialized { get; }

    void Init(Action onComplete);

    void ActivateApp();

    void SetDataProcessingOptions(string[] options, int country, int state);
}

/// <summary>Stands in on a desktop: ready as soon as it is asked, and tells nobody anything.</summary>
public sealed class NoFacebook : IFacebookSdk
{
    public bool IsInitialized { get; private set; }

    public void Init(Action onComplete)
    {
        IsInitialized = true;
        onComplete();
    }

    public void ActivateApp() { }

    public void SetDataProcessingOptions(string[] options, int country, int state) { }
}
