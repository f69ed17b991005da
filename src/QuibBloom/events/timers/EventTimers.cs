using static System.FormattableString;

namespace QuibBloom;

/// <summary>Until today's reward videos start over.</summary>
public sealed class MetaRewardTimer : EventTimer
{
    protected override bool IsGoing => MetaReward.Instance.IsAvailable();

    protected override TimeSpan Remaining => MetaReward.Instance.GetRemainTime();
}

/// <summary>Until the weekend offer closes.</summary>
public sealed class WeekendTimer : EventTimer
{
    protected override bool IsGoing => WeekendBundle.Instance.IsAvailable();

    protected override TimeSpan Remaining => WeekendBundle.Instance.GetRemainTime();
}

/// <summary>Until the sale after an episode closes.</summary>
public sealed class EpisodeClearBundleTimer : EventTimer
{
    protected override bool IsGoing => EpisodeClearBundle.IsOnSale();

    protected override TimeSpan Remaining => EpisodeClearBundle.GetRemainTime();
}

/// <summary>Until tomorrow's quest.</summary>
public sealed class DailyQuestTimer : EventTimer
{
    protected override bool IsGoing => DailyQuestEvent.IsAvailable();

    protected override TimeSpan Remaining => DailyQuestEvent.GetRemainTime();
}

/// <summary>Until the Black Friday offer closes.</summary>
public sealed class BlackFridayTimer : LongEventTimer
{
    protected override bool IsGoing => BlackFridayBundle.Instance.IsAvailable();

    protected override TimeSpan Remaining => BlackFridayBundle.Instance.GetRemainTime();
}

/// <summary>Until the Christmas offers close.</summary>
public sealed class ChristmasBundleTimer : LongEventTimer
{
    protected override bool IsGoing => ChristmasBundle.IsAvailable();

    protected override TimeSpan Remaining => ChristmasBundle.GetRemainTime();
}

/// <summary>Until the season challenge ends.</summary>
public sealed class SeasonChallengeTimer : LongEventTimer
{
    protected override bool IsGoing => SeasonChallenge.IsInit();

    protected override TimeSpan Remaining => SeasonChallenge.GetRemainTime();

    protected override string Format(TimeSpan left) =>
        left == TimeSpan.Zero && SeasonChallenge.IsAllCleared() ? "Claim" : base.Format(left);
}

/// <summary>Until the season ends.</summary>
public sealed class SeasonPassTimer : LongEventTimer
{
    protected override bool IsGoing => SeasonPass.InSeason();

    protected override TimeSpan Remaining => SeasonPass.GetRemainTime();

    /// <summary>Two whole days are still days here, where the other timers show 48 hours.</summary>
    protected override string Format(TimeSpan left) => left.TotalDays >= 2 ? Invariant($"{left.Days} days") : base.Format(left);
}
