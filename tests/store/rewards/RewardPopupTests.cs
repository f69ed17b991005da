/*
 * Opens the reward popups in a headless game and checks what they pay, when and how often. The
 * common rule is that payment does not wait for the animation: wallet and lives are compared
 * around the claim, and again once the popup has given its result, to catch a second payment. Some
 * popups pay on opening, some on the claim, and some leave payment to the caller. The video popups
 * also depend on the clock, on MetaReward's progress for the day and on the outcome that
 * ScriptedVideo is told to give.
 */
using Zintra.Promotion;

namespace Tests;

public class RewardPopupTests
{
    static int Held(string itemId) => Wallet.GetItemCount(itemId);

    /// <summary>
    /// Rounded to whole minutes, so the seconds spent on clicks and animations do not matter.
    /// </summary>
    static double InfiniteMinutes => Math.Round(HeartSystem.GetRemainInfiniteTime.TotalMinutes);

    /// <summary>
    /// The player starts with 100 coins, so one payment makes 110. The ways differ in what disturbs
    /// the claim: a key, another item in flight, a scene change or a covering popup. With the scene
    /// change alone nobody claims, and the box must still pay.
    /// </summary>
    [Theory]
    [InlineData("button")]
    [InlineData("key at once")]
    [InlineData("button, while something else flies")]
    [InlineData("scene change")]
    [InlineData("button, then scene change")]
    [InlineData("button, then covered")]
    public void ABoxPaysAndMarksOnceBeforeAnythingFlies(string way) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var marks = 0;
        var param = new RewardBoxPopupHandler.Param { itemId = ItemId.Coin, count = 10, onClaim = () => marks++ };
        var popup = new OpenPopup(host, "RewardBoxPopup", param);
        if (way.EndsWith("flies"))
        {
            host.Run(1.5);
            ItemGainAnimation.Show(ItemId.Fire, World.Root, World.Root, null);
        }

        if (way != "scene change")
        {
            // While the screen is locked the handler is called directly, so the claim is made at
            // that moment and not after the lock.
            Action claim = way.StartsWith("key") ? host.Escape
                : ScreenLock.IsLock ? Scene.currentPopup!.Get<RewardBoxPopupHandler>()!.OnClickClaim
                : () => host.Click("Claim");
            claim();
            Assert.Equal((110, 1), (Held(ItemId.Coin), marks));
            // A second claim right after the first, which must neither pay nor mark again.
            Scene.currentPopup!.Send("OnEscape");
        }

        if (way.EndsWith("scene change"))
        {
            Scene.ChangeTo("WorldScene");
        }
        else if (way.EndsWith("covered"))
        {
            AlertPopupHandler.Show("LoadFail");
            host.Run(3);
            host.Click("Close");
        }

