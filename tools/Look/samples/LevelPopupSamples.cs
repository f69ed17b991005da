/*
 * Brings the popups around a level to a chosen moment. Many samples go through Show, which starts
 * the game, puts the map or a level behind the popup, clears other popups and runs on for the
 * given seconds. Won and Warn build on it with a score or with stakes. LoseByOne and Leave enter a
 * level and act in it until its popup comes up. Level data and settings are changed in place
 * before the popup or scene that reads them.
 */
using System.Globalization;
using Tests;
using static QuibBloom.ContinuePopupHandler;

namespace Look;

/// <summary>The popups before, in and after a level.</summary>
static class LevelPopupSamples
{
    /// <summary>
    /// Popups that keep the scene StartAt gives; for other names Show enters a level first. A new
    /// popup that belongs over the map has to be added here.
    /// </summary>
    static readonly string[] OverTheMap =
    [
        "ReadyPopup", "AlertPopup", "HavingFunPopup", "FeedBackPopup", "HavingFunCompletePopup", "FacebookLikePopup",
        "GooglePlayPopup",
    ];

    /// <summary>
    /// The second condition skips the first nine levels, since First would otherwise settle for an
    /// early one.
    /// </summary>
    [Sample("ReadyPopup")]
    static void Ready(HeadlessHost host) =>
        Show(host, "ReadyPopup", Level(level => level.clearCondition.isGetBaby && level.levelNumber > 9));

    /// <summary>
    /// After 0.02 seconds the popup has only just begun to open.
    /// </summary>
    [Sample("ReadyPopup.Opening")]
    static void ReadyOpening(HeadlessHost host) => Show(host, "ReadyPopup", Babies, seconds: 0.02);

    [Sample("ReadyPopup.Closing")]
    static void ReadyClosing(HeadlessHost host)
    {
        Ready(host);
        // Nothing runs after this call, so the popup is left at the start of its closing.
        Scene.ClosePopup("ReadyPopup");
    }

    [Sample("ReadyPopup.Winter")]
    static void ReadyWinter(HeadlessHost host) => Show(host, "ReadyPopup", DataContainer<Data.Root>.Data.eventPacks[0].levels[0]);

    [Sample("ReadyPopup.First")]
    static void ReadyFirst(HeadlessHost host) => Show(host, "ReadyPopup", LevelTool.AllLevels[3], seconds: 3);

    [Sample("ReadyPopup.Wolf")]
    static void ReadyWolf(HeadlessHost host)
    {
        HiddenButtons.Show();
        Show(host, "ReadyPopup", Wolf);
    }

    [Sample("ReadyPopup.Hard")]
    static void ReadyHard(HeadlessHost host)
    {
        // Opened by level number, not by list index, and before the popup is shown for that level.
        HardLevel.SetOpened(Hard.levelNumber);
        Show(host, "ReadyPopup", Hard);
    }

    [Sample("ReadyPopup.Longest")]
    static void ReadyLongest(HeadlessHost host)
    {
        var level = LevelTool.AllLevels.Last(level => level.clearCondition.isAllBurst && !level.isHardLevel);
        // This level does not come from the Level helper, so only its best score is set and its
        // stars stay as they were.
        level.record.bestScore = 1_234_560;
        Show(host, "ReadyPopup", level);
    }

    [Sample("ReadyPopup.Cave")]
    static void ReadyCave(HeadlessHost host) => Show(host, "ReadyPopup",
        Level(level => level.clearCondition.isAllBurst && !level.isHardLevel && LevelTool.GetPack(level).GetTheme() == Theme.cave));

