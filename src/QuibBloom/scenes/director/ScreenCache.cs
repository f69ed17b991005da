namespace QuibBloom;

/// <summary>Screens are built on first use and then kept, inactive between their showings, with all their fields.</summary>
internal static class ScreenCache
{
    static readonly Dictionary<string, List<SceneObject>> built = [];

    /// <param name="kind">What the screen is called in the log line when it does not exist.</param>
    public static bool Exists(string name, string kind)
    {
        var exists = Templates.Has(name);
        Debugger.Assert(exists, $"'{name}' {kind} not found.");
        return exists;
    }

    /// <summary>The screen's object; null, and logged, when it does not exist or cannot be built.</summary>
    /// <param name="isTaken">Rules out copies that are in use, so that an alert can open over an alert.</param>
    public static SceneObject? Get(string name, string kind, Predicate<SceneObject>? isTaken = null)
    {
        if (!Exists(name, kind))
        {
            return null;
        }

        if (!built.TryGetValue(name, out var copies))
        {
            built[name] = copies = [];
        }

        copies.RemoveAll(copy => copy.IsDestroyed);
        return copies.Find(copy => isTaken?.Invoke(copy) != true) ?? Build(name, copies);
    }

    static SceneObject? Build(string name, List<SceneObject> copies)
    {
        try
        {
            var screen = Templates.Build(name);
            screen.Active = false;
            copies.Add(World.Keep(screen));
            return screen;
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, name);
            return null;
        }
    }
}
