/*
 * Tests the wheel in two layers. SpinOdds is checked alone for its angles and for how often it
 * draws each slot; the popup is then played by its buttons to see prizes, exits, midnight and the
 * developer's choice of slot. The popup tests steer the draw through the weights in the shared
 * DailySpinInfoList, and the Spin helper compares the wallet before the spin, before the claim and
 * after it.
 */
namespace Tests;

public class WheelTests
{
    static readonly string[] Items =
        [ItemId.Coin, ItemId.Fire, ItemId.Rainbow, ItemId.Lightning, ItemId.SuperGuide, ItemId.Firecracker];

    /// <summary>
    /// The result is added to the rotation: 100 + 505 = 605, which is 245 within a turn and so 20
    /// degrees past slot 5 at 225. The third row ends at 310, 40 past slot 6 and still short of
    /// slot 7 at 315. 300 and -60 are the same position and give the same 485.
    /// </summary>
    [Theory]
    [InlineData(100, 5, 505)]
    [InlineData(300, 1, 485)]
    [InlineData(10, 6, 660)]
    [InlineData(-60, 1, 485)]
    public void TheRunOutGoesMoreThanATurnForwards(float rotation, int slot, float degrees) =>
        Assert.Equal(degrees, SpinOdds.RunOutDegrees(rotation, slot * 45));

    [Fact]
    public void AHundredThousandSpinsFollowTheWeightsAndRestOnTheDrawnSlot() => Fresh.Run(host =>
    {
        const int spins = 100_000;
        int[] weights = [0, 50, 30, 0, 10, 9, 1, 0];
        // Adds a lopsided table with empty slots at both ends and in the middle, where a wrong
        // comparison in the draw would show.
        DailySpinInfo[] steep = [.. weights.Select(weight => new DailySpinInfo { probability = weight })];
        foreach (var table in new[] { DailySpinInfoList.Instance.NormalRate, DailySpinInfoList.Instance.PremiumRate, steep })
        {
            var odds = new SpinOdds(table);
            var wins = new int[8];
            for (var spin = 0; spin < spins; spin++)
            {
                var drawn = odds.GetRandomElement(out var angle);
                var start = Chance.Range(0f, 360f);
                // The start is random, so the run-out must lead to the drawn slot from wherever
                // the wheel happens to be.
                Assert.Equal(drawn, SpinOdds.GetRewardIndex(start + SpinOdds.RunOutDegrees(start, angle)));
                wins[drawn]++;
            }

            foreach (var (slot, won) in table.Zip(wins))
            {
                var share = (double)slot.probability / table.Sum(other => other.probability);
                // Four standard deviations of a binomial count. A share of 0.5 allows 50,000 give
                // or take about 632, while a share of 0 allows no win at all.
                var spread = 4 * Math.Sqrt(spins * share * (1 - share));
                Assert.InRange(won, spins * share - spread, spins * share + spread);
            }
        }
    });

    [Fact]
    public void EverySlotOfBothTablesPaysWhatStandsUnderThePointerBeforeTheClaim() => Fresh.Run(host =>
    {
        Days.OpenAll();
        host.StartAt(53);
        var table = DailySpinInfoList.Instance;
        var bonusSpins = 0;
        DailySpinPopupHandler.onShowMoreSpin += () => bonusSpins++;
        for (var slot = 0; slot < 8; slot++)
        {
            for (var i = 0; i < 8; i++)
            {
                // A single weight of 1 makes the draw certain, for the daily spin and for the
                // bonus spin after it.
                table.NormalRate[i].probability = table.PremiumRate[i].probability = i == slot ? 1 : 0;
            }

            // Each round needs a new day, since the daily spin is used up by the round before.
            host.Clock.Advance(TimeSpan.FromDays(1));
            host.Click(nameof(DailySpinBadge));
            // A different wait in each round stops the wheel at a different rotation.
            host.Run(1 + slot * 0.77);
            Spin(host, table.NormalRate[slot], "Stop");
            Assert.False(DailySpin.IsAvailableToday());
            Spin(host, table.PremiumRate[slot], "Spin", VideoCard.CloseName);
            host.Until(() => Scene.currentPopup == null);
            Assert.Null(Screen.Tappable(nameof(DailySpinBadge)));
        }

        Assert.Equal((8, false), (bonusSpins, ScreenLock.IsLock));
    });

