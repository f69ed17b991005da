namespace QorvModule.Movrin;

// Popups by name: registered by their owner, or else built from the template of that name and kept.
public static partial class PopupManager
{
    static readonly Dictionary<string, PopupHandler> registry = [];

    static SceneObject Home => field ??= World.Keep(new SceneObject(nameof(PopupManager)) { Order = Layer.Panels + 1 });

    public static void Add(string name, PopupHandler handler)
    {
        if (!registry.TryAdd(name, handler))
        {
            Debugger.Error($"A popup named '{name}' is registered already.");
        }
    }

    /// <summary>The owner destroys the popup next, so one that is still open leaves the stack and answers with null.</summary>
    public static void Remove(string name)
    {
        if (registry.Remove(name, out var handler) && stack.Find(entry => entry.Handler == handler) is { IsLeaving: false } open)
        {
            stack.Remove(open);
            EscapeButtonHandler.Instance.Remove(handler);
            EngineLog.Guard(open.Request.OnClose, null);
        }
    }

    static PopupHandler? Load(string name)
    {
        if (registry.TryGetValue(name, out var handler))
        {
            return handler;
        }

        handler = Templates.Has(name) ? Templates.Build(name).Get<PopupHandler>() : null;
        if (handler == null)
        {
            Debugger.Error("POPUP NOT EXIST: " + name);
            return null;
        }

        handler.Object.Active = false;
        Home.Add(handler.Object);
        return registry[name] = handler;
    }
}
