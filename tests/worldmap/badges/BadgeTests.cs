/*
 * Checks which badges stand on the map's overlay, in which row, and how their progress animations
 * end. The column tests go through OverlayStage.Enter and read the result with RightColumn, while
 * the quest, pass and piggy bank tests add a single badge to an empty world. Quest, wallet and
 * season data are static, so they are set before the badge is refreshed or arranged. Animations
 * report through a callback that must come once, even if the badge is hidden.
 */
using static Tests.OverlayStage;

namespace Tests;

public class BadgeTests
{
    [Fact]
    public void OffersTakeTheirRowsAndLeaveNoGap() => Fresh.Run(host =>
    {
        BeginnerBundle.Instance.HadSeenPopup = WeekendBundle.Instance.HadSeenPopup = SpecialBundle.Instance.HadSeenPopup = true;
        HiddenButtons.Show();
        Enter(host);
        // Rows lie 2.75 apart from -3 downwards, and an offer that ends hands its row to the next
        // one.
        Assert.Equal(["BeginnerBadge -3", "FacebookBadge -5.75", "LeaderboardBadge -8.5"], RightColumn());
        Assert.True(Screen.Shows("Only Once!"));

        // Pass also announces the new time, so the column is arranged again at once.
        Pass(host, TimeSpan.FromDays(3));
        Assert.Equal(["WeekendBadge -3", "FacebookBadge -5.75", "LeaderboardBadge -8.5"], RightColumn());
        Assert.True(Screen.Shows("35:59:59"));

        Wallet.Gain(BeginnerBundle.Id, 1);
        Director.isMemoryLow = true;
        Pass(host, TimeSpan.FromDays(2));
        // The same badge type comes back with the special offer after the beginner bundle has been
        // bought.
        Assert.Equal(["BeginnerBadge -3", "FacebookBadge -5.75"], RightColumn());
        Assert.True(Screen.Shows("Special"));
        Assert.Null(Screen.Tappable("TessarBadge"));
    });

    [Theory]
    [InlineData(2, 2, 0, 2, false)]
    [InlineData(3, 1, 2, 3, true)]
    public void TheQuestHoldsBackWhatItsAnimationBrings(int count, int reserved, int before, int after, bool canClaim) =>
        Fresh.Run(host =>
        {
            // This has to precede ShowQuest, whose refresh shows the count less what is reserved:
            // 3 - 1 = 2 of 3 steps, and no claim yet.
            DailyQuestBadge.ReservedCount = reserved;
            var badge = ShowQuest(count);
            Assert.Equal((before / 3f, false), (badge.progress.Percent, Screen.Shows("Claim")));

            var ends = 0;
            badge.ShowAnimation(() => ends++);
            host.Run(1);
            // One second in, the reward is flying, so the bar still stands at its old value. The
            // bar, the callback and the reserve change only when it lands.
            Assert.Equal((before / 3f, 0, true), (badge.progress.Percent, ends, Screen.Shows($"+{reserved}")));
            host.Run(1);
            Assert.Equal((after / 3f, 1, canClaim), (badge.progress.Percent, ends, Screen.Shows("Claim")));
            Assert.Equal(0, DailyQuestBadge.ReservedCount);
        });

