namespace QorvPlatform.Tessar.Ui;

/// <summary>A pale box with an arrow under it, for words that point at something. Its origin is the arrow's tip.</summary>
public sealed class MessageBox : SceneObject
{
    const float ArrowHeight = 0.3f;

    readonly Sprite boxImage = new("list-row") { Pivot = new(0.5f, 0), Y = ArrowHeight };
    readonly Sprite arrowImage = new("row-tail") { Pivot = new(0.5f, 1), Y = ArrowHeight + 0.1f };

    public MessageBox() => Children.Add([boxImage, arrowImage]);

    public Vector2 Size { get => boxImage.Size; set => boxImage.Size = value; }

    /// <summary>Where the words go.</summary>
    public Vector2 Middle => new(0, ArrowHeight + Size.Y / 2 + 0.06f);

    public void SetBoxWidth(float width) => Size = Size with { X = width };
}
