using Zintra.Promotion;
using static QuibBloom.ContinuePopupHandler;
using static Tests.Playing;

namespace Tests;

public class PlayFlowTests
{
    /// <summary>A shot at the far end matches nothing.</summary>
    const string Hopeless = "g b y";

    /// <summary>
    /// Checks the record right after the last shot and the display only once the ribbon is open, so
    /// the win must be booked before the celebration rather than by it.
    /// </summary>
    [Fact]
    public void TheFirstLevelIsWonByMouseBookedBeforeTheFireworksAndLeadsToTheMap() => Fresh.Run(host =>
    {
        Elsewhere.Register();
        var level = LevelTool.AllLevels[0];
        host.EnterLevel(level);
        var lives = HeartSystem.CurrentCount;
        var told = new List<string>();
        // Runs at every shot, so it shows both that the life is already taken when the first one
        // goes off and that later shots take no further life.
        Ctrl.onShoot += () => Assert.Equal(lives - 1, HeartSystem.CurrentCount);
        PlaySceneHandler.Current!.onClear += () => told.Add("clear");
        PlaySceneHandler.Current.onGameOver += info => told.Add($"{info.isClear} {info.score} {info.remainMoveCount}");

        host.PlayLevel();

        var round = Ctrl.Round;
        // The list keeps the order of the calls: onClear has to come before onGameOver, and each
        // of them once.
        Assert.Equal(["clear", $"True {round.Score} {round.MovesLeft}"], told);
        Assert.Equal((true, round.Score, round.Stars), (level.record.isClear, level.record.bestScore, level.record.starCount));
        // The life taken at the first shot is back after the win, and level 2 is unlocked.
        Assert.Equal((lives, false), (HeartSystem.CurrentCount, LevelTool.AllLevels[1].record.locked));
        host.UntilPopup("ClearRibbonPopup");
        // Once the ribbon opens, the displayed score has caught up with the booked one and the
        // displayed moves have run down to 0.
        Assert.Equal((round.Score, 0), (Ctrl.Stage.Hud.Score.Score, Ctrl.Stage.Shooter.Moves.Count));
        host.AnswerPopup("ClearPopup", ClearType.Next);
        Assert.True(Elsewhere.Reach(host, "WorldScene") is WorldSceneHandler.Param { isMove: true, showReadyPopup: true });
    });

    /// <summary>
    /// The two runs share one folder, so the second starts from what the first has stored. The
    /// first ends while the winning shot is still in the air.
    /// </summary>
    [Fact]
    public void AWindowClosedWhileTheWinningShotFliesKeepsTheWinAndTheLife()
    {
        using var folder = new TempFolder();
        // Declared outside both runs and asserted after them, so the callback may come as late as
        // the closing of the first run.
        var isToldAsWon = false;
        Fresh.Run(host =>
        {
            // Elsewhere.Register would do this too, but this test never reaches another scene and
            // so sets up the lives itself, once for each run.
            HeartSystem.Init(null);
            host.EnterLevel(LevelTool.AllLevels[5].Rebuild("r r", moves: 3));
            PlaySceneHandler.Current!.onGameOver += info => isToldAsWon = info.isClear;
            BestShot.Clicks(Ctrl).ForEach(host.Click);
            // The rules have already decided the win while the shot is still being shown. Without
            // IsBusy the test would only cover a play that had come to rest.
            Assert.True(Ctrl is { Round.IsCleared: true, IsBusy: true });
        }, folder.Path);
        Fresh.Run(host =>
        {
            HeartSystem.Init(null);
            Assert.Equal((true, HeartSystem.MaxCount), (LevelTool.AllLevels[5].record.isClear, HeartSystem.CurrentCount));
        }, folder.Path);
        Assert.True(isToldAsWon);
    }

