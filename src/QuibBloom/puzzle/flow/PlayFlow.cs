/*
 * Carries a play from its opening to its win or loss by answering the events of PuzzleCtrl.
 * Enabling the component subscribes the handlers and starts Open, which runs through gift, ribbon,
 * intro and hints and ends in a first AfterShot. After that, Stake takes the life, BookWin books a
 * clear as soon as it is decided, and AfterShot picks what follows once the board has settled. The
 * handlers share their state through Run, and PlayEnd takes over when the play is won or lost.
 */
namespace QuibBloom;

/// <summary>The course of one play around its shots: the opening, the staked life, and what follows each shot.</summary>
internal sealed class PlayFlow : Component
{
    const int WarnAtMoves = 10;
    const float HowlDelay = 1.2f;

    /// <summary>Lets the player see the last shot's outcome, and the quib's face, before the offer covers them.</summary>
    const float OutOfMovesPause = 0.7f;

    readonly PlaySceneHandler scene;
    readonly PuzzleCtrl ctrl;
    readonly PlayHints hints;
    readonly MoreMoves moreMoves;
    bool hasWarned;

    public PlayFlow(PlaySceneHandler scene, PlayRun run)
    {
        this.scene = scene;
        ctrl = scene.puzzleCtrl;
        Run = run;
        Boosters = new BoosterCtrl(run, ctrl);
        hints = new PlayHints(run, ctrl, Boosters);
        moreMoves = new MoreMoves(scene, run);
        End = new PlayEnd(scene, run, hints);
        ctrl.Stage.Hud.Menu.Clicked = () => ctrl.WhenIdle(OpenMenu);
    }

    public PlayRun Run { get; }
    public BoosterCtrl Boosters { get; }
    public PlayEnd End { get; }

    Round Round => Run.Round;

    ScoreInfo Earned => new() { score = Round.Score, star = Round.Stars };

    protected override void OnEnable()
    {
        ctrl.onShoot += Stake;
        ctrl.Decided += BookWin;
        ctrl.Settled += AfterShot;
        ctrl.BoosterShot += PayBooster;
        Wallet.itemChangedCallback += Boosters.FollowWallet;
        StartRoutine(Open());
    }

    /// <summary>
    /// Mirrors OnEnable handler for handler. One left subscribed would go on calling into a play
    /// that is over.
    /// </summary>
    protected override void OnDisable()
    {
        ctrl.onShoot -= Stake;
        ctrl.Decided -= BookWin;
        ctrl.Settled -= AfterShot;
        ctrl.BoosterShot -= PayBooster;
        Wallet.itemChangedCallback -= Boosters.FollowWallet;
        hints.Stop();
    }

    protected override void Update() => moreMoves.ShowOffers();

    IEnumerator Open()
    {
        // PlayLog.End checks that Start ran, so skipping it here also keeps the solver's stage
        // events out of the logs.
        if (!Run.IsSolver)
        {
            scene.RaiseStart(Run.Level);
            End.Log.Start();
        }

        yield return Wait.While(() => Scene.IsSceneChanging);
        // A default gift of (null, 0) fails this pattern, so an ordinary play goes straight to the
        // ribbon.
        if (Run.Param.freeBoosterReward is ({ } itemId, > 0 and var count))
        {
            RewardItemPopupHandler.Show(new() { itemId = itemId, count = count, isAutoClose = true }, via: Scene.QueuePopup);
            yield return Wait.Until(() => Scene.currentPopup == null);
        }

        ReadyRibbonPopupHandler.Show(via: Scene.QueuePopup);
        if (Round.Mission == Mission.KillWolf)
        {
            After(HowlDelay, () => ZNSoundHelper.Play("wolf_howl"));
        }

        yield return ctrl.PlayIntro(isHeld: () => Scene.IsPopupOpen(ReadyRibbonPopupHandler.Name));
        hints.Show();
        // Deals with a board that opens cleared or without moves. A ShotCount of 0 keeps a level
        // of exactly ten moves from warning at once.
        AfterShot();
        ctrl.GrantWish();
        if (Run.IsSolver)
        {
            yield return SolverPlay.Shoot(ctrl);
        }
    }

    void OpenMenu()
    {
        // The click waits for the board to be idle, so a popup may have opened since; the check
        // has to be made here and not at the click.
        if (!Scene.IsBlockedByPopup)
        {
            MoveLeftRibbonPopupHandler.MakeWay();
            MenuPopupHandler.Show(PlaySceneHandler.SceneName, via: Scene.QueuePopup);
        }
    }

    void Stake()
    {
        // The shot is already counted when this runs, so 1 means the first. Later shots and plays
        // from the editor cost nothing.
        if (Round.ShotCount != 1 || Run.IsEdit)
        {
            return;
        }

        if (Run.IsEvent)
        {
            SeasonChallenge.Begin(Run.Level);
        }

        if (!HeartSystem.IsInfiniteOn && HeartSystem.CurrentCount > 0)
        {
            HeartSystem.CurrentCount--;
            // Set only when a heart was really taken, so a play on infinite hearts, or with none
            // left, has nothing to give back.
            Run.HasStakedLife = true;
        }
    }

    // The window may be closed before the player has seen the last bubble burst.
    void BookWin()
    {
        if (Round.IsCleared)
        {
            End.Book(Earned);
        }
    }

    void PayBooster(BubbleType shot) => Boosters.Pay(Booster.All.First(booster => booster.Shot == shot));

    void AfterShot()
    {
        if (Run.HasEnded)
        {
            return;
        }

        // Tested before the moves, so a last shot that clears the level wins: with 0 moves left
        // the offer is not reached.
        if (Round.IsCleared)
        {
            End.Clear(Earned, ctrl.PlayFinale());
        }
        else if (Round.MovesLeft <= 0)
        {
            After(OutOfMovesPause, Run.IsSolver ? End.Fail : new OutOfMoves(Run, moreMoves.Continue, End.Fail).Open);
        }
        else if (Round is { MovesLeft: WarnAtMoves, ShotCount: > 0 } && !hasWarned && !Run.IsSolver)
        {
            hasWarned = true;
            MoveLeftRibbonPopupHandler.Show(via: Scene.QueuePopup);
        }
    }
}
