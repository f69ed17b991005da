namespace Levels;

/// <summary>A hand-drawn part of a board, as wide as the board. The files under "designs" explain their signs.</summary>
/// <param name="FirstRow">1 when the drawing begins with a short row, else 0.</param>
sealed record Drawing(int FirstRow, int Height, Drawing.Dot[] Dots)
{
    public const char Nest = '*', Wall = '#', Coat = '=', Cloud = '~';

    const string ColorLetters = "rgbypo";

    public static readonly Dictionary<string, Drawing> Pictures = Read(isPicture: true, "pictures.txt", "christmas.txt");
    public static readonly Dictionary<string, Drawing> Lessons = Read(isPicture: false, "lessons.txt");
    public static readonly Drawing[] Ideas = [.. Read(isPicture: false, "ideas.txt").Values];

    /// <summary>The colours that it names, the most used first.</summary>
    public BubbleColor[] Colors => [.. Dots.Where(dot => dot.Color != null)
        .CountBy(dot => dot.Color!.Value).OrderByDescending(entry => entry.Value).Select(entry => entry.Key)];

    /// <summary>The helpers and clouds that it holds.</summary>
    public BubbleType[] Kinds => [.. Dots.Select(dot => dot.Kind).OfType<BubbleType>().Distinct()];

    /// <summary>It needs nothing to hang from.</summary>
    public bool Floats => Dots.All(dot => dot.Row > 0 || dot.Sign == Cloud);

    /// <summary>It is not its own mirror image.</summary>
    public bool Leans => Dots.Any(dot => !Dots.Any(other => other.Row == dot.Row
        && Canvas.SideOf(new(other.X, other.Row + FirstRow)) == -Canvas.SideOf(new(dot.X, dot.Row + FirstRow))));

    public static BubbleColor ColorOf(char letter) => (BubbleColor)ColorLetters.IndexOf(letter);

    public bool Has(char sign) => Dots.Any(dot => dot.Sign == sign);

    /// <summary>The same picture for a player who knows only the first four colours.</summary>
    public Drawing InFirstColors() => Without('o', "rybg").Without('p', "brgy");

    Drawing Without(char late, string standIns)
    {
        var standIn = standIns.FirstOrDefault(letter => !Has(letter), standIns[0]);
        return this with { Dots = Array.ConvertAll(Dots, dot => dot.Sign == late ? dot with { Sign = standIn } : dot) };
    }

    static Dictionary<string, Drawing> Read(bool isPicture, params string[] files) =>
        files.SelectMany(Designs.Read).ToDictionary(design => design.Name, design =>
        {
            var rows = Array.ConvertAll(design.Lines, line => line.Replace(" ", ""));
            var dots = rows.SelectMany((signs, row) => signs.Select((sign, x) => isPicture
                ? new Dot(x, row, char.ToLowerInvariant(sign), char.IsUpper(sign))
                : new Dot(x, row, sign, sign == Nest)));
            return new Drawing(Coordinate.width - rows[0].Length, rows.Length, [.. dots.Where(dot => dot.Sign != '.')]);
        });

    public readonly record struct Dot(int X, int Row, char Sign, bool IsNest)
    {
        public BubbleColor? Color => ColorLetters.Contains(Sign) ? ColorOf(Sign) : null;

        public int? Ink => Sign == Coat ? 3 : char.IsDigit(Sign) ? Sign - '1' : null;

        public BubbleType? Kind => Sign switch
        {
            Cloud => BubbleType.Cloud,
            'L' or 'K' or 'F' or 'R' or '+' => (BubbleType)BoardText.Parse(Sign.ToString())[0].t,
            _ => null,
        };
    }
}
