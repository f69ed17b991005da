using System.Text;
using System.Text.RegularExpressions;

namespace QorvPlatform.Tessar.Ui;

[Flags]
public enum TextChecks
{
    BadWords = 1,
    Domains = 2,
    Capitals = 4,
    Punctuation = 8,
    All = BadWords | Domains | Capitals | Punctuation,
}

/// <summary>
/// Keeps swearing, addresses and shouting out of names and messages. Only whole words and phrases of the blacklist count, also
/// when they are run together, and not within a phrase of the whitelist.
/// </summary>
public static partial class WordFilter
{
    internal const string Blacklist = "profanity-blacklist";
    internal const string Whitelist = "profanity-whitelist";

    static string[] Banned => field ??= [.. Lines(Blacklist).Select(Words)];

    /// <summary>A word that is made of nothing but words of the blacklist, of which one is banned by itself.</summary>
    static Regex RunTogether => field ??= new(
        $"^(?:{Parts})*(?:{AnyOf(Banned)})(?:{Parts})*$",
        RegexOptions.NonBacktracking);

    static string Parts => AnyOf(Banned.SelectMany(phrase => phrase.Split(' ', StringSplitOptions.RemoveEmptyEntries)));

    static string[] Allowed => field ??= [.. Lines(Whitelist).Select(Words)];

    public static bool Objects(string? text, TextChecks checks = TextChecks.All)
    {
        // Wide and fancy letters become plain ones; the runes mend half a pair, which normalising would throw at.
        var plain = string.Concat((text ?? "").EnumerateRunes()).Replace('\uFFFE', ' ').Normalize(NormalizationForm.FormKC);
        return (checks.HasFlag(TextChecks.BadWords) && HasBadWord(plain))
            || (checks.HasFlag(TextChecks.Domains) && Domain().IsMatch(plain))
            || (checks.HasFlag(TextChecks.Capitals) && Shouting().IsMatch(plain))
            || (checks.HasFlag(TextChecks.Punctuation) && Hammering().IsMatch(plain));
    }

    internal static List<string> Lines(string list) =>
        [.. (Resources.LoadText(list) ?? "").Split('\r', '\n').Select(line => line.Trim()).Where(line => line != "")];

    static bool HasBadWord(string text)
    {
        var words = Allowed.Aggregate(Words(text), (rest, phrase) => rest.Replace(phrase, " | "));
        return Banned.Any(words.Contains) || Word().Matches(words).Any(word => RunTogether.IsMatch(word.Value));
    }

    static string AnyOf(IEnumerable<string> phrases) => string.Join('|', phrases.Select(phrase => phrase.Replace(" ", "")));

    // Each word has a blank of its own on either side, so that taking one phrase out leaves its neighbours whole.
    static string Words(string text) => string.Concat(Word().Matches(text.ToLowerInvariant()).Select(word => $" {word.Value} "));

    [GeneratedRegex(@"\p{L}+")]
    private static partial Regex Word();

    [GeneratedRegex(@"https?://|\bwww\.|\w\.(com|net|org|info|biz|io|gg|xyz|ru|cn|uk|app|shop)\b", RegexOptions.IgnoreCase)]
    private static partial Regex Domain();

    /// <summary>Long enough for any team's name and for a cheer.</summary>
    [GeneratedRegex(@"(?:\p{Lu}\P{L}*){40}")]
    private static partial Regex Shouting();

    [GeneratedRegex(@"[!?.,;:]{16}")]
    private static partial Regex Hammering();
}
