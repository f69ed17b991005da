using QorvModule.ResourceCacheSystem;
using SkiaSharp;

namespace QorvPlatform.Tessar.Ui;

/// <summary>
/// The badges, each put together from a shape, a colour and an emblem. The numbers of shapes and of emblems have no common
/// factor, so no two badges differ by colour alone. Teams store the index: do not reorder these lists.
/// </summary>
public static class TeamBadges
{
    const float EmblemShare = 0.6f;

    static readonly string[] Shapes = ["shield", "blossom", "banner", "comb", "leaf"];

    static readonly string[] Emblems =
    [
        "acorn", "clover", "toadstool", "butterfly", "moon", "sun", "drop", "tulip", "daisy", "feather",
        "snail", "fish", "crown", "paw", "cherries", "bell", "rainbow", "bird", "gem",
    ];

    static readonly int[] Colors = [0x3d9bff, 0xff4560, 0x4fd65a, 0x9a5cf0, 0xff9a2e, 0x2fd6cc, 0xff86bd, 0x3a4f9e];

    static string[]? names;

    /// <summary>Makes the pictures known to the sprite cache, and gives their names.</summary>
    public static IReadOnlyList<string> Define()
    {
        if (names == null)
        {
            names = [.. Enumerable.Range(0, Shapes.Length * Emblems.Length).Select(Compose)];
            SpriteCacheHelper.AddSpriteCacheScriptable(new() { sprites = [.. names] });
        }

        return names;
    }

    /// <summary>An index for which there is no picture, as another player's game may send, gives the first badge.</summary>
    public static Art? Get(int badgeIndex)
    {
        var first = Define()[0];
        return SpriteCacheHelper.Get(TeamDBController.Instance.GetTeamBadgeSpriteKey(badgeIndex)) ?? Art.Get(first);
    }

    static string Compose(int index)
    {
        var shape = "crest-" + Shapes[index % Shapes.Length];
        var field = Art.Get(shape)!.Dyed(Color.Hex(Colors[index % Colors.Length]));
        var rim = Art.Get(shape + "-rim")!;
        var emblem = Art.Get("emblem-" + Emblems[index % Emblems.Length])!;
        return Art.Define($"img_teamBadge_{index + 1:00}", rim.Size, canvas =>
        {
            Draw(canvas, field, rim.Size.X);
            Draw(canvas, rim, rim.Size.X);
            canvas.Translate(0, 0.04f);
            Draw(canvas, emblem, rim.Size.X * EmblemShare);
        }).Name;
    }

    static void Draw(SKCanvas canvas, Art part, float side)
    {
        var scale = side / (part.Size.X * Art.PixelsPerUnit);
        canvas.DrawPicture(part.Picture, SKMatrix.CreateScaleTranslation(scale, -scale, -side / 2, side / 2));
    }
}
