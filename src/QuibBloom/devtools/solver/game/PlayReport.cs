namespace QuibBloom;

/// <summary>What the play scene tells the solver and the recorder.</summary>
static class PlayReport
{
    /// <returns>Whether a run is going, which then chooses the next scene.</returns>
    public static bool ToSolver(PlaySceneHandler scene, bool isCleared)
    {
        var solver = SolverManager.Instance;

        // A play that ends behind the cover of a change belongs to a run that has been stopped.
        if (solver.IsActive && !Scene.IsSceneChanging)
        {
            solver.OnLevelFinished(isCleared, scene.CreateCustomSolverResult(isCleared));
        }

        return solver.IsActive;
    }

    /// <summary>Whoever walks out of a play ends the run with it.</summary>
    public static void Leave()
    {
        if (SolverManager.Instance.IsActive)
        {
            SolverManager.Instance.StopSolver();
        }
    }

    public static void ToRecorder(PlaySceneHandler scene, PlayRun run, bool isCleared)
    {
        if (PlayRecordManager.Instance.IsActive && !run.IsEdit && (isCleared || run.Round.ShotCount > 0))
        {
            var row = scene.CreateCustomSolverResult(isCleared);
            row.levelIndex = row.LevelIndex = run.Number;
            row.tryCount = 0;
            PlayRecordManager.Instance.SendLog(row).Forget();
        }
    }
}
