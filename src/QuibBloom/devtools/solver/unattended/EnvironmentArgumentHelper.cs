/*
 * Parsing the arguments leads to SetUp, which creates the run's folder and log file. StartSolver
 * then builds a setting from the arguments and hands it to SolverManager, which calls OnEndGame
 * after each play and OnStopSolver at the end. Each play is sent as a web request that is kept in
 * a list, and Finish adds the total, waits a limited time for the answers, settles isComplete and
 * quits. Bad arguments or file errors in the first two steps end the process through OrFail.
 */
using static System.FormattableString;

namespace QuibBloom;

/// <summary>A run of the solver that the command line asks for: it logs each play and the total, and quits.</summary>
public static partial class EnvironmentArgumentHelper
{
    const int WindowWidth = 90;
    const int WindowHeight = 160;
    const double LastWaitSeconds = 10;

    static readonly List<Task<bool>> requests = [];
    static string? tempFileName;
    static double runStart;
    static double playStart;
    static bool isComplete;

    /// <summary>For the exit code: true until the run that was asked for is played through and every row is logged.</summary>
    public static bool HasFailed => HasArgument && !isComplete;

    static TimeSpan executionTime => TimeSpan.FromSeconds(Time.RealSinceStart - runStart);

    static TimeSpan playTime => TimeSpan.FromSeconds(Time.RealSinceStart - playStart);

    public static void StartSolver(IBaseSheetData sheetHeader, ISolverHandler solverHandler, float timeScale) => OrFail(() =>
    {
        playStart = Time.RealSinceStart;
        // The arguments are parsed before the time scale or SolverManager is touched, so a bad
        // number throws while nothing has started.
        var setting = new SolverSetting(
            GetRunGroup(), GetLevels(), randomMode: false, 0, advanceAfterWinning: false, GetPlayCount(), GetMoveMultiplier());
        if (SolverWebRequest.Url == null)
        {
            throw new FormatException($"{SolverWebRequest.HostSetting} is not set, so every row would be lost.");
        }

        Time.Scale = timeScale;
        SolverManager.Instance.SheetHeader = sheetHeader;
        SolverManager.Instance.SetSolverHandler(solverHandler);
        SolverManager.Instance.StartSolver(setting);
    });

    public static void OnEndGame(IBaseSheetData result)
    {
        Send(new()
        {
            RunGroup = GetRunGroup(),
            LevelIndex = result.LevelIndex,
            ExecutionTime = playTime,
            EndResult = result.EndResult,
            InitialMoveCount = result.InitialMoveCount,
            UsedMoveCount = result.UsedMoveCount,
            Values = result.GetValue(),
        });
        Log(Invariant($"OnEndGame: {playTime.TotalSeconds}"));
        // The next play is timed from here, so its time includes the change of level.
        playStart = Time.RealSinceStart;
    }

    public static void OnStopSolver() => Finish().Forget();

    public static void QuitApplication() => Application.Quit();

    /// <summary>Adds a line to the run's file. A full disk does not end the run.</summary>
    public static void Log(string s)
    {
        if (tempFileName != null)
        {
            EngineLog.Guard(() => File.AppendAllText(tempFileName, s + "\n"));
        }
    }

    static void SetUp()
    {
        runStart = Time.RealSinceStart;
        var group = GetRunGroup();
        // The group becomes a folder relative to the working directory, so it is checked before
        // anything is created.
        if (!IsPlainName(group))
        {
            throw new FormatException($"{RunGroupKey}={group} is not a plain folder name.");
        }

        Directory.CreateDirectory(group);
        // A new Guid gives each run its own file, even when runs share a group.
        tempFileName = $"{group}/{Guid.NewGuid():D}.txt";
        Log(Invariant($"StartApplication: {WallClock.Now:yyyy-MM-dd HH:mm:ss}"));
        foreach (var (key, value) in parameters)
        {
            Log($"Parameter: {key}: {value}");
        }

        Application.WantedWindowSize = (WindowWidth, WindowHeight);
    }

    // Nobody is there to close a window that waits in vain.
    static void OrFail(Action step)
    {
        // Only errors expected from bad arguments or file access are turned into a quit; others
        // pass through to the caller.
        try
        {
            step();
        }
        catch (Exception error) when (error is FormatException or IOException or UnauthorizedAccessException)
        {
            EngineLog.Error($"The solver is not started: {error.Message}");
            QuitApplication();
        }
    }

    static void Send(DefaultSolverWebRequestParameter parameter)
    {
        var request = SolverWebRequest.SendLog(parameter);
        request.Forget();
        // Kept although it is already forgotten, because Finish counts the outcomes.
        requests.Add(request);
    }

    static async Task Finish()
    {
        // The total is a request like the others: 10 plays make 11 rows to confirm.
        Send(new() { RunGroup = GetRunGroup(), ExecutionTime = executionTime, EndResult = "TOTAL" });
        Log(Invariant($"OnEndSolver: {executionTime.TotalSeconds}"));
        // Ends when the requests are done or after LastWaitSeconds, whichever is first. WhenAny
        // does not rethrow a failed request, so the count below is still reached.
        await Task.WhenAny(Task.WhenAll(requests), Frame.DelayReal(LastWaitSeconds));
        // A request that is still pending, has thrown or has answered false counts as lost.
        var lost = requests.Count(request => request is not { IsCompletedSuccessfully: true, Result: true });
        // Lost rows are reported ahead of an early stop, and either one leaves the run marked as
        // failed.
        var fault = lost > 0 ? $"The solver log has not confirmed {lost} of {requests.Count} rows."
            : SolverManager.Instance.HasLevelsLeft ? "The run was stopped before its last level."
            : null;
        // Must be set before quitting, since HasFailed depends on it.
        isComplete = fault == null;
        if (fault != null)
        {
            EngineLog.Error(fault);
            Log(fault);
        }

        QuitApplication();
    }
}
