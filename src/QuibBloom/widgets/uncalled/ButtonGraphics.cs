namespace QuibBloom;

/// <summary>The tint of a control in each of its states.</summary>
public sealed record ColorBlock
{
    public Color Normal { get; init; } = Color.White;
    public Color Highlighted { get; init; } = new(0.96f, 0.96f, 0.96f);
    public Color Pressed { get; init; } = new(0.78f, 0.78f, 0.78f);

    /// <summary>From a press on it until a press elsewhere.</summary>
    public Color Selected { get; init; } = new(0.96f, 0.96f, 0.96f);

    public Color Disabled { get; init; } = new(0.78f, 0.78f, 0.78f, 0.5f);
    public float FadeDuration { get; init; } = 0.1f;
}

/// <summary>A button that also shows its state by tinting its face and all that lies on it.</summary>
public sealed class ButtonGraphics : GameButton
{
    Tween? fade;
    Color shown;
    bool isSelected;

    public ButtonGraphics(Vector2 size, SceneObject targetGraphic) : base(size)
    {
        TargetGraphic = Add(targetGraphic);
        Components.Add(new Watcher(this));
    }

    public SceneObject TargetGraphic { get; }
    public ColorBlock Colors { get; set; } = new();

    /// <summary>When false it only springs, like any button.</summary>
    public bool Tints { get; set; } = true;

    /// <summary>All that the tint reaches.</summary>
    public IEnumerable<SceneObject> Graphics => TargetGraphic.Tree();

    Color StateColor => this switch
    {
        { Interactable: false } => Colors.Disabled,
        { IsPressed: true } => Colors.Pressed,
        { isSelected: true } => Colors.Selected,
        { IsHovered: true } => Colors.Highlighted,
        _ => Colors.Normal,
    };

    // A tint multiplies down the tree, so the topmost graphic carries it for all.
    public void StartColorTweenRecursive(Color color, bool instant)
    {
        fade?.Kill();
        if (instant)
        {
            TargetGraphic.Tint = color;
        }
        else
        {
            fade = TargetGraphic.TintTo(color, Colors.FadeDuration).Ease(Ease.Linear).Unscaled();
        }
    }

    void DoStateTransition(bool instant)
    {
        if (Tints && (instant || shown != StateColor))
        {
            shown = StateColor;
            StartColorTweenRecursive(shown, instant);
        }
    }

    sealed class Watcher(ButtonGraphics button) : Component
    {
        protected override void OnEnable()
        {
            Input.AnyPress += NotePress;
            button.isSelected = false;
            button.DoStateTransition(instant: true);
        }

        protected override void Update() => button.DoStateTransition(instant: false);

        protected override void OnDisable() => Input.AnyPress -= NotePress;

        void NotePress(Vector2 point) => button.isSelected = Input.AreaAt(point) == button;
    }
}
