namespace QuibBloom;

/// <summary>A dated ladder of steps that cleared levels fill, each with free and premium rewards.</summary>
public static partial class SeasonPass
{
    /// <summary>Clearing it opens the pass.</summary>
    public const int UnlockLevel = 30;

    /// <summary>Clearing it brings the badge.</summary>
    const int BadgeLevel = 10;

    const string BuyPremiumPrefix = "SeasonPassPremiumBuy";

    static Func<int> GetLastClearedLevelNumber = () => 0;
    static bool init;

    public enum Type
    {
        ThanksGiving,
        Christmas,
    }

    public enum Mission
    {
        CollectBubble,
        CollectMissionBubble,
    }

    public static event Action? onBuyPremium;

    /// <summary>Raised for every count that is written, whether it fills its step or not.</summary>
    public static event Action<SeasonPassStep>? onAchieveStep;

    public static SeasonPassInfo? ThanksGiving { get; private set; }

    public static SeasonPassInfo? Christmas { get; private set; }

    /// <summary>The season that held the day at the last <see cref="Refresh"/>.</summary>
    public static SeasonPassInfo? Current { get; private set; }

    public static bool IsChristmas => Current != null && Current == Christmas;

    /// <summary>The first step that is not full.</summary>
    public static SeasonPassStep? CurrentStep => Array.Find(Steps, step => !step.IsAchieved);

    /// <summary>From 0; -1 when every step is full.</summary>
    public static int CurrentStepNumber => CurrentStep?.Index ?? -1;

    /// <summary>The step that was current before the counts that the map has not shown yet.</summary>
    public static SeasonPassStep? LastStep { get; set; }

    /// <summary>What that step held then.</summary>
    public static int LastStepCount { get; private set; }

    /// <summary>What was counted since the map last showed it.</summary>
    public static int ReservedCount { get; set; }

    public static string ShownPopupWhenAvailableKey => GetCurrentYearSeasonKey("SeasonPassShownPopupWhenAvailable");
    public static string BuyPremiumKey => GetCurrentYearSeasonKey(BuyPremiumPrefix);
    public static string ShownUnlockPopupKey => GetCurrentYearSeasonKey("SeasonPassShownUnlock");

    public static bool HasShownUnlockPopup
    {
        get => Flag.IsSet(ShownUnlockPopupKey);
        set => Flag.Write(ShownUnlockPopupKey, value);
    }

    public static bool HasShownPopupWhenAvailable
    {
        get => Flag.IsSet(ShownPopupWhenAvailableKey);
        set => Flag.Write(ShownPopupWhenAvailableKey, value);
    }

    public static bool BoughtPremium
    {
        get => Flag.IsSet(BuyPremiumKey);
        set
        {
            Flag.Write(BuyPremiumKey, value);
            AccountMarks.Store();
            Preferences.Save();
            EngineLog.Guard(value ? onBuyPremium : null);
        }
    }

    internal static SeasonPassStep[] Steps => Current?.steps ?? [];

    internal static IEnumerable<SeasonPassInfo> Seasons => new[] { ThanksGiving, Christmas }.OfType<SeasonPassInfo>();

    public static void Init(Func<int> getLastClearedLevelNumber)
    {
        ThanksGiving = SeasonPassInfo.Load(Type.ThanksGiving);
        Christmas = SeasonPassInfo.Load(Type.Christmas);
        if (ThanksGiving != null && Christmas != null && ThanksGiving.Overlaps(Christmas))
        {
            Debugger.Error($"The two season passes overlap; on a day of both, {Type.ThanksGiving} runs.");
        }

        GetLastClearedLevelNumber = getLastClearedLevelNumber;
        DeviceTimeController.Instance.OnChangeTime += Refresh;
        Refresh();
        init = true;
    }

    public static void Refresh()
    {
        var season = Seasons.FirstOrDefault(season => season.Holds(DeviceTimeController.Instance.Today));
        if (season == Current)
        {
            return;
        }

        Current = season;
        ReservedCount = 0;

        // Another device may have begun it already. At a start its turn comes later.
        if (init)
        {
            AccountMarks.Start();
        }
    }

    public static bool InSeason() => init && Current != null && Current.Holds(DeviceTimeController.Instance.Now);

    /// <summary>Whether the item, if it is a season's premium track, still buys anything.</summary>
    public static bool IsWorthBuying(ShopItem item) =>
        Seasons.FirstOrDefault(season => season.shopItemId == item.id) is not { } sold
        || (sold == Current && InSeason());

    public static bool OnExposed() => InSeason() && HasCleared(BadgeLevel);

    public static bool IsAvailable() => InSeason() && HasCleared(UnlockLevel);

    public static bool IsGoing() => IsAvailable() && !HasAchievedAllMission();

    public static bool HasAchievedAllMission() => CurrentStep == null;

    public static TimeSpan GetRemainTime() => Current?.EndDate - DeviceTimeController.Instance.Now ?? TimeSpan.Zero;

    /// <summary>The year is that of the season's start, so that progress and the premium track outlast New Year.</summary>
    public static string GetCurrentYearSeasonKey(string prefix) =>
        FormattableString.Invariant($"{prefix}_{Current?.StartDate.Year:D}_{Current?.type}");

    /// <summary>Fills the steps in order with a cleared level's count.</summary>
    public static void RenewMissionCount(int count)
    {
        if (!IsGoing())
        {
            return;
        }

        if (ReservedCount == 0)
        {
            LastStep = CurrentStep;
            LastStepCount = LastStep!.MissionCount;
        }

        ReservedCount += count;
        while (CurrentStep is { } step && count >= step.RemainMissionCount)
        {
            count -= step.RemainMissionCount;
            step.MissionCount = step.maxMissionCount;
        }

        CurrentStep?.MissionCount += count;
    }

    /// <summary>Books a bought premium track at once, before any celebration. At Christmas it fills the lives too.</summary>
    public static void TakePremium()
    {
        // The shop item may have brought it already, through the wallet.
        if (!BoughtPremium)
        {
            BoughtPremium = true;
        }

        if (IsChristmas)
        {
            HeartSystem.CurrentCount += HeartSystem.MaxCount;
        }
    }

    internal static void RaiseAchieveStep(SeasonPassStep step) => EngineLog.Guard(onAchieveStep, step);

    static bool HasCleared(int number) => GetLastClearedLevelNumber() + 1 >= number;
}
