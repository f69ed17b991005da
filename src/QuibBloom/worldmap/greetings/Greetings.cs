namespace QuibBloom;

/// <summary>
/// All that greets the player on the map, in this order, one popup after another. What is due follows from what is stored, so a
/// game that is left open for weeks greets like one that is started every day, and a window closed in the middle costs nothing.
/// </summary>
sealed class Greetings(WorldSceneHandler map)
{
    const int EntryForOffers = 2;
    const string DatasyncNoticeKey = "NOTICE_DATASYNC";

    readonly HashSet<Greeting> greeted = [];

    Greeting[] InOrder => field ??=
    [
        new("the box of a won episode",
            () => WonBox != null,
            () => map.QueueRewardBox(WonBox!)),
        new("whether the game is fun",
            () => WonBox != null && FeedBackPopupHandler.IsAvailable && Review.IsPopupTiming(),
            AskAboutFun),
        new("today's gift of the calendar",
            () => DailyReward.IsPopupTiming,
            () => DailyPopupHandler.Show(via: QueueWhile(() => DailyReward.IsPopupTiming))),
        new("an invitation to sign in",
            () => DailyReward.IsPopupTiming && SocialLogin.IsInviting,
            () => FacebookDatasyncPopupHandler.Show(LogInvitation, Queue)),
        new("today's turn of the wheel",
            () => WonBox == null && !DailyReward.IsPopupTiming && DailySpin.IsPopupTiming(),
            () => DailySpinPopupHandler.Show(via: Queue)),
        new("the gift for updating",
            () => UpdatePopupHandler.IsDue,
            () => UpdatePopupHandler.Show(via: Queue)),
        new("the weekend's offer",
            () => WeekendBundle.Instance.IsAvailable() && WorldSceneHandler.TodayEnterCount == EntryForOffers,
            () => WeekendBundlePopupHandler.Show(via: QueueWhile(WeekendBundle.Instance.IsAvailable))),
        new("coins for videos",
            () => MetaReward.Instance.IsWorthOffering && WorldSceneHandler.SessionEnterCount == EntryForOffers,
            () => MetaRewardPopupHandler.Show("MainCoinButton", via: Queue)),
        new("the gift for learning a booster",
            () => ItemTutorial.Instance.HasTriggeredReward(out _),
            ShowTutorialReward),
        new("news of the piggy bank",
            () => PiggyBank.HasNews,
            () => PiggyBankPopupHandler.Show(via: Queue)),
        new("the first quest",
            () => DailyQuestEvent.IsTutorialTiming() && !map.IsNextLevelAsked,
            ShowFirstQuest),
        new("the winter's pass",
            () => IsWinterPassOpen && !SeasonPass.HasShownUnlockPopup,
            () => ChristmasPassUnlockPopupHandler.Show(via: QueueWhile(() => IsWinterPassOpen))),
        new("another season's pass",
            () => IsOtherPassOpen && !SeasonPass.HasShownPopupWhenAvailable,
            () => SeasonPassPopupHandler.Show(via: QueueWhile(() => IsOtherPassOpen))),
        new("a season's challenge",
            SeasonChallenge.IsInvitationTiming,
            () => ChristmasChallengeOpenPopupHandler.Show(map.OnInvited, QueueWhile(SeasonChallenge.IsInvitationTiming))),
        new("where the progress is kept",
            () => !Preferences.HasKey(DatasyncNoticeKey),
            ShowDatasyncNotice),
    ];

    /// <summary>The last level of the first episode that is won and whose box is still shut.</summary>
    static Data.Level? WonBox => DataContainer<Data.Root>.Data.packages.Select(pack => pack.levels[^1])
        .FirstOrDefault(level => level.record is { isClear: true, isGainReward: false });

    static bool IsWinterPassOpen => SeasonPass.IsAvailable() && SeasonPass.IsChristmas;

    static bool IsOtherPassOpen => SeasonPass.IsAvailable() && !SeasonPass.IsChristmas;

    /// <param name="isAnew">Otherwise nobody is asked again what they were asked before.</param>
    public void QueueAll(bool isAnew)
    {
        if (isAnew)
        {
            greeted.Clear();
        }

        // All rules are asked before the first popup opens and changes what others go by.
        foreach (var greeting in Array.FindAll(InOrder, greeting => greeting.IsDue()).Where(greeted.Add))
        {
            Debugger.Verbose($"The map greets with {greeting.What}.");
            greeting.Show();
        }
    }

    static void LogInvitation()
    {
        if (!Scene.IsSceneChanging)
        {
            AnalyticsHelper.LogEvent("Show_DailyReward", SocialLogin.Outcome, LevelTool.GetLastClearedLevel().levelNumber);
        }
    }

    void Queue(string name, object? parameter, Action<object?>? onClose) => QueueWhile(() => true)(name, parameter, onClose);

    // While it waits behind another popup, its season may end, or the clock go back to the day of the last gift.
    PopupOpening QueueWhile(Func<bool> isDue) => (name, parameter, onClose) =>
    {
        WorldSceneHandler.LogOpening(name);
        Scene.QueuePopupWhile(isDue, name, parameter, result =>
        {
            // What was taken or seen may change the badges: one left on the wheel would turn it twice.
            onClose?.Invoke(result);
            map.ArrangeBadges();
        });
    };

    void AskAboutFun()
    {
        Review.HasShowToday = true;
        HavingFunPopupHandler.Show(via: Queue);
        FeedBackPopupHandler.Show(via: Queue);
    }

    void ShowTutorialReward()
    {
        ItemTutorial.Instance.HasTriggeredReward(out var itemId);
        TutorialRewardPopupHandler.Show(ItemStoreInfoList.Instance[itemId], via: Queue);
    }

    void ShowDatasyncNotice()
    {
        Preferences.SetInt(DatasyncNoticeKey, 0);
        Preferences.Save();
        if (!PlatformContext.Instance.isFirstRun && SocialLogin.IsAvailable)
        {
            DatasyncNotiPopupHandler.Show(via: Queue);
        }
    }

    void ShowFirstQuest()
    {
        DailyQuestTutorialPopupHandler.Show(via: Queue);
        DailyQuestPopupHandler.Show(via: Queue);
    }

    sealed record Greeting(string What, Func<bool> IsDue, Action Show);
}
