/*
 * Draws the board around its Rows. A caller fills Rows and Title, then calls FitRows after each
 * change of the rows, since nothing here resizes by itself.
 */
namespace QuibBloom;

/// <summary>A roofed notice board on two posts. It is as tall as the rows on its slate.</summary>
sealed class QuestBoard : SceneObject
{
    const float Width = 9;
    const float Timber = 0.5f;
    const float UnderRoof = 1.45f;
    const float UnderRows = 0.9f;

    readonly Sprite outerBg = new("quest-frame");
    readonly Sprite innerBg = new("quest-slate");
    readonly Sprite roof = new("quest-roof");
    readonly SceneObject posts = new("Posts") { Children = { Post(-3), Post(3) } };

    public QuestBoard(Action close)
    {
        roof.Children.Add([Title, new CloseButton { Position = new(4.55f, 0.9f), Clicked = close }]);
        Children.Add([posts, outerBg, innerBg, Rows, roof]);
    }

    public Label Title { get; } = new("", Lettering.Outlined(0.86f, Palette.DarkInk)) { Y = -0.68f, MaxWidth = 6 };

    /// <summary>
    /// Centres the rows in the space between roof and bottom edge: (0.9 - 1.45) / 2 = -0.275.
    /// </summary>
    public Stack Rows { get; } = new(Axis.Vertical, 0.3f) { Y = (UnderRows - UnderRoof) / 2 };

    public void FitRows()
    {
        Rows.ArrangeAll();
        // Rows 6 long make a frame 8.35 high; the slate is 1 smaller both ways, which leaves 0.5
        // of timber on each side.
        outerBg.Size = new(Width, Rows.Length + UnderRoof + UnderRows);
        innerBg.Size = outerBg.Size - new Vector2(2 * Timber);
        roof.Y = outerBg.Size.Y / 2 + 0.4f;
        posts.Y = -outerBg.Size.Y / 2 - 0.3f;
    }

    /// <summary>
    /// The sign of x mirrors the left post: -3 gives a horizontal scale of -1.
    /// </summary>
    static Sprite Post(float x) => new("quest-post") { X = x, Scale = new(Math.Sign(x), 1) };
}
