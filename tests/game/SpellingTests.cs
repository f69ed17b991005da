using System.Text.RegularExpressions;

namespace Tests;

/// <summary>What the player reads is written by many hands, and spelled in one way: the American.</summary>
public partial class SpellingTests
{
    [Fact]
    public void NoTextOfTheGameIsSpelledTheBritishWay()
    {
        string[] places = ["src/QuibBloom", "src/Puzzle", "assets/settings", "assets/Data/text/MASTER/achievements.txt"];
        string[] texts =
        [
            .. from place in places
               let path = Path.Combine(Repository.Root, place)
               from file in File.Exists(path) ? [path] : Directory.EnumerateFiles(path, "*.*", SearchOption.AllDirectories)
               from line in File.ReadLines(file)
               where !line.TrimStart().StartsWith("//")
               from text in Sentence().Matches(line)
               select text.Value,
        ];

        Assert.Contains("\"Tap here to pop the bubbles!\"", texts);
        Assert.DoesNotContain(texts, text => British().IsMatch(text));
    }

    /// <summary>A literal of several words; a single one may be a name in the code.</summary>
    [GeneratedRegex("\"[^\" ]+ [^\"]*\"")]
    private static partial Regex Sentence();

    [GeneratedRegex(
        @"(?i)\b((col|fav|flav|hon|neighb|harb|behavi|rum|hum)our|travell|marvell|jewell|centre|theatre|grey|licence|defence"
        + "|(organ|real|recogn|initial|apolog|special)is[ei])")]
    private static partial Regex British();
}
