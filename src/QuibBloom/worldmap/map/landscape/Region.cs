namespace QuibBloom;

/// <summary>One of a theme's three lands, with its own ground, plants and sight. They take turns as it comes round.</summary>
/// <param name="Kit">What it shares with the other two.</param>
/// <param name="Key">Ends the names of its ground's pictures.</param>
/// <param name="Sight">The large landmark that only this region has.</param>
/// <param name="Wanderer">What flies or swims about.</param>
/// <param name="Names">Of the episodes that lie in it, in turn.</param>
/// <param name="Tall">Stands in groves and along the sides.</param>
/// <param name="Small">Fills the room between.</param>
sealed record Region(ThemeKit Kit, string Key, string Sight, string Wanderer, string[] Names, PropKind[] Tall, PropKind[] Small)
{
    const int PerTheme = 3;

    static readonly PropKind Flowers = new("flowers", 3), Mushrooms = new("mushrooms", Scale: 0.72f);
    static readonly PropKind Rocks = new("rocks", Scale: 0.85f), Boulders = new("boulders", Scale: 0.85f);
    static readonly PropKind Stump = new("stump", Scale: 0.8f), Fence = new("fence", Scale: 0.85f);
    static readonly PropKind Shells = new("shells", Scale: 0.8f), Sponges = new("sponges", 1, 0.8f), Crab = new("crab", 4, 0.75f);
    static readonly PropKind Lantern = new("lantern", Scale: 0.8f);

    static readonly Region[] All =
    [
        new(ThemeKit.Forest, "meadow", "great-tree", "butterfly", ["Sprout Meadow", "Old Oak Green", "Blossom Hill"],
            [new("tree-green", 0.8f), new("tree-bloom", 0.8f), new("tree-fir", 0.6f)],
            [Flowers, new("bush"), Mushrooms, Flowers, Rocks, Fence]),
        new(ThemeKit.Forest, "autumn", "pumpkin-house", "butterfly", ["Pumpkin Hollow", "Amber Wood", "Harvest Lane"],
            [new("tree-gold", 0.8f), new("tree-red", 0.8f), new("tree-fir", 0.6f)],
            [new("pumpkins", Scale: 0.85f), new("bush-gold"), Mushrooms, Stump, Fence]),
        new(ThemeKit.Forest, "glade", "moon-tower", "firefly", ["Moonlit Glade", "Firefly Grove", "Stargazer's Rest"],
            [new("tree-lilac", 0.8f), new("tree-blue", 0.8f), new("tree-fir", 0.6f)],
            [new("glowcaps", 2, 0.45f), Flowers, Lantern, Rocks, Mushrooms]),
        new(ThemeKit.Ocean, "lagoon", "whale", "fish", ["Whale Lagoon", "Kelp Garden", "Bubble Bay"],
            [new("kelp", 3.5f), new("coral-red", 1), new("seagrass", 3), new("coral-gold", 1)],
            [Shells, Sponges, new("kelp", 5, 0.45f), Crab, new("coral-red", 2, 0.45f)]),
        new(ThemeKit.Ocean, "shoal", "shell-house", "fish", ["Seashell Shoal", "Coral Corner", "Sunny Sands"],
            [new("coral-red", 1), new("coral-fan", 2), new("coral-gold", 1), new("kelp", 3.5f)],
            [Crab, Shells, new("coral-fan", 2, 0.45f), Rocks, new("seagrass", 5, 0.45f)]),
        new(ThemeKit.Ocean, "deep", "diving-boat", "fish", ["The Deep Blue", "Lantern Trench", "Diver's Reef"],
            [new("kelp-violet", 3.5f), new("reef"), new("coral-gold", 1), new("seagrass", 3)],
            [Sponges, new("kelp-violet", 5, 0.45f), Shells, Boulders, new("coral-gold", 2, 0.45f)]),
        new(ThemeKit.Cave, "grotto", "geode", "firefly", ["Crystal Grotto", "Glowcap Deep", "Echo Hall"],
            [new("crystal-teal"), new("glowcaps", 1), new("crystal-pink"), new("stalagmites")],
            [Boulders, new("crystal-pink", Scale: 0.45f), Lantern, new("glowcaps", 2, 0.45f)]),
        new(ThemeKit.Cave, "ember", "dragon", "firefly", ["Dragon's Den", "Ember Mine", "Golden Burrow"],
            [new("crystal-amber"), new("embercaps", 1), new("stalagmites")],
            [Boulders, new("crystal-amber", Scale: 0.45f), Lantern, new("embercaps", 2, 0.45f)]),
        new(ThemeKit.Cave, "frost", "ice-palace", "firefly", ["Frost Palace", "Icicle Hall", "Winter's Keep"],
            [new("crystal-ice"), new("stalagmites"), new("crystal-teal")],
            [Rocks, new("crystal-ice", Scale: 0.45f), Lantern, new("crystal-pink", Scale: 0.45f)]),
    ];

    public Art Ground { get; } = Art.Get($"map-ground-{Key}")!;
    public Art Terrace { get; } = Art.Get($"map-terrace-{Key}")!;
    public Art WandererArt { get; } = Art.Get(Wanderer)!;

    public static Region Of(Theme theme, int slot) => All[(int)theme * PerTheme + VisitOf(slot) % PerTheme];

    /// <summary>How often the episodes before this slot have been through its region.</summary>
    public static int ReturnOf(int slot) => VisitOf(slot) / PerTheme;

    static int VisitOf(int slot) => slot / Enum.GetValues<Theme>().Length;
}
