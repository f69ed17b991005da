namespace QuibBloom;

/// <summary>Decides whether a player who is out of moves is offered more for a video.</summary>
public static class ContinueVideoGuide
{
    public const string CurrentLevelKey = Prefix + "CurrentLevel";
    public const string CurrentLevelContinueTryCountKey = Prefix + "CurrentLevelContinueTryCount";
    public const string LastLevelContinueWithCoinKey = Prefix + "LastLevelContinueWithCoin";
    public const string LastLevelShownVideoKey = Prefix + "LastLevelShownVideo";
    public const string LastTimeShownVideoKey = Prefix + "LastTimeShownVideo";

    const string Prefix = "PromotionGuidelines_ContinueVideoGuide_";
    const int NoLevel = -1;
    const int UnlockLevel = 20;

    static readonly TimeSpan TimeBetweenVideos = TimeSpan.FromMinutes(5);
    static readonly DateTimePreference TimeShownVideo = new(LastTimeShownVideoKey, DateTime.MinValue);

    static bool continuedWithVideoOnThisPlay;

    public static int ContinuePopupEnterCountOnThisPlay { get; private set; }

    public static int ContinueCountWithVideoOnThisPlay { get; private set; }

    public static string ChanceInfoZone =>
        FormattableString.Invariant($"continue_{ContinuePopupEnterCountOnThisPlay}_{ContinueCountWithVideoOnThisPlay + 1}");

    public static DateTime Now => TimeZoneInfo.ConvertTimeFromUtc(ClientTime.GetClientTime(false), Time.Clock.LocalTimeZone);

    public static int CurrentLevel => Preferences.GetInt(CurrentLevelKey, NoLevel);

    /// <summary>The plays of the current level that ran out of moves.</summary>
    public static int CurrentLevelContinueTryCount => Preferences.GetInt(CurrentLevelContinueTryCountKey);

    public static int LastLevelContinueWithCoin => Preferences.GetInt(LastLevelContinueWithCoinKey, NoLevel);

    public static int LastLevelShownVideo => Preferences.GetInt(LastLevelShownVideoKey, NoLevel);

    public static DateTime LastTimeShownVideo => TimeShownVideo.Get();

    /// <summary>Until the play scene reports its levels here, no video is ever offered.</summary>
    public static void OnLevelStartWithoutContinue(int levelIndex)
    {
        if (levelIndex != CurrentLevel)
        {
            Preferences.SetInt(CurrentLevelKey, levelIndex);
            PreferenceUtil.SetAndSave(CurrentLevelContinueTryCountKey, 0);
        }

        ContinuePopupEnterCountOnThisPlay = 0;
        ContinueCountWithVideoOnThisPlay = 0;
        continuedWithVideoOnThisPlay = false;
    }

    public static void OnEnterContinuePopup()
    {
        if (++ContinuePopupEnterCountOnThisPlay == 1)
        {
            PreferenceUtil.SetAndSave(CurrentLevelContinueTryCountKey, CurrentLevelContinueTryCount + 1);
        }
    }

    /// <summary>A video was watched to its end.</summary>
    public static void OnShowVideo() => ContinueCountWithVideoOnThisPlay++;

    public static void OnContinueWithCoin() => PreferenceUtil.SetAndSave(LastLevelContinueWithCoinKey, CurrentLevel);

    /// <summary>The video button was pressed. A play's first video leaves no mark, so a second may follow it.</summary>
    public static void OnContinueWithVideo()
    {
        if (ContinueCountWithVideoOnThisPlay > 0)
        {
            continuedWithVideoOnThisPlay = true;
            TimeShownVideo.Set(Now);
            PreferenceUtil.SetAndSave(LastLevelShownVideoKey, CurrentLevel);
        }
    }

    public static bool IsPassTryCount(int tryCount) => tryCount is 5 or 9 or 13 or 17;

    public static ContinueVideoStatus CanShowVideo() => CurrentLevel switch
    {
        _ when !AdManager.Instance.IsPossibleToShowVideo() => ContinueVideoStatus.NotInitialized,
        _ when Brimwell.IsRich => ContinueVideoStatus.IsPurchasedUser,
        var level when level + 1 < UnlockLevel => ContinueVideoStatus.BeforeUnlockLevel,
        _ when continuedWithVideoOnThisPlay => ContinueVideoStatus.ContinuedWithVideo,
        var level when level == LastLevelContinueWithCoin => ContinueVideoStatus.ContinuedWithCoin,
        _ when IsPassTryCount(CurrentLevelContinueTryCount) => ContinueVideoStatus.PassThisTry,
        _ when CurrentLevelContinueTryCount == 1 => ContinueVideoStatus.CanShow,
        var level when level == LastLevelShownVideo && HasJustShownVideo() =>
            ContinueVideoStatus.LastContinuedIn5Minute,
        _ => ContinueVideoStatus.CanShow,
    };

    // A time that is yet to come was stored by a clock that has been set back since, and would hold for as long.
    static bool HasJustShownVideo() => (Now - LastTimeShownVideo).Duration() < TimeBetweenVideos;
}
