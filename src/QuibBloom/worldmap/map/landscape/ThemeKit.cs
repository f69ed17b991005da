namespace QuibBloom;

/// <summary>The colours of a path, from its rim to its middle.</summary>
readonly record struct PathColors(Color Edge, Color Body, Color Light);

/// <summary>A kind of thing that stands on the map.</summary>
/// <param name="Image">Its sprite.</param>
/// <param name="Sway">Degrees that it leans in the wind or the current.</param>
/// <param name="Scale">Its usual size.</param>
/// <param name="IsFlat">It lies on the ground, so no part of it may hang over a terrace or a river.</param>
sealed record PropKind(string Image, float Sway = 0, float Scale = 1, bool IsFlat = false);

/// <summary>What all the regions of one theme share.</summary>
sealed record ThemeKit(Theme Theme, PathColors Path, string Banner, Color BannerOutline, PropKind[] Landmarks)
{
    public static readonly ThemeKit Forest = new(
        Theme.forest, new(Color.Hex(0xa87034), Color.Hex(0xf6dc9c), Color.Hex(0xfff0c4)),
        "bg_title-piggy", Palette.Mulberry,
        [new("windmill"), new("pond", IsFlat: true), new("toadstool-house"), new("carrot-patch", IsFlat: true), new("house")]);

    public static readonly ThemeKit Ocean = new(
        Theme.ocean, new(Color.Hex(0xb88048), Color.Hex(0xfbe6ae), Color.Hex(0xfff6d8)),
        "bg_title-facebook", Palette.Indigo,
        [new("wreck"), new("pearl-clam"), new("sandcastle")]);

    public static readonly ThemeKit Cave = new(
        Theme.cave, new(Color.Hex(0x4f4460), Color.Hex(0xcdbda8), Color.Hex(0xe6d8c4)),
        Skin.Hard.Banner, Skin.Hard.Outline,
        [new("burrow"), new("glow-pool", IsFlat: true), new("mine-cart")]);

    public Art Paving { get; } = PathPicture.Of(Theme, Path);
    public Art Gate { get; } = Art.Get($"map-gate-{Theme}")!;
    public Art River { get; } = Art.Get($"map-river-{Theme}")!;
    public Art Bridge { get; } = Art.Get($"map-bridge-{Theme}")!;
    public Art Stairs { get; } = Art.Get($"map-stairs-{Theme}")!;
    public Art Veil { get; } = Art.Get($"map-veil-{Theme}")!;
    public Art End { get; } = Art.Get($"map-end-{Theme}")!;
}
