using QuibBloom.Data;

namespace QuibBloom;

/// <summary>Makes levels by hanging patterns one under another.</summary>
static class PatternStack
{
    const int LastStartRow = 40;
    const int PatternsInGeneratorLevel = 3;
    const int BubblesToAMove = 4;

    /// <summary>The shapes of the patterns in colours that are drawn at the start.</summary>
    public static Level Shapes(IEnumerable<Level> patterns) => new()
    {
        bubbles = Hang(patterns, _ => ColorCode.Random),
        boardCondition = new() { color = [(int)BubbleColor.Red], starScore = [2000, 4000, 6000], item = [0, 0, 0] },
    };

    /// <summary>A playable level of patterns from the families in turn. Its moves and stars are a first guess.</summary>
    public static Level Generate(IReadOnlyList<List<Level>> families)
    {
        var inks = Enumerable.Range(0, ColorCode.Count).ToArray();
        Chance.Source.Shuffle(inks);
        var patterns = Enumerable.Range(0, PatternsInGeneratorLevel).Select(turn => Any(families[turn % families.Count]));
        var layout = Hang(patterns, bubble => ColorCode.IsSingle(bubble.c) ? inks[bubble.c] : ColorCode.Random);
        var oneStar = BubbleScore.GetOneStarScore(layout);
        return new Level
        {
            author = "generator",
            bubbles = layout,
            clearCondition = new() { moveCount = layout.Length / BubblesToAMove },
            boardCondition = new()
            {
                color = [.. layout.Select(bubble => bubble.c).Where(ColorCode.IsSingle).Distinct().Order()],
                starScore = [oneStar, 3 * oneStar, 5 * oneStar],
                item = [(int)BubbleItems.Rainbow, (int)BubbleItems.Superguide, (int)BubbleItems.Fire],
            },
        };
    }

    public static Level Any(List<Level> levels) =>
        levels.Count > 0 ? levels[Chance.Range(0, levels.Count)] : throw new LevelDataException("A pattern file holds no level");

    /// <summary>A pattern starts on its row 0 or 1; where that would have the wrong length, a full row goes between.</summary>
    static Bubble[] Hang(IEnumerable<Level> patterns, Func<Bubble, int> colorOf)
    {
        List<Bubble> layout = [];
        var row = 0;
        foreach (var pattern in patterns.TakeWhile(_ => row <= LastStartRow))
        {
            var first = pattern.bubbles.FirstOrDefault()?.y ?? row;
            if ((first + row) % 2 != 0)
            {
                layout.AddRange(Enumerable.Range(0, Coordinate.RowWidth(row))
                    .Select(x => new Bubble(x, row, ColorCode.Random, BubbleType.Normal)));
                row++;
            }

            layout.AddRange(pattern.bubbles
                .Select(entry => new Bubble(entry.x, row + entry.y - first, colorOf(entry), BubbleType.Normal)));
            row = layout.Count == 0 ? row : layout[^1].y + 1;
        }

        return [.. layout];
    }
}
