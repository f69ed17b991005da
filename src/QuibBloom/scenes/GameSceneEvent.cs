namespace QuibBloom;

/// <summary>The hub of scene lifecycle events.</summary>
public static class GameSceneEvent
{
    /// <summary>A scene has been entered and its transition is over.</summary>
    public static event Action? OnDidEnter;

    internal static void RaiseDidEnter() => EngineLog.Guard(OnDidEnter);
}
