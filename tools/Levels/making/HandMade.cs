/*
 * Builds the level for a place from the text design of that name: lines with a colon are settings,
 * the others form the board, from which Generator.Assemble derives the mission.
 */
namespace Levels;

/// <summary>The first levels, which are drawn whole.</summary>
static class HandMade
{
    static readonly List<(string Name, string[] Lines)> Boards = Designs.Read("handmade.txt");

    public static Level Read(Place place)
    {
        var lines = Boards.Single(design => design.Name == place.ToString()).Lines;
        // The name's length plus 2 skips the colon and the space; a missing line gives null, which
        // "start" may do but "boosters" may not.
        string? Setting(string name) => Array.Find(lines, line => line.StartsWith(name + ": "))?[(name.Length + 2)..];
        var layout = BoardText.Parse(string.Join('\n', lines.Where(line => !line.Contains(':'))));
        var level = Generator.Assemble(layout);
        level.author = "studio";
        level.boardCondition.item = [.. Setting("boosters")!.Split(' ').Select(name => (int)Enum.Parse<BubbleItems>(name))];
        level.boardCondition.startColor = Setting("start") is { } start
            ? [.. BoardText.Parse(start).Select(bubble => bubble.c)]
            : null;
        return LevelCheck.Problems(level) is [var problem, ..]
            ? throw new LevelDataException($"Level {place}: {problem}")
            : level;
    }
}