    /// <summary>
    /// Level 10 closes its episode and level 11 opens the next, so one win has to mark the first
    /// pack as cleared and unlock the second.
    /// </summary>
    [Fact]
    public void TheLastLevelOfAnEpisodeClosesItAndAWorseReplayKeepsTheBest() => Fresh.Run(host =>
    {
        Elsewhere.Register();
        var level = LevelTool.AllLevels[9].Rebuild("r r", moves: 9);
        LevelTool.SetClearedUntil(level);
        host.EnterLevel(level);
        host.PlayLevel();
        var best = level.record.bestScore;
        Assert.True(level.isRewardAnimation && level.Pack!.record.isClear);
        Assert.False(LevelTool.AllLevels[10].Pack!.record.locked);

        // The replay takes its moves from this same level object: it starts with 1 instead of 9,
        // so a win with its only shot has none left over.
        level.clearCondition.moveCount = 1;
        host.AnswerPopup("ClearPopup", ClearType.Replay);
        // The replay starts anew after the popup, and PlayLevel can only shoot once that play is
        // idle.
        host.Until(() => Ctrl.IsIdle);
        host.PlayLevel();
        host.AnswerPopup("ClearPopup", ClearType.Close);

        Assert.Equal(best, level.record.bestScore);
        // Closing the popup leads to the map with both flags off, whereas Next in the first test
        // sets both.
        Assert.True(Elsewhere.Reach(host, "WorldScene") is WorldSceneHandler.Param { isMove: false, showReadyPopup: false });
    });

    /// <summary>
    /// An old best of 0 means there was no earlier score, so nothing was beaten and no stamp
    /// appears. A best of 1 is beaten by the win, and 1,000,000 is out of its reach.
    /// </summary>
    [Theory]
    [InlineData(0, false)]
    [InlineData(1, true)]
    [InlineData(1_000_000, false)]
    public void OnlyAScoreThatBeatsAnOlderOneIsANewBest(int best, bool isNewBest) => Fresh.Run(host =>
    {
        var level = LevelTool.AllLevels[5].Rebuild("r r", moves: 3);
        level.record.bestScore = best;
        host.EnterLevel(level);
        host.PlayLevel();
        host.UntilPopup("ClearPopup");
        // The stamp comes some time after the popup has opened, so the rows that expect none must
        // wait as well, or they would pass too early.
        host.Run(2);

        Assert.Equal(isNewBest, Screen.Shows("best!"));
    });

    [Fact]
    public void ALostLevelCountsWhatWasMissingFromTheOfferToTheEnd() => Fresh.Run(host =>
    {
        // Three V stand in the row and there are two moves, so both shots are needed before the
        // offer comes, and two V are still missing then.
        var level = LevelTool.AllLevels[5].Rebuild("V . g . V . . . . . V", moves: 2);
        level.clearCondition.isGetCarrot = true;
        host.EnterLevel(level);
        host.ShootAt(1, 0);
        host.ShootAt(8, 0);

        host.UntilPopup("ContinuePopup");
        Assert.Equal("2", Missing());
        host.AnswerPopup("ContinuePopup", RESULT.STOP);
        host.UntilPopup("FailPopup");
        Assert.Equal("2", Missing());

        // Reads whichever popup is on top, so the same check serves the offer and the fail popup.
        // Single fails if the popup shows no such part or more than one.
        static string Missing() => Scene.currentPopup!.GetAll<StillMissing>().Single().GetAll<Label>().First().Text;
    });

    /// <summary>
    /// Each offer notes its kind and whether its video is disabled. In level 6 the kind stays at
    /// TRY_1 after the first offer, while in level 23 it climbs to TRY_3_OR_MORE and stays there.
    /// </summary>
    [Theory]
    [InlineData(6, "TRY_FIRST False, TRY_1 True, TRY_1 True, TRY_1 True")]
    [InlineData(23, "TRY_FIRST False, TRY_2 False, TRY_3_OR_MORE False, TRY_3_OR_MORE False")]
    public void ContinuesAddMovesAndGrowDearer(int number, string offers) => Fresh.Run(host =>
    {
        var asked = new List<Param>();
        Templates.Register("ContinuePopup", () => new Listener(param => asked.Add((Param)param)).Object);
        host.EnterLevel(LevelTool.AllLevels[number - 1].Rebuild(Hopeless, moves: 1));
        var gained = new List<int>();
        PlaySceneHandler.Current!.onGetMoveCount += gained.Add;

        foreach (var answer in new[] { RESULT.ADD_FIVE_MOVE, RESULT.ADD_THREE_MOVE, RESULT.ADD_FIVE_MOVE, RESULT.ADD_FIVE_MOVE })
        {
            // Brings the play back to a single move, so that the next shot calls up the offer
            // again. After a gain of 5 this adds 1 - 5 = -4, and in the first round it adds 0.
            Ctrl.AddMove(1 - Ctrl.Round.MovesLeft);
            // Missed shots stay on the board, so the target moves along to 10, 8, 6 and then 4,
            // with a free cell between one shot and the next.
            host.ShootAt(10 - 2 * gained.Count, 0);
            host.AnswerPopup("ContinuePopup", answer);
            // The shot used up the only move, so what is left now is exactly what the answer gave.
            Assert.Equal(gained[^1], Ctrl.Round.MovesLeft);
        }

        Assert.Equal([5, 3, 5, 5], gained);
        Assert.Equal(offers, string.Join(", ", asked.Select(param => $"{param.tryKind} {param.disableVideo}")));
    });

