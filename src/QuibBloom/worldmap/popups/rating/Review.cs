namespace QuibBloom;

/// <summary>
/// When to ask whether the player likes the game: once after each start, and on each day of a long run. After the second time
/// only once a day.
/// </summary>
public static class Review
{
    public const string LastShowTimeKey = "REVIEW_TIME";
    public const string ShowCountKey = "REVIEW_COUNT";
    public const int MaxShowCount = 2;

    const int UnlockLevel = 11;

    /// <summary>Asked today, in this run. Setting it also notes the day and counts the question.</summary>
    public static bool HasShowToday
    {
        get => field && LastShowTime.Date == OfferClock.Today.Date;
        set
        {
            field = value;
            if (value)
            {
                LastShowTime = OfferClock.Today;
                ShowCount++;
            }
        }
    }

    public static DateTime LastShowTime
    {
        get => StoredDate.Read(LastShowTimeKey);
        set => StoredDate.Write(LastShowTimeKey, value);
    }

    public static int ShowCount
    {
        get => Preferences.GetInt(ShowCountKey);
        set => Preferences.SetInt(ShowCountKey, value);
    }

    public static bool IsPopupTiming() =>
        DataContainer<Data.Root>.Data.tutorialdata.record is { isOpendReview: false, isOpendReviewMail: false }
        && LevelTool.HasCleared(UnlockLevel)
        && !HasShowToday
        && ((OfferClock.Now - LastShowTime).Days > 0 || ShowCount < MaxShowCount);
}
