/*
 * Shows one place in the ranking either as plain text or as a medal on a tinted wash. Setting Text
 * decides between the two by looking the whole string up in Medals, and a string that is no exact
 * key stays text.
 */
namespace QorvPlatform.Strevik.Template;

/// <summary>A row's place: its text, or a medal for the tags sprite=7 to sprite=9.</summary>
public sealed class RankLabel : SceneObject
{
    static readonly Dictionary<string, (string Medal, Color Wash)> Medals = new()
    {
        ["<sprite=7>"] = ("medal-gold", Palette.Gold),
        ["<sprite=8>"] = ("medal-silver", Color.Hex(0xb4c8e6)),
        ["<sprite=9>"] = ("medal-bronze", Color.Hex(0xf5a870)),
    };

    readonly Label number = new("", Lettering.Heading with { Size = 0.6f, Fill = Palette.Ink }) { MaxWidth = 1.05f };
    readonly Sprite wash = new("ranks-wash") { Pivot = new(0, 0.5f), X = -0.66f };
    readonly Sprite medal = new();

    public RankLabel() => Children.Add([wash, medal, number]);

    public string Text
    {
        get;
        set
        {
            field = value;
            medal.Active = wash.Active = Medals.TryGetValue(value, out var prize);
            number.Text = medal.Active ? "" : value;
            if (medal.Active)
            {
                // The art is fetched by name again rather than taken from wash.Art, which may
                // already carry another medal's tint.
                medal.Image = prize.Medal;
                wash.Art = Art.Get("ranks-wash")!.Dyed(prize.Wash);
            }
        }
    } = "";
}
