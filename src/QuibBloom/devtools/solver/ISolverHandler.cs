namespace QorvModule.CheatPad;

/// <summary>All that the solver knows of the game. Levels count from 1.</summary>
public interface ISolverHandler
{
    int GetLastLevelIndex();

    void StartLevel(int levelIndex);

    /// <summary>Follows each <see cref="StartLevel"/>.</summary>
    void StartSolver();

    void StopSolver();

    string GetGoogleSheetId();
}
