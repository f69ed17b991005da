/*
 * Lays icon, rainbow and count above the axle, so turning the whole object carries them round the
 * wheel. Reset refills the same sprites for another slot.
 */
namespace QuibBloom;

/// <summary>The picture and the amount on one slot of the wheel. Its origin is the axle.</summary>
sealed class DailyItem : SceneObject
{
    const float IconY = 2.82f;
    const float IconZoom = 0.84f;

    static readonly Dictionary<string, float> sizes = new()
    {
        ["img_coin50"] = 1.3f,
        ["img_coin380"] = 1,
        ["booster_super-guide"] = 1.2f,
        ["event_coin"] = 1.1f,
        ["ani_fire-ball01"] = 1.6f,
        ["bbl_rainbow"] = 1.6f,
        ["booster_lightning"] = 1.1f,
        ["booster_fire-cracker"] = 1.1f,
        ["heart_infinity"] = 0.8f,
    };

    readonly Sprite icon = new() { Y = IconY };
    readonly Sprite rainbow = new("bbl_rainbow") { Y = 1.7f };
    readonly Label count = new("", Lettering.Outlined(0.54f, Palette.Grape)) { Y = 1.82f, MaxWidth = 1.2f };

    public DailyItem() => Children.Add([icon, rainbow, count]);

    /// <summary>
    /// Reset looks the name up in the same table and throws for an unknown one, so this test must
    /// come first. Null counts as unknown.
    /// </summary>
    public static bool CanShow(string? spriteName) => sizes.ContainsKey(spriteName ?? "");

    public void Reset(string spriteName, int amount, bool withRainbow)
    {
        icon.Image = spriteName;
        // For example, img_coin50 gets 1.3 * 0.84 = 1.092.
        icon.Zoom = sizes[spriteName] * IconZoom;
        rainbow.Active = withRainbow;
        // A single item shows no number; 5 coins show x5.
        count.Active = amount != 1;
        count.Text = spriteName == "heart_infinity" ? $"{amount}m" : $"x{amount}";
    }
}
