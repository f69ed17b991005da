namespace QuibBloom;

/// <summary>The dress of a panel: green as a rule, violet for a hard level, red for the wolf.</summary>
public sealed record Skin(string Frame, string Banner, Color Outline, Color Ink, string Strip)
{
    public static readonly Skin Normal =
        new("bg_popup_normal-out", "bg_title-normal", Palette.Forest, Palette.Ink, "ribbon-strip");

    public static readonly Skin Hard =
        new("bg_popup_hard-out", "bg_title-hard", Palette.Grape, Color.Hex(0x7a4fa8), "ribbon-strip-hard");

    public static readonly Skin Wolf =
        new("bg_popup_boss-out", "bg_title-boss", Color.Hex(0x3a0d22), Color.Hex(0x96505a), "ribbon-strip-boss");
}
