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

    public void OnClickSetting() => Open(SettingPopupHandler.Name);

    public void OnClickBeginnerButton()
    {
        var bundle = BeginnerBundle.Instance.IsAvailable() ? BeginnerBundle.Id
            : SpecialBundle.Instance.IsAvailable() ? SpecialBundle.Id
            : LimitedBundle.Id;
        Scene.QueuePopup(BundlePopupHandler.Name, BundlePopupInfoList.Instance[bundle], Rearrange);
    }

    public void OnClickWeekendButton() => Scene.QueuePopup(WeekendBundlePopupHandler.Name, null, Rearrange);

    public void OnClickMetaReward() => Scene.ShowPopup(MetaRewardPopupHandler.Name, "MainCoinButton", result =>
    {
        if (result is MetaRewardPopupHandler.Result.GET_BOX)
        {
            ArrangeBadges();
        }
    });

    public void OnClickFacebookDatasync() => SocialLogin.ShowDatasync(ArrangeBadges);

    public void OnClickPiggyBank() => Open(PiggyBankPopupHandler.Name);

    public void OnClickDailySpin() => Open(DailySpinPopupHandler.Name);

    public void OnClickDailyQuest() => Open(DailyQuestPopupHandler.Name);

    public void OnClickEpisodeClear() => Open(EpisodeClearBundlePopupHandler.Name, new EpisodeClearBundlePopupHandler.Param());

    public void OnClickSeasonPass() => Open(SeasonPassPopupHandler.Name, new SeasonPassPopupHandler.Param());

    public void OnClickChristmasBundle() => Open(ChristmasBundlePopupHandler.Name);

    public void OnClickBlackFriday() => Scene.ShowPopup(BlackFridayBundlePopupHandler.Name);

    public void OnClickSeasonChallenge()
    {
        if (SeasonChallenge.IsAvailable())
        {
            Scene.ChangeTo(SeasonChallengeSceneHandler.SceneName, new SeasonChallengeSceneHandler.Param());
        }
        else
        {
            Scene.ShowPopup(ChristmasChallengeUnlockPopupHandler.Name);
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
            Scene.currentScene?.Send("LevelClear");
        }
    }

    static void OfferVideosForCoins()
    {
        var (videos, now) = (MetaReward.Instance, DeviceTimeController.Instance.Now);
        if (videos.IsWorthOffering && now - videos.SeenPopupFromStoreDate >= VideoOfferPause)
        {
            Scene.ShowPopup(MetaRewardPopupHandler.Name);
            videos.SeenPopupFromStoreDate = now;
        }
    }

    void Rearrange(object? result) => ArrangeBadges();

    void Open(string popup, object? param = null) => Scene.ShowPopup(popup, param, Rearrange);

    // The map is shrunk to nothing rather than switched off, so that its routines and timers go on behind the panel.
    void MakeWayFor(Action<bool, Action?> showPanel)
    {
        var map = Scene.currentScene;
        SetZoom(0);
        showPanel(true, () => SetZoom(1));

        void SetZoom(float zoom)
        {
            Object.Zoom = zoom;
            map?.Zoom = zoom;
        }
    }
}
