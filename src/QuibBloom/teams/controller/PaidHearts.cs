using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

/// <summary>The stored lives that were handed to the game. The server lists them again until it hears of it.</summary>
static class PaidHearts
{
    const string Key = "QorvTessar_PaidHearts_Key";
    const char Separator = '\n';

    /// <summary>Ids kept beyond the last list's, in case the server or another account brings older ones back.</summary>
    const int OlderKept = 100;

    /// <summary>Notes them as paid without saving, so that the note reaches the disk together with the lives.</summary>
    public static List<HeartData> TakeNew(List<HeartData> hearts)
    {
        var paid = Preferences.GetString(Key).Split(Separator, StringSplitOptions.RemoveEmptyEntries);
        var known = paid.ToHashSet();
        var unpaid = hearts.FindAll(heart => string.IsNullOrEmpty(heart._id) || known.Add(heart._id));
        if (unpaid.Count > 0)
        {
            var ids = hearts.Select(heart => heart._id).Union(paid).Take(hearts.Count + OlderKept);
            Preferences.SetString(Key, string.Join(Separator, ids));
        }

        return unpaid;
    }
}
