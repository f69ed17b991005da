namespace Tests;

/// <summary>Screens that do nothing but write down what happens to them.</summary>
static class Probes
{
    public static List<string> Calls { get; } = [];

    /// <summary>Registers the scenes Map and Play, the popups A, B and C and the overlay Bar, and enters Map.</summary>
    public static void Start(HeadlessHost host)
    {
        Register<ProbeScene>("Map", "Play");
        Register<ProbePopup>("A", "B", "C");
        Register<ProbeOverlay>("Bar");
        Scene.ChangeTo("Map");
        host.Settle();
        Calls.Clear();
    }

    public static void Register<T>(params string[] names) where T : Component, new()
    {
        foreach (var name in names)
        {
            Templates.Register(name, () => new SceneObject { Components = { new T() }, Children = { new TouchArea(new(4)) } });
        }
    }

    public static void Settle(this HeadlessHost host) => host.Until(() => Scene.IsSettled, seconds: 5);

    /// <summary>The screen that a tap in the middle would reach; null when a curtain, backdrop or lock takes it.</summary>
    public static string? Tappable => Input.AreaAt(Vector2.Zero) is { } area and not Backdrop ? area.Parent!.Name : null;

    public static Action<object?> Answer(string name) => result => Calls.Add($"{name} answers {result ?? "nothing"}");

    /// <summary>Checks the calls since the last check.</summary>
    public static void Expect(params string[] calls)
    {
        Assert.Equal(calls, Calls);
        Calls.Clear();
    }

    public static void Note(this Component handler, string call) => Calls.Add($"{handler.Object.Name} {call}");
}

sealed class ProbeScene : Component, IGameScene
{
    public object? Param { get; private set; }

    public void DoDataExchange() => this.Note("data");

    public void OnEnterScene(object param)
    {
        Param = param;
        this.Note("enter");
    }

    public void OnLeaveScene() => this.Note("leave");

    public void OnEscape() => this.Note("escape");
}

/// <summary>A parameter that is an action runs on entry.</summary>
sealed class ProbePopup : Popup
{
    public static ProbePopup Top => Scene.currentPopup!.Get<ProbePopup>()!;

    public static void Show(Action<int?> onClose, PopupOpening? via = null) => Open("A", null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        this.Note("enter");
        (param as Action<ProbePopup>)?.Invoke(this);
    }

    public override void OnLeavePopup() => this.Note("leave");

    public override void OnEscape() => this.Note("escape");

    public Action Guarded(Action action) => WhileOpen(action);
}

sealed class ProbeOverlay : Component, IUIOverlay
{
    public void OnEnterUIOveray(object param) => this.Note("enter");

    public void OnLeaveUIOveray() => this.Note("leave");

    public void Ping(string text) => this.Note(text);
}