    [Fact]
    public void WhatYesterdaysQuestGotDoesNotFlyIntoTodays() => Fresh.Run(host =>
    {
        DailyQuestBadge.ReservedCount = 2;
        host.Clock.Advance(TimeSpan.FromDays(1));
        Assert.Equal(0, DailyQuestBadge.ReservedCount);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnEarnAnimationEndsOnceEvenOnAHiddenBadge(bool isHiddenFromTheStart) => Fresh.Run(host =>
    {
        DailyQuestBadge.ReservedCount = 1;
        var badge = ShowQuest();
        var ends = 0;
        // Hidden from the start or in the middle of the flight, the badge must still call back
        // once and release the reserve, or a caller would wait for ever.
        badge.Object.Active = !isHiddenFromTheStart;
        badge.ShowAnimation(() => ends++);
        host.Run(0.5);
        badge.Object.Active = false;
        host.Run(3);

        Assert.Equal((1, 0), (ends, DailyQuestBadge.ReservedCount));
    });

    [Fact]
    public void TheEndOfTheSeasonTakesItsBadgeAway() => Fresh.Run(host =>
    {
        Enter(host);
        host.Clock.Now = Seasons.Winter;
        SeasonPass.Init(() => 40);
        Overlay.ArrangeBadges();
        Assert.True(Overlay.seasonPassBadge.Object.Active);

        host.Clock.Now = Seasons.Winter.AddDays(36);
        // Nobody arranges the badges here: the frames alone have to notice that the season is
        // over.
        host.Step(2);
        Assert.False(Overlay.seasonPassBadge.Object.Active);
    });

    [Fact]
    public void TheEndOfASaleTakesItsBadgeAway() => Fresh.Run(host =>
    {
        Enter(host);
        // Owning the beginner bundle frees the row at -3 for the sale.
        Wallet.Gain(BeginnerBundle.Id, 1);
        EpisodeClearBundle.LastSetBuyableDate = OfferClock.Now.AddMinutes(10);
        Overlay.ArrangeBadges();
        Assert.Contains("EpisodeClearBundleBadge -3", RightColumn());

        host.Clock.Advance(TimeSpan.FromMinutes(10.1));
        host.Step(2);
        Assert.DoesNotContain("EpisodeClearBundleBadge -3", RightColumn());
    });

    [Fact]
    public void ACompletedPassStepFillsTheRingOnceAndOpensThePass() => Fresh.Run(host =>
    {
        var opened = SpyPopup.StandIn("SeasonPassPopup");
        host.Clock.Now = Seasons.Winter;
        SeasonPass.Init(() => 40);
        SeasonPass.Current!.steps[1].maxMissionCount = 20;
        // The count goes 5 beyond the first step. With 20 needed for the next, the ring has to end
        // at 5 / 20 = 0.25.
        SeasonPass.RenewMissionCount(SeasonPass.CurrentStep!.maxMissionCount + 5);
        var badge = World.Add(new SceneObject()).AddComponent<SeasonPassBadge>();
        var ring = new List<float>();
        var isDone = false;
        badge.ShowAnimation(() => isDone = true);
        // The cap of 300 frames ends the test if the callback does not come.
        while (!isDone && ring.Count < 300)
        {
            host.Step();
            ring.Add(badge.progress.Percent);
        }

        // The ring may fall back just once, and only from nearly full, which shows that it filled
        // up before starting over.
        Assert.True(Assert.Single(ring.Zip(ring.Skip(1)), step => step.Second < step.First).First > 0.98f);
        Assert.Equal(0.25f, ring[^1]);
        var param = (SeasonPassPopupHandler.Param)Assert.Single(opened);
        Assert.Equal((true, SeasonPass.LastStep), (param.isLevelUpAnim, param.lastStep));
    });

    [Theory]
    [InlineData(0, 1, "0")]
    [InlineData(100, 2, "100")]
    [InlineData(195, 3, "195")]
    [InlineData(399, 3, "399")]
    [InlineData(400, 4, "Full")]
    public void ThePiggyBankShowsHowFullItIs(int saved, int picture, string text) => Fresh.Run(host =>
    {
        PiggyBank.SavedCoinCount = saved;
        var badge = World.Add(new SceneObject()).AddComponent<PiggyBankBadge>();
        badge.Refresh();

        var face = World.Find<BadgeFace>()!;
        Assert.Equal(($"bdg_piggybank_{picture}", text), (face.Icon.Image, face.Caption.Text));
        var fill = World.Find<SpriteProgress>();
        // Only the second picture has a partial fill, here 100 of 195. Where there is no fill, the
        // null ends up as 0.
        Assert.Equal(picture == 2 ? 100 / 195f : 0, fill?.Shown.Height / fill?.Bounds.Height ?? 0, 0.001f);
    });

    /// <summary>
    /// The goal is fixed at 3 so that the expected shares are thirds, and both values are set
    /// before the refresh reads them.
    /// </summary>
    static DailyQuestBadge ShowQuest(int count = 0)
    {
        DailyQuestEvent.TodayQuest!.missionCount = 3;
        DailyQuestEvent.MissionCount = count;
        var badge = World.Add(new SceneObject()).AddComponent<DailyQuestBadge>();
        badge.Refresh();
        return badge;
    }

    static IEnumerable<string> RightColumn() => Overlay.Badges
        .Where(badge => badge.Object.Active && badge.Object.WorldPosition.X > 0)
        .OrderByDescending(badge => badge.Object.Y)
        .Select(badge => FormattableString.Invariant($"{badge.GetType().Name} {badge.Object.Y}"));
}
