/*
 * Shows a move count on a disc, where setting Count kicks a spring and updates both labels and the
 * text style, and a ticker turns the spring's state into the disc's zoom.
 */
namespace QuibBloom;

/// <summary>The moves left. The last few are red and throb.</summary>
internal sealed class MovesDisc : SceneObject
{
    public const int Few = 5;

    static readonly TextStyle Plenty = new(0.82f, Palette.Bark);
    static readonly TextStyle Scarce = Plenty with { Fill = Palette.Red };

    readonly Label number = new("", Plenty) { Y = 0.19f, MaxWidth = 1.05f };
    readonly Label caption = new("", Lettering.Note with { Size = 0.28f }) { Y = -0.27f, MaxWidth = 0.9f };
    Spring pulse = new(500, 18);

    public MovesDisc()
    {
        Add(new Sprite("moves") { Zoom = 0.98f });
        Add(number);
        Add(caption);
        Components.Add(new Ticker(Throb));
    }

    /// <summary>Off once the level is won: running out is the point then.</summary>
    public bool Warns { get; set; } = true;

    public int Count
    {
        get;
        set
        {
            // Must run before field is overwritten, as it compares the new count with the old one:
            // going from 5 to 8 kicks with 9, from 5 to 4 with 4.
            pulse.Speed.X += value > field ? 9 : 4;
            field = value;
            number.Text = $"{value}";
            caption.Text = value.Word("move");
            number.Style = IsScarce ? Scarce : Plenty;
        }
    }

    bool IsScarce => Warns && Count <= Few;

    /// <summary>
    /// The eighth power keeps the swell near zero for most of the time, with a short peak of 6%
    /// about every 0.9 seconds.
    /// </summary>
    void Throb() => Zoom = 1 + pulse.Step().X + (IsScarce ? 0.06f * (float)Math.Pow(Math.Sin(Time.Now * 3.5), 8) : 0);
}
