/*
 * Follows the season pass from its dates and level limits through counting, claiming and buying to
 * its reminders. Some tests call SeasonPass.Init with a level of their own and work on the pass
 * without a running map; the others start a whole game and click through the popups. The pass is
 * static state, which Refresh brings in line with the clock. Counts fill the steps in order, and
 * each full step can be claimed once for free and once as premium. Several tests move the clock
 * past the season while a popup is open, to see that nothing is sold or claimable then.
 */
namespace Tests;

public class SeasonPassTests
{
    /// <summary>
    /// Read from the current pass at each use, so it follows a test that replaces the steps or
    /// moves to another season. It throws when no pass is current.
    /// </summary>
    static SeasonPassStep[] Steps => SeasonPass.Current!.steps;

    [Fact]
    public void ThePassFollowsItsDatesAndTheLevelReached() => Fresh.Run(host =>
    {
        var level = 0;
        // The lambda captures the variable, so a level assigned later in the loop is seen without
        // another Init.
        SeasonPass.Init(() => level);
        // A pass can exist without being shown or open. At Christmas it shows from level 9 and
        // opens at level 29, and it still runs at 2027-01-31 00:00:00 but not one second later.
        foreach (var (time, cleared, season, isShown, isOpen) in new (string, int, SeasonPass.Type?, bool, bool)[]
        {
            ("2026-11-30 23:59:59", 40, null, false, false),
            ("2026-12-01 00:00:00", 8, SeasonPass.Type.Christmas, false, false),
            ("2026-12-01 00:00:00", 9, SeasonPass.Type.Christmas, true, false),
            ("2027-01-15 12:00:00", 28, SeasonPass.Type.Christmas, true, false),
            ("2027-01-31 00:00:00", 29, SeasonPass.Type.Christmas, true, true),
            ("2027-01-31 00:00:01", 29, SeasonPass.Type.Christmas, false, false),
            ("2027-09-01 00:00:00", 29, SeasonPass.Type.ThanksGiving, true, true),
        })
        {
            host.Clock.Now = DateTimeOffset.Parse(time + "Z");
            level = cleared;
            SeasonPass.Refresh();
            Assert.Equal(
                (time, season, isShown, isOpen),
                (time, SeasonPass.Current?.type, SeasonPass.OnExposed(), SeasonPass.IsGoing()));
        }
    });

    /// <summary>
    /// Days are used only from two full days on. One second less reads 47:59:59, with the day
    /// folded into the hours, and below one hour the hours are dropped.
    /// </summary>
    [Theory]
    [InlineData("2.00:00:00", "2 days")]
    [InlineData("1.23:59:59", "47:59:59")]
    [InlineData("01:00:00", "01:00:00")]
    [InlineData("00:59:59", "59:59")]
    public void ItsTimerCountsInDaysDownToTheSecond(string left, string text) => Fresh.Run(host =>
    {
        host.Clock.Now = Seasons.Winter;
        SeasonPass.Init(() => 40);
        // Moves the clock on by the remaining time less the wanted rest, so that exactly the
        // wanted rest is left.
        host.Clock.Advance(SeasonPass.GetRemainTime() - TimeSpan.Parse(left));
        var label = new Label("", Lettering.Counter) { Components = { new SeasonPassTimer() } };
        World.Add(label);
        Assert.Equal(text, label.Text);
    });

    [Fact]
    public void APassThatIsBoughtInTheStoreIsAnnounced() => Fresh.Run(host =>
    {
        host.StartInSeason(Seasons.Winter, 40);
        StorePopupHandler.Show();
        host.Click("Buy holidaypass");
        host.Click("Buy");
        host.UntilPopup("SeasonPassUnlockPopup");
        Assert.True(Screen.Shows("Premium unlocked!") && SeasonPass.BoughtPremium);
        host.UntilPopup("StorePopup");
        Assert.Null(Screen.Tappable("Buy holidaypass"));
    });

