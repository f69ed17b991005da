/*
 * Passes the settings of the advert alert to the Android plugin and brings the player's answer
 * back to the game. AdsChecker forwards to AdsCheckerAndroid, which creates the plugin on first
 * use and does nothing native where there is none. An answer is moved to the main thread and uses
 * up the stored callback, so SetAlertCallback is needed again for the next one.
 */
namespace QorvPlatform.Promotion;

/// <summary>Raises an alert when a full-screen advert stays longer than a limit.</summary>
public static class AdsChecker
{
    public static void Ready() => AdsCheckerAndroid.Ready();

    public static void SetDurationLimit(long duration) => AdsCheckerAndroid.SetDurationLimit(duration);

    public static void SetDescription(string desc) => AdsCheckerAndroid.SetDescription(desc);

    public static void SetAlertCallback(Action<bool> callback) => AdsCheckerAndroid.SetAlertCallback(callback);
}

public static class AdsCheckerAndroid
{
    const string NATIVE_CLASS_NAME = "com.qorvplatform.promotion.AdsChecker";

    static Action<bool>? alertCallback;

    /// <summary>
    /// A null result is not kept: the factory is asked again at the next use until it yields a
    /// plugin.
    /// </summary>
    static IAdsCheckerPlugin? Plugin => field ??= AdPlugins.Create<IAdsCheckerPlugin>(NATIVE_CLASS_NAME);

    public static void Ready() => Plugin?.ready();

    public static void SetDurationLimit(long duration) => Plugin?.setDurationLimit(duration);

    public static void SetDescription(string desc) => Plugin?.setDescription(desc);

    public static void SetAlertCallback(Action<bool> callback)
    {
        // Stored before the listener is registered, so that an early answer finds it. A later call
        // replaces a callback that is still waiting.
        alertCallback = callback;
        Plugin?.setListener(new NativeInterfaceManager
        {
            onAlertButtonClicked = label => Answer($"alertButtonClickedEvent: {label}", label == "Ok"),
            onAlertButtonCanceled = () => Answer("alertCanceledEvent", false),
        });
    }

    static void Answer(string line, bool isOk) => TaskManager.ExecuteOnMainThread(() =>
    {
        Debugger.Verbose(line);
        // Taking the callback out as it is read means that a second click or cancel finds null and
        // does nothing.
        Interlocked.Exchange(ref alertCallback, null)?.Invoke(isOk);
    });
}

public static class AdsCheckerDummy
{
    public static void Ready() => Debugger.Verbose("AdsCheckerDummy.Ready");

    public static void SetDurationLimit(long duration) => Debugger.Verbose($"AdsCheckerDummy.SetDurationLimit {duration}");

    public static void SetDescription(string desc) => Debugger.Verbose($"AdsCheckerDummy.SetDescription {desc}");

    public static void SetAlertCallback(Action<bool> callback) => Debugger.Verbose("AdsCheckerDummy.SetAlertCallback");
}
