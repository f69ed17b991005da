/*
 * Presses the buttons of the developers' cheat page in a headless game and checks what each does
 * to events, wallet, clock and levels. Press opens a tab and clicks one button. Settle comes
 * before it wherever an earlier press may have left a popup, a scene change or a finished round
 * behind. The tests share no game state, as each body runs inside Fresh.Run, but within a test the
 * effects of earlier presses pile up.
 */
namespace Tests;

public class CheatPageTests
{
    static readonly string[] Boosters = [ItemId.SuperGuide, ItemId.Fire, ItemId.Firecracker, ItemId.Rainbow, ItemId.Lightning];

    /// <summary>
    /// Looked up at each use, so it finds the page of the game now running; it must not be used
    /// before the host has started one.
    /// </summary>
    static CheatPage Page => World.Find<CheatPage>()!;

    [Theory]
    [InlineData(false, false)]
    [InlineData(false, true)]
    [InlineData(true, true)]
    public void NoButtonLogsAnErrorOrLeavesTheGameLocked(bool inPlay, bool inSeason) => Fresh.Run(host =>
    {
        // The clock is set before the start, so the game already boots in season.
        host.Clock.Now = inSeason ? Seasons.Winter : host.Clock.Now;
        host.StartAsDeveloper(40);
        var pressed = 0;
        foreach (var tab in (string[])["Popups", "Seasons", "Daily", "Levels"])
        {
            Settle(host, inPlay);
            host.OpenCheats(tab);
            var page = Page.Object.GetInChildren<Tabs>()!;
            // ToList takes the buttons before the first press, since a press may change the tree
            // being walked. Buttons that can't be pressed in this state are left out, which is why
            // the total below is a range.
            foreach (var button in page.Pages[page.Selected].GetAll<TextButton>().Where(one => one.Interactable).ToList())
            {
                // The button before may have opened a popup or left the scene, and this one has to
                // start from the same state.
                Settle(host, inPlay);
                Press(host, tab, button.Name);
                host.Run(1);
                Assert.True(host.TakeErrors() is [], button.Name);
                pressed++;
            }
        }

        Settle(host, inPlay);
        // Guards against a loop that passes because it found few or no buttons.
        Assert.InRange(pressed, 40, 70);
        // A popup that still opens from an ordinary button shows that the presses left the game
        // able to take input.
        host.Click(inPlay ? "Menu" : "Settings");
        host.Until(() => Scene.currentPopup != null);
    });

    [Fact]
    public void TheMapsButtonsMoveTheEventsAndTheClock() => Fresh.Run(host =>
    {
        // This set-up gives the reset buttons something to undo: with the bundle not yet gained or
        // the premium pass not yet bought, their conditions could hold before the press.
        Days.OpenAll();
        Preferences.SetInt("Profile.userLv", Developer.UserLv);
        host.StartInSeason(Seasons.Winter, 70);
        // Both values are taken before any press. With a mission count of 30, for example, "Quest
        // + a third" must give 10 and "Quest flies in" 10 + 6 = 16, in whole-number division.
        var quest = DailyQuestEvent.TodayQuest!.missionCount;
        var step = SeasonPass.CurrentStep!;
        Wallet.Gain(BeginnerBundle.Id, 1);
        Review.HasShowToday = MetaReward.Instance.Got = SeasonPass.BoughtPremium = true;
        Seasons.ClearChallenge(2);
        // Read after the start, so the booster case measures a gain of ten whatever the wallet
        // held.
        var fires = Wallet.GetItemCount(ItemId.Fire);
        (string Tab, string Button, Func<bool> Holds)[] cases =
        [
            ("Daily", "Quest + a third", () => DailyQuestEvent.MissionCount == quest / 3),
            ("Daily", "Quest flies in", () => DailyQuestEvent.MissionCount == quest / 3 + quest / 5 && !Page.IsShowing),
            ("Daily", "Reset quest", () => DailyQuestEvent.MissionCount == 0 && !DailyQuestEvent.HasShownTutorial),
            ("Daily", "Pig + 100", () => PiggyBank.SavedCoinCount == 100),
            ("Daily", "Reset pig", () => PiggyBank.SavedCoinCount == 0 && !PiggyBank.HasSeenPopup),
            ("Daily", "Restart calendar", () => Scene.IsPopupOpen(DailyPopupHandler.Name) && DailyReward.IsValid),
            ("Daily", "Fail, unlock wheel",
                () => DailyReward.IsExpired && HeartSystem.IsInfiniteOn && !AdManager.Instance.Running),
            ("Levels", "10 of each booster", () => Wallet.GetItemCount(ItemId.Fire) == fires + 10),
            ("Levels", "Reset beginner", BeginnerBundle.Instance.IsAvailable),
            ("Levels", "Reset videos", () => !MetaReward.Instance.Got),
            ("Levels", "Reset review", () => Review.IsPopupTiming() && Review.ShowCount == 0),
            ("Levels", "Offer free booster", FreeBooster.Instance.IsAvailable),
            ("Seasons", "Step + a third", () => step.MissionCount == step.maxMissionCount / 3),
            ("Seasons", "Fill step", () => SeasonPass.CurrentStepNumber == 1),
            ("Seasons", "Level up", () => SeasonPass.Steps[1].IsAchieved && Scene.IsPopupOpen(SeasonPassPopupHandler.Name)),
            ("Seasons", "Reset pass", () => SeasonPass.Steps.All(one => one.MissionCount == 0) && !SeasonPass.BoughtPremium),
            ("Seasons", "Pass + 50", () => SeasonPass.Steps.Sum(one => one.MissionCount) == 50),
            ("Seasons", "Reset challenge", () => SeasonChallenge.CurrentLevelIndex == 0),
            ("Seasons", "End season", () => !SeasonPass.InSeason()),
            ("Seasons", "Open pass", () => Scene.IsPopupOpen(AlertPopupHandler.Name)),
            ("Seasons", "Begin season", SeasonPass.InSeason),
            ("Popups", "Store", () => Scene.IsPopupOpen(StorePopupHandler.Name) && !Page.IsShowing),
            ("Levels", "+1 day", () => Screen.Shows("2026-12-30")),
            ("Levels", "Now", () => Screen.Shows("2026-12-29")),
            ("Levels", "Hide", () => Preferences.GetInt("TimeControllerHide") == 1 && !Screen.Shows("2026-12-29")),
            ("Levels", "Slide", () => !Screen.Shows("Reset progress") && Screen.Tappable("Done") != null),
            ("Levels", "Reset progress",
                () => !LevelTool.AllLevels[0].record.isClear && WorldSceneHandler.Instance.CurrentLevelIndex == 0),
        ];
        // The order of the cases matters, because they run in one game: "Pass + 50" counts from
        // the zeros left by "Reset pass", "Begin season" needs the season that "End season"
        // closed, and "Now" takes back the day added by "+1 day". Moving a case can make its
        // condition true too early.
        foreach (var (tab, button, holds) in cases)
        {
            Settle(host, inPlay: false);
            // Without this check a condition that already held would pass even if the button did
            // nothing.
            Assert.False(holds(), $"before {button}");
            Press(host, tab, button);
            host.Until(holds, seconds: 2, button);
        }
    });

