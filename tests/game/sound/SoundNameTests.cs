using System.Text.RegularExpressions;

namespace Tests;

/// <summary>Sounds are asked for by name, and many only at moments that no other test reaches.</summary>
public partial class SoundNameTests
{
    [Fact]
    public void EveryNameInTheCodeIsAShippedSound()
    {
        var sources = Path.Combine(Repository.Root, "src", "QuibBloom");
        var names = Directory.EnumerateFiles(sources, "*.cs", SearchOption.AllDirectories)
            .SelectMany(file => SoundStatement().Matches(File.ReadAllText(file)))
            .SelectMany(statement => Literal().Matches(statement.Value))
            .Select(literal => literal.Groups[1].Value)
            .ToHashSet();

        Assert.Superset(new HashSet<string> { "common_button", "bg_play_wolf", "wood_hit", "aim_tick" }, names);
        Assert.All(names, name =>
        {
            var pattern = $"^{Regex.Replace(name, "{.*}", @"\d+")}$";
            Assert.True(AudioClip.All.Any(clip => Regex.IsMatch(clip.Name, pattern)), $"There is no sound '{name}'.");
        });
    }

    // A statement ends at its semicolon; a member of an initialiser, at the end of its line.
    [GeneratedRegex(
        @"(?m)^ +Sound = .*,$|(ZNSoundHelper\.\w+\(|(Play(Noise|Rested)|LocalAdNetwork\.Play)\("
        + @"|\b(Sound|Music|MainTheme|bgmName)( {.*})? =(?! null)|\(int step\) =>)[^;]*")]
    private static partial Regex SoundStatement();

    [GeneratedRegex("\"([^\"]+)\"")]
    private static partial Regex Literal();
}
