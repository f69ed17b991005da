namespace QuibBloom;

/// <summary>Names the game's three kinds of cloud record.</summary>
public static class CloudRecords
{
    public const string GameKey = "gamedata";
    public const string EpisodeKey = "packageleveldata";
    public const string WalletKey = "walletdata";

    public static UploadClientDataParam Game => new(GameKey, DataObjectBase.SingleIndex);

    public static UploadClientDataParam Wallet => new(WalletKey, DataObjectBase.SingleIndex);

    public static UploadClientDataParam Episode(int index) => new(EpisodeKey, index);

    public static UploadClientDataParam[] UnlockedEpisodes() =>
        [.. Enumerable.Range(0, LevelTool.GetLastUnlockPackIdx() + 1).Select(Episode)];

    public static UploadClientDataParam[] All() => [Game, .. UnlockedEpisodes(), Wallet];

    /// <summary>For whoever saves the record.</summary>
    public static void Mark(UploadClientDataParam record)
    {
        // The general one goes along with each of the others: it holds the sums over them, and when they were sent.
        MirrowenHelper.Mark(Game, record);

        // By itself it can wait for the next of them or for the map, since every shot changes a counter in it.
        if (record != Game)
        {
            MirrowenHelper.SendUnsent();
        }
    }

    /// <summary>
    /// Play goes on while a conflict is put to the player, and what is taken is mended, so a data object must not share the live
    /// records.
    /// </summary>
    internal static T Copy<T>(T record) => Parse<T>(SimpleJsonConverter.Serialize(record));

    /// <summary>Throws on an empty text too: taken for a new player's record, it would wipe real progress.</summary>
    internal static T Parse<T>(string json) =>
        SimpleJsonConverter.Deserialize<T>(json) ?? throw new FormatException($"The text holds no {typeof(T).Name}.");
}
