namespace QuibBloom;

/// <summary>The colours of a path, from its rim to its middle.</summary>
readonly record struct PathColors(Color Edge, Color Body, Color Light)
{
    public static PathColors Lerp(PathColors from, PathColors to, float share) => new(
        Color.Lerp(from.Edge, to.Edge, share), Color.Lerp(from.Body, to.Body, share), Color.Lerp(from.Light, to.Light, share));
}

/// <summary>A kind of thing that stands on the map.</summary>
/// <param name="Image">Its sprite.</param>
/// <param name="Sway">Degrees that it leans in the wind or the current.</param>
/// <param name="Scale">Its usual size.</param>
/// <param name="IsFlat">It lies on the ground, so no part of it may hang over a terrace.</param>
sealed record PropKind(string Image, float Sway = 0, float Scale = 1, bool IsFlat = false);

/// <summary>What the map is made of in one theme.</summary>
sealed record ThemeKit(Theme Theme, PathColors Path, Color Cloud, PropKind[] Tall, PropKind[] Small, PropKind[] Landmarks)
{
    static readonly ThemeKit[] Kits =
    [
        new(
            Theme.forest,
            new(Color.Hex(0xb9803f), Color.Hex(0xf6dc9c), Color.Hex(0xfff0c4)),
            Color.White,
            [new("tree-green", 0.8f), new("tree-bloom", 0.8f), new("tree-fir", 0.6f), new("tree-blue", 0.8f)],
            [
                new("flowers", 3), new("bush"), new("mushrooms", Scale: 0.75f), new("flowers", 3, 0.8f),
                new("rocks", Scale: 0.85f), new("stump", Scale: 0.8f), new("fence", Scale: 0.85f),
            ],
            [
                new("house"), new("pond", IsFlat: true), new("toadstool-house"), new("carrot-patch", IsFlat: true),
                new("windmill"),
            ]),
        new(
            Theme.ocean,
            new(Color.Hex(0xc89058), Color.Hex(0xfbe6ae), Color.Hex(0xfff6d8)),
            Color.Hex(0xdcfaff, 0.94f),
            [new("kelp", 3.5f), new("coral-red", 1), new("seagrass", 3), new("coral-gold", 1), new("reef"), new("coral-fan", 2)],
            [
                new("shells", Scale: 0.8f), new("sponges", 1, 0.8f), new("kelp", 5, 0.45f), new("crab", 4, 0.75f),
                new("rocks", Scale: 0.8f), new("coral-red", 2, 0.45f),
            ],
            [new("wreck"), new("pearl-clam"), new("sandcastle")]),
        new(
            Theme.cave,
            new(Color.Hex(0x4f4460), Color.Hex(0xcdbda8), Color.Hex(0xe6d8c4)),
            Color.Hex(0xd2bff0, 0.92f),
            [new("crystal-teal"), new("stalagmites"), new("glowcaps", 1), new("crystal-pink")],
            [
                new("boulders", Scale: 0.85f), new("crystal-pink", Scale: 0.45f), new("lantern", Scale: 0.8f),
                new("glowcaps", 2, 0.45f), new("crystal-teal", Scale: 0.45f), new("mushrooms", Scale: 0.65f),
            ],
            [new("burrow"), new("glow-pool", IsFlat: true), new("mine-cart")]),
    ];

    public Art Ground { get; } = Art.Get($"map-ground-{Theme}")!;
    public Art Terrace { get; } = Art.Get($"map-terrace-{Theme}")!;

    public static ThemeKit Of(Theme theme) => Kits[(int)theme];
}
