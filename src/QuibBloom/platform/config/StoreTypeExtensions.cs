/*
 * Translates between stores and their two kinds of name. One table feeds both dictionaries:
 * ToLabel and ToAbbr look a store up directly, while FromLabel and FromAbbr search the names
 * through Find.
 */
using static QorvPlatform.PlatformContext;

namespace QorvPlatform;

/// <summary>The names by which resources and servers know the stores.</summary>
public static class StoreTypeExtensions
{
    /// <summary>
    /// Must stay above the two dictionaries, since static initialisers run in textual order. Each
    /// store may appear once, because ToDictionary throws on a repeated key.
    /// </summary>
    static readonly (StoreType Store, string Label, string Abbr)[] Names =
    [
        (StoreType.None, "none", "none"),
        (StoreType.AppleStore, "ios", "ap"),
        (StoreType.GoogleStore, "android", "go"),
        (StoreType.AmazonStore, "amazon", "am"),
        (StoreType.MacAppStore, "macosx", "ma"),
        (StoreType.WindowsStore, "windows", "ms"),
        (StoreType.WindowsStandAlone, "windowsstandalone", "windowsstandalone"),
        (StoreType.LinuxStandAlone, "linux", "linux"),
    ];

    public static IReadOnlyDictionary<StoreType, string> storeLabels { get; } = Names.ToDictionary(n => n.Store, n => n.Label);

    public static IReadOnlyDictionary<StoreType, string> storeAbbr { get; } = Names.ToDictionary(n => n.Store, n => n.Abbr);

    /// <summary>
    /// A value outside the table gives an empty string and no assertion.
    /// </summary>
    public static string ToLabel(this StoreType storeType) => storeLabels.GetValueOrDefault(storeType, "");

    public static string ToAbbr(this StoreType storeType) => storeAbbr.GetValueOrDefault(storeType, "");

    public static StoreType FromLabel(string argLabel) => Find(storeLabels, argLabel, "StoreLabel");

    public static StoreType FromAbbr(string argAbbr) => Find(storeAbbr, argAbbr, "StoreAbbr");

    /// <summary>
    /// Ignores case, so FromLabel("IOS") gives AppleStore. The two kinds do not mix:
    /// FromAbbr("ios") finds nothing, as that store's abbreviation is "ap".
    /// </summary>
    static StoreType Find(IReadOnlyDictionary<StoreType, string> names, string wanted, string kind)
    {
        foreach (var (store, name) in names)
        {
            if (name.Equals(wanted, StringComparison.OrdinalIgnoreCase))
            {
                return store;
            }
        }

        // Reached only by unknown names. "none" is in the table and returns None without the
        // assertion.
        Debugger.Assert(
            false, $"Unknown {kind}: {wanted}. It may perform actions that are not appropriate for the current store");
        return StoreType.None;
    }
}
