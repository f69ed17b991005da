namespace QorvPlatform;

/// <summary>Hears of focus, pause and quit once added to <see cref="ApplicationEventHelper"/>.</summary>
public interface IApplicationEventListener
{
    /// <summary>Lower orders are told first.</summary>
    int callbackOrder { get; }

    void OnApplicationFocus(bool focused);

    void OnApplicationPause(bool paused);

    void OnApplicationQuit();
}