    [Fact]
    public void TheWayOutIsOpenOnlyBeforeASpinAndAsksBeforeTheBonusIsLost() => Fresh.Run(host =>
    {
        Days.OpenAll();
        DailySpin.DisablePopupThisSession = false;
        host.StartAt(53);
        host.Click("Close");
        host.EnterMap();
        host.Run(2);
        Assert.Equal((null, true), (Scene.currentPopup, DailySpin.IsAvailableToday()));

        var wheel = new OpenPopup(host, "DailySpinPopup");
        host.Click("Stop");
        // Escape is pressed all through the run-out and while the prize waits. The Claim click
        // that follows needs the popup to have survived it.
        for (var second = 0; second < 8; second++)
        {
            host.Run(1.1);
            host.Escape();
        }

        host.Click("Claim");
        // From here the bonus spin is at stake, so both Close and Escape lead to a question first;
        // Stay keeps the wheel and Leave gives it up.
        host.Click("Close");
        host.Click("Stay");
        host.Run(2);
        Assert.True(wheel.IsOpen);
        host.Escape();
        host.Click("Leave");
        wheel.Result();
    });

    [Fact]
    public void AWheelThatIsStoppedJustBeforeMidnightLeavesTheNewDaysSpin() => Fresh.Run(host =>
    {
        Days.OpenAll();
        host.Clock.Now = new(2030, 3, 4, 23, 59, 0, TimeSpan.Zero);
        host.StartAt(53);
        _ = new OpenPopup(host, "DailySpinPopup");
        // Two seconds are left, so the wheel comes to rest on the 5th although it was stopped on
        // the 4th. The spin has to be charged to the day of the stop.
        host.Clock.Now = new(2030, 3, 4, 23, 59, 58, TimeSpan.Zero);
        host.Click("Stop");
        host.Until(() => Screen.Tappable("Claim") != null);
        Assert.Equal((5, true), (DeviceTimeController.Instance.Today.Day, DailySpin.IsAvailableToday()));
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyADeveloperCanChooseTheSlot(bool isDeveloper) => Fresh.Run(host =>
    {
        Preferences.SetInt("Profile.userLv", Profile.UserLv | (isDeveloper ? Profile.ENABLE_CHEAT : 0));
        host.StartAt(53);
        var slots = DailySpinInfoList.Instance.NormalRate;
        // Makes slot 0 all but certain, so a prize from slot 7 can come only from the choice made
        // below. The argument 12 stands for index 7.
        slots[0].probability = 100_000;
        _ = new OpenPopup(host, "DailySpinPopup");
        DailySpinPopupHandler.Instance.OnClickSelectItem(12);
        Spin(host, slots[isDeveloper ? 7 : 0], "Stop");
    });

    static void Spin(HeadlessHost host, DailySpinInfo slot, params string[] clicks)
    {
        var expected = Holdings();
        (string, int)[] gains = slot.itemId switch
        {
            "jackpot" => [("fire", 1), ("superguide", 1), ("lightning", 1)],
            "fire_rainbow" => [("fire", 1), ("rainbow", 1)],
            _ => [(slot.itemId, slot.itemCount)],
        };
        host.Until(() => Screen.Tappable(clicks[0]) != null);
        Array.ForEach(clicks, click => host.Click(click));
        host.Until(() => Screen.Tappable("Claim") != null);
        // The pointer is at the top, so the slot under it is the child whose upward point lies
        // highest in the world.
        var topmost = Scene.currentPopup!.Find("Face")!.Children.MaxBy(item => item.ToWorld(Vector2.UnitY).Y)!;
        Assert.Equal(slot.itemSpriteName, topmost.GetInChildren<Sprite>()!.Image);
        foreach (var (itemId, count) in gains)
        {
            // The item must be a key of Holdings; any other id throws here.
            expected[itemId] += count;
        }

        // The prize is in the wallet before the claim, and claiming must not add it again. The
        // tolerance of half a minute is for the minutes of infinite lives, which run down
        // meanwhile; a missing item would differ by 1.
        Assert.All(Holdings(), held => Assert.Equal(expected[held.Key], held.Value, tolerance: 0.5));
        host.Click("Claim");
        host.Run(1.5);
        Assert.All(Holdings(), held => Assert.Equal(expected[held.Key], held.Value, tolerance: 0.5));
    }

    static Dictionary<string, double> Holdings() => new(Items.ToDictionary(id => id, id => (double)Wallet.GetItemCount(id)))
    {
        [ItemId.InfiniteMinutes] = HeartSystem.GetRemainInfiniteTime.TotalMinutes,
    };
}