    /// <summary>
    /// Gives up in level 6 and retries from the fail popup. The result is noted from the first
    /// play, while Ctrl is read once the retry is idle.
    /// </summary>
    [Fact]
    public void GivingUpLosesTheLifeAndARetryPlaysTheSameLevelThoughTheCurrentOneHasMoved() => Fresh.Run(host =>
    {
        Elsewhere.Register();
        var level = LevelTool.AllLevels[5].Rebuild(Hopeless + " / M", moves: 1);
        host.EnterLevel(level);
        var lives = HeartSystem.CurrentCount;
        Statistic.PlayStats.ClearInfo? info = null;
        PlaySceneHandler.Current!.onGameOver += given => info = given;
        host.ShootAt(10, 0);
        // Points the current level at number 9 in the middle of the play. A retry that asked
        // Director for its level would open the wrong one.
        Director.SetCurrentLevel(LevelTool.AllLevels[8]);

        host.AnswerPopup("ContinuePopup", RESULT.STOP);
        host.AnswerPopup("FailPopup", FailPopupHandler.Result.GUIDE_FREEBOOSTER);
        host.Until(() => Ctrl.IsIdle);

        Assert.True(info is
        {
            // The four normal bubbles are the three of the board and the missed shot that stuck
            // beside them. The M counts as the one blocker.
            isClear: false, remainNormalBubbleCount: 4, remainBlockerCount: 1, remainLineCount: 1,
            remainMissionCount: 4
        });
        // One life is gone, and it stays lost although the retry has begun, since a life is only
        // taken again at the first shot.
        Assert.Equal((lives - 1, true, 1),
            (HeartSystem.CurrentCount, level.record.everLoseHeart, FreeBooster.Instance.FailCountInStreak));
        // The answer GUIDE_FREEBOOSTER, unlike RETRY, has to bring the superguide into the new
        // play.
        Assert.Equal((level, true), (Ctrl.Level, Ctrl.HasSuperguide));
    });

    /// <summary>
    /// Follows the kind of offer through a purchase: TRY_FIRST, then TRY_2 after a continue, then
    /// TRY_1 once the bundle is bought.
    /// </summary>
    [Fact]
    public void ABundleBoughtOnGivingUpBringsTheOfferBackAtItsFirstPrice() => Fresh.Run(host =>
    {
        var asked = new List<TryKind>();
        Templates.Register("ContinuePopup", () => new Listener(param => asked.Add(((Param)param).tryKind)).Object);
        LevelTool.SetClearedUntil(LevelTool.AllLevels[32]);
        host.EnterLevel(LevelTool.AllLevels[32].Rebuild(Hopeless, moves: 1));
        host.ShootAt(10, 0);
        host.AnswerPopup("ContinuePopup", RESULT.ADD_THREE_MOVE);
        // The answer added three moves to none, so taking two away leaves one, and the next shot
        // brings the second offer.
        Ctrl.AddMove(-2);
        host.ShootAt(8, 0);

        host.AnswerPopup("ContinuePopup", RESULT.STOP);
        // Stopping at the offer opens the bundle before the play is lost, and buying it returns to
        // the offer instead of to the fail popup.
        host.AnswerPopup("BundlePopup", BundlePopupHandler.Result.BUY);
        host.UntilPopup("ContinuePopup");

        Assert.Equal([TryKind.TRY_FIRST, TryKind.TRY_2, TryKind.TRY_1], asked);
        Assert.True(DontGiveUp.Instance.IsSecondBundleTiming);
    });

