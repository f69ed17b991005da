/*
 * Opens the screens one after another and counts the frames that take longer than
 * InWindow.LongestFrame. Run sets up servers and a shifted clock, then goes through events,
 * offers, social screens and one more scene in a single session of the game. Open shows a popup
 * and passes it to Watch, which does the counting; screens that are not opened by a popup's name
 * go to Watch directly. Each call of Watch adds to the two static counters, which Run prints at
 * the end.
 */
using QorvPlatform.Strevik;
using QorvPlatform.Tessar;
using Tests;

namespace Bench;

/// <summary>Opens each event, offer and social screen for the first time in the real window, and lists the slow frames.</summary>
static class PopupBench
{
    const int NextLevel = 71;
    const double WatchSeconds = 1.5;

    /// <summary>
    /// A Sunday, so that the weekend offer can open without moving the clock.
    /// </summary>
    static readonly DateTimeOffset WinterWeekend = new(2026, 12, 27, 12, 0, 0, TimeSpan.Zero);
    static readonly DateTimeOffset BlackFridaySale = new(2020, 11, 25, 12, 0, 0, TimeSpan.Zero);
    static readonly DateTimeOffset ChristmasSale = new(2020, 12, 23, 12, 0, 0, TimeSpan.Zero);
    static readonly ShiftedClock clock = new();

    static int screens;
    static int slowFrames;

    public static void Run()
    {
        using var server = Addresses.Serve(new() { IsPopulated = true }, "/accounts", "/teams", "/boards");
        clock.MoveTo(WinterWeekend);
        // The clock is in place before the game starts, so that start-up already sees the chosen
        // day.
        Time.Clock = clock;
        InWindow.Run(NextLevel, async () =>
        {
            // The map greets with some of them, which is their first time.
            await Watch(() => Scene.currentPopup?.Name ?? "the map");
            await OpenEvents();
            await OpenOffers();
            await OpenSocial();
            // This is a scene and no popup, so it is entered by ChangeTo, and the longer watch
            // takes in the exchange.
            Scene.ChangeTo(SeasonChallengeSceneHandler.SceneName, new SeasonChallengeSceneHandler.Param());
            await Watch(() => SeasonChallengeSceneHandler.SceneName, seconds: 4);
            Console.WriteLine($"{screens} first openings: {slowFrames} frames over {InWindow.LongestFrame} ms (goal 0)");
        });
    }

    static async Task OpenEvents()
    {
        await InWindow.ClearPopups();
        DailyReward.LastGotDate = DailyReward.Today.AddDays(-1);
        await Open(DailyPopupHandler.Name);
        await Open(RewardBoxPopupHandler.Name, EpisodeReward.GetRewardPopupParam());
        await Open(MultipleRewardPopupHandler.Name, new MultipleRewardPopupHandler.Param { rewards = [(ItemId.Coin, 50)] });
        await Open(MultipleRewardBoxPopupHandler.Name, new MultipleRewardBoxPopupHandler.Param { rewards = [(ItemId.Coin, 50)] });
        await Open(PiggyBankClearPopupHandler.Name, new PiggyBankClearPopupHandler.Param { starCount = 3 });
        await Open(SeasonPassPopupHandler.Name, new SeasonPassPopupHandler.Param());
        await Open(SeasonPassUnlockPopupHandler.Name, new SeasonPassUnlockPopupHandler.Param { isPremiumUnlock = true });
        string[] plain =
        [
            DailyQuestTutorialPopupHandler.Name, DailyQuestPopupHandler.Name,
            DailyQuestClearPopupHandler.Name, SpinOpenedPopupHandler.Name, DailySpinPopupHandler.Name, SpinWaitPopupHandler.Name,
            PiggyBankPopupHandler.Name, ChristmasPassUnlockPopupHandler.Name, ChristmasPassBuyPopupHandler.Name,
            ChristmasChallengeUnlockPopupHandler.Name, ChristmasChallengeOpenPopupHandler.Name,
            ChristmasChallengeCompletePopupHandler.Name, FreeBoosterPopupHandler.Name, MetaRewardPopupHandler.Name,
        ];
        foreach (var name in plain)
        {
            await Open(name);
        }
    }

    static async Task OpenOffers()
    {
        await Open(StorePopupHandler.Name);
        await Open(BundlePopupHandler.Name, BundlePopupInfoList.Instance[BeginnerBundle.Id]);
        await Open(WeekendBundlePopupHandler.Name);
        EpisodeClearBundle.CurrentEpisodeIndex = 5;
        // The offer's state has to be there before its popup opens: an episode, and a date three
        // hours ahead.
        EpisodeClearBundle.LastSetBuyableDate = DeviceTimeController.Instance.Now.AddHours(3);
        await Open(EpisodeClearBundlePopupHandler.Name, new EpisodeClearBundlePopupHandler.Param { enablePangEffect = true });
        clock.MoveTo(BlackFridaySale);
        await Open(BlackFridayBundlePopupHandler.Name);
        clock.MoveTo(ChristmasSale);
        await Open(ChristmasBundlePopupHandler.Name);
        // Back to the weekend, but an hour on, so that the game does not see a time earlier than
        // the one it had before the sales.
        clock.MoveTo(WinterWeekend.AddHours(1));
    }

    static async Task OpenSocial()
    {
        await Frame.Until(() => TeamDBController.Instance.IsTeamDBValid && StrevikHelper.IsReady);
        await InWindow.ClearPopups();
        // The overlay's own handler opens this screen, so Open, which goes by a popup's name, is
        // of no use here.
        SettingOverlayHandler.Instance!.OnClickTessar();
        await Watch(() => "Team", seconds: 3);
        TessarControl.Instance.OnClickClose();
        await Frame.Delay(1);
        await InWindow.ClearPopups();
        SettingOverlayHandler.Instance.OnClickLeaderboard();
        await Watch(() => "Ranks", seconds: 3);
        LeaderboardControl.Instance.OnClickClose();
        await Frame.Delay(1);
        await InWindow.ClearPopups();
    }

    static async Task Open(string name, object? param = null)
    {
        await InWindow.ClearPopups();
        Scene.ShowPopup(name, param);
        // A popup that did not open would be counted as a screen without slow frames, so the run
        // ends instead.
        if (!Scene.IsPopupOpen(name))
        {
            throw new InvalidOperationException($"{name} did not open.");
        }

        await Watch(() => name);
    }

    // The frame that is running when this is called is the first one counted.
    static async Task Watch(Func<string> name, double seconds = WatchSeconds)
    {
        InWindow.Frames.Clear();
        await Frame.Delay(seconds);
        var slow = InWindow.Frames.Select(frame => frame.Milliseconds).Where(time => time > InWindow.LongestFrame).ToList();
        screens++;
        slowFrames += slow.Count;
        if (slow.Count > 0)
        {
            // The name is asked for only now: the map's popup may come up during the wait.
            Console.WriteLine($"  {name()}: {string.Join(", ", slow.Select(time => $"{time:0}"))} ms");
        }
    }

    sealed class ShiftedClock : TimeProvider
    {
        TimeSpan shift;

        /// <summary>
        /// The shift is taken from the real time, so time runs on from the target: moved to 12:00,
        /// the clock reads 12:01 a minute later. Without base, the old shift would be counted in.
        /// </summary>
        public void MoveTo(DateTimeOffset now) => shift = now - base.GetUtcNow();

        public override DateTimeOffset GetUtcNow() => base.GetUtcNow() + shift;
    }
}
