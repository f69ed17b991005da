/*
 * Decides on entry which popups are due and puts them into the scene's queue one after another, so
 * the order of the calls is the order in which the player meets them. Part of the conditions is
 * read at once, the rest after the loading screen has gone. Popups take Show or Queue as their way
 * to open: the first opens directly, the second waits its turn. Code that awaits keeps a copy of
 * the stay counter and gives up when OnLeaveScene has raised it meanwhile.
 */
using QorvModule.StoreUpdateBase;

namespace QuibBloom;

// The rewards, events and offers that greet the player on the map, in their fixed order.
public sealed partial class WorldSceneHandler
{
    const string DatasyncNoticeKey = "NOTICE_DATASYNC";
    const int StoreAnswerSeconds = 1;
    const int EntryForOffers = 2;

    static bool IsPiggyBankDue => PiggyBank.IsPopupTiming()
        || (PiggyBank.IsBuyable() && !PiggyBank.HasSeenPopupWhenBuyable)
        || (PiggyBank.IsFull() && !PiggyBank.HasSeenPopupWhenFull);

    public async Task QueuePopups()
    {
        Debugger.Verbose("Called WorldScene.QueuePopup()");
        var thisStay = stay;
        // Only the first cleared level with an unclaimed box is taken; a second such box is left
        // for a later call.
        var boxLevel = LevelTool.AllLevels.FirstOrDefault(
            level => level is { isRewardAnimation: true, record: { isClear: true, isGainReward: false } });
        var isBoxDue = boxLevel != null;
        // At most one of box, calendar and spin comes up per entry: a box that is due holds back
        // both others, and the calendar holds back the spin.
        var isCalendarDue = !isBoxDue && DailyReward.IsPopupTiming;
        var isSpinDue = !isBoxDue && !isCalendarDue && DailySpin.IsAvailableToday() && DailySpin.IsPopupTiming();
        var isPiggyBankDue = IsPiggyBankDue;
        var isGiftDue = Profile.IsVersionChanged && !UpdatePopupHandler.Seen
            && Profile.CurrentVersion == UpdatePopupHandler.Version;
        // False only when both flags are set: the walk then ends in the ready popup, and
        // ShowReadyPopup brings the tutorial itself.
        var isQuestDue = param is not { isMove: true, showReadyPopup: true } && DailyQuestEvent.IsTutorialTiming();
        if (boxLevel != null)
        {
            QueueRewardBox(boxLevel);
        }

        OfferStoreUpdate().Forget();

        // By the next frame the entry counters include this entry. Under the fading title a popup would open unseen.
        await Frame.Until(() => !LoadingScene.IsShown);
        if (thisStay != stay)
        {
            return;
        }

        if (isBoxDue && FeedBackPopupHandler.IsAvailable && Review.IsPopupTiming())
        {
            Review.HasShowToday = true;
            HavingFunPopupHandler.Show(via: Queue);
            FeedBackPopupHandler.Show(via: Queue);
        }

        // The timing is tested again because it may have passed during the wait above.
        if (isCalendarDue && DailyReward.IsPopupTiming)
        {
            QueueCalendar();
        }

        QueueIf(isSpinDue, DailySpinPopupHandler.Show);
        QueueIf(isGiftDue, UpdatePopupHandler.Show);
        QueueOffers();
        if (ItemTutorial.Instance.HasTriggeredReward(out var itemId))
        {
            TutorialRewardPopupHandler.Show(ItemStoreInfoList.Instance[itemId], via: Queue);
        }

        QueueIf(isPiggyBankDue, PiggyBankPopupHandler.Show, ArrangeBadges);
        QueueIf(isQuestDue, DailyQuestTutorialPopupHandler.Show, ArrangeBadges);
        QueueIf(isQuestDue, DailyQuestPopupHandler.Show);
        QueueSeason();
        QueueDatasyncNotice();
    }

    /// <summary>The treasure box of the episode that ends with this level.</summary>
    internal void QueueRewardBox(Data.Level level)
    {
        var reward = EpisodeReward.GetRewardPopupParam();
        reward.boxState = LevelTool.GetPack(level).boxState;

        // Marked as the box pays, so that the item and the mark reach the disk together.
        reward.onClaim = () =>
        {
            level.record.isGainReward = true;
            level.SaveContext();
        };
        // The callback looks at the mark that onClaim sets, so a box closed unclaimed is neither
        // logged nor opened on the map. GetLevelView gives null when the level lies outside the
        // three built slots, and the opening is then skipped.
        RewardBoxPopupHandler.Show(reward, () =>
        {
            if (level.record.isGainReward)
            {
                BrimwellLogger.InventoryLog(BrimwellStatus.EARN, "episodecleear", reward.itemId, reward.count);
                mapHandler.GetLevelView(level.levelNumber)?.OpenBox();
            }
        }, via: Scene.QueuePopup);
    }

