/*
 * Keeps one callback ready for a video whose close may go unreported, and calls it when the game
 * has been back for a while. SetCallback stores it and starts listening for application events;
 * the first resume starts the wait in Resolve and ends the listening. SetResolved empties the
 * field, which ends the wait without a call, so it belongs wherever the network does report the
 * close.
 */
namespace Zintra.Promotion;

/// <summary>Ends a video whose network has not reported the close soon after the game came back from the background.</summary>
public sealed class AdManagerVideoClosedCallbackSafeResolver
    : Singleton<AdManagerVideoClosedCallbackSafeResolver>, IApplicationEventListener
{
    const string CLASS_NAME = nameof(AdManagerVideoClosedCallbackSafeResolver);

    Action<Video.Result>? _cachedCallback;
    bool _registered;
    float _delay = 2;
    Video.Result _result;

    public int callbackOrder => 0;

    public static void SetCallback(Action<Video.Result> callback, Video.Result result, float delay)
    {
        var resolver = Instance;
        // While one request still waits for a resume, a further one is dropped and the first stays
        // in force.
        if (resolver._registered)
        {
            Log("SetCallback already registered");
            return;
        }

        Log($"SetCallback registered, delay:{delay}f");
        Debugger.Assert(resolver._cachedCallback == null, $"{CLASS_NAME}.SetCallback _cachedCallback already registered");
        resolver._cachedCallback = callback;
        resolver._result = result;
        resolver._delay = delay;
        resolver.Register();
    }

    public static void SetResolved()
    {
        Log("SetResolved");
        Instance._cachedCallback = null;
        Instance.UnRegister();
    }

    public void Register()
    {
        ApplicationEventHelper.AddListener(this);
        _registered = true;
    }

    public void UnRegister()
    {
        ApplicationEventHelper.RemoveListener(this);
        _registered = false;
    }

    public async Task Resolve()
    {
        Log("Resolve wait");
        // Remembered so that the wait can tell whether its own callback is still the current one.
        // After SetResolved the field is null, the comparison differs, and the wait ends early.
        var awaited = _cachedCallback;
        var end = Time.Now + _delay;
        await Frame.Until(() => _cachedCallback != awaited || Time.Now >= end);
        Log("Resolve wait done");
        if (_cachedCallback == awaited && awaited != null)
        {
            // No assertion: a window that is restored while the video still plays comes here too.
            Log($"Resolve _cachedCallback hasn't been called in {_delay} seconds after resume");
            // Cleared before the call, so that the callback can register the next one without
            // meeting itself here.
            _cachedCallback = null;
            awaited(_result);
        }
    }

    public void OnApplicationPause(bool paused)
    {
        Log($"OnApplicationPause {paused}");
        if (!paused)
        {
            // Resolve runs up to its first await before UnRegister is reached, so it has already
            // taken its callback. Listening then stops, and one registration starts one wait only.
            Resolve().Forget();
            UnRegister();
        }
    }

    public void OnApplicationFocus(bool focused)
    {
    }

    public void OnApplicationQuit()
    {
    }

    static void Log(string text) => Debugger.Verbose($"{CLASS_NAME}.{text}");
}
