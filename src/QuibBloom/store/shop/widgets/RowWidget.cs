/*
 * Gives low entries their shared layout: the constructor adds background, picture and texts once,
 * and subclasses fill them in their own constructor or in Show.
 */
namespace QuibBloom;

/// <summary>A low entry: a picture, a headline with a line of small print, and the button.</summary>
public abstract class RowWidget : StoreWidget
{
    const float RowHeight = 1.8f;
    const float TextX = -2.15f;
    /// <summary>
    /// Text runs from -2.15 to 1.15 and so ends before the button, whose left edge is at 1.33.
    /// </summary>
    const float TextWidth = 3.3f;

    protected readonly Sprite picture = new() { Position = new(-3.35f, 0.1f), Width = 1.3f };

    protected readonly Label headline = new("", Lettering.Body with { Size = 0.76f, Fill = Palette.DarkInk })
    {
        Position = new(TextX, 0.27f),
        Align = TextAlign.Left,
        MaxWidth = TextWidth,
    };

    protected readonly Label note = new("", Lettering.Note with { Size = 0.38f })
    {
        Position = new(TextX, -0.33f),
        Align = TextAlign.Left,
        MaxWidth = TextWidth,
    };

    protected RowWidget(int priority, ButtonColor color = ButtonColor.Green) : base(priority, RowHeight, color)
    {
        Children.Add([new Sprite("list-row") { Size = new(Width, RowHeight - 0.04f) }, picture, headline, note]);
        button.Y = 0.03f;
    }
}
