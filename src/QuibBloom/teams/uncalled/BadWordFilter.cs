/*
 * Splits a text into runs of ASCII letters and digits and reports whether one of them equals a
 * censored word. The first check loads the lists from WordFilter, and later checks reuse them.
 */
using System.Text.RegularExpressions;

namespace QorvPlatform.Tessar.Ui;

/// <summary>The bare word-list test: single words only, and no exceptions. The screens use <see cref="WordFilter"/>.</summary>
public static partial class BadWordFilter
{
    static bool isInitialized;

    public static List<string> CensoredWords { get; private set; } = [];

    public static List<string> OKWords { get; private set; } = [];

    public static void Initialize()
    {
        CensoredWords = WordFilter.Lines(WordFilter.Blacklist);
        OKWords = WordFilter.Lines(WordFilter.Whitelist);
        isInitialized = true;
    }

    public static bool IsContainBadWord(string text)
    {
        if (!isInitialized)
        {
            Initialize();
        }

        // "Foo-bar" is tested as "foo" and "bar". The text is lowered but the list is not, so only
        // lower-case entries can match.
        return Word().Matches(text).Any(word =>
        {
            var isCensored = CensoredWords.Contains(word.Value.ToLowerInvariant());
            Debugger.Verbose($"{word} {isCensored}");
            return isCensored;
        });
    }

    [GeneratedRegex("([a-zA-Z0-9]*)")]
    private static partial Regex Word();
}
