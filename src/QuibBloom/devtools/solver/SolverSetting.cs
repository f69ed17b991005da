using System.Globalization;

namespace QorvModule.CheatPad;

/// <summary>What a run plays, and how often.</summary>
/// <param name="sheetName">Blank writes to no sheet.</param>
/// <param name="levels">Numbers and ranges, such as "1-50,60,700-".</param>
/// <param name="randomMode">Plays only <paramref name="randomModeCount"/> of the levels, drawn by chance.</param>
public sealed record SolverSetting(
    string sheetName,
    string levels,
    bool randomMode,
    int randomModeCount,
    bool advanceAfterWinning,
    int playCount,
    float allowedMoveMultiplier)
{
    public List<int> CreateLevels(int lastLevel)
    {
        var listed = levels.Split(',').SelectMany(piece => Expand(piece, lastLevel)).ToArray();
        if (!randomMode)
        {
            return [.. listed];
        }

        Chance.Source.Shuffle(listed);
        return [.. listed.Take(randomModeCount)];
    }

    internal static int? Number(string text) => int.TryParse(text, CultureInfo.InvariantCulture, out var number) ? number : null;

    static IEnumerable<int> Expand(string piece, int lastLevel)
    {
        if (piece.Split('-') is not [var from, var to, ..])
        {
            return Number(piece) is { } level ? [level] : [];
        }

        var start = Number(from) ?? 1;
        var end = Math.Min(Number(to) ?? lastLevel, lastLevel);
        return Enumerable.Range(start, Math.Max(end - start + 1, 0));
    }
}
