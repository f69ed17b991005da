namespace QuibBloom;

/// <summary>The bundle before a hard level: once for each level, and never twice in a quarter of an hour.</summary>
public static class HardLevel
{
    public const string OpenLevelKey = "HardLevelOpenLevel";
    public const string LastOpenDateKey = "HardLevelLastPopupOpenDate";

    const int MinutesBetweenOffers = 15;

    public static DateTime LastOpenDate
    {
        get => StoredDate.Read(LastOpenDateKey);
        set => StoredDate.Write(LastOpenDateKey, value);
    }

    public static bool HasOpened(int levelNumber) => Preferences.GetInt(KeyOf(levelNumber)) == 1;

    public static void SetOpened(int levelNumber) => Preferences.SetInt(KeyOf(levelNumber), 1);

    public static bool IsAvailable(int levelNumber) =>
        !HasOpened(levelNumber) && OfferClock.HavePassed(MinutesBetweenOffers, LastOpenDate);

    static string KeyOf(int levelNumber) => FormattableString.Invariant($"{OpenLevelKey}_{levelNumber:D}");
}