    [Fact]
    public void TheLevelsButtonsEndThePlayAndTheOpenPageTakesNoShot() => Fresh.Run(host =>
    {
        host.StartAsDeveloper(18);
        Settle(host, inPlay: true);
        var round = PlaySceneHandler.Current!.puzzleCtrl.Round;
        var moves = round.MovesLeft;
        Wallet.Gain(ItemId.Fire, 2);
        // "Show boosters" tops up to one and takes nothing away: a count of 0 becomes 1, while the
        // Fire gained above stays as it is. ToList fixes the numbers now; a lazy query would read
        // the wallet after the press and compare it with itself.
        var expected = Boosters.Select(booster => Math.Max(Wallet.GetItemCount(booster), 1)).ToList();

        Press(host, "Levels", "5 moves more");
        Press(host, "Levels", "Show boosters");
        // A tap on the field while the page is open. Had it fired a shot, the moves left would be
        // one short of moves + 5 below.
        host.Click(new Vector2(0, -2.5f));
        host.Run(1);
        Assert.Equal(moves + 5, round.MovesLeft);
        Assert.Equal(expected, Boosters.Select(Wallet.GetItemCount));
        Assert.Equal(Boosters.Length, World.Root.GetAll<BoosterButton>().Count());

        Press(host, "Levels", "Fail");
        host.Until(() => Scene.IsPopupOpen(FailPopupHandler.Name));
        // The failed round is over, so a playable one is needed before it can be cleared.
        Settle(host, inPlay: true);
        Press(host, "Levels", "Clear, 2 stars");
        // Index 17 is level 18, the level Settle enters.
        Assert.Equal(2, LevelTool.AllLevels[17].record.starCount);
    });

    [Fact]
    public void TheOpenWheelStopsOnTheChosenSlot() => Fresh.Run(host =>
    {
        host.StartAsDeveloper(40);
        foreach (var slot in (int[])[2, 7])
        {
            Settle(host, inPlay: false);
            // The wheel has to be open before its slot is chosen, so the page is opened a second
            // time on top of the popup.
            Press(host, "Popups", "DailySpin");
            Press(host, "Daily", $"Win {slot}");
            host.Click("Stop");
            host.Until(() => Screen.Tappable("Claim") != null);
            Assert.Equal(slot, World.Find<Wheel>()!.SlotUnderPointer);
        }
    });

    static void Press(HeadlessHost host, string tab, string button)
    {
        host.OpenCheats(tab);
        host.Click(button);
    }

    /// <summary>
    /// Brings the game to a known resting state: page closed, no scene change under way, no popup
    /// and, if asked, an idle round of level 18. A round that is already idle is kept, so its moves
    /// and boosters carry over.
    /// </summary>
    static void Settle(HeadlessHost host, bool inPlay)
    {
        Page.IsShowing = false;
        host.Until(() => !Scene.IsSceneChanging);
        // Outside the play scene Current is null, which also compares as not true and so enters
        // the level.
        if (inPlay && PlaySceneHandler.Current?.puzzleCtrl.IsIdle != true)
        {
            Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(LevelTool.AllLevels[17]));
            host.Until(() => Scene.IsSettled && PlaySceneHandler.Current!.puzzleCtrl.IsIdle);
        }

        // The condition itself closes the popups and runs the game on. One that opens during those
        // 0.3 seconds makes the check fail, and the next pass closes it.
        host.Until(() =>
        {
            Scene.CloseAllPopups();
            host.Run(0.3);
            return Scene.currentPopup == null;
        }, seconds: 0.3);
    }
}
