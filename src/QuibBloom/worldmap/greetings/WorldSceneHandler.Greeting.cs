using QorvModule.StoreUpdateBase;

namespace QuibBloom;

// When the map greets the player: as it is entered, and as a calm map sees a new day or the player's return. With what, is told
// by the list of greetings.
public sealed partial class WorldSceneHandler
{
    const string FirstSyncKey = "FIRST_SYNC";
    const float WarmUpLimitSeconds = 3;
    const int StoreAnswerSeconds = 1;

    // So long after the last touch, the click with which the player came back has done its work.
    const double CalmSeconds = 1;

    readonly Greetings greetings;
    DateTime greetedOn;
    bool hasReturned;
    double restlessUntil;

    /// <summary>Greetings today while the video reward was on offer.</summary>
    public static int SessionEnterCount
    {
        get => Preferences.GetInt(SessionEnterCountKey);
        private set => Preferences.SetInt(SessionEnterCountKey, value);
    }

    /// <summary>Greetings today while the weekend bundle was on offer.</summary>
    public static int TodayEnterCount
    {
        get => Preferences.GetInt(TodayEnterCountKey);
        private set => Preferences.SetInt(TodayEnterCountKey, value);
    }

    /// <summary>The marker is about to walk to the level that the player has asked for.</summary>
    internal bool IsNextLevelAsked => isWalkDue && param.showReadyPopup;

    static string SessionEnterCountKey => FormattableString.Invariant($"VideoOfferEnter_{OfferClock.Today:yyyy-MM-dd}");

    static string TodayEnterCountKey => FormattableString.Invariant($"LevelSceneEnter_{OfferClock.Today:yyyy-MM-dd}");

    // A gift that is paid into the old progress would go with it, or make two saves of one.
    static bool MayProgressGiveWay => CloudStartup.IsProgressInQuestion || CloudStartup.IsAccountInDoubt;

    bool IsRestless => !CloudRetry.IsPlayerFree || MayProgressGiveWay || !Presence.IsUndisturbed
        || Input.IsDown || scroll.Velocity != 0 || settingOverlay is { isOpened: true };

    /// <param name="isAnew">Otherwise the player has only come back to the map on the same day.</param>
    public async Task QueuePopups(bool isAnew = true)
    {
        Debugger.Verbose("Called WorldScene.QueuePopup()");
        var thisStay = stay;
        greetedOn = OfferClock.Today;
        hasReturned = false;
        CountEntry();
        OfferStoreUpdate().Forget();

        // Under the fading title or a notice a popup would open unseen. The player may also have gone to the team while two saves met,
        // or opened one popup over another: what is queued waits for the top one only, and would cover the other.
        await Frame.Until(() => !LoadingScene.IsShown && !SystemDialog.IsAnyOpen && !Director.AnySocialCanvasActive
            && !Scene.OpenPopups.Skip(1).Any());
        if (thisStay == stay)
        {
            greetings.QueueAll(isAnew);
        }
    }

    internal static void LogOpening(string name) => Debugger.Verbose($"Called WorldSceneHandler.{name}");

    /// <summary>The treasure box of the episode that ends with this level.</summary>
    internal void QueueRewardBox(Data.Level level)
    {
        var reward = EpisodeReward.GetRewardPopupParam();
        reward.boxState = LevelTool.GetPack(level).boxState;

        // Marked as the box pays, so that the item and the mark reach the disk together.
        reward.onClaim += () =>
        {
            level.record.isGainReward = true;
            level.SaveContext();
        };
        RewardBoxPopupHandler.Show(reward, () =>
        {
            if (level.record.isGainReward)
            {
                BrimwellLogger.InventoryLog(BrimwellStatus.EARN, "episodecleear", reward.itemId, reward.count);
                mapHandler.GetLevelView(level.levelNumber)?.OpenBox();
            }
        }, via: Scene.QueuePopup);
    }

    internal void OnInvited(ChristmasChallengeOpenPopupHandler.Result? answer)
    {
        if (answer is ChristmasChallengeOpenPopupHandler.Result.Go)
        {
            param.isMove = false;
            param.showReadyPopup = false;
            LogOpening(SeasonChallengeSceneHandler.SceneName);
            Scene.ChangeTo(SeasonChallengeSceneHandler.SceneName, new SeasonChallengeSceneHandler.Param());
        }
    }

    internal void ArrangeBadges() => settingOverlay?.ArrangeBadges();

    protected override void Awake() => Presence.Returned += away => hasReturned |= away >= Director.LongAbsence;

    protected override void Update()
    {
        if (IsRestless)
        {
            restlessUntil = Time.Now + CalmSeconds;
        }

        var isNewDay = greetedOn != OfferClock.Today;
        if ((isNewDay || hasReturned) && Time.Now >= restlessUntil)
        {
            Director.FollowSeasons();
            ArrangeBadges();
            QueuePopups(isNewDay).Forget();
        }
    }

    static void Show(string name, object? parameter, Action<object?>? onClose)
    {
        LogOpening(name);
        Scene.ShowPopup(name, parameter, onClose);
    }

    static void Queue(string name, object? parameter, Action<object?>? onClose)
    {
        LogOpening(name);
        Scene.QueuePopup(name, parameter, onClose);
    }

    static void CountEntry()
    {
        if (WeekendBundle.Instance.IsAvailable())
        {
            TodayEnterCount++;
        }

        if (MetaReward.Instance.IsAvailable())
        {
            SessionEnterCount++;
        }
    }

    static void UploadEpisodesOnce()
    {
        // While the cloud is not ready the upload is refused, and the next entry tries again.
        if (!Preferences.HasKey(FirstSyncKey) && MirrowenHelper.UploadClientDatas(CloudRecords.UnlockedEpisodes()))
        {
            Preferences.SetInt(FirstSyncKey, 1);
            Preferences.Save();
        }
    }

    async Task GreetOnEntry()
    {
        var thisStay = stay;
        greetedOn = OfferClock.Today;
        await Director.WarmUpPoolAsync().SetMaxTime(WarmUpLimitSeconds);
        if (MayProgressGiveWay && !IsStepDue)
        {
            // A walk, which holds all taps, cannot wait so long.
            await Frame.Until(() => !MayProgressGiveWay);
        }

        if (thisStay == stay)
        {
            var queue = QueuePopups();
            queue.Forget();
            StartRoutine(CoAfterPopups(queue));
            UploadEpisodesOnce();
        }
    }

    // Beside the queue: a store that does not answer would otherwise hold up every gift and every walk for a second.
    async Task OfferStoreUpdate()
    {
        var thisStay = stay;
        if (!await StoreUpdateChecker.IsNeedUpdateAsync(StoreAnswerSeconds))
        {
            return;
        }

        // It goes before all that greets the player, but not before an answer to what they have done.
        await Frame.Until(() => !Scene.IsPopupOpen(AlertPopupHandler.Name));
        if (thisStay == stay)
        {
            StoreUpdatePopupHandler.Show(via: Show);
        }
    }
}