    /// <summary>
    /// Builds the run and its log directly, without entering a scene, because the log is made from
    /// the run alone.
    /// </summary>
    [Fact]
    public void TheLogNamesTheStageAndRoundsTheNarrownessToEven() => Fresh.Run(host =>
    {
        var level = LevelTool.AllLevels[11].Rebuild(Hopeless, moves: 3);
        level.author = "Ann Lee";
        var run = new PlayRun(new PlaySceneHandler.Param(level)) { Continues = 1 };
        run.Round.AddMoves(4);

        // Index 11 is written as level 12, within the pack numbered 001, and the space in the
        // author's name is dropped.
        Assert.Equal("000_NORMAL/001_Episode2/12@AnnLee", new PlayLog(run).StageName);
        // The tolerance is finer than the step of 0.01, so a neighbour such as 0.87 fails, and so
        // does an unrounded 0.885.
        Assert.Equal(0.88, new PlayLog(run).Narrowness, 0.001);
    });

    [Fact]
    public void HatsGoOnPlainBubblesAndCountWhenThosePopOrFall() => Fresh.Run(host =>
    {
        host.EnterLevel(LevelTool.AllLevels[5].Rebuild("g M . r r / . . . . y", moves: 9));
        // Minimum and maximum are both 9, more than the four coloured bubbles on the board, so
        // each of those gets a hat whatever the percentage says.
        var season = new SeasonPassInfo { missionBubblePercent = 0.1f, minMissionBubbleCount = 9, maxMissionBubbleCount = 9 };
        ChristmasHats.HandOut(Ctrl.Stage.Board, season);

        host.ShootAt(3, 1);

        // The two threes are made up differently: hats come from the two reds and the yellow that
        // falls with them, while the pops are the two reds and the shot, which wore no hat.
        Assert.Equal((3, 3), (PuzzleCtrl.GotChristmasHatCount, Ctrl.GotPopBubbleCount));
    });

    [Fact]
    public void ARetryWithoutALifeOffersOneAndElseLeadsToTheMap() => Fresh.Run(host =>
    {
        Elsewhere.Register();
        Templates.Register("HeartPopup", () => new Listener(_ => { }).Object);
        // With a single life, giving up leaves none, so the retry cannot start and has to open
        // HeartPopup instead.
        HeartSystem.CurrentCount = 1;
        host.EnterLevel(LevelTool.AllLevels[5].Rebuild(Hopeless, moves: 1));
        host.ShootAt(10, 0);

        host.AnswerPopup("ContinuePopup", RESULT.STOP);
        host.AnswerPopup("FailPopup", FailPopupHandler.Result.RETRY);
        // A null answer stands for closing the popup without getting a life, which must lead to
        // the map and not back into the level.
        host.AnswerPopup("HeartPopup", null);

        Elsewhere.Reach(host, "WorldScene");
    });