    [Sample("ReadyRibbonPopup")]
    static void ReadyRibbon(HeadlessHost host)
    {
        // The scene opens this ribbon itself on entering the level, so the sample waits for it and
        // does not call ShowPopup.
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(Wolf));
        host.Until(() => Scene.IsPopupOpen("ReadyRibbonPopup"));
        host.Run(0.7);
    }

    [Sample("MoveLeftRibbonPopup")]
    static void MovesLeft(HeadlessHost host) => Show(host, "MoveLeftRibbonPopup", seconds: 0.7);

    [Sample("ClearRibbonPopup")]
    static void ClearRibbon(HeadlessHost host) => Show(host, "ClearRibbonPopup", Babies, seconds: 1.05);

    [Sample("ClearPopup")]
    static void Clear(HeadlessHost host) => Won(host, Babies, stars: 3, seconds: 2.6);

    /// <summary>
    /// The seconds choose the moment of the same popup: 0.92 here, 1.6 for the landing and 2.6 in
    /// the plain sample. A change to the popup's timing shifts what these show.
    /// </summary>
    [Sample("ClearPopup.Rising")]
    static void ClearRising(HeadlessHost host) =>
        Won(host, Level(level => level.clearCondition.isGetCarrot), stars: 3, seconds: 0.92);

    [Sample("ClearPopup.Landing")]
    static void ClearLanding(HeadlessHost host) => Won(host, Hard, stars: 3, seconds: 1.6);

    [Sample("ClearPopup.Wolf")]
    static void ClearWolf(HeadlessHost host)
    {
        HiddenButtons.Show();
        Won(host, Wolf, stars: 2, seconds: 8, score: 1_234_560);
    }

    [Sample("ContinuePopup")]
    static void Continue(HeadlessHost host) =>
        Show(host, "ContinuePopup", new Param { tryKind = TryKind.TRY_FIRST }, seconds: 2.5);

    [Sample("ContinuePopup.Third")]
    static void ContinueThird(HeadlessHost host) =>
        Show(host, "ContinuePopup", new Param { tryKind = TryKind.TRY_3_OR_MORE, isHardLevel = true }, seconds: 7.1);

    [Sample("ContinuePopup.Video")]
    static void ContinueVideo(HeadlessHost host)
    {
        ContinueVideoGuide.OnLevelStartWithoutContinue(Wolf.levelNumber);
        Show(host, "ContinuePopup", new Param { tryKind = TryKind.TRY_1, isWolfLevel = true });
    }

    [Sample("ContinuePopup.Warning")]
    static void ContinueWarning(HeadlessHost host)
    {
        Show(host, "ContinuePopup", new Param { tryKind = TryKind.TRY_2 });
        // The popup has to outlast this click, because Warn looks for its mission viewer
        // afterwards.
        host.Click("Close");
        host.Run(0.7);
    }

    [Sample("ContinuePopup.Stakes")]
    static void ContinueStakes(HeadlessHost host)
    {
        // Quest and season are built by hand, so the picture does not depend on the day: the quest
        // stands at 12 of 40.
        var quest = new DailyQuest { missionCount = 40, progressSpriteName = "carrot" };
        var season = new SeasonPassInfo { progressIcon = "bubble-red" };
        Warn(host, new RunStakes(true, 0) { Quest = quest, QuestGot = 12, Season = season, SeasonGot = 148 });
    }

    [Sample("ContinuePopup.Chain")]
    static void ContinueChain(HeadlessHost host) => Warn(host, new RunStakes(true, 8));

    /// <summary>
    /// Hands the stakes straight to the viewer once the warning is up, so they need not be earned
    /// in play. The viewer must already exist in the world.
    /// </summary>
    static void Warn(HeadlessHost host, RunStakes stakes)
    {
        ContinueWarning(host);
        World.Root.GetInChildren<ContinuePopupMissionViewer>()!.Show(stakes);
        host.Step();
    }

    [Sample("FailPopup")]
    static void Fail(HeadlessHost host) => Show(host, "FailPopup", Babies);

    [Sample("FailPopup.Hard")]
    static void FailHard(HeadlessHost host) => Show(host, "FailPopup", Hard, seconds: 3.5);

    [Sample("FailPopup.Longest")]
    static void FailLongest(HeadlessHost host) =>
        Show(host, "FailPopup", LevelTool.AllLevels.Last(level => level.clearCondition.isAllBurst));

    [Sample("ContinuePopup.Missing")]
    static void OneCarrotMissing(HeadlessHost host) => LoseByOne(host);

    [Sample("FailPopup.Missing")]
    static void LostByOne(HeadlessHost host)
    {
        LoseByOne(host);
        // Closes with the answer to stop; the fail popup then follows from the game itself and is
        // waited for.
        Scene.ClosePopup("ContinuePopup", RESULT.STOP);
        host.Until(() => Scene.IsPopupOpen("FailPopup"));
        host.Run(1.5);
    }

    static void LoseByOne(HeadlessHost host)
    {
        // Rewrites the shared level before the scene is entered: a board parsed from one row, a
        // carrot to get and a single move, so one shot decides the run.
        var level = LevelTool.AllLevels[23];
        level.bubbles = BoardText.Parse("V  .  g  y  b  .  .  .  .  .  V");
        level.clearCondition = new ClearCondition { isGetCarrot = true, moveCount = 1 };
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(level));
        // The pattern does not match while Current is null, so this also covers the scene change.
        // The puzzle must be idle and the scene settled before the board is clicked.
        host.Until(() => PlaySceneHandler.Current is { puzzleCtrl.IsIdle: true } && Scene.IsSettled);
        // The aim belongs to the row parsed above; change the two together.
        host.Click(PlaySceneHandler.Current!.puzzleCtrl.PointAt(-0.95f));
        host.Until(() => Scene.IsPopupOpen("ContinuePopup"));
        host.Run(1.5);
    }

    [Sample("MenuPopup")]
    static void Menu(HeadlessHost host)
    {
        // German puts a point between thousands, 1.250 where English has 1,250. Culture and music
        // are set before Show so that the popup is built with them.
        CultureInfo.CurrentCulture = new("de-DE");
        ZNSoundHelper.EnableBGM = false;
        Show(host, "MenuPopup", "PlayScene");
    }

    [Sample("ExitPopup")]
    static void Exit(HeadlessHost host)
    {
        host.StartAt(4);
        Leave(host, LevelTool.AllLevels[5]);
    }

    [Sample("ExitPopup.Guide")]
    static void ExitWithGuide(HeadlessHost host)
    {
        host.StartAt(24);
        Leave(host, LevelTool.AllLevels[23], booster: ItemId.SuperGuide, shoots: false);
    }

    [Sample("ExitPopup.Moves")]
    static void ExitWithMoves(HeadlessHost host)
    {
        host.StartAt(24);
        HeartSystem.AddInfiniteMinutes(30);
        Leave(host, LevelTool.AllLevels[23], coins: 205);
    }

    [Sample("ExitPopup.All")]
    static void ExitWithAll(HeadlessHost host)
    {
        host.StartInSeason(Seasons.Winter, 61);
        Seasons.ClearChallenge(8);
        Leave(host, DataContainer<QuibBloom.Data.Root>.Data.eventPacks[0].levels[8], coins: 1205, booster: ItemId.SuperGuide);
    }

    /// <summary>
    /// Enters a level, gives the run something to lose and presses Escape to bring up the exit
    /// popup. With the defaults it notes zero coins, uses no booster and fires one shot.
    /// </summary>
    static void Leave(HeadlessHost host, QuibBloom.Data.Level level, int coins = 0, string? booster = null, bool shoots = true)
    {
        if (booster != null)
        {
            Wallet.Gain(booster, 1);
            // Replaces the items of the shared level with this one alone. The id must be one that
            // Booster.WithId knows, and the change has to precede the scene.
            level.boardCondition.item = [(int)Booster.WithId(booster)!.Item];
        }

        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(level));
        host.Until(() => PlaySceneHandler.Current is { puzzleCtrl.IsIdle: true } && Scene.IsSettled);
        var play = PlaySceneHandler.Current!.puzzleCtrl;
        // Tells the puzzle the sum directly; no moves are bought here.
        play.NoteMovesPaid(coins);
        if (booster != null)
        {
            host.Click(booster);
        }

        if (shoots)
        {
            host.Click(play.PointAt(0));
            // Escape must wait until the shot has run its course and the puzzle is idle again.
            host.Until(() => play.IsIdle);
        }

        host.Escape();
        host.Run(1);
    }

    [Sample("AlertPopup")]
    static void Alert(HeadlessHost host) => Show(host, "AlertPopup", AlertPopupInfoList.Instance["Exit"]);

    [Sample("AlertPopup.Failure")]
    static void AlertFailure(HeadlessHost host) => Show(host, "AlertPopup", AlertPopupInfoList.Instance["RequestFail"]);

    [Sample("HavingFunPopup")]
    static void HavingFun(HeadlessHost host) => Show(host, "HavingFunPopup");

    [Sample("FeedBackPopup")]
    static void FeedBack(HeadlessHost host) => Show(host, "FeedBackPopup");

    [Sample("FeedBackPopup.Rate")]
    static void Rate(HeadlessHost host)
    {
        // A static switch on another popup's handler, set beforehand because this sample never
        // opens that popup.
        HavingFunPopupHandler.IsRate = true;
        FeedBack(host);
    }

    [Sample("HavingFunCompletePopup")]
    static void Thanks(HeadlessHost host) => Show(host, "HavingFunCompletePopup");

    [Sample("FacebookLikePopup")]
    static void Like(HeadlessHost host) => Show(host, "FacebookLikePopup");

    [Sample("GooglePlayPopup")]
    static void GameServices(HeadlessHost host) => Show(host, "GooglePlayPopup");

    /// <summary>
    /// A property, as are the two after it: reading it searches again and resets the record through
    /// Level, so changes made to that record are lost at the next read.
    /// </summary>
    static QuibBloom.Data.Level Babies => Level(level => level.clearCondition.isGetBaby);

    static QuibBloom.Data.Level Wolf => Level(level => level.clearCondition.isKillWolf);

    static QuibBloom.Data.Level Hard => Level(level => level.isHardLevel);

    /// <summary>
    /// Returns the first match in list order and throws if there is none. Stars and best score are
    /// overwritten on the shared level, so the picture does not depend on earlier progress.
    /// </summary>
    static QuibBloom.Data.Level Level(Func<QuibBloom.Data.Level, bool> isWanted)
    {
        var level = LevelTool.AllLevels.First(isWanted);
        level.record.starCount = 2;
        level.record.bestScore = 12_345;
        return level;
    }

    static void Won(HeadlessHost host, QuibBloom.Data.Level level, int stars, double seconds, int score = 48_720)
    {
        BeginnerBundle.Instance.HadSeenPopup = true;
        var run = new ScoreInfo { score = score, star = stars };
        // BeatsBest is passed as true whatever the score. The default 48,720 agrees with it, being
        // above the 12,345 that Level sets.
        Show(host, "ClearPopup", new ClearPopupHandler.Param(level, run, IsFirstClear: false, BeatsBest: true), seconds);
    }

    /// <summary>
    /// Callers change levels and settings before calling this, so whatever they set has to last
    /// through StartAt.
    /// </summary>
    static void Show(HeadlessHost host, string popup, object? param = null, double seconds = 1)
    {
        host.StartAt(4);
        if (!OverTheMap.Contains(popup))
        {
            // Index 3 is level four, the one StartAt(4) has made next.
            Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(LevelTool.AllLevels[3]));
        }

        host.Run(4);
        // Clears whatever opened by itself during the four seconds, so that the requested popup
        // stands alone.
        Scene.CloseAllPopups();
        Scene.ShowPopup(popup, param);
        host.Run(seconds);
    }
}
