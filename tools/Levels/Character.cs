using static Puzzle.BubbleType;

namespace Levels;

/// <summary>What sets an episode apart.</summary>
/// <param name="Weave">Its own sort of board.</param>
/// <param name="Colors">Its colours as in <see cref="BoardText"/>, the one that prevails first.</param>
/// <param name="Kinds">The kind that it dwells on, then those that keep it company. Normal stands for two colours.</param>
/// <param name="Pictures">The names of its pictures, in the order of their levels.</param>
sealed record Character(string Name, Func<Random, Weave> Weave, string Colors, BubbleType[] Kinds, string Pictures)
{
    /// <summary>The episodes that follow the hand-made ones.</summary>
    const int First = 2;

    /// <summary>A guest comes from farther away than so many episodes.</summary>
    const int Apart = 2;

    /// <summary>The weaves that need not be their own mirror image.</summary>
    public static readonly Func<Random, Weave>[] Leaning = [Frames.Kelp, Frames.Rain, Frames.Floes, Frames.Gorge];

    static readonly Character Christmas = new("Christmas", Fabrics.Firs, "rgyb", [Ice, Plus],
        "fir bell gift snowman wreath snowflake candle bauble stocking holly");

    static readonly Character[] Episodes =
    [
        new("Old mine", Fabrics.Bricks, "yrbg", [Metal, Firecracker], "cart lantern gem"),
        new("First frost", Fabrics.Firs, "gbyr", [Ice], "tree rabbit owl"),
        new("Rainbow bay", Fabrics.Waves, "bygr", [Rainbow, Ice], "rainbow fish shell"),
        new("Treasury", Fabrics.Lozenges, "yrgb", [Plus, Metal], "chest crown key goblet ring trophy"),
        new("Thorn garden", Motifs.Flowers, "gryb", [Spike], "tulip cactus daisy clover rose leaf heart"),
        new("Harbour", Motifs.Chains, "byrg", [Metal, Fire], "anchor lighthouse gull boat lifebuoy crab wheel"),
        new("Dripstone", Motifs.Stalactites, "gbry", [Morph], "mushroom bat snail spider frog moth toadstools"),
        new("Funfair", Frames.Garlands, "rybg", [Firecracker, Spike], "tent cone drum lollipop popcorn cupcake candy"),
        new("Reef", Frames.Gorge, "opbg", [Lightning, Morph], "octopus seahorse coral starfish clownfish turtle whale"),
        new("Haunted halls", Frames.Arcades, "pogb", [GhostEnable], "ghost pumpkin cat skull hat chandelier cauldron"),
        new("Hive", Frames.Honeycomb, "yogp", [Spike, Morph], "bee hive ladybird bear honeypot sunflower butterfly"),
        new("Sky islands", Motifs.Islands, "gbyr", [Cloud], "balloon plane sun dove airship parachute kite"),
        new("Volcano", Fabrics.Cone, "royp", [Fire, Metal], "volcano flame dragon torch anvil phoenix"),
        new("Timber town", Frames.Scaffold, "gorb", [Wood], "house barrel windmill fox well birdhouse acorn"),
        new("Polar sea", Frames.Floes, "bpgy", [Ice], "penguin igloo walrus iceberg mitten sleigh"),
        new("Dungeon", Frames.Castle, "prby", [SpikeEnable, Metal], "castle sword helmet padlock shield axe tower"),
        new("Storm", Frames.Rain, "bypg", [Cloud, Lightning], "raincloud bolt umbrella tornado drop pinwheel boot"),
        new("The deep", Frames.Kelp, "gbpr", [GhostEnable, Spike], "jellyfish angler squid submarine manta trident"),
        new("Star cave", Motifs.Orbs, "pybo", [Morph, Rainbow], "rocket planet saucer star alien comet moon"),
        new("Orchard", Motifs.Fruit, "rgop", [Minus, Wood], "apple cherries pear strawberry grapes pineapple melon carrot"),
        new("Wrecks", Motifs.Hulls, "obyg", [Wood, Spike], "galleon bottle parrot palm cannon swordfish"),
        new("Clockwork", Motifs.Gears, "ybop", [Metal, SpikeEnable], "cog robot clock magnet hourglass bulb target"),
        new("Twin woods", Frames.Helix, "rbgy", [Duo, Normal], "swans whirl bow glasses domino hearts scales dragonfly"),
        new("Carnival", Fabrics.Streamers, "pyrg", [Paint, Normal], "palette mask clown brush peacock note chick cake quib"),
    ];

    public BubbleColor[] Palette => [.. Colors.Select(Drawing.ColorOf)];

    public Drawing[] Drawings => [.. Pictures.Split(' ').Select(name => Drawing.Pictures[name])];

    /// <summary>The weaves that may stand in for its own: not those of the next episodes, which are still to surprise.</summary>
    public Func<Random, Weave>[] Guests => [.. Episodes
        .Where((_, index) => Math.Abs(index - Array.IndexOf(Episodes, this)) > Apart).Select(other => other.Weave).Distinct()];

    /// <summary>An episode beyond the table starts it again.</summary>
    public static Character Of(Place place) =>
        place.IsEvent ? Christmas : Episodes[Math.Max(0, place.Episode - First) % Episodes.Length];
}
