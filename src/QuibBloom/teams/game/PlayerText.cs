using System.Globalization;

namespace QuibBloom;

/// <summary>Another player's words, for a label that also shows the game's own tags.</summary>
public static class PlayerText
{
    /// <summary>One line of at most that many signs, in which nothing reads as a tag.</summary>
    public static string Quote(string? text, int maxLength)
    {
        var line = new StringInfo((text ?? "").ReplaceLineEndings(" "));
        var shown = line.LengthInTextElements > maxLength ? line.SubstringByTextElements(0, maxLength - 1) + "…" : line.String;

        // A space without width after the bracket makes the tag an unknown one, which is shown as it stands.
        return shown.Replace("<", "<\u200B");
    }
}
