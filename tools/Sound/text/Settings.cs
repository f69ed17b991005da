using System.Globalization;

namespace Synth.Text;

/// <summary>Words of the form name=value. Every setting must be used by someone, so that a misspelt one is noticed.</summary>
sealed class Settings
{
    readonly Dictionary<string, string> values = [];
    readonly HashSet<string> unread = [];

    public Settings(IEnumerable<string> words)
    {
        foreach (var word in words)
        {
            var parts = word.Split('=', 2);
            if (parts.Length != 2)
            {
                throw new FormatException($"'{word}' should read name=value.");
            }

            values[parts[0]] = parts[1];
            unread.Add(parts[0]);
        }
    }

    /// <summary>These settings, with others laid over them.</summary>
    public Settings With(Settings others) => new(values.Concat(others.values).Select(pair => $"{pair.Key}={pair.Value}"));

    public string Word(string name, string fallback)
    {
        unread.Remove(name);
        return values.GetValueOrDefault(name, fallback);
    }

    public double Number(string name, double fallback) =>
        Word(name, "") is { Length: > 0 } text ? double.Parse(text, CultureInfo.InvariantCulture) : fallback;

    public Curve Curve(string name, string fallback) => new(Word(name, fallback));

    /// <summary>Groups of numbers: "1:0.5:2,3:0.1:1" are two groups of three.</summary>
    public double[][] Groups(string name, string fallback) =>
        Word(name, fallback) is { Length: > 0 } text
            ? [.. text.Split(',')
                .Select(group => group.Split(':').Select(n => double.Parse(n, CultureInfo.InvariantCulture)).ToArray())]
            : [];

    /// <summary>Settings that someone else has read.</summary>
    public void Ignore(params string[] names) => unread.ExceptWith(names);

    public void RejectUnread()
    {
        if (unread.Count > 0)
        {
            throw new FormatException($"Unknown setting: {string.Join(", ", unread)}.");
        }
    }
}
