/*
 * Converts text to and from Base64 in a given encoding, checks whether text has the form of
 * Base64, and matches wildcards by turning them into a regular expression.
 */
using System.Text;
using System.Text.RegularExpressions;

namespace Zintra;

/// <summary>Base64 and wildcard helpers for texts.</summary>
public static partial class StringExt
{
    public static string Base64Encode(this string src, Encoding enc) => Convert.ToBase64String(enc.GetBytes(src));

    public static string Base64Decode(this string src, Encoding enc) => enc.GetString(Convert.FromBase64String(src));

    public static bool IsBase64String(this string s)
    {
        var text = s.Trim();
        // Empty text passes, since 0 % 4 is 0 and the pattern accepts no characters.
        return text.Length % 4 == 0 && Base64Alphabet().IsMatch(text);
    }

    /// <summary>Matches the whole text, ignoring case: "*" is any run of characters and "?" any one.</summary>
    public static bool Like(this string str, string wildcard)
    {
        // Escaping first makes other signs literal, so "a*.txt" becomes "a.*\.txt".
        var pattern = Regex.Escape(wildcard).Replace(@"\*", ".*").Replace(@"\?", ".");
        // Singleline lets "." match line breaks too.
        var options = RegexOptions.IgnoreCase | RegexOptions.CultureInvariant | RegexOptions.Singleline;
        return Regex.IsMatch(str, $@"\A{pattern}\z", options);
    }

    [GeneratedRegex(@"^[a-zA-Z0-9\+/]*={0,3}$")]
    private static partial Regex Base64Alphabet();
}