    /// <summary>
    /// Each row gives the steps played and the loss that the exit question must name, or null if
    /// the play is left unasked. Choosing fire costs nothing until it is shot, while the superguide
    /// counts as used at once. With unlimited lives a shot alone puts nothing at stake.
    /// </summary>
    [Theory]
    [InlineData(false, null)]
    [InlineData(false, "a life", "shoot")]
    [InlineData(false, "a life, and the 35 coins and the booster you spent", "superguide", "shoot", "more5Bubbles")]
    [InlineData(true, null, "shoot")]
    [InlineData(true, null, "fire")]
    [InlineData(true, "the booster you used", "superguide")]
    [InlineData(true, "the 2 boosters you used", "superguide", "fire", "shoot")]
    [InlineData(true, "the 35 coins you spent", "more5Bubbles")]
    [InlineData(true, "the 70 coins you spent", "more5Bubbles", "continue")]
    public void LeavingAsksOnlyWhenALifeOrSomethingPaidIsAtStake(bool isUnlimited, string? loss, params string[] steps) =>
        Fresh.Run(host =>
        {
            Elsewhere.Register();
            // One of each booster is owned, so choosing it spends the booster and not coins, which
            // would change the wording of the loss.
            Array.ForEach([ItemId.SuperGuide, ItemId.Fire], booster => Wallet.Gain(booster, 1));
            if (isUnlimited)
            {
                HeartSystem.AddInfiniteMinutes(30);
            }

            var level = LevelTool.AllLevels[22].Rebuild(Hopeless, moves: 5);
            level.boardCondition.item = [(int)BubbleItems.Superguide, (int)BubbleItems.Fire];
            host.EnterLevel(level);
            foreach (var step in steps)
            {
                switch (step)
                {
                    case "shoot":
                        host.ShootAt(10, 0);
                        break;
                    case "continue":
                        // Opens the offer by hand, as the moves have not run out. Accepting it
                        // costs another 35 coins, which makes 70 with the extra bubbles bought
                        // before.
                        var offer = new OpenPopup(host, "ContinuePopup", new Param { tryKind = TryKind.TRY_1 });
                        host.Click("Play on");
                        offer.Result();
                        break;
                    case "more5Bubbles":
                        host.Click(step);
                        host.Click("BuyItem");
                        break;
                    default:
                        host.Click(step);
                        break;
                }

                // The next step has to meet a scene without popups and a shooter at rest, or its
                // click could land on something else or be put off.
                host.Until(() => Scene.IsSettled && Scene.currentPopup == null && Ctrl.IsIdle);
            }

            host.Escape();
            if (loss != null)
            {
                host.UntilPopup("ExitPopup");
                Assert.True(Screen.Shows($"If you leave now, you lose {loss}."));
                // Stays first and then asks again, so that the first question is shown neither to
                // end the play nor to use up the warning.
                host.Click("Stay");
                host.Until(() => Scene.IsSettled);
                Scene.SendMessage<PlaySceneHandler>("OnClickExit");
                host.AnswerPopup("ExitPopup", ExitPopupHandler.EXIT_RESULT.QUIT);
            }

            Elsewhere.Reach(host, "WorldScene");
            // The wording decides what is expected: only a loss that mentions a life may mark the
            // record and lower the count.
            var losesLife = loss?.Contains("a life") == true;
            Assert.Equal((losesLife, losesLife), (level.record.everLoseHeart, HeartSystem.CurrentCount < HeartSystem.MaxCount));
        });

    /// <summary>
    /// In the steps, "X" closes the window at once and "X?" must be refused with a question.
    /// Closing goes through before the first shot, after a win, and when the exit question is
    /// already open.
    /// </summary>
    [Theory]
    [InlineData("X")]
    [InlineData("miss", "X?", "Stay", "X?", "Leave")]
    [InlineData("miss", "Menu", "X?", "X")]
    [InlineData("miss", "Escape", "X")]
    [InlineData("shoot", "X?", "Leave")]
    [InlineData("miss", "shoot", "X?", "Stay", "Close", "X?", "Leave")]
    [InlineData("win", "X")]
    public void ClosingTheWindowAsksBeforeItTakesALife(params string[] steps) => Fresh.Run(host =>
    {
        host.StartAt(24);
        host.EnterLevel(LevelTool.AllLevels[22].Rebuild(steps[0] == "win" ? "r r" : Hopeless, moves: 2));
        foreach (var step in steps)
        {
            // Checked before every step, so only the last one may end the game, and an earlier
            // step that did would be caught by the next.
            Assert.False(Application.IsQuitRequested);
            switch (step)
            {
                case "miss":
                    host.ShootAt(10, 0);
                    host.Run(1);
                    break;
                case "shoot":
                    // Clicks without waiting for the outcome, so the following step meets the shot
                    // in flight. After a miss this is also the last of the two moves.
                    host.Click(Ctrl.PointAt(0.5f));
                    break;
                case "win":
                    BestShot.Clicks(Ctrl).ForEach(host.Click);
                    break;
                case "Escape":
                    host.Escape();
                    host.UntilPopup("ExitPopup");
                    break;
                case "X?":
                    // False means that the window stays open. The exit question follows later,
                    // since a flying shot has to settle first.
                    Assert.False(host.CloseWindow());
                    host.UntilPopup("ExitPopup");
                    host.Run(1);
                    break;
                case "X":
                    Assert.True(host.CloseWindow());
                    break;
                default:
                    host.Click(step);
                    host.Run(1);
                    break;
            }
        }

        Assert.True(Application.IsQuitRequested);
    });

