using ClearState = QuibBloom.SeasonChallengeSceneHandler.ClearState;

namespace QuibBloom;

/// <summary>The three ends of a play, each with its popups: cleared, failed, left.</summary>
internal sealed class PlayEnd(PlaySceneHandler scene, PlayRun run, PlayHints hints)
{
    readonly PlayExits exits = new(run);

    public PlayLog Log { get; } = new(run);

    /// <summary>Books the clear before the finale, so that closing the window during the fireworks loses nothing.</summary>
    public void Clear(ScoreInfo earned, IEnumerator? finale = null)
    {
        hints.Reward();
        var isFirst = ClearRecord.Book(run, earned);
        scene.RaiseClear();
        Close(earned);
        scene.puzzleCtrl.StartRoutine(Celebrate(earned, isFirst, finale));
    }

    public void Fail()
    {
        if (run.HasEnded)
        {
            return;
        }

        Close(earned: null);
        if (run.HasStakedLife)
        {
            MarkLostLife();
        }

        FreeBooster.Instance.FailCountInStreak += run.IsEdit ? 0 : 1;
        if (run.IsSolver && PlayReport.ToSolver(scene, isCleared: false))
        {
            return;
        }

        if (run.IsSolver || (run.IsEvent && !run.IsEdit))
        {
            exits.Leave(ClearState.Fail);
        }
        else
        {
            ZNSoundHelper.StopBGM();
            ZNSoundHelper.Play("level_fail");
            FailPopupHandler.Show(run.Level, AnswerFail, via: PlayExits.Ask);
        }
    }

    /// <summary>Asks first when there is something to lose.</summary>
    public void Exit()
    {
        if (run.Round.ShotCount == 0 || run.IsEdit || (HeartSystem.IsInfiniteOn && !run.IsEvent))
        {
            Close(earned: null);
            exits.Leave(ClearState.None);
        }
        else
        {
            ExitPopupHandler.Show(AnswerExit, via: PlayExits.Ask);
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
                exits.Leave(ClearState.Fail);
                break;
        }
    }

    void AnswerExit(ExitPopupHandler.EXIT_RESULT? result)
    {
        // The level may have ended while the question stood.
        if (run.HasEnded || result is not (ExitPopupHandler.EXIT_RESULT.RETRY or ExitPopupHandler.EXIT_RESULT.QUIT))
        {
            return;
        }

        Close(earned: null);
        MarkLostLife();
        if (result is ExitPopupHandler.EXIT_RESULT.RETRY)
        {
            exits.Replay();
        }
        else
        {
            exits.Leave(ClearState.Fail);
        }
    }

    IEnumerator Celebrate(ScoreInfo earned, bool isFirst, IEnumerator? finale)
    {
        yield return finale;
        if (run.IsSolver)
        {
            if (!PlayReport.ToSolver(scene, isCleared: true))
            {
                exits.AfterClear(ClearType.Close, isFirst);
            }

            yield break;
        }

        ZNSoundHelper.StopBGM();
        ZNSoundHelper.Play("level_clear");
        scene.puzzleCtrl.Stage.Dim();
        ClearRibbonPopupHandler.Show(run.Level, via: Scene.QueuePopup);
        if (!run.IsEvent && !run.IsEdit && PiggyBank.IsAvailable() && PiggyBank.HasSeenTutorial)
        {
            var savings = new PiggyBankClearPopupHandler.Param { starCount = earned.star, isHardLevel = run.Level.isHardLevel };
            PiggyBankClearPopupHandler.Show(savings, via: Scene.QueuePopup);
        }

        ClearPopupHandler.Show(
            new(run.Level, earned, isFirst),
            result => exits.AfterClear(result ?? ClearType.Close, isFirst),
            via: PlayExits.Ask);
    }

    void Close(ScoreInfo? earned)
    {
        run.HasEnded = true;
        hints.Stop();
        if (!run.IsSolver)
        {
            var info = Log.Describe(earned);
            scene.RaiseGameOver(info);
            Log.End(info);
            PlayReport.ToRecorder(scene, run, isCleared: earned != null);
        }
    }

    void MarkLostLife()
    {
        run.Level.record.everLoseHeart = true;
        run.Level.SaveContext();
    }
}
