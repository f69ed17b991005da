/*
 * Opens the popup, panel or scene behind each counter and badge. Build wires these handlers
 * through OnMap, which drops taps while a social panel lies over the map. Many pass ArrangeBadges
 * as a callback, so that the badges are laid out afresh once the popup reports back. The team
 * panel and the leaderboards go through MakeWayFor instead, which hides map and overlay until the
 * panel calls back.
 */
namespace QuibBloom;

// Where the counters and the badges lead.
public sealed partial class SettingOverlayHandler
{
    static readonly TimeSpan VideoOfferPause = TimeSpan.FromMinutes(15);

    static string DataSetCaption => $"Data : {DataSet.Current}";

    public void OnClickStore() => StorePopupHandler.Show(result =>
    {
        if (result is not StorePopupHandler.Result.BUY_SOMETHING && !Scene.IsSceneChanging)
        {
            OfferVideosForCoins();
        }

        ArrangeBadges();
    });

    public void OnClickHeartPlus() => HeartPopupHandler.Show();

    public void OnClickHeartPost() => HeartPostPopupHandler.Show();

    public void OnClickSetting() => SettingPopupHandler.Show(ArrangeBadges);

    public void OnClickBeginnerButton()
    {
        // The order ranks the offers: when the beginner's and the special bundle are both
        // available, the beginner's opens. The limited one is what remains when neither is.
        var bundle = BeginnerBundle.Instance.IsAvailable() ? BeginnerBundle.Id
            : SpecialBundle.Instance.IsAvailable() ? SpecialBundle.Id
            : LimitedBundle.Id;
        BundlePopupHandler.Show(BundlePopupInfoList.Instance[bundle], _ => ArrangeBadges(), via: Scene.QueuePopup);
    }

    public void OnClickWeekendButton() => WeekendBundlePopupHandler.Show(ArrangeBadges, via: Scene.QueuePopup);

    public void OnClickMetaReward() => MetaRewardPopupHandler.Show("MainCoinButton", _ => ArrangeBadges());

    public void OnClickFacebookDatasync() => SocialLogin.ShowDatasync(ArrangeBadges);

    public void OnClickPiggyBank() => PiggyBankPopupHandler.Show(ArrangeBadges);

    public void OnClickDailySpin() => DailySpinPopupHandler.Show(ArrangeBadges);

    public void OnClickDailyQuest() => DailyQuestPopupHandler.Show(ArrangeBadges);

    public void OnClickEpisodeClear() => EpisodeClearBundlePopupHandler.Show(onClose: ArrangeBadges);

    public void OnClickSeasonPass() => SeasonPassPopupHandler.Show(onClose: ArrangeBadges);

    public void OnClickChristmasBundle() => ChristmasBundlePopupHandler.Show(ArrangeBadges);

    public void OnClickBlackFriday() => BlackFridayBundlePopupHandler.Show();

    public void OnClickSeasonChallenge()
    {
        if (SeasonChallenge.IsAvailable())
        {
            Scene.ChangeTo(SeasonChallengeSceneHandler.SceneName, new SeasonChallengeSceneHandler.Param());
        }
        else
        {
            ChristmasChallengeUnlockPopupHandler.Show();
        }
    }

    public void OnClickTessar() => MakeWayFor(TessarControl.Instance.Show);

    public void OnClickLeaderboard() => MakeWayFor(LeaderboardControl.Instance.Show);

    public void OnClickDataset()
    {
        DataSetSetter.Apply(DataSet.Next());
        dataSelector.Text = DataSetCaption;
    }

    public void OnClickLevelClear()
    {
        if (Profile.IsEnableCheat)
        {
            // Does nothing when the current scene holds no PlaySceneHandler.
            Scene.currentScene?.Get<PlaySceneHandler>()?.LevelClear();
        }
    }

    static void OfferVideosForCoins()
    {
        var videos = MetaReward.Instance;
        var now = DeviceTimeController.Instance.Now;
        // The pause counts from the stamp set below, not from the last visit to the store: after
        // an offer at 12:00, a visit at 12:10 shows nothing and does not put off the next, which
        // may come from 12:15.
        if (videos.IsWorthOffering && now - videos.SeenPopupFromStoreDate >= VideoOfferPause)
        {
            MetaRewardPopupHandler.Show();
            videos.SeenPopupFromStoreDate = now;
        }
    }

    // The map is only made invisible: its routines and timers go on behind the panel, and what it measures stays true.
    void MakeWayFor(Action<bool, Action?> showPanel)
    {
        // Kept from the moment of the tap, so that closing the panel restores this same scene.
        var map = Scene.currentScene;
        Hide(true);
        // The panel has to call this back, or the map would stay invisible and covered.
        showPanel(true, () => Hide(false));

        void Hide(bool isHidden)
        {
            Object.Alpha = isHidden ? 0 : 1;
            map?.Alpha = Object.Alpha;
            // Alpha only hides. The curtain takes the taps meant for the unseen map.
            coverUnderPanel.Active = isHidden;
        }
    }
}
