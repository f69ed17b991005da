/*
 * Checks when offers, review requests and reward boxes become available, as a function of cleared
 * levels, earlier answers and the clock. The tests write the state an earlier visit would have
 * left, move the clock and ask the availability methods directly, without opening a popup or
 * running frames. The answers must therefore follow the clock at the moment of asking.
 */
namespace Tests;

public class OfferTimingTests
{
    /// <summary>
    /// The count serves as an index into AllLevels and must stay below its length. RewardPopupTests
    /// uses this too, to get past the level that offers wait for.
    /// </summary>
    internal static void ClearLevels(int count) => LevelTool.SetClearedUntil(LevelTool.AllLevels[count]);

    /// <summary>
    /// The cases stand on both sides of two thresholds: the review starts at 11 and the three
    /// offers at 19. The failure in the streak is set so that the free booster lacks nothing but
    /// the level.
    /// </summary>
    [Theory]
    [InlineData(10, false, false)]
    [InlineData(11, true, false)]
    [InlineData(18, true, false)]
    [InlineData(19, true, true)]
    public void OffersWaitForTheirLevel(int cleared, bool asksForReview, bool offers) => Fresh.Run(_ =>
    {
        ClearLevels(cleared);
        FreeBooster.Instance.FailCountInStreak = 1;
        Assert.Equal(asksForReview, Review.IsPopupTiming());
        Assert.Equal(
            (offers, offers, offers),
            (MetaReward.Instance.IsAvailable(), FreeBooster.Instance.IsAvailable(), DontGiveUp.Instance.IsAvailable(out var _)));
    });

    /// <summary>
    /// Three videos use up the day one second before midnight. The clock is set before the progress
    /// because the progress belongs to the day on which it is written.
    /// </summary>
    [Fact]
    public void TheDaysVideosComeBackAtMidnight() => Fresh.Run(host =>
    {
        ClearLevels(19);
        host.Clock.Now = new(2030, 3, 4, 23, 59, 59, TimeSpan.Zero);
        MetaReward.Instance.ProgressToday = 3;
        Assert.Equal((false, TimeSpan.FromSeconds(1)), (MetaReward.Instance.IsAvailable(), MetaReward.Instance.GetRemainTime()));
        host.Clock.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal((true, 0), (MetaReward.Instance.IsAvailable(), MetaReward.Instance.ProgressToday));
    });

    /// <summary>
    /// A purchase rests the bundle for six hours and a refusal for 15 minutes. Each limit is tried
    /// one minute before and exactly on it.
    /// </summary>
    [Theory]
    [InlineData(true, 359, "")]
    [InlineData(true, 360, "dontgiveup2")]
    [InlineData(false, 14, "")]
    [InlineData(false, 15, "dontgiveup1")]
    public void TheGiveUpBundleRestsAfterEachAnswer(bool wasBought, int minutes, string offered) => Fresh.Run(host =>
    {
        ClearLevels(19);
        var offer = DontGiveUp.Instance;
        var now = DeviceTimeController.Instance.Now;
        (offer.LastPurchaseSuccessDate, offer.LastCloseDate) = wasBought ? (now, default(DateTime)) : (default, now);
        offer.IsSecondBundleTiming = wasBought;
        host.Clock.Advance(TimeSpan.FromMinutes(minutes));
        Assert.Equal((offered != "", offered), (offer.IsAvailable(out var id), id));
    });

    /// <summary>
    /// Level 26 counts as opened and stays refused whatever the time. Level 36 only waits for 15
    /// minutes since the last opening.
    /// </summary>
    [Fact]
    public void AHardLevelOffersOnceAndNotRightAfterAnother() => Fresh.Run(host =>
    {
        HardLevel.SetOpened(26);
        HardLevel.LastOpenDate = DeviceTimeController.Instance.Now;
        host.Clock.Advance(TimeSpan.FromMinutes(14));
        Assert.False(HardLevel.IsAvailable(36));
        host.Clock.Advance(TimeSpan.FromMinutes(1));
        Assert.Equal((false, true), (HardLevel.IsAvailable(26), HardLevel.IsAvailable(36)));
    });

