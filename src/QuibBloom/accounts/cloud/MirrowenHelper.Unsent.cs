namespace QorvPlatform.Mirrowen;

// Every save marks its record, in the transaction that stores it. The mark goes when the server has confirmed what it then held.
public static partial class MirrowenHelper
{
    const string UnsentKey = "MIRROWEN_UNSENT";

    // Marked since the request under way has read the records.
    static readonly HashSet<UploadClientDataParam> markedAgain = [];

    static HashSet<UploadClientDataParam>? unsent;

    /// <summary>Names every record that the player has, which is more than the converters' own lists do.</summary>
    public static Func<IReadOnlyList<UploadClientDataParam>>? AllRecords { get; set; }

    static HashSet<UploadClientDataParam> Unsent => unsent ??= ReadUnsent();

    /// <summary>The records differ from what the server has. They go with the next request.</summary>
    public static void Mark(params IReadOnlyList<UploadClientDataParam> records)
    {
        var count = Unsent.Count;
        Unsent.UnionWith(records);
        markedAgain.UnionWith(records);
        if (Unsent.Count > count)
        {
            StoreUnsent();
        }
    }

    /// <summary>The server has all that was read for the latest request.</summary>
    static void Confirm(string? lastUpdatedAt)
    {
        Unsent.IntersectWith(markedAgain);
        StoreUnsent();
        StoreStamp(lastUpdatedAt);
        Preferences.Save();
    }

    static HashSet<UploadClientDataParam> ReadUnsent()
    {
        var dataKeys = Preferences.GetString(UnsentKey).Split(' ', StringSplitOptions.RemoveEmptyEntries);
        try
        {
            return [.. dataKeys.Select(UploadClientDataParam.Parse)];
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            Debugger.LogWarning($"MirrowenHelper :: the marks of unsent records do not read: {error.Message}");
            LastUpdatedAt = None;
            return [];
        }
    }

    static void StoreUnsent() => Preferences.SetString(UnsentKey, string.Join(' ', Unsent.Select(record => record.DataKey)));
}
