namespace Puzzle;

/// <summary>What a cell holds during play. The default value is an empty cell.</summary>
public readonly record struct Piece
{
    // The kind plus one, so that a cleared array is an empty board.
    readonly ushort code;

    public Piece(BubbleType type, ColorSet colors = ColorSet.None, int layers = 0)
    {
        code = (ushort)(type + 1);
        Colors = colors;
        Layers = (byte)layers;
    }

    public bool IsEmpty => code == 0;

    public BubbleType Type => (BubbleType)(code - 1);

    public ColorSet Colors { get; }

    /// <summary>The layers of wood beyond the last one.</summary>
    public byte Layers { get; }

    /// <summary>The colours as which it joins a match right now.</summary>
    public ColorSet Matches => Type switch
    {
        BubbleType.Rainbow => ColorSet.All,
        BubbleType.Ice or BubbleType.GhostDisable => ColorSet.None,
        _ => Colors,
    };

    /// <summary>A layout entry before chance has had its say: a colour still to be drawn is no colour.</summary>
    public static Piece From(Bubble bubble) => (BubbleType)bubble.t switch
    {
        BubbleType.Wood => new Piece(BubbleType.Wood, layers: bubble.c),
        var type when type is BubbleType.Ice or BubbleType.Morph || !type.HasColor() => new Piece(type),
        var type => new Piece(type, ColorSets.FromCode(bubble.c)),
    };

    public Bubble ToBubble(Point cell) => new(cell.X, cell.Y, Code, Type);

    public Piece As(BubbleType type) => new(type, Colors, Layers);

    public Piece With(ColorSet colors) => new(Type, colors, Layers);

    public override string ToString() => BoardText.Token(this);

    int Code => Colors.Count() switch
    {
        0 => Type.HasColor() && Type is not (BubbleType.Ice or BubbleType.Morph) ? ColorCode.Random : Layers,
        1 => (int)Colors.First(),
        _ => ColorCode.Pair((int)Colors.First(), (int)Colors.Last()),
    };
}