        popup.Result();
        Assert.Equal((110, 1), (Held(ItemId.Coin), marks));
    });

    /// <summary>
    /// At one life the episode's box holds infinite minutes. Claiming it fills the lives to five,
    /// and no item of that name may remain in the wallet.
    /// </summary>
    [Fact]
    public void MinutesGoToTheLivesAndNeverToTheWallet() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        HeartSystem.CurrentCount = 1;
        var popup = new OpenPopup(host, "RewardBoxPopup", EpisodeReward.GetRewardPopupParam());
        host.Click("Claim");
        Assert.True(Screen.Shows("Infinite heart 30m"));
        Assert.Equal((30, 5, 0), (InfiniteMinutes, HeartSystem.CurrentCount, Held(ItemId.InfiniteMinutes)));
        popup.Result();
    });

    /// <summary>
    /// The three runs share a folder and leave the box unclaimed. The later ones have five lives
    /// and another seed, so a fresh draw would not be expected to give the infinite lives; the box
    /// must come from what was saved.
    /// </summary>
    [Fact]
    public void AnEpisodesBoxStillHoldsWhatItHasShownWhenTheGameWasClosedOverIt()
    {
        using var folder = new TempFolder();
        for (var start = 0; start < 3; start++)
        {
            Fresh.Run(host =>
            {
                // Only the first finds the player down to the last life, for which the box of infinite lives is meant.
                HeartSystem.FirstMeet = true;
                HeartSystem.CurrentCount = start == 0 ? 1 : 5;
                host.StartAt(21);
                LevelTool.AllLevels[19].record.isGainReward = false;
                host.EnterMap();
                host.UntilPopup("RewardBoxPopup");
                host.Until(() => Screen.Shows("Infinite heart 30m"));
            }, folder.Path, seed: start);
        }
    }

    /// <summary>
    /// With isAutoClose the popup only shows the item and the wallet stays as it was. Otherwise the
    /// claim pays the count.
    /// </summary>
    [Theory]
    [InlineData("fire", 1, true)]
    [InlineData("fire", 1, false)]
    [InlineData("quibcoin", 25, false)]
    [InlineData("quibcoin", 3, false)]
    public void ASingleItemPaysUnlessItClosesByItself(string itemId, int count, bool isAutoClose) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var before = Held(itemId);
        var param = new RewardItemPopupHandler.Param { itemId = itemId, count = count, isAutoClose = isAutoClose };
        var popup = new OpenPopup(host, "RewardItemPopup", param);
        if (!isAutoClose)
        {
            host.Click("Claim");
            var counter = Scene.currentPopup!.GetInChildren<TopCounter>()!.counter;
            // Right after the claim the counter still shows the old number. It reaches the new one
            // only as the items arrive.
            Assert.Equal(before, counter.CurrentNumber);
            host.Until(() => counter.CurrentNumber == before + count);
        }

        popup.Result();
        Assert.Equal(before + (isAutoClose ? 0 : count), Held(itemId));
    });

    /// <summary>
    /// The popup pays nothing itself but calls getReward once: the plain one on opening, the box on
    /// the claim. Here getReward only counts, so 100 coins and no infinite minutes at the end prove
    /// that the popup added nothing.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void SeveralRewardsArePaidByTheCallerOnceAndEarly(bool hasBox) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var payments = 0;
        MultipleRewards.Contents param =
            hasBox ? new MultipleRewardBoxPopupHandler.Param() : new MultipleRewardPopupHandler.Param();
        param.rewards = [(ItemId.Coin, 50), ("heart", 90), (ItemId.Fire, 2)];
        param.getReward = () => payments++;
        var popup = new OpenPopup(host, hasBox ? "MultipleRewardBoxPopup" : "MultipleRewardPopup", param);
        if (hasBox)
        {
            Assert.Equal(0, payments);
            host.Click("Claim");
        }

        Assert.Equal(1, payments);
        // The 90 minutes of the heart reward are shown as 1h.
        host.Until(() => Screen.Shows("1h"));
        popup.Result();
        Assert.Equal((1, 100, 0), (payments, Held(ItemId.Coin), InfiniteMinutes));
        Assert.Null(World.Root.GetInChildren<TopItemInfoOverlay>());
    });

    /// <summary>
    /// The tuples hold the videos left, the coins held and the boosters won. Two videos pay 10
    /// coins each, from 100 to 120, and the third pays one booster instead.
    /// </summary>
    [Fact]
    public void ThreeVideosPayCoinsTwiceAndThenOneBooster() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        OfferTimingTests.ClearLevels(19);
        var boosters = Boosters();
        var popup = new OpenPopup(host, "MetaRewardPopup");
        foreach (var (left, coins, won) in ((int, int, int)[])[(2, 110, 0), (1, 120, 0), (0, 120, 1)])
        {
            host.Click("Watch");
            host.Click(VideoCard.CloseName);
            Assert.Equal((3 - left, coins, won), (MetaReward.Instance.ProgressToday, Held(ItemId.Coin), Boosters() - boosters));
            Assert.True(Screen.Shows($"( {left}/3 )"));
        }

        host.Click("Claim");
        // The booster was counted before the claim, so the claim must not add another.
        Assert.Equal((MetaRewardPopupHandler.Result.GET_BOX, boosters + 1), (popup.Result(), Boosters()));

        // Sums all holdings except coins, so it does not matter which booster was drawn.
        static int Boosters() => Wallet.GetHoldings().Where(holding => holding.id != ItemId.Coin).Sum(holding => holding.count);
    });

    /// <summary>
    /// The first day is used up and the second has one video watched. On the third the open popup
    /// must show three left after a single step. Going back two days returns to the used-up day,
    /// where the popup ends with DEFAULT without a click.
    /// </summary>
    [Fact]
    public void TheDaysVideosFollowAClockThatIsSetWhileTheyAreOffered() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        OfferTimingTests.ClearLevels(19);
        MetaReward.Instance.ProgressToday = MetaReward.MaxProgress;
        host.Clock.Now += TimeSpan.FromDays(1);
        MetaReward.Instance.ProgressToday = 1;
        var popup = new OpenPopup(host, "MetaRewardPopup");
        host.Clock.Now += TimeSpan.FromDays(1);
        host.Step();
        Assert.True(Screen.Shows("( 3/3 )"));

        host.Clock.Now -= TimeSpan.FromDays(2);
        Assert.Equal(MetaRewardPopupHandler.Result.DEFAULT, popup.Result());

        // A button that has stayed on the screen since the day before.
        Assert.Equal(MetaRewardPopupHandler.Result.DEFAULT, new OpenPopup(host, "MetaRewardPopup").Result());
    });

    /// <summary>
    /// The day changes while the video plays. As the third of its day it earns the box although the
    /// next day has begun, and that day stays at 0. Turned back to a used-up day, it counts as the
    /// first of the day that offered it, so the result is DEFAULT and the 3 stays.
    /// </summary>
    [Theory]
    [InlineData(1, 2, "GET_BOX")]
    [InlineData(-1, 0, "DEFAULT")]
    public void AVideoCountsForTheDayThatOfferedIt(int daysLater, int watchedBefore, string result) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        OfferTimingTests.ClearLevels(19);
        MetaReward.Instance.ProgressToday = MetaReward.MaxProgress;
        host.Clock.Now += TimeSpan.FromDays(1);
        MetaReward.Instance.ProgressToday = watchedBefore;
        var popup = new OpenPopup(host, "MetaRewardPopup");
        host.Click("Watch");
        host.Clock.Now += TimeSpan.FromDays(daysLater);
        host.Click(VideoCard.CloseName);
        if (result == "GET_BOX")
        {
            host.Click("Claim");
        }

        Assert.Equal((result, daysLater > 0 ? 0 : 3), ($"{popup.Result()}", MetaReward.Instance.ProgressToday));
    });

    /// <summary>
    /// The way is either the name of a video result or a means of refusing. A failed video closes
    /// with the same result as a refusal but must not count as one.
    /// </summary>
    [Theory]
    [InlineData("COMPLETE_SHOW", "WATCH", 0)]
    [InlineData("SHOW_FAILED", "CLOSE", 0)]
    [InlineData("button", "CLOSE", 1)]
    [InlineData("key", "CLOSE", 1)]
    public void TheFreeBoosterCountsOnlyRealRefusals(string way, string result, int refusals) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var popup = new OpenPopup(host, "FreeBoosterPopup");
        // Neither "button" nor "key" names a video result, so parsing fails for them and the
        // refusal branch runs.
        if (Enum.TryParse<Video.Result>(way, out var ending))
        {
            ScriptedVideo.Use(ending);
            host.Click("Watch");
            if (ending != Video.Result.COMPLETE_SHOW)
            {
                // The result starts the level, which would take the apology away unread.
                host.Run(2);
                Assert.True(popup.IsOpen);
                host.Click("OK");
            }
        }
        else
        {
            ((Action)(way == "key" ? host.Escape : () => host.Click("No thanks")))();
        }

        Assert.Equal((result, refusals), (popup.Result()!.ToString(), FreeBooster.Instance.NoThanksCountToday));
    });

    /// <summary>
    /// Nothing is clicked in the first run, so what the second finds must have been paid and saved
    /// on opening. The expected 1455 minutes are the sum of two gifts, 1440 and 15.
    /// </summary>
    [Fact]
    public void GiftsThatShowOnlyOnceSurviveAGameClosedBeforeTheClaim()
    {
        using var folder = new TempFolder();
        var before = 0;
        Fresh.Run(host =>
        {
            BareGame.StartToFirstScene(host);
            before = Held(ItemId.Fire);
            ItemTutorial.Instance.TriggerGetReward(ItemId.Fire);
            _ = new OpenPopup(host, "TutorialRewardPopup", ItemStoreInfoList.Instance[ItemId.Fire]);
            _ = new OpenPopup(host, "UpdatePopup");
            _ = new OpenPopup(host, "RewardADFailPopup", "ErrVideoAD");
        }, folder.Path);
        Fresh.Run(host =>
        {
            BareGame.StartToFirstScene(host);
            Assert.Equal((before + 3, 1440 + 15), (Held(ItemId.Fire), InfiniteMinutes));
            // The update counts as seen and the tutorial's trigger is used up, so neither gift is
            // due again.
            Assert.Equal((true, false), (UpdatePopupHandler.Seen, ItemTutorial.Instance.HasTriggeredReward(out var _)));
        }, folder.Path);
    }

    /// <summary>
    /// The listener is attached before the popup opens, so its opening is covered too. For the row
    /// of rewards, asking for at least one sound keeps the check on "popup_" clips from passing
    /// merely because nothing was played.
    /// </summary>
    [Fact]
    public void TheUpdateGiftIsSilentAndARowOfRewardsComesAndGoesQuietly() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var played = new List<string>();
        Audio.Played += clip => played.Add(clip.Name);
        var gift = new OpenPopup(host, "UpdatePopup");
        host.Click("Claim");
        gift.Result();
        Assert.Empty(played);
        new OpenPopup(host, "MultipleRewardPopup", new MultipleRewardPopupHandler.Param { rewards = [(ItemId.Fire, 1)] }).Result();
        Assert.Equal((true, false), (played.Count > 0, played.Exists(name => name.StartsWith("popup_"))));
    });

    /// <summary>
    /// The two items are paid when the popup opens, so both buttons must end at the same total.
    /// </summary>
    [Theory]
    [InlineData("Claim")]
    [InlineData("Close")]
    public void TheTutorialRewardIsNotPaidAgainByItsButtons(string button) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var before = Held(ItemId.Rainbow);
        var popup = new OpenPopup(host, "TutorialRewardPopup", ItemStoreInfoList.Instance[ItemId.Rainbow]);
        host.Click(button);
        popup.Result();
        Assert.Equal(before + 2, Held(ItemId.Rainbow));
    });

    /// <summary>
    /// The popup's result is a bool that tells the caller whether to disconnect, so closing must
    /// give false and not null.
    /// </summary>
    [Theory]
    [InlineData("Disconnect", true)]
    [InlineData("Close", false)]
    public void OnlyDisconnectDisconnects(string button, bool result) => Fresh.Run(host =>
    {
        var popup = new OpenPopup(host, "WaitPopup");
        host.Click(button);
        Assert.Equal(result, popup.Result());
    });
}
