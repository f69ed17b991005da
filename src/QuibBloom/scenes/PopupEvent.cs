namespace QuibBloom;

/// <summary>The hub of popup lifecycle events, for both popup stacks. Each event carries the popup's name.</summary>
public static class PopupEvent
{
    public static event Action<string>? OnWillEnter;
    public static event Action<string>? OnDidEnter;
    public static event Action<string>? OnWillLeave;
    public static event Action<string>? OnDidLeave;

    internal static void RaiseWillEnter(string name) => EngineLog.Guard(OnWillEnter, name);

    internal static void RaiseDidEnter(string name) => EngineLog.Guard(OnDidEnter, name);

    internal static void RaiseWillLeave(string name) => EngineLog.Guard(OnWillLeave, name);

    internal static void RaiseDidLeave(string name) => EngineLog.Guard(OnDidLeave, name);
}