    /// <summary>
    /// Puts something on top of the level and then closes the window: the question must still
    /// appear and its buttons must still take a click.
    /// </summary>
    [Theory]
    [InlineData("a store's question")]
    [InlineData("a video")]
    [InlineData("a lock")]
    [InlineData("a payment")]
    public void ClosingTheWindowAsksInFullViewWhateverLiesOverTheLevel(string what) => Fresh.Run(host =>
    {
        host.StartAt(24);
        host.EnterLevel(LevelTool.AllLevels[22].Rebuild(Hopeless, moves: 5));
        // The shot puts a life at stake. The payment row goes without it, so there the purchase
        // alone must be reason enough to ask.
        if (what != "a payment")
        {
            host.ShootAt(10, 0);
        }

        switch (what)
        {
            case "a payment":
                host.Click("more5Bubbles");
                host.Click("BuyItem");
                break;
            case "a store's question":
                NativeInterface.ShowAlert("Test store", "Buy it?", "Buy", "Cancel", _ => { });
                break;
            case "a video":
                RewardVideoAd.ShowVideo("ContinuePopup", _ => { });
                // The video's dialog does not open at once, and the window must not be closed
                // before it covers the level.
                host.Until(() => SystemDialog.IsAnyOpen);
                break;
            default:
                ScreenLock.Lock("Please wait");
                break;
        }

        // The first question is answered with Stay, the second with Leave, so whatever lies on top
        // must not spoil the question the second time either.
        foreach (var answer in new[] { "Stay", "Leave" })
        {
            host.Run(1);
            // The quit flag is read first: were it set already, the condition would be true and
            // fail before the window is asked to close.
            Assert.False(Application.IsQuitRequested || host.CloseWindow());
            host.Run(1);
            host.Click(answer);
        }

        host.Until(() => Application.IsQuitRequested);
    });

    [Fact]
    public void TheLastMoveIsNotCalledMoves() => Fresh.Run(host =>
    {
        // Two moves are left before the shot and one after it, which is where the label has to
        // change to the singular.
        host.EnterLevel(LevelTool.AllLevels[5].Rebuild(Hopeless, moves: 2));
        Assert.Contains("moves", Screen.Texts);
        host.ShootAt(10, 0);
        Assert.Contains("move", Screen.Texts);
    });

    /// <summary>
    /// With 11 moves, one shot leaves ten, which opens the ribbon. Each row then does something
    /// that must replace the ribbon instead of waiting for it to go.
    /// </summary>
    [Theory]
    [InlineData("Menu", "MenuPopup")]
    [InlineData("Escape", "ExitPopup")]
    [InlineData("rainbow", "ItemStorePopup")]
    [InlineData("a win", "ClearRibbonPopup")]
    public void TheRibbonThatCountsTheMovesHoldsNothingUp(string button, string popup) => Fresh.Run(host =>
    {
        host.StartAt(24);
        host.EnterLevel(LevelTool.AllLevels[22].Rebuild(Hopeless, moves: 11));
        PlaySceneHandler.Current!.SetItems(all: true);
        host.ShootAt(10, 0);
        host.Until(() => Scene.IsPopupOpen("MoveLeftRibbonPopup") && Scene.IsSettled, seconds: 1);
        if (button == "Escape")
        {
            host.Escape();
        }
        else if (button == "a win")
        {
            // Reports a win straight to the handler, so the board need not be cleared and the
            // ribbon is still open at that moment.
            PlaySceneHandler.Current.OnClear(new ScoreInfo { star = 1 });
        }
        else
        {
            host.Click(button);
        }

        // The ribbon would stay for about 1.6 seconds, so a limit of 0.3 proves that the new popup
        // did not wait for it.
        host.Until(() => Scene.currentPopup?.Name == popup, seconds: 0.3);
        // The ribbon has to be gone, not merely covered by the new popup.
        Assert.Single(Scene.OpenPopups);
    });

