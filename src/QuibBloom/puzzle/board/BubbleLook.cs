/*
 * Maps a piece to the names of its pictures and to one colour for its effects, and keeps no state.
 * Pictures settles two-coloured pieces first and then goes by type, while Tint takes the first
 * colour and looks at the type only when there is none. A null name leaves that layer without a
 * picture, as for the wolf, which WolfView draws.
 */
namespace QuibBloom;

/// <summary>The pictures and the colour of each kind of bubble.</summary>
internal static class BubbleLook
{
    /// <summary>
    /// The number of layers at which wood shows picture 0. One layer gives picture 1, none gives 2,
    /// and more than two stay at 0.
    /// </summary>
    const int WholeWood = 2;

    /// <summary>
    /// Indexed by the number of a BubbleColor, as is Tints, so both must keep to the enum's order.
    /// </summary>
    static readonly string[] ColorNames = ["red", "green", "blue", "yellow", "purple", "orange"];

    static readonly Color[] Tints =
        [.. new[] { 0xff5468, 0x6fe65c, 0x4aa8ff, 0xffdc3c, 0xa468f0, 0xff9a30 }.Select(rgb => Color.Hex(rgb))];

    /// <summary>The ball, and what is laid over it.</summary>
    public static (string? Ball, string? Cover) Pictures(Piece piece)
    {
        // A colour that is still to be drawn, as the editor shows it, takes any picture and is greyed.
        var color = ColorNames[piece.Colors == ColorSet.None ? 0 : (int)piece.Colors.First()];
        // Stands before the switch, so a piece with several colours gets halves whatever its type.
        // A Duo with one colour shows it twice, and one with none takes the first name above and
        // Blue below.
        if (piece.Colors.Count() > 1 || piece.Type == BubbleType.Duo)
        {
            var second = piece.Colors == ColorSet.None ? BubbleColor.Blue : piece.Colors.Last();
            return ($"duo-{color}-upper", $"duo-{ColorNames[(int)second]}-lower");
        }

        var ball = $"bubble-{color}";
        return piece.Type switch
        {
            BubbleType.Metal => ("bubble-metal", null),
            BubbleType.Ice => (ball, "bubble-ice"),
            BubbleType.Spike or BubbleType.SpikeEnable => ("bubble-spike", null),
            BubbleType.SpikeDisable => ("bubble-spike-closed", null),
            BubbleType.Morph => (ball, "bubble-morph"),
            BubbleType.Lightning => ("bubble-lightning", null),
            BubbleType.Firecracker => ("bubble-firecracker", null),
            BubbleType.Fire => ("bubble-fire", null),
            BubbleType.Rainbow => ("bubble-rainbow", null),
            BubbleType.Cloud => ("bubble-cloud", null),
            BubbleType.Wood => ($"bubble-wood-{Math.Max(0, WholeWood - piece.Layers)}", null),
            BubbleType.GhostEnable => (ball, "mark-ghost"),
            BubbleType.GhostDisable => (ball, "bubble-ghost"),
            BubbleType.Plus => (ball, "mark-plus"),
            BubbleType.Minus => (ball, "mark-minus"),
            BubbleType.Paint => (ball, "mark-paint"),
            BubbleType.Baby => ($"baby-{color}", null),
            BubbleType.Carrot => ("carrot", null),
            BubbleType.Wolf or BubbleType.WolfNeighbor => (null, null),
            _ => (ball, null),
        };
    }

    /// <summary>The colour of its petals, its trail and its guide.</summary>
    public static Color Tint(Piece piece) => piece.Type switch
    {
        _ when piece.Colors != ColorSet.None => Tints[(int)piece.Colors.First()],
        BubbleType.Fire or BubbleType.Firecracker or BubbleType.Carrot => Color.Hex(0xffa030),
        BubbleType.Lightning => Palette.Lemon,
        BubbleType.Wood => Color.Hex(0xd8a068),
        BubbleType.Metal => Color.Hex(0xb8c8dc),
        _ => Color.White,
    };

    /// <summary>
    /// The very array that Tint reads, not a copy, so callers must not write to it.
    /// </summary>
    public static Color[] AllTints => Tints;
}
