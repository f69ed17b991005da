namespace QorvPlatform;

/// <summary>Where plain objects sign up for the application's focus, pause and quit events.</summary>
public static class ApplicationEventHelper
{
    // Replaced rather than changed, so that a listener may come or go while the others are being told.
    internal static IApplicationEventListener[] Listeners { get; private set; } = [];

    internal static IOnGUIListener[] GuiListeners { get; private set; } = [];

    /// <summary>Load phase: before the first scene.</summary>
    public static void Initialize()
    {
        Debugger.Verbose("-------- ApplicationEventHelper :: Initialize :: create ApplicationEventComponent");
        World.Keep(new SceneObject("QorvPlatformBaseApplicationEventHelper")).AddComponent<ApplicationEventComponent>();
    }

    public static void AddListener(IApplicationEventListener listener) => Listeners = [.. Listeners.Union([listener])];

    public static void RemoveListener(IApplicationEventListener listener) => Listeners = [.. Listeners.Except([listener])];

    public static void AddGuiListener(IOnGUIListener listener) => GuiListeners = [.. GuiListeners.Union([listener])];

    public static void RemoveGuiListener(IOnGUIListener listener) => GuiListeners = [.. GuiListeners.Except([listener])];
}
