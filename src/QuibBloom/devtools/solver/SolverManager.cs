/*
 * StartSolver expands the setting into a list of levels, opens the log sheet in the background and
 * starts the first level through the handler, which must be set beforehand. Each finished play
 * comes back through OnLevelFinished, which counts and logs it, moves to the next level when due
 * and starts the next play a frame later. When the list is used up, that step stops the run
 * instead. Rows go to EnvironmentArgumentHelper if the process was given arguments, otherwise to
 * the sheet, singly or in batches.
 */
using QorvModule.GoogleSpreadSheet;

namespace QorvModule.CheatPad;

/// <summary>Has the automatic player play a list of levels, and logs a row for each play.</summary>
public sealed class SolverManager : Singleton<SolverManager>
{
    ISolverHandler? solverHandler;
    SolverResultLogger? solverResultLogger;
    List<int> levels = [];
    int levelOrder;
    int playCount;
    int logRow;

    public bool IsActive { get; private set; }

    /// <summary>Of this run or the last; null before the first.</summary>
    public SolverSetting? SolverSetting { get; private set; }

    public IBaseSheetData? SheetHeader { get; set; }

    /// <summary>Above 1, the rows of so many levels go to the sheet in one request.</summary>
    public int SendLogLevelCount { get; set; } = 1;

    public List<IBaseSheetData> LogDataList { get; } = [];

    /// <summary>The finished plays of the current level.</summary>
    public int CurrentPlayCount => playCount;

    /// <summary>
    /// Stays on the last level once the run is through. An empty list gives the index -1 and so the
    /// value 0.
    /// </summary>
    public int CurrentLevelIndex => levels.ElementAtOrDefault(Math.Min(levelOrder, levels.Count - 1));

    public int TotalLevelCount => levels.Count;

    public bool HasLevelsLeft => levelOrder < levels.Count;

    public int GetLastLevelIndex() => solverHandler?.GetLastLevelIndex() ?? -1;

    public void SetSolverHandler(ISolverHandler handler) => solverHandler = handler;

    public void StartSolver(SolverSetting setting)
    {
        if (solverHandler == null)
        {
            NativeInterface.ShowAlert("Error", "Require ISolverHandler", "OK", null);
            return;
        }

        SolverSetting = setting;
        levels = setting.CreateLevels(GetLastLevelIndex());
        levelOrder = playCount = 0;
        logRow = SolverResultLogger.FirstRow;
        LogDataList.Clear();
        IsActive = true;
        solverResultLogger = CreateLogger(solverHandler.GetGoogleSheetId(), setting.sheetName);
        PlayCurrentLevel();
    }

    public void StopSolver()
    {
        // Cleared before the handler leaves the level, so that a play ending from here on is
        // neither counted nor logged.
        IsActive = false;
        WriteCollected();
        solverHandler?.StopSolver();
        if (EnvironmentArgumentHelper.HasArgument)
        {
            EnvironmentArgumentHelper.OnStopSolver();
        }
    }

    public void OnLevelFinished(bool isCleared, IBaseSheetData result)
    {
        if (IsActive)
        {
            JustFinishLevel(isCleared, result);
            // PlayCurrentLevel checks IsActive again, so a stop within this frame is honoured.
            TaskManager.DoNextFrame(PlayCurrentLevel);
        }
    }

    /// <summary>Counts and logs the play without starting the next.</summary>
    public void JustFinishLevel(bool isCleared, IBaseSheetData result)
    {
        if (!IsActive || SolverSetting is not { } setting)
        {
            return;
        }

        EngineLog.Info($"<color=lime>OnLevelFinished: {isCleared}</color>");
        playCount++;
        Log(result, setting);
        // With a playCount of 3 and advanceAfterWinning, a win on the second play moves on after
        // two plays; without a win the level gets all three.
        if ((setting.advanceAfterWinning && isCleared) || playCount >= setting.playCount)
        {
            GoNextLevel();
        }

        // The last batch is seldom full, so it is written here without waiting for StopSolver,
        // which then finds the list empty.
        if (!HasLevelsLeft)
        {
            WriteCollected();
        }
    }

    public void GoNextLevel()
    {
        playCount = 0;
        levelOrder++;
    }

    SolverResultLogger? CreateLogger(string sheetId, string sheetName)
    {
        if (string.IsNullOrWhiteSpace(sheetName))
        {
            EngineLog.Info("시트 이름을 적지 않으면 로그를 보내지 않습니다.");
            return null;
        }

        if (!GoogleSheetManager.CanReach(sheetId))
        {
            EngineLog.Warning("No spreadsheet is set up, so this run writes to no sheet.");
            return null;
        }

        var logger = new SolverResultLogger(sheetId);
        logger.Create(sheetName, SheetHeader).Forget();
        return logger;
    }

    void PlayCurrentLevel()
    {
        if (IsActive && !HasLevelsLeft)
        {
            StopSolver();
        }
        else if (IsActive)
        {
            solverHandler!.StartLevel(levels[levelOrder]);
            solverHandler.StartSolver();
        }
    }

    void Log(IBaseSheetData result, SolverSetting setting)
    {
        if (EnvironmentArgumentHelper.HasArgument)
        {
            EnvironmentArgumentHelper.OnEndGame(result);
        }
        else if (SendLogLevelCount <= 1)
        {
            // The row is claimed without waiting for the answer, so a failed write does not give
            // its number back.
            solverResultLogger?.SetRow(logRow++, 1, result).Forget();
        }
        else
        {
            LogDataList.Add(result);
            // With 5 levels of 10 plays the batch goes out at 50 rows. Levels left early after a
            // win add fewer rows, so a batch may then span more levels.
            if (LogDataList.Count >= SendLogLevelCount * setting.playCount)
            {
                WriteCollected();
            }
        }
    }

    void WriteCollected()
    {
        // SetRange copies the rows before its first wait, which is why the list can be cleared
        // right after the call.
        solverResultLogger?.SetRange(logRow, 1, LogDataList).Forget();
        logRow += LogDataList.Count;
        LogDataList.Clear();
    }
}
