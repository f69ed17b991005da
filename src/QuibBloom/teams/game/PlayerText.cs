using System.Globalization;
using System.Text;

namespace QuibBloom;

/// <summary>Players' words. Another game may send any length, so they are cut before a label has to measure them.</summary>
public static class PlayerText
{
    public const int LongestText = 500;
    const int LongestLine = 80;
    const int LongestSign = 16;
    const int ShortestName = 3;

    public static bool IsTooShort(string? name) => (name ?? "").Trim().Length < ShortestName;

    /// <summary>A name, for a plain label.</summary>
    public static string Line(string? text) => Clip(text, LongestLine).ReplaceLineEndings(" ");

    /// <summary>A message or a description, for a plain label.</summary>
    public static string Clip(string? text, int maxLength = LongestText)
    {
        var shown = new StringBuilder();
        for (var rest = text.AsSpan(); !rest.IsEmpty;)
        {
            var sign = rest[..StringInfo.GetNextTextElementLength(rest)];
            rest = rest[sign.Length..];
            if (shown.Length >= maxLength)
            {
                return shown + "…";
            }

            shown.Append(CanShow(sign) ? sign : "?");
        }

        return shown.ToString();
    }

    /// <summary>For a label with tags: one line of at most that many signs, in which nothing reads as one.</summary>
    public static string Quote(string? text, int maxLength)
    {
        var line = new StringInfo(Line(text));
        var shown = line.LengthInTextElements > maxLength ? line.SubstringByTextElements(0, maxLength - 1) + "…" : line.String;

        // A space without width after the bracket makes the tag an unknown one, which is shown as it stands.
        return shown.Replace("<", "<\u200B");
    }

    // A script that the fonts lack would come out blank, and no line can break within a sign of a thousand accents.
    static bool CanShow(ReadOnlySpan<char> sign) =>
        sign is [< '\u0100'] || (sign.Length <= LongestSign && (!char.IsLetterOrDigit(sign[0]) || Fonts.CanDraw($"{sign[0]}")));
}
