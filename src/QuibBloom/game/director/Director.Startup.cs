using QorvPlatform.Strevik;

namespace QuibBloom;

public sealed partial class Director
{
    const string SecondRunKey = "SkipInterstitialOnSecondRun";
    const float FirstRunSkipSeconds = 180;
    const float SecondRunSkipSeconds = 20;
    const float LaterRunSkipSeconds = 120;

    /// <summary>
    /// Whoever was away for longer comes back as to a new start. Whoever was not has only answered a mail.
    /// </summary>
    public static readonly TimeSpan LongAbsence = TimeSpan.FromHours(1);

    static Task? platformStart;
    static Task? poolWarmUp;
    static double sessionStart;
    static DateTime seasonsFollowedOn;

    /// <summary>
    /// Everything that the scenes need is up; only the wait for the cloud, the alarms and the banner may remain.
    /// </summary>
    public static bool IsReadyToPlay { get; private set; }

    public static bool IsInitialized { get; private set; }

    /// <summary>Seconds since the session began, without those spent minimised.</summary>
    public static float SessionTime => (float)(Time.UnscaledNow - sessionStart);

    /// <summary>Starts the platform for whoever asks first; later callers get the same run.</summary>
    public static Task StartPlatform(IProgress<float>? progress = null)
    {
        if (platformStart == null)
        {
            // The control centre is asked from in there, and what comes before someone listens is shown over the title.
            ControlCenter.OnMessageArrived += OnMessageArrived;
            platformStart = Platform.InitAsync(progress);
        }

        return platformStart;
    }

    public static async Task Initialize(IProgress<float>? progress = null)
    {
        _ = Instance;
        await StartupStep.RunAll(Steps(), progress);
        IsReadyToPlay = true;

        // What an earlier run still owes goes into the save with which the player goes on. Paid before, it would be something won here
        // since the account was last the same, and a question.
        await StartupStep.RunAll(
        [
            new("WaitCloudSync", CloudStartup.WaitUntilSettled),
            new("DailyReward", DailyReward.PayLeftOver),
            new("PlayGift", PlayGift.PayLeftOver),
            new(nameof(AfterStart), AfterStart),
        ]);
        IsInitialized = true;
    }

    /// <summary>Called once the loading is over.</summary>
    public static void StartGame()
    {
        Application.KeepAwake = true;
        ApplyBanner();
        if (!DeveloperTools.Start())
        {
            MoveToPlayScene();
        }

        // After the scene, which may have named a piece of its own.
        BGMSetting();
    }

    /// <summary>Seasons begin and end while the game is open. Not while one of their screens is.</summary>
    public static void FollowSeasons()
    {
        if (seasonsFollowedOn != OfferClock.Today)
        {
            SeasonPass.Refresh();
            InitSeasonChallenge();
        }
    }

    public static Task WarmUpPoolAsync(IProgress<float>? progress = null) => poolWarmUp ??= Pool.WarmUpByRecordAsync(
        Pool.GetWarmUpInfosFromSetting(),
        new Progress<(int done, int total)>(state => LogHelper.Guard(
            "Director.WarmUpPoolAsync", () => progress?.Report((float)state.done / Math.Max(state.total, 1)))));

    static StartupStep[] Steps() =>
    [
        new("SetCoinInventoryId", () => ActionEventManager.SetCoinInventoryId(ItemId.Coin)),
        new("WalletCallback", () => Wallet.itemChangedCallback += OnChangedItem),
        new("DataSet", InitDataSet),
        new("Platform", () => StartPlatform()),
        new("LeaderboardMigration", MigrateLeaderboard),
        new("SkipInterstitial", SkipFirstInterstitials),
        new("SessionStats", InitSession),
        new("LevelNumber", InitCurrentLevel),
        new("HeartSystem", () => HeartSystem.Init(GetAdditionalMaxHeart)),
        new("BrimwellLogger", BrimwellLoggerInitiator.Init),
        new("RewardVideoAd", RewardVideoAd.Init),
        new("SeasonPass", () => SeasonPass.Init(LastClearedLevelNumber)),
        new("AccountMarks", AccountMarks.Start),
        new("SeasonPassCustomLog", () => Instance.Object.AddComponent<SeasonPassCustomLog>()),
        new("SeasonChallenge", InitSeasonChallenge),
        new("DeviceTime", () => DeviceTimeController.Instance.OnChangeTime += OnChangeTime),
        new("SocialSdk", FacebookInitializer.Initialize),
    ];

    static void InitDataSet() => DataSetSetter.Apply(DataSet.Choose());

    static void MigrateLeaderboard()
    {
        if (StrevikHelper.IsNeedMigration)
        {
            EnterBoards().Forget();
        }
    }

    // The sync may bring what another device has won since, which the boards know already.
    static async Task EnterBoards()
    {
        await CloudStartup.WaitUntilSettled();
        LeaderboardControl.ReportMe();
    }

    static void SkipFirstInterstitials()
    {
        var isFirstRun = PlatformContext.Instance.isFirstRun;
        var isSecondRun = Preferences.GetInt(SecondRunKey) == 1;
        AdManager.Instance.SkipInterstitial(
            isFirstRun ? FirstRunSkipSeconds : isSecondRun ? SecondRunSkipSeconds : LaterRunSkipSeconds);
        Preferences.SetInt(SecondRunKey, isFirstRun ? 1 : 0);
        Presence.Returned += away =>
        {
            if (away >= LongAbsence)
            {
                AdManager.Instance.SkipInterstitial(LaterRunSkipSeconds);
            }
        };
    }

    static void InitSession()
    {
        sessionStart = Time.UnscaledNow;
        Statistic.Instance.InitSessionStats();
    }

    static void InitSeasonChallenge()
    {
        seasonsFollowedOn = OfferClock.Today;
        SeasonChallenge.Init(SeasonChallengeInfoList.Instance, () => Root.eventPacks, LastClearedLevelNumber);
    }

    static int LastClearedLevelNumber() => LevelTool.GetLastClearedLevel().levelNumber;

    static void AfterStart()
    {
        ApplyBanner();
        RegisterAlarm(false);
        RegisterAlarm(true);
        HeartSystem.OnChange += _ => ScheduleHeartAlarm();
        Presence.Left += RenewAlarms;
    }

    // What was scheduled by the old time is wrong by the new.
    static void OnChangeTime() => RegisterAlarm(true);
}