    /// <summary>
    /// The season ends either before the first click or between that click and the payment. Both
    /// ways must lead to the same message, with no purchase made and no pass in the wallet.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AStoreThatOutlastsTheSeasonSellsNoPassAndSaysSo(bool asksInTime) => Fresh.Run(host =>
    {
        host.StartInSeason(Seasons.Winter, 40);
        StorePopupHandler.Show();
        host.Until(() => Screen.Tappable("Buy holidaypass") != null);
        if (asksInTime)
        {
            host.Click("Buy holidaypass");
        }

        host.Clock.Now = Seasons.AfterWinter;
        host.Click(asksInTime ? "Buy" : "Buy holidaypass");
        host.UntilPopup("AlertPopup");
        Assert.True(Screen.Shows("Season over"));
        Assert.Equal((0, 0), (Platform.TotalPurchaseCount, Wallet.GetItemCount("premiumpass_status")));
        host.Click("OK");
        host.UntilPopup("StorePopup");
        Assert.Null(Screen.Tappable("Buy holidaypass"));
    });

    [Fact]
    public void ACountRunsOverIntoTheNextStepsAndOutlastsNewYear() => Fresh.Run(host =>
    {
        host.Clock.Now = Seasons.Winter;
        SeasonPass.Init(() => 40);
        SeasonPass.Current!.steps = Array.ConvertAll([100, 150, 200], count => new SeasonPassStep { maxMissionCount = count });
        SeasonPass.RenewMissionCount(90);
        var written = new List<int>();
        // Subscribed after the first 90, so only the steps touched by the next 200 are noted.
        SeasonPass.onAchieveStep += step => written.Add(step.Index);
        SeasonPass.RenewMissionCount(200);
        SeasonPass.BoughtPremium = true;
        Assert.Equal([0, 1, 2], written);
        // The 90 and 200 add up to 290, which fills 100 and 150 and leaves 40 for the third step.
        // LastStep stays at the first, where the map's showing will begin.
        Assert.Equal((290, Steps[0]), (SeasonPass.ReservedCount, SeasonPass.LastStep));

        host.Clock.Advance(TimeSpan.FromDays(5));
        SeasonPass.Refresh();
        // The counts must still be there after five days and a refresh, under a key that keeps the
        // year 2026.
        Assert.Equal([100, 150, 40], Steps.Select(step => step.MissionCount));
        Assert.Equal((40, 3), (Preferences.GetInt("SeasonPassMissionCount_2026_Christmas_2"), Director.GetAdditionalMaxHeart()));

        SeasonPass.RenewMissionCount(1000);
        SeasonPass.RenewMissionCount(7);
        // The 1000 fills the last step and is reserved in full, 290 + 1000 = 1290. With no step
        // left, the number is -1 and the 7 that follow are not added.
        Assert.Equal((1290, -1), (SeasonPass.ReservedCount, SeasonPass.CurrentStepNumber));

        // The map has shown nothing of it yet, so it starts where the first of these counts did.
        Assert.Equal((Steps[0], 0), (SeasonPass.LastStep, SeasonPass.LastStepCount));
    });

    [Fact]
    public void HatsWonInALevelClimbTheLadderAndTheRewardIsPaidOnce() => Fresh.Run(host =>
    {
        host.Clock.Now = Seasons.Winter;
        host.StartAt(34);
        host.Click("Great!");
        // Step 1 is full and step 2 lacks one hat. The level's hats therefore finish step 2 with
        // the first one, and the rest, the minimum less one, land in step 3.
        Steps[0].MissionCount = Steps[0].maxMissionCount;
        Steps[1].MissionCount = Steps[1].maxMissionCount - 1;
        host.Until(() => Sight.IsCalmMap);
        host.EnterLevel(LevelTool.AllLevels[32].Rebuild("r r r r r r r r r r r", moves: 5));
        host.PlayLevel();
        host.AnswerPopup("ClearPopup", ClearType.Close);
        host.UntilPopup("SeasonPassPopup");
        Assert.Equal(SeasonPass.Current!.minMissionBubbleCount - 1, Steps[2].MissionCount);
        // The popup cannot be closed while it still shows the climb.
        Assert.Null(Screen.Tappable("Close"));

        host.UntilPopup("SeasonPassUnlockPopup");
        var claimed = new List<int>();
        SeasonPassPopupHandler.onClaimNormal += step => claimed.Add(step.Index);
        var guides = Wallet.GetItemCount(ItemId.SuperGuide);
        host.Click("Claim free 2");
        host.UntilPopup("MultipleRewardPopup");
        Assert.Equal((guides + 1, true), (Wallet.GetItemCount(ItemId.SuperGuide), Steps[1].HasGotNormalReward));

        host.UntilPopup("SeasonPassPopup");
        Assert.Equal([1], claimed);
        Assert.Equal(["Claim free 1"], Buttons("Claim"));
        // Claim refuses a reward already taken, a premium one without the premium pass and one of
        // an unfinished step.
        Assert.False(Steps[1].Claim(isPremium: false) || Steps[1].Claim(isPremium: true) || Steps[2].Claim(isPremium: false));
    });

    /// <summary>
    /// In winter the purchase raises the hearts from 2 to 8; in the harvest season they stay at 2.
    /// </summary>
    [Theory]
    [InlineData(true, 8)]
    [InlineData(false, 2)]
    public void PremiumIsOwnedAsSoonAsItIsPaid(bool isWinter, int lives) => Fresh.Run(host =>
    {
        host.StartInSeason(isWinter ? Seasons.Winter : Seasons.Harvest, 34);
        // More than enough to fill the first step, so its premium reward can be claimed right
        // after the purchase.
        Steps[0].MissionCount = int.MaxValue;
        HeartSystem.CurrentCount = 2;
        var announced = 0;
        SeasonPass.onBuyPremium += () => announced++;
        host.Click("SeasonPassBadge");
        host.Click("Get Premium");
        var buy = isWinter ? "BuyPremium" : "Get Premium";
        // In winter a separate popup with its own buy button comes first, so that button is
        // clicked before Cancel. A cancelled payment must leave the pass unowned, and the same
        // button must work again.
        foreach (var click in isWinter ? [buy, "Cancel"] : (string[])["Cancel"])
        {
            host.Click(click);
        }

        Assert.False(SeasonPass.BoughtPremium);
        host.Click(buy);
        host.Click("Buy");
        host.UntilPopup("SeasonPassUnlockPopup");
        Assert.Equal((true, lives), (SeasonPass.BoughtPremium, HeartSystem.CurrentCount));

        host.Click("Claim premium 1");
        host.UntilPopup("MultipleRewardPopup");
        Assert.Equal((130, true, 1), (Wallet.GetItemCount(ItemId.Coin), HeartSystem.IsInfiniteOn, announced));
    });

    [Fact]
    public void ThePopupFollowsAShortLadderAFullOneAndTheSeasonsEnd() => Fresh.Run(host =>
    {
        host.StartInSeason(Seasons.Winter, 34);
        // The ladder is cut to two steps, and 1000 hats fill both, so two claims and no inactive
        // icon are expected.
        SeasonPass.Current!.steps = Steps[..2];
        SeasonPass.RenewMissionCount(1000);
        host.EnterMap();
        host.UntilPopup("SeasonPassPopup");
        host.Until(() => Buttons("Claim").Length == 2);
        Assert.DoesNotContain(Scene.currentPopup!.GetAll<Sprite>(), sprite => sprite.Image == "icn_inactive");

        host.Clock.Now = Seasons.Harvest;
        // The open popup must close by itself once its season is over.
        host.Until(() => Scene.currentPopup == null);
        DeviceTimeController.Instance.Reset();
        host.Click("SeasonPassBadge");
        host.UntilPopup("SeasonPassPopup");
        // Opened again, the popup must list the steps of the season that is now current, in order
        // and with nothing to claim yet.
        Assert.Equal(Steps, Scene.currentPopup!.GetAll<SeasonMission>().OrderBy(row => row.StepNumber).Select(row => row.Step));
        Assert.Empty(Buttons("Claim"));
    });

    [Fact]
    public void APassThatIsPaidForAfterTheSeasonsEndIsNotSoldAndThePlayerIsTold() => Fresh.Run(host =>
    {
        host.StartInSeason(Seasons.Winter, 34);
        host.Click("SeasonPassBadge");
        host.Click("Get Premium");
        host.Click("BuyPremium");
        // The payment dialog has to be open before the clock moves; the two seconds after that let
        // the game notice the season's end behind it.
        host.Until(() => Sight.Dialog != null);
        host.Clock.Now = Seasons.AfterWinter;
        host.Run(2);
        host.Click("Buy");
        host.UntilPopup("AlertPopup");
        Assert.True(Screen.Shows("Season over"));
        host.Click("OK");
        host.Until(() => Sight.IsCalmMap);
        Assert.False(SeasonPass.BoughtPremium);
    });

    /// <summary>
    /// It is the 28th at 13:00, so that day's noon has passed and hats are due at noon on the 29th
    /// and 30th. With 20 full steps only the last reminder stays, and at level 28 there is none.
    /// </summary>
    [Theory]
    [InlineData(28, 0, "")]
    [InlineData(29, 0, "29 12: hats, 30 12: hats, 29 17: last")]
    [InlineData(29, 19, "29 12: hats, 30 12: hats, 29 17: last")]
    [InlineData(29, 20, "29 17: last")]
    public void HatsAreRemindedOfWhileBubblesWearThemAndTheRewardsOnceBeforeTheEnd(int cleared, int fullSteps, string expected) =>
        Fresh.Run(host =>
        {
            host.Clock.Now = new(2027, 1, 28, 13, 0, 0, TimeSpan.Zero);
            Seasons.SaveWinterProgress(fullSteps, challengeLevels: 0);
            SeasonPass.Init(() => cleared);
            SeasonPassNotification.Register();
            // Registering twice must replace the reminders, not double them.
            SeasonPassNotification.Register();
            Assert.Equal(expected, string.Join(", ", DesktopNotifications.Instance.Pending.Select(reminder =>
                $"{reminder.Time:dd HH}: {(reminder.Message == SeasonPass.Current!.notiEveryDay ? "hats" : "last")}")));

            // Sixty days earlier no pass runs, and registering then must also remove the reminders
            // set before.
            host.Clock.Now = Seasons.Winter.AddDays(-60);
            SeasonPass.Refresh();
            SeasonPassNotification.Register();
            Assert.Equal(0, Alarm.AlarmCount);
        });

    static string[] Buttons(string start) => [.. Sight.Buttons.Select(area => area.Name).Where(name => name.StartsWith(start))];
}
