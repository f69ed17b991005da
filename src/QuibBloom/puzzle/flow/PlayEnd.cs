namespace QuibBloom;

/// <summary>
/// The ends of a play, each with its popups: cleared, failed, left. All of them pass through <see cref="Close"/>.
/// </summary>
internal sealed class PlayEnd(PlaySceneHandler scene, PlayRun run, PlayHints hints)
{
    const float JingleOverlap = 0.5f;

    readonly PlayExits exits = new(run);
    bool isAskedAbove;

    public PlayLog Log { get; } = new(run);

    bool IsAtStake =>
        run.HasStakedLife || SeasonChallenge.LevelsAtStake > 0 || run.SpentCoins > 0 || run.SpentBoosters.Count > 0;

    /// <summary>Keeps a win, which may still have to be shown.</summary>
    public Winnings Book(ScoreInfo earned)
    {
        if (run.Won == null)
        {
            hints.Reward();
            run.Won = ClearRecord.Book(run, earned);
        }

        return run.Won;
    }

    public void Clear(ScoreInfo earned, IEnumerator? finale = null)
    {
        MoveLeftRibbonPopupHandler.MakeWay();
        var won = Book(earned);
        scene.RaiseClear();
        Close();
        scene.puzzleCtrl.StartRoutine(Celebrate(won, finale));
    }

    public void Fail()
    {
        if (run.HasEnded)
        {
            return;
        }

        Close();
        FreeBooster.Instance.FailCountInStreak += run.IsEdit ? 0 : 1;
        if (run.IsSolver && PlayReport.ToSolver(scene, isCleared: false))
        {
            return;
        }

        if (run.IsSolver || (run.IsEvent && !run.IsEdit))
        {
            exits.Leave();
        }
        else
        {
            PlayJingle("level_fail");
            FailPopupHandler.Show(run.Level, AnswerFail, via: PlayExits.Ask);
        }
    }

    /// <summary>Asks first when there is something to lose.</summary>
    public void Exit()
    {
        if (IsAtStake)
        {
            ExitPopupHandler.Show(AnswerExit, via: PlayExits.Ask);
        }
        else
        {
            Close();
            exits.Leave();
        }
    }

    /// <summary>
    /// Asks the same when the player closes the window, over whatever is open, unless the question stands already.
    /// </summary>
    /// <returns>Whether the window is to stay.</returns>
    public bool AskBeforeClosing()
    {
        if (!IsAtStake || run.Won != null || Scene.IsSceneChanging || isAskedAbove || Scene.IsPopupOpen(ExitPopupHandler.Name))
        {
            return false;
        }

        // A popup would stand unseen behind an advert, the store's question or a lock.
        isAskedAbove = SystemDialog.IsAnyOpen || ScreenLock.IsLock;
        if (isAskedAbove)
        {
            var warning = RunStakes.Of(scene.puzzleCtrl).ExitWarning;
            AlertBox.Show(new Alert(ExitPopupHandler.Question, warning, "Stay", "Leave", isStaying => AnswerClosing(!isStaying)));
        }
        else
        {
            ExitPopupHandler.Show(result => AnswerClosing(result is ExitPopupHandler.EXIT_RESULT.QUIT));
        }

        return true;
    }

    /// <summary>Settles what the first shot has put at stake, and tells whoever follows the play.</summary>
    public void Close()
    {
        run.HasEnded = true;
        run.HasLostChain = SeasonChallenge.Settle(isWon: run.Won != null);
        if (run.HasStakedLife && run.Won == null)
        {
            run.Level.record.everLoseHeart = true;
            run.Level.SaveContext();
        }

        hints.Stop();
        if (!run.IsSolver)
        {
            var info = Log.Describe(run.Won?.Score);
            scene.RaiseGameOver(info);
            Log.End(info);
            PlayReport.ToRecorder(scene, run, isCleared: run.Won != null);
        }
    }

    void AnswerFail(FailPopupHandler.Result? result)
    {
        switch (result)
        {
            case FailPopupHandler.Result.RETRY:
                exits.ReplayWithLife(offerBooster: true);
                break;
            case FailPopupHandler.Result.GUIDE_FREEBOOSTER:
                exits.Replay(withGuide: true);
                break;
            default:
                exits.Leave();
                break;
        }
    }

    void AnswerClosing(bool isLeaving)
    {
        isAskedAbove = false;
        if (!isLeaving)
        {
            return;
        }

        if (!run.HasEnded)
        {
            Close();
        }

        Application.Quit();
    }

    void AnswerExit(ExitPopupHandler.EXIT_RESULT? result)
    {
        // The level may have ended while the question stood.
        if (run.HasEnded || result is not (ExitPopupHandler.EXIT_RESULT.RETRY or ExitPopupHandler.EXIT_RESULT.QUIT))
        {
            return;
        }

        Close();
        if (result is ExitPopupHandler.EXIT_RESULT.RETRY)
        {
            exits.Replay();
        }
        else
        {
            exits.Leave();
        }
    }

    /// <summary>
    /// The jingle has the stage to itself. Over its last notes comes the music of where the way leads, and goes on there.
    /// </summary>
    void PlayJingle(string name)
    {
        Director.bgmName = run.IsEvent ? run.Music : Director.MainTheme;
        ZNSoundHelper.StopBGM();
        ZNSoundHelper.Play(name);
        Tween.After(AudioClip.Find(name)!.Length - JingleOverlap, () => ZNSoundHelper.PlayBGM(Director.bgmName))
            .Target(scene.puzzleCtrl.Stage);
    }

    IEnumerator Celebrate(Winnings won, IEnumerator? finale)
    {
        yield return finale;
        if (run.IsSolver)
        {
            if (!PlayReport.ToSolver(scene, isCleared: true))
            {
                exits.AfterClear(ClearType.Close);
            }

            yield break;
        }

        PlayJingle("level_clear");
        scene.puzzleCtrl.Stage.Dim();
        ClearRibbonPopupHandler.Show(run.Level, via: Scene.QueuePopup);
        if (won.Savings is { } savings)
        {
            PiggyBankClearPopupHandler.Show(savings, via: Scene.QueuePopup);
        }

        ClearPopupHandler.Show(
            new(run.Level, won.Score, won.IsFirst, won.BeatsBest, won.HasStartedSale),
            result => exits.AfterClear(result ?? ClearType.Close),
            via: PlayExits.Ask);
    }
}
