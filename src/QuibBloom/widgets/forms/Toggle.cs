namespace QuibBloom;

/// <summary>On or off: a check box with a caption, or a tile that lights up. In a group the box is round.</summary>
public class Toggle : GameButton
{
    const float BoxSize = 0.85f;
    const float CaptionGap = 0.18f;

    readonly Sprite box = new();
    readonly bool isTile;

    /// <param name="caption">Names it too.</param>
    /// <param name="width">Toggles of one width line up in a column; without one it is as wide as it needs.</param>
    public Toggle(string caption, float? width = null) : base(default)
    {
        Name = caption;
        var label = new Label(caption, Lettering.Body with { Size = 0.5f }) { Align = TextAlign.Left, Rich = false };
        label.MaxWidth = width - BoxSize - CaptionGap ?? float.MaxValue;
        Size = new(width ?? BoxSize + CaptionGap + label.Bounds.Width, BoxSize);
        box.Width = BoxSize;
        box.X = (BoxSize - Size.X) / 2;
        label.X = BoxSize + CaptionGap - Size.X / 2;
        Children.Add([box, label]);
        Show();
    }

    /// <summary>A tile; its children are its face.</summary>
    public Toggle(Vector2 size) : base(size)
    {
        isTile = true;
        Add(box).Size = size;
        Show();
    }

    public Action<bool>? Changed { get; set; }

    public bool IsOn
    {
        get;
        set
        {
            field = value;
            Show();
            if (value)
            {
                Group?.SwitchOffAllBut(this);
            }
        }
    }

    public ToggleGroup? Group
    {
        get;
        set
        {
            field = value;
            value?.Join(this);
            Show();
        }
    }

    protected override void OnClick()
    {
        base.OnClick();
        if (IsOn && Group is { AllowsNone: false })
        {
            return;
        }

        var before = IsOn ? null : Group?.Current;
        IsOn = !IsOn;
        box.KillTweens();
        box.Zoom = 0.85f;
        box.ScaleTo(1, 0.2f).Ease(Ease.OutBack, 3).Unscaled();
        before?.Changed?.Invoke(false);
        Changed?.Invoke(IsOn);
        Group?.Changed?.Invoke(Group.Selected);
    }

    void Show() => box.Image = (isTile ? "tile" : Group == null ? "checkbox" : "radio") + (IsOn ? "-on" : "-off");
}
