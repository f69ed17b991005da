using System.Security.Cryptography;
using System.Text;

namespace QorvPlatform.Mirrowen;

// Every save marks its record, in the transaction that stores it. The mark goes when the server has confirmed what it then held.
public static partial class MirrowenHelper
{
    const string UnsentKey = "MIRROWEN_UNSENT";
    const string OriginKey = "MIRROWEN_ORIGIN";

    // An earlier version kept a checksum of the last request without an answer, and the names of its records.
    const string UnansweredKey = "MIRROWEN_UNANSWERED";

    // Marked since the request under way has read the records.
    static readonly HashSet<UploadClientDataParam> markedAgain = [];

    static HashSet<UploadClientDataParam>? unsent;

    /// <summary>Names every record that the player has, which is more than the converters' own lists do.</summary>
    public static Func<IReadOnlyList<UploadClientDataParam>>? AllRecords { get; set; }

    /// <summary>
    /// Goes along with all that is sent, and is another after each answer. So an account that holds it has whichever request was the last
    /// to be carried out, answered or not, and no other device has written there since.
    /// </summary>
    public static string Origin
    {
        get
        {
            if (Preferences.GetString(OriginKey) is { Length: 0 })
            {
                RenewOrigin();
            }

            return Preferences.GetString(OriginKey);
        }
    }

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
    /// <param name="progress">As it was then.</param>
    static void Confirm(string? lastUpdatedAt, string progress)
    {
        Preferences.SetString(SharedProgressKey, progress);
        Unsent.IntersectWith(markedAgain);
        StoreUnsent();
        Preferences.DeleteKey(UnansweredKey);
        RenewOrigin();
        StoreStamp(lastUpdatedAt);
        Preferences.Save();
    }

    static string ReadProgress() => DataConflictResolver?.GetProgress() ?? "";

    static void RenewOrigin() => Preferences.SetString(OriginKey, Guid.NewGuid().ToString("N"));

    /// <summary>The account holds what this device has sent, so that there are no two saves to choose from.</summary>
    static bool IsOwnSave(LoadDataIfNotEqualResult reply, IReadOnlyDictionary<string, DataObjectBase> objects) =>
        reply.lastUpdatedAt == LastUpdatedAt
        || objects.Values.Any(data => data.GetOrigin() == Origin)
        || IsOwnSaveOfEarlierVersion(reply.serverData ?? []);

    static bool IsOwnSaveOfEarlierVersion(IReadOnlyDictionary<string, string> texts)
    {
        var signature = Preferences.GetString(UnansweredKey);
        var dataKeys = signature.Split(' ')[1..];
        return dataKeys.Length > 0 && dataKeys.All(texts.ContainsKey)
            && signature.StartsWith(Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(
                string.Join('\n', dataKeys.Select(dataKey => texts[dataKey]).Prepend(AurikHelper.UserId))))));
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
