namespace QuibBloom;

/// <summary>A small panel on which a quib says two lines, over a row of buttons.</summary>
public sealed class QuibNote : SceneObject
{
    readonly Stack row = new(Axis.Horizontal, 0.3f) { Y = -2.85f };

    public QuibNote(string title, string picture, string text, Action close) => Add(new Panel(title, 8.4f, close)
    {
        Children =
        {
            new Sprite("glow") { Y = 1.5f, Width = 5 },
            new Sprite(picture) { Y = 1.5f, Width = 3.3f, Components = { new AnimateUpDown { offset = new(0, 0.1f) } } },
            new Label(text, Lettering.Body) { Y = -1.15f, MaxWidth = 7.3f },
            row,
        },
    });

    public ChildList Buttons => row.Children;
}