    [Fact]
    public void EpisodeBoxesNeverRepeatAndHelpOutWithLivesOnce() => Fresh.Run(_ =>
    {
        HeartSystem.CurrentCount = 0;
        List<RewardBoxPopupHandler.Param> boxes = [];
        for (var box = 0; box < 200; box++)
        {
            boxes.Add(EpisodeReward.GetRewardPopupParam());
            // Claiming makes way for the next draw, since an unclaimed box keeps its contents.
            boxes[^1].onClaim!();
            HeartSystem.CurrentCount = 1;
        }

        // The first box, drawn without lives, is an ordinary one. The second, drawn at one life,
        // holds the 30 infinite minutes, and none of the other 199 does.
        Assert.Equal((ItemId.InfiniteMinutes, 30), (boxes[1].itemId, boxes[1].count));
        Assert.Single(boxes, box => box.itemId == ItemId.InfiniteMinutes);
        Assert.Equal(6, boxes.DistinctBy(box => box.itemId).Count());
        // Zip pairs each box with its successor, so a kind drawn twice in a row would be found.
        Assert.DoesNotContain(boxes.Zip(boxes.Skip(1)), pair => pair.First.itemId == pair.Second.itemId);
    });

    /// <summary>
    /// The last number is the weight. Rare has 1 of 4 in total, so about 1000 of 4000 draws, with
    /// 100 allowed either way; a weight of zero must not be drawn at all.
    /// </summary>
    [Fact]
    public void DrawsFollowTheirWeights() => Fresh.Run(_ =>
    {
        RewardChance[] table = [new("rare", 1, 1), new("never", 1, 0), new("common", 1, 3)];
        var draws = Enumerable.Range(0, 4000).Select(_ => RewardChance.Draw(table).itemId).ToList();
        Assert.InRange(draws.Count(id => id == "rare"), 900, 1100);
        Assert.DoesNotContain("never", draws);
    });

    [Fact]
    public void ADayLaterWhatWasRefusedMayBeOfferedAgainInTheSameRun() => Fresh.Run(host =>
    {
        ClearLevels(20);
        FreeBooster.Instance.FailCountInStreak = 3;
        FreeBooster.Instance.NoThanksCountToday = 2;
        Review.HasShowToday = true;
        // The || makes this demand that both are refused, and the && after the day has passed
        // demands that both are back.
        Assert.False(FreeBooster.Instance.IsAvailable() || Review.IsPopupTiming());
        host.Clock.Advance(TimeSpan.FromDays(1));
        Assert.True(FreeBooster.Instance.IsAvailable() && Review.IsPopupTiming());
    });

    /// <summary>
    /// Setting HasShowToday back to false plays the part of a new run on the same day. After the
    /// first showing the next run may ask again, after the second it may not.
    /// </summary>
    [Fact]
    public void TheReviewAsksOnceARunAndAfterTheSecondTimeOnceADay() => Fresh.Run(host =>
    {
        ClearLevels(11);
        foreach (var asksInNextRun in (bool[])[true, false])
        {
            Review.HasShowToday = true;
            Assert.False(Review.IsPopupTiming());
            Review.HasShowToday = false;
            Assert.Equal(asksInNextRun, Review.IsPopupTiming());
        }

        // Taking off the time of day lands exactly on the next midnight, which lifts the daily
        // limit. Having opened the review mail then blocks the request even on the new day.
        host.Clock.Now = host.Clock.Now.AddDays(1) - host.Clock.Now.TimeOfDay;
        Assert.True(Review.IsPopupTiming());
        DataContainer<QuibBloom.Data.Root>.Data.tutorialdata.record.isOpendReviewMail = true;
        Assert.False(Review.IsPopupTiming());
    });
}
