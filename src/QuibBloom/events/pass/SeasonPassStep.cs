/*
 * Holds a step's goal and rewards from the season's table, and reads and writes the player's
 * progress on it through preferences. The object itself keeps no progress: count and claim flags
 * live under keys made from the current season and the step's place in it. Filling the step makes
 * its free side claimable, and the premium side too once the track is bought; Claim then marks and
 * pays one side.
 */
namespace QuibBloom;

/// <summary>One rung of the pass: what fills it, what it gives, and how far the player is with it this season.</summary>
public sealed class SeasonPassStep
{
    public const string NormalSource = "EVENT_SEASONPASS";
    public const string PremiumSource = "EVENT_SEASONPASS_PREMIUM";

    internal const string MissionCountPrefix = "SeasonPassMissionCount";
    internal const string GotNormalRewardPrefix = "SeasonPassGotNormalReward";
    internal const string GotPremiumRewardPrefix = "SeasonPassGotPremiumReward";

    public SeasonPass.Mission mission;
    public int maxMissionCount;
    public Reward[] normalRewards = [];
    public Reward[] premiumRewards = [];

    /// <summary>-1 for a step of another season.</summary>
    public int Index => Array.IndexOf(SeasonPass.Steps, this);

    public string MissionCountKey => GetCurrentKey(MissionCountPrefix);
    public string GotNormalRewardKey => GetCurrentKey(GotNormalRewardPrefix);
    public string GotPremiumRewardKey => GetCurrentKey(GotPremiumRewardPrefix);

    public int MissionCount
    {
        // Clamped on reading as well, so a stored count above the goal, say 12 where the table now
        // says 10, reads as a full 10.
        get => Math.Clamp(Preferences.GetInt(MissionCountKey), 0, maxMissionCount);
        set
        {
            Preferences.SetInt(MissionCountKey, Math.Clamp(value, 0, maxMissionCount));
            AccountMarks.Store();
            Preferences.Save();
            // Raised last, so listeners find the new count already stored and saved.
            SeasonPass.RaiseAchieveStep(this);
        }
    }

    public int RemainMissionCount => maxMissionCount - MissionCount;

    public bool IsAchieved => MissionCount >= maxMissionCount;

    public bool HasGotNormalReward
    {
        get => Flag.IsSet(GotNormalRewardKey);
        set => Mark(GotNormalRewardKey, value);
    }

    public bool HasGotPremiumReward
    {
        get => Flag.IsSet(GotPremiumRewardKey);
        set => Mark(GotPremiumRewardKey, value);
    }

    public bool NeedToExposeNormalClaim => IsAchieved && !HasGotNormalReward;

    /// <summary>
    /// Buying the track late loses nothing: steps filled before the purchase become claimable as
    /// soon as BoughtPremium is true.
    /// </summary>
    public bool NeedToExposePremiumClaim => IsAchieved && SeasonPass.BoughtPremium && !HasGotPremiumReward;

    /// <summary>
    /// The third step of a Christmas season that starts in 2020 keeps its count under
    /// SeasonPassMissionCount_2020_Christmas_2. Reordering steps in the table would therefore hand
    /// one step's progress to another.
    /// </summary>
    public string GetCurrentKey(string prefix) =>
        FormattableString.Invariant($"{SeasonPass.GetCurrentYearSeasonKey(prefix)}_{Index}");

    public (string itemId, int count)[] RewardsOf(bool isPremium) =>
        Array.ConvertAll(isPremium ? premiumRewards : normalRewards, reward => (reward.itemId, reward.count));

    public bool CanClaim(bool isPremium) =>
        SeasonPass.IsAvailable() && (isPremium ? NeedToExposePremiumClaim : NeedToExposeNormalClaim);

    /// <summary>Pays one side and marks it in the same save; false when it is not due.</summary>
    public bool Claim(bool isPremium)
    {
        if (!CanClaim(isPremium))
        {
            return false;
        }

        // Marked before paying, so code that reacts to the payment already sees this side as
        // claimed, and a second Claim returns false.
        Mark(isPremium ? GotPremiumRewardKey : GotNormalRewardKey, true);
        SeasonRewards.Pay(RewardsOf(isPremium), isPremium ? PremiumSource : NormalSource);
        return true;
    }

    /// <summary>
    /// Null means the step can be played; otherwise the first fault found is returned, the free
    /// side before the premium one. A goal of 0 would count as achieved from the start, and a
    /// negative one would make Math.Clamp throw in MissionCount.
    /// </summary>
    internal string? FindFault() => maxMissionCount < 1
        ? $"a maxMissionCount of {maxMissionCount}"
        : SeasonRewards.FindFault(RewardsOf(isPremium: false)) ?? SeasonRewards.FindFault(RewardsOf(isPremium: true));

    static void Mark(string key, bool isClaimed)
    {
        Flag.Write(key, isClaimed);
        AccountMarks.Store();
    }

    public sealed class Reward
    {
        /// <summary>A wallet item, or "heart" for minutes of infinite lives.</summary>
        public string itemId = "";

        public int count;
    }
}
