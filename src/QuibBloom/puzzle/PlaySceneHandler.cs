/*
 * Sets up one play of a level, routes what ends it and announces its events. OnEnterScene checks
 * the parameter and the board, then prepares statistics, cell sizes and music, begins the puzzle
 * and builds the PlayFlow. Exits, clears, failures and closing requests go through Running, which
 * is null unless a play is going on, so late calls have no effect. OnLeaveScene closes what still
 * runs and drops the flow.
 */
namespace QuibBloom;

/// <summary>The scene in which a level is played: the one that its parameter brings.</summary>
[Template(SceneName)]
public sealed class PlaySceneHandler : Component, IGameScene
{
    public const string SceneName = "PlayScene";

    const int SolverStartMoves = 100;

    readonly Backdrop curtain = new() { Dim = Color.Clear, Blurs = false, Order = 1, Active = false };
    /// <summary>
    /// Null until OnEnterScene has built it and again after OnLeaveScene. It stays set once the run
    /// has ended, so use Running for anything that only a live play may do.
    /// </summary>
    PlayFlow? flow;

    public enum MoreBubbleType
    {
        Three,
        Five,
    }

    public event Action<Data.Level>? onStartLevel;
    public event Action<Statistic.PlayStats.ClearInfo>? onGameOver;
    public event Action? onClear;
    public event Action? onBuyMove10;

    /// <summary>True for a video, false for coins.</summary>
    public event Action<bool>? onContinue;

    public event Action<int>? onGetMoveCount;
    public event Action<MoreBubbleType>? onEarnMoreBubble;

    /// <summary>The handler while the play scene is the current one.</summary>
    public static PlaySceneHandler? Current => Scene.currentScene?.Get<PlaySceneHandler>();

    public PuzzleCtrl puzzleCtrl { get; } = new();

    /// <summary>
    /// The invisible curtain's Active state is the only record, so there is no second flag to keep
    /// in step.
    /// </summary>
    public bool EnableTouch
    {
        get => !curtain.Active;
        set => curtain.Active = !value;
    }

    PlayFlow? Running => flow is { Run.HasEnded: false } ? flow : null;

    public void OnEnterScene(object param)
    {
        if (param is not Param given)
        {
            throw new ArgumentException($"The play scene needs its own parameter, not a {param.GetType().Name}.", nameof(param));
        }

        Director.SetCurrentLevel(given.level);
        var run = StartRun(given);
        // The board has a fault. Leaving before statistics, puzzle and flow are set up means that
        // nothing has to be undone; a play-test goes back to the editor, any other play to the
        // world.
        if (run == null)
        {
            Scene.ChangeTo(given.isEdit ? EditSceneHandler.SceneName : WorldSceneHandler.SceneName,
                given.isEdit ? null : new WorldSceneHandler.Param());
            return;
        }

        // A play-test is not to be counted, so it drops the play statistics instead of starting
        // them.
        if (run.IsEdit)
        {
            Statistic.Instance.DisposePlayStats(this, puzzleCtrl);
        }
        else
        {
            Statistic.Instance.InitPlayStats(this, puzzleCtrl);
        }

        // The cell width comes from the screen's width and the row height from the cell width, so
        // the order matters.
        Coordinate.sizeX = QuibBannerAnchor.GetScreenSize().X / Coordinate.width;
        Coordinate.sizeY = Coordinate.sizeX * Coordinate.RowPitch;
        EnableTouch = true;
        Director.bgmName = run.Music;
        Director.BGMSetting();
        puzzleCtrl.Begin(run);
        // Has to be assigned before SetChristmasHat, which reads the flow and hands out nothing
        // while it is null.
        flow = new PlayFlow(this, run);
        SetChristmasHat();
        puzzleCtrl.Stage.Components.Add(flow);
    }

    public void OnLeaveScene()
    {
        // A developer's tool may leave in the middle of a play.
        Running?.End.Close();
        // Build added this log, so it is there to be found.
        Object.Get<DailyQuestCustomLog>()!.SaveLog();
        puzzleCtrl.End();
        flow = null;
    }

    /// <summary>Ends the running level as cleared.</summary>
    public void OnClear(ScoreInfo scoreInfo) => Running?.End.Clear(scoreInfo);

    public void OnClickExit() => Running?.End.Exit();

    public void OnEscape()
    {
        if (EnableTouch)
        {
            // The exit waits until the puzzle is idle. OnClickExit looks up Running only then, so
            // a run that has ended meanwhile is not exited.
            puzzleCtrl.WhenIdle(OnClickExit);
        }
    }

    /// <summary>With <paramref name="all"/>, every booster; else those that the level lists.</summary>
    public void SetItems(bool all) => flow?.Boosters.LayOut(all);

    public void SetChristmasHat()
    {
        // A missing flow fails the first pattern as an event run does, so calling this outside a
        // play is harmless.
        if (flow is { Run.IsEvent: false } && SeasonPass.IsGoing() && SeasonPass.IsChristmas && SeasonPass.HasShownUnlockPopup)
        {
            ChristmasHats.HandOut(puzzleCtrl.Stage.Board, SeasonPass.Christmas!);
        }
    }

