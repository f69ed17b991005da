using System.Globalization;
using System.Text.RegularExpressions;

namespace QorvPlatform.AnalyticsBase;

/// <summary>The rules for the texts of events. The query functions neither escape nor unescape.</summary>
public static partial class AnalyticsUtils
{
    public const string NotAlphanumericPattern = "[^A-Za-z0-9_]";

    [GeneratedRegex(NotAlphanumericPattern)]
    public static partial Regex NotAlphanumericOrUnderscoreRegex { get; }

    public static bool IsAlphanumericOrUnderscore(string str) => !NotAlphanumericOrUnderscoreRegex.IsMatch(str);

    public static string Convert2AlphanumericOrUnderscore(string str) => NotAlphanumericOrUnderscoreRegex.Replace(str, "_");

    /// <summary>A value as every log writes it: the same in every language, and empty for nothing.</summary>
    public static string TextOf(object? value) => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "";

    /// <summary>Debug lines go to the crash reporter, which must not learn the push token.</summary>
    public static string ForDebugLog(string eventName, string content) =>
        eventName == FirebaseInitializer.DeviceTokenEvent ? "(withheld)" : content;

    public static string TruncateText(string? text, int maxLen, string suffix) =>
        text?.Length > maxLen ? text[..(maxLen - suffix.Length)] + suffix : text ?? "";

    /// <summary>Reads "?a=1&amp;b=2". A query that is not of that form throughout gives nothing.</summary>
    public static OrderedDictionary<string, string> ConvertUriQuery2Dict(string? queryStr)
    {
        OrderedDictionary<string, string> entries = [];
        foreach (var part in string.IsNullOrEmpty(queryStr) ? [] : queryStr[1..].Split('&'))
        {
            if (part.Split('=') is not [var name, var value, ..] || !entries.TryAdd(name, value))
            {
                return [];
            }
        }

        return entries;
    }

    public static string ConvertDict2UriQuery(IReadOnlyDictionary<string, string> dict) =>
        dict.Count == 0 ? "" : "?" + string.Join('&', dict.Select(entry => $"{entry.Key}={entry.Value}"));

    /// <summary>A name that the query has already takes the new value and keeps its place.</summary>
    public static string AddDict2Uri(string uri, IEnumerable<KeyValuePair<string, string>> dict)
    {
        var parts = new UriBuilder(uri);
        var query = ConvertUriQuery2Dict(parts.Query);
        foreach (var (name, value) in dict)
        {
            query[name] = value;
        }

        parts.Query = ConvertDict2UriQuery(query);
        return parts.Uri.AbsoluteUri;
    }

    /// <exception cref="ArgumentException">The address names an event already.</exception>
    public static string AddEventQueries2Uri(string uri, string eventName, params object?[] values)
    {
        var query = ConvertUriQuery2Dict(new Uri(uri).Query);
        query.Add("e", eventName);
        return AddDict2Uri(uri, query.Concat(EventParameters.CreateDictFromValues(values).ToStringDictionary()));
    }
}
