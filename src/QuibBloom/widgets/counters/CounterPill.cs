namespace QuibBloom;

/// <summary>
/// The dark plate that all counters share: an icon at its left end, a text, and a plus when there is more to be had.
/// </summary>
public abstract class CounterPill : SceneObject
{
    /// <summary>From the icon's left edge to the plus's right edge; the origin is in the middle.</summary>
    public const float Width = 3.6f;

    protected const float IconX = -1.3f;
    protected const float IconSize = 1.04f;

    static readonly Vector2 TouchSize = new(Width, 1.1f);

    readonly Label text;
    readonly Sprite plus = new("plus") { X = 1.46f, Width = 0.66f };
    readonly GameButton button = new(TouchSize) { Name = "Plus", Active = false };

    protected CounterPill(Label text)
    {
        this.text = text;
        button.Children.Add(plus);
        Children.Add([new Sprite("pill") { X = 0.12f, Width = 2.95f }, text, button]);
        OnPlus = null;
    }

    /// <summary>What a tap on the counter does. The plus shows only while this is set.</summary>
    public Action? OnPlus
    {
        get => button.Clicked;
        set
        {
            button.Clicked = value;
            button.Active = value != null;
            (text.X, text.MaxWidth) = value == null ? (0.3f, 2.0f) : (0.16f, 1.75f);
        }
    }

    public override Rect Bounds => Rect.Around(Vector2.Zero, TouchSize);
}
