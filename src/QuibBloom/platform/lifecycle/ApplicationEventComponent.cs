/*
 * Hooks the engine's focus, pause and quit events while the component lives and hands each to
 * Dispatch, which tells the signed-up listeners in turn. LateUpdate separately calls the GUI
 * listeners once a frame. The listener arrays belong to ApplicationEventHelper; this component
 * keeps no state of its own.
 */
namespace QorvPlatform;

/// <summary>Passes the engine's application events on to the listeners of <see cref="ApplicationEventHelper"/>.</summary>
public sealed class ApplicationEventComponent : Component
{
    const string LogPrefix = "-------- ApplicationEventComponent ::";

    protected override void Awake()
    {
        Debugger.Verbose($"{LogPrefix} Awake :: InstanceId : {Object.Id}");
        Application.FocusChanged += OnFocus;
        Application.PauseChanged += OnPause;
        Application.Quitting += OnQuit;
    }

    protected override void OnDestroy()
    {
        // The handlers are static, so one left behind would outlive the component, and a second
        // component would then have each event told twice.
        Application.FocusChanged -= OnFocus;
        Application.PauseChanged -= OnPause;
        Application.Quitting -= OnQuit;
    }

    protected override void LateUpdate()
    {
        foreach (var listener in ApplicationEventHelper.GuiListeners)
        {
            listener.OnGUI();
        }
    }

    static void OnFocus(bool focused) => Dispatch("OnApplicationFocus", listener => listener.OnApplicationFocus(focused));

    static void OnPause(bool paused) => Dispatch("OnApplicationPause", listener => listener.OnApplicationPause(paused));

    static void OnQuit() => Dispatch("OnApplicationQuit", listener => listener.OnApplicationQuit());

    static void Dispatch(string name, Action<IApplicationEventListener> tell)
    {
        Debugger.Verbose($"{LogPrefix} {name} :: Start");
        // The sort is stable, so equal orders keep their sign-up order: 5, 0, 0 are told third,
        // first, second. The loop walks the array it began with, so a listener removed meanwhile
        // is still told this time.
        foreach (var listener in ApplicationEventHelper.Listeners.OrderBy(listener => listener.callbackOrder))
        {
            Debugger.Verbose($"{LogPrefix} {name} :: in Loop :: event : {listener.GetType().FullName}");
            try
            {
                tell(listener);
            }
            catch (Exception error)
            {
                // Pause and quit are the last chance to save, for the later listeners too.
                Debugger.Error($"{listener.GetType().FullName}.{name} failed: {error}");
            }
        }

        Debugger.Verbose($"{LogPrefix} {name} :: End");
    }
}