    static void Show(string name, object? parameter, Action<object?>? onClose)
    {
        LogOpening(name);
        Scene.ShowPopup(name, parameter, onClose);
    }

    /// <summary>
    /// The opening is logged when the popup joins the queue, not when the player sees it.
    /// </summary>
    static void Queue(string name, object? parameter, Action<object?>? onClose)
    {
        LogOpening(name);
        Scene.QueuePopup(name, parameter, onClose);
    }

    /// <summary>
    /// Fits popups whose Show takes just a close callback and a way to open; one with further
    /// arguments is queued by hand, as in QueueOffers.
    /// </summary>
    static void QueueIf(bool isDue, Action<Action?, PopupOpening?> show, Action? onClose = null)
    {
        if (isDue)
        {
            show(onClose, Queue);
        }
    }

    static void QueueCalendar()
    {
        DailyPopupHandler.Show(via: Queue);
        // IsInviting is read now, while the calendar is still waiting in the queue, not when it
        // closes.
        QueueIf(SocialLogin.IsInviting, FacebookDatasyncPopupHandler.Show, () =>
        {
            if (!Scene.IsSceneChanging)
            {
                AnalyticsHelper.LogEvent(
                    "Show_DailyReward", SocialLogin.Outcome, LevelTool.GetLastClearedLevel().levelNumber);
            }
        });
    }

    static void QueueDatasyncNotice()
    {
        if (!Preferences.HasKey(DatasyncNoticeKey))
        {
            // Written before the conditions are tested, so the one chance is used up even when
            // nothing is queued, as on a first run.
            Preferences.SetInt(DatasyncNoticeKey, 0);
            Preferences.Save();
            QueueIf(!PlatformContext.Instance.isFirstRun && SocialLogin.IsAvailable, DatasyncNotiPopupHandler.Show);
        }
    }

    // Beside the queue: a store that does not answer would otherwise hold up every gift and every walk for a second.
    async Task OfferStoreUpdate()
    {
        var thisStay = stay;
        // The stay is compared after the await, since the player may have left the map before the
        // store answered.
        if (await StoreUpdateChecker.IsNeedUpdateAsync(StoreAnswerSeconds) && thisStay == stay)
        {
            StoreUpdatePopupHandler.Show(via: Show);
        }
    }

    void QueueOffers()
    {
        // Both counters must equal 2, so a third entry offers nothing. One counts the day and the
        // other the session: on the second entry of the day's first session both offers can be
        // queued, the weekend bundle first.
        var isWeekendDue = WeekendBundle.Instance.IsAvailable() && TodayEnterCount == EntryForOffers;
        var areVideosDue = MetaReward.Instance.IsWorthOffering && SessionEnterCount == EntryForOffers;
        QueueIf(isWeekendDue, WeekendBundlePopupHandler.Show, ArrangeBadges);
        if (areVideosDue)
        {
            MetaRewardPopupHandler.Show("MainCoinButton", _ => ArrangeBadges(), via: Queue);
        }
    }

    void QueueSeason()
    {
        // Which of the two popups can come depends on IsChristmas, and each has its own mark for
        // having been shown.
        if (SeasonPass.IsAvailable())
        {
            if (SeasonPass.IsChristmas && !SeasonPass.HasShownUnlockPopup)
            {
                ChristmasPassUnlockPopupHandler.Show(via: Queue);
            }
            else if (!SeasonPass.IsChristmas && !SeasonPass.HasShownPopupWhenAvailable)
            {
                SeasonPassPopupHandler.Show(via: Queue);
            }
        }

        if (SeasonChallenge.IsInvitationTiming())
        {
            ChristmasChallengeOpenPopupHandler.Show(OnInvited, via: Queue);
        }
    }

    void OnInvited(ChristmasChallengeOpenPopupHandler.Result? answer)
    {
        ArrangeBadges();
        if (answer is ChristmasChallengeOpenPopupHandler.Result.Go)
        {
            // Cleared so that later readers of param find neither a walk nor an offer asked for.
            // What PlanNextStep has already planned is dropped by StopMarker when the scene is
            // left.
            param.isMove = false;
            param.showReadyPopup = false;
            LogOpening(SeasonChallengeSceneHandler.SceneName);
            Scene.ChangeTo(SeasonChallengeSceneHandler.SceneName, new SeasonChallengeSceneHandler.Param());
        }
    }

    void ArrangeBadges() => settingOverlay?.ArrangeBadges();
}
