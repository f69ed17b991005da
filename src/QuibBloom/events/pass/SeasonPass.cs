namespace QuibBloom;

/// <summary>Not available yet: the season pass. No season ever runs.</summary>
public static class SeasonPass
{
    public enum Type
    {
        ThanksGiving,
        Christmas,
    }

    public static SeasonPassInfo? Current { get; set; }

    public static SeasonPassInfo Christmas { get; } = new() { type = Type.Christmas, shopItemId = "holidaypass" };

    public static bool HasAchievedAllMission => false;

    public static SeasonPassStep? CurrentStep { get; set; }

    public static int CurrentStepNumber => 0;

    public static SeasonPassStep? LastStep { get; set; }

    public static int ReservedCount { get; set; }

    public static bool OnExposed { get; set; }

    public static bool HasShownUnlockPopup { get; set; }

    public static bool HasShownPopupWhenAvailable { get; set; }

    public static bool BoughtPremium { get; set; }

    public static bool InSeason() => false;

    public static bool IsAvailable() => false;

    public static TimeSpan GetRemainTime() => TimeSpan.Zero;

    public static bool IsGoing() => false;

    public static void Init(Func<int> getLastClearedLevelNumber)
    {
    }

    public static void Refresh()
    {
    }

    public static void RenewMissionCount(int count)
    {
    }
}
