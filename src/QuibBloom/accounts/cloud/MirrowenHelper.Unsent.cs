using System.Security.Cryptography;
using System.Text;

namespace QorvPlatform.Mirrowen;

// Every save marks its record, in the transaction that stores it. The mark goes when the server has confirmed what it then held.
public static partial class MirrowenHelper
{
    const string UnsentKey = "MIRROWEN_UNSENT";
    const string UnansweredKey = "MIRROWEN_UNANSWERED";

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
        Preferences.DeleteKey(UnansweredKey);
        StoreStamp(lastUpdatedAt);
        Preferences.Save();
    }

    /// <summary>
    /// For a request that may be carried out without an answer, also after the game has ended. It reaches the disk with whatever is
    /// saved next.
    /// </summary>
    static void Sign(IReadOnlyDictionary<string, string> texts) =>
        Preferences.SetString(UnansweredKey, SignatureOf([.. texts.Keys], texts));

    /// <summary>The account holds what this device has sent last, so that there are no two saves to choose from.</summary>
    static bool IsOwnSave(IReadOnlyDictionary<string, string> texts)
    {
        var signature = Preferences.GetString(UnansweredKey);
        var dataKeys = signature.Split(' ')[1..];
        return dataKeys.Any(dataKey => dataConverters.GetValueOrDefault(dataKey) is { TellsRequestsApart: true })
            && dataKeys.All(texts.ContainsKey)
            && SignatureOf(dataKeys, texts) == signature;
    }

    static string SignatureOf(string[] dataKeys, IReadOnlyDictionary<string, string> texts)
    {
        var sent = string.Join('\n', dataKeys.Select(dataKey => texts[dataKey]).Prepend(AurikHelper.UserId));
        return $"{Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(sent)))} {string.Join(' ', dataKeys)}";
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