    /// <summary>
    /// Works in cheat mode only, and takes the same way as a real clear. LevelClear comes through
    /// here too and obeys the same check.
    /// </summary>
    public void OnClickClear(int starCount)
    {
        if (Profile.IsEnableCheat)
        {
            OnClear(new ScoreInfo { star = starCount });
        }
    }

    public void LevelClear() => OnClickClear(LevelTool.MaxStars);

    public void OnClickFail()
    {
        if (Profile.IsEnableCheat)
        {
            Running?.End.Fail();
        }
    }

    public void SetContinueCheat() => OutOfMoves.RepeatsFirst = true;

    /// <summary>
    /// The start count is given twice: startMoveCount is always the fixed 100, while
    /// InitialMoveCount is this run's own, or 0 without a flow. Both moveCount and UsedMoveCount
    /// are the shots fired, and the remaining mission is the number of coloured bubbles still on
    /// the board.
    /// </summary>
    public CustomSolverResult CreateCustomSolverResult(bool isCleared) => new()
    {
        levelIndex = SolverManager.Instance.CurrentLevelIndex,
        isCleared = isCleared,
        tryCount = SolverManager.Instance.CurrentPlayCount,
        moveCount = puzzleCtrl.Round.ShotCount,
        remainMoveCount = puzzleCtrl.Round.MovesLeft,
        startMoveCount = SolverStartMoves,
        remainMissionCount = puzzleCtrl.Round.Board.Count(type => type.HasColor()),
        originMissionCount = puzzleCtrl.Round.MissionTotal,
        LevelIndex = SolverManager.Instance.CurrentLevelIndex,
        EndResult = $"{(isCleared ? Match3GameEndReason.WIN : Match3GameEndReason.MOVE)}",
        InitialMoveCount = flow?.Run.StartMoves ?? 0,
        UsedMoveCount = puzzleCtrl.Round.ShotCount,
    };

    /// <summary>
    /// C# lets only the declaring class raise an event, so the rest of the game announces through
    /// these Raise methods.
    /// </summary>
    internal void RaiseStart(Data.Level level) => EngineLog.Guard(onStartLevel, level);

    internal void RaiseGameOver(Statistic.PlayStats.ClearInfo info) => EngineLog.Guard(onGameOver, info);

    internal void RaiseClear() => EngineLog.Guard(onClear);

    internal void RaiseMoreBubbles(MoreBubbleType type) => EngineLog.Guard(onEarnMoreBubble, type);

    internal void RaisePackBought() => EngineLog.Guard(onBuyMove10);

    /// <summary>
    /// Listeners hear of the continue before they hear how many moves it brought.
    /// </summary>
    internal void RaiseContinue(bool byVideo, int moves)
    {
        EngineLog.Guard(onContinue, byVideo);
        EngineLog.Guard(onGetMoveCount, moves);
    }

    protected override void Build()
    {
        Object.Components.Add(puzzleCtrl);
        Object.Components.Add(new DailyQuestCustomLog(this));
        Object.Add(curtain);
    }

    /// <summary>
    /// Each subscription needs its counterpart in OnDisable; otherwise Application would hold on to
    /// this handler and go on calling it.
    /// </summary>
    protected override void OnEnable()
    {
        Application.Closing += AskBeforeClosing;
        Application.PauseChanged += LogPause;
        Application.Quitting += LogQuit;
    }

    protected override void OnDisable()
    {
        Application.Closing -= AskBeforeClosing;
        Application.PauseChanged -= LogPause;
        Application.Quitting -= LogQuit;
    }

    /// <summary>
    /// Null means that the board has a fault, which is logged. Level numbers count from 0, so num 0
    /// is logged as level 1.
    /// </summary>
    static PlayRun? StartRun(Param param)
    {
        var level = param.level;
        if (BoardLayout.FindFault(level.bubbles) is not { } fault)
        {
            return new PlayRun(param);
        }

        Debugger.Error($"Level {level.num + 1} of {LevelTool.GetPack(level).name} cannot be played: {fault}.");
        return null;
    }

    /// <summary>
    /// Without a running play the left side is null, and comparing it with true gives false.
    /// </summary>
    bool AskBeforeClosing() => Running?.End.AskBeforeClosing() == true;

    void LogPause(bool isPaused)
    {
        // Only the pause is logged, not the return, and only while a play is running.
        if (isPaused)
        {
            Running?.End.Log.Pause();
        }
    }

    void LogQuit()
    {
        // A win whose last bubble is still on its way is no level that was left.
        if (Running is { Run.Won: not null } won)
        {
            won.End.Close();
        }

        // Uses flow, not Running, so the quit also reaches the log of a run that has ended, such
        // as the win closed just above.
        flow?.End.Log.Quit();
    }

    /// <summary>How the level is to be played.</summary>
    public sealed class Param(Data.Level level)
    {
        public readonly Data.Level level = level;

        /// <summary>The editor's play-test: nothing is staked, recorded or counted.</summary>
        public bool isEdit;

        /// <summary>Uses of one booster that cost nothing in this play.</summary>
        public (string? itemId, int count) freeBoosterReward;

        public bool enableGuideFreeBooster;

        /// <summary>For the automatic player: each full 30 give the level's moves once more.</summary>
        public int addMoveCount;

        /// <summary>Every booster is free.</summary>
        public bool freeBooster;

        public bool runSolver;
    }
}
