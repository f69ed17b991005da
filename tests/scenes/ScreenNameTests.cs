/*
 * Reads the string literals out of the game's compiled assembly and demands a template for each
 * that looks like a screen name. A name put together at run time is not found this way.
 */
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Reflection.PortableExecutable;
using System.Text.RegularExpressions;

namespace Tests;

public class ScreenNameTests
{
    // Messages, keys of the preferences and video zones that only sound like screens.
    const string NoScreen = "^(On[A-Z]|HadSeen|DailyrewardCountPopup|(Fail|Ready)BoosterPopup)";

    [Fact]
    public void EveryScreenThatTheGameNamesExists() => Fresh.Run(host =>
    {
        var named = TextsOfTheGame().Where(text => Regex.IsMatch(text, "^[A-Z][A-Za-z]+(Popup|Scene|Overlay)$")).ToList();
        // A name known to be in use proves that the reading works; an empty list would pass the
        // check below.
        Assert.Contains(ReadyPopupHandler.Name, named);
        var missing = named.Where(name => !Templates.Has(name) && !Regex.IsMatch(name, NoScreen)).ToList();
        Assert.True(missing.Count == 0, $"No template for: {string.Join(", ", missing)}");
    });

    static IEnumerable<string> TextsOfTheGame()
    {
        using var file = new PEReader(File.OpenRead(typeof(QuibBloomGame).Assembly.Location));
        var metadata = file.GetMetadataReader();
        // Offset 0 of the user string heap holds the empty entry, so the walk starts at 1.
        for (var text = MetadataTokens.UserStringHandle(1); !text.IsNil; text = metadata.GetNextHandle(text))
        {
            yield return metadata.GetUserString(text);
        }
    }
}