    /// <summary>
    /// The press is neither lost nor answered during the flight: its popup opens when the shot has
    /// settled. Nine moves keep the ribbon for ten out of the way.
    /// </summary>
    [Theory]
    [InlineData("Menu", "MenuPopup")]
    [InlineData("Escape", "ExitPopup")]
    [InlineData("rainbow", "ItemStorePopup")]
    public void AButtonPressedDuringAShotAnswersOnceThatHasSettled(string button, string popup) => Fresh.Run(host =>
    {
        host.StartAt(24);
        host.EnterLevel(LevelTool.AllLevels[22].Rebuild(Hopeless, moves: 9));
        PlaySceneHandler.Current!.SetItems(all: true);
        host.Click(Ctrl.PointAt(0.5f));
        Assert.True(Ctrl.IsBusy);
        if (button == "Escape")
        {
            host.Escape();
        }
        else
        {
            host.Click(button);
        }

        host.Until(() => Scene.currentPopup?.Name == popup, seconds: 3);
        Assert.True(Ctrl.IsIdle);
    });

    /// <summary>
    /// Covers two ways in which the open question could clash with the play: an aim that is still
    /// held, and a win reported while the player is being asked.
    /// </summary>
    [Fact]
    public void TheExitQuestionCancelsAHeldAimAndCannotEndAPlayAgain() => Fresh.Run(host =>
    {
        Elsewhere.Register();
        var level = LevelTool.AllLevels[5].Rebuild(Hopeless, moves: 9);
        host.EnterLevel(level);
        host.ShootAt(10, 0);
        var ends = 0;
        PlaySceneHandler.Current!.onGameOver += _ => ends++;

        host.Press(Ctrl.PointAt(0.5f));
        host.Escape();
        // Letting go after Escape must not shoot, so the count below stays at the one shot made
        // before.
        host.Release(Ctrl.PointAt(0.5f));
        host.UntilPopup("ExitPopup");
        Assert.Equal(1, Ctrl.Round.ShotCount);

        // This ends the play as won. Quitting afterwards must neither report a second end nor take
        // the life.
        PlaySceneHandler.Current.OnClear(new ScoreInfo { star = 1 });
        host.AnswerPopup("ExitPopup", ExitPopupHandler.EXIT_RESULT.QUIT);
        Assert.Equal((1, false), (ends, level.record.everLoseHeart));
    });

    [Fact]
    public void OnlyALifeThatCanStillBeLostIsWarnedOf() => Fresh.Run(host =>
    {
        host.StartAt(40);
        host.EnterLevel(LevelTool.AllLevels[3].Rebuild(Hopeless, moves: 2));
        host.ShootAt(10, 0);
        host.Escape();
        host.UntilPopup("ExitPopup");
        // Escape came after the first shot, so a life is at stake, and the text has to change
        // while the popup stays open.
        FillLivesUnder("If you leave now, you lose a life.", "If you leave now, you lose your progress.");

        host.Click("Stay");
        // Takes back the life that the helper added, so the second popup starts from the same
        // count as the first.
        HeartSystem.CurrentCount--;
        host.Until(() => Scene.IsSettled && Ctrl.IsIdle);
        host.Click(Ctrl.PointAt(0.5f));
        host.UntilPopup("ContinuePopup");
        host.Click("Close");
        FillLivesUnder("You will lose a life\nif you give up now!", "You will lose your progress\nin this level!");

        // Adds one life under an open popup and expects its words to follow without the popup
        // being opened again.
        static void FillLivesUnder(string before, string after)
        {
            Assert.True(Screen.Shows(before));
            HeartSystem.CurrentCount++;
            Assert.True(Screen.Shows(after));
        }
    });

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheMovesVideoIsOnlyForThoseWhoNeverSpentACoin(bool hasSpent) => Fresh.Run(host =>
    {
        host.StartAt(40);
        ScriptedVideo.Use(Video.Result.COMPLETE_SHOW);
        // Set before the level is entered, because the buttons are looked at soon after the start.
        // The five extra bubbles are offered either way.
        CommonTool.HasUsedCoin = hasSpent;
        host.EnterLevel(LevelTool.AllLevels[3].Rebuild(Hopeless, moves: 2));
        host.Run(1);

        Assert.Equal((true, !hasSpent), (Ctrl.Stage.Boosters.MoreFive.Active, Ctrl.Stage.Boosters.MoreThree.Active));
    });

    /// <summary>
    /// A second click 0.3 seconds after the first is swallowed, while one after 0.6 seconds shoots.
    /// The shot made before the popup is part of both counts.
    /// </summary>
    [Theory]
    [InlineData(0.3, 1)]
    [InlineData(0.6, 2)]
    public void ADoubleClickOnAPopupDoesNotShootThroughIt(double pause, int shots) => Fresh.Run(host =>
    {
        host.StartAt(4);
        host.EnterLevel(LevelTool.AllLevels[3].Rebuild(Hopeless, moves: 5));
        host.ShootAt(10, 0);
        host.Escape();
        host.UntilPopup("ExitPopup");
        // The place is noted while the button exists, since the second click goes to the same spot
        // after the popup has gone.
        var stay = Screen.Tappable("Stay")!.WorldBounds.Center;

        host.Click(stay);
        host.Run(pause);
        // The popup is closed after either pause, so it cannot be what stops the second click.
        Assert.Null(Scene.currentPopup);
        host.Click(stay);

        Assert.Equal(shots, Ctrl.Round.ShotCount);
    });

    [Fact]
    public void AFailedEventLevelReturnsToTheChallengeWithoutTheFailPopup() => Fresh.Run(host =>
    {
        Elsewhere.Register();
        host.EnterLevel(DataContainer<Data.Root>.Data.eventPacks[0].levels[0].Rebuild(Hopeless, moves: 1));
        host.ShootAt(10, 0);
        Assert.True(SeasonChallenge.OnPlay);

        // Stopping is the last answer given: a fail popup would be left waiting here, and the
        // challenge scene would not be reached.
        host.AnswerPopup("ContinuePopup", RESULT.STOP);

        var param = (SeasonChallengeSceneHandler.Param)Elsewhere.Reach(host, "SeasonChallengeScene")!;
        Assert.Equal((SeasonChallengeSceneHandler.ClearState.Fail, false), (param.state, SeasonChallenge.OnPlay));
    });

    [Fact]
    public void TheSolverPlaysTheEditorsLevelWithMoreMovesAndLeavesNoTrace() => Fresh.Run(host =>
    {
        Elsewhere.Register();
        var level = LevelTool.AllLevels[22];
        var told = 0;
        host.EnterLevel(new PlaySceneHandler.Param(level) { isEdit = true, runSolver = true, addMoveCount = 89 });
        PlaySceneHandler.Current!.onGameOver += _ => told++;
        // Kept in a local because the play is left after the win, while the round is still asked
        // whether it is cleared.
        var round = Ctrl.Round;
        // The solver gets three times the level's own moves, not that count plus 89, and plays
        // without a gauge.
        Assert.Equal((3 * level.clearCondition.moveCount, false, true),
            (round.MovesLeft, round.HasGauge, PuzzleCtrl.isSolverRunning));

        host.Until(() => round.IsCleared, seconds: 200);
        Elsewhere.Reach(host, "EditScene");

        // No end is reported, no win is recorded and no life is missing, although the level was
        // played through and cleared.
        Assert.Equal((0, false, HeartSystem.MaxCount), (told, level.record.isClear, HeartSystem.CurrentCount));
    });

    [Fact]
    public void ABrokenLevelIsNamedAndLeft() => Fresh.Run(host =>
    {
        Elsewhere.Register();
        // Changes the scene directly, since this level is refused and never gets to a play that
        // could be aimed.
        Scene.ChangeTo("PlayScene", new PlaySceneHandler.Param(LevelTool.AllLevels[5].Rebuild("X", moves: 1)));

        Elsewhere.Reach(host, "WorldScene");
        // Exactly one error has to be reported, and it names the level by its number, 6, not by
        // its index, 5.
        Assert.Contains("Level 6 of Episode1 cannot be played: the wolf", Assert.Single(host.TakeErrors()));
    });

    /// <summary>
    /// Takes the place of a real popup and hands its parameter to the test. It closes only when the
    /// test answers it.
    /// </summary>
    sealed class Listener(Action<object> entered) : Popup
    {
        public override void OnEnterPopup(object param) => entered(param);
    }
}
