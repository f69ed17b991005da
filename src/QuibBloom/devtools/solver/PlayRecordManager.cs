/*
 * StartRecord opens a sheet in the background, and SendLog accepts rows at once: each write waits
 * for the one before it and then for the sheet. SetPlayRecordHandler has to come first, because
 * the spreadsheet's id is taken from the handler. If there is no usable id or the sheet does not
 * open, the recording switches itself off and alerts the tester.
 */
using QorvModule.GoogleSpreadSheet;

namespace QorvModule.CheatPad;

public interface IPlayRecordHandler
{
    string GetGoogleSheetId();
}

/// <summary>Writes a row for each of a tester's plays, to set beside the solver's.</summary>
public sealed class PlayRecordManager : Singleton<PlayRecordManager>
{
    IPlayRecordHandler? playRecordHandler;
    SolverResultLogger? solverResultLogger;
    Task lastWrite = Task.CompletedTask;
    int recordRow;

    public bool IsActive { get; set; }

    public IBaseSheetData? SheetHeader { get; set; }

    public void SetPlayRecordHandler(IPlayRecordHandler handler) => playRecordHandler = handler;

    public void StartRecord(string sheetName)
    {
        IsActive = true;
        recordRow = SolverResultLogger.FirstRow;
        CreateLogger(sheetName, SheetHeader).Forget();
    }

    public void StopRecord()
    {
        solverResultLogger = null;
        IsActive = false;
    }

    public Task SendLog(IBaseSheetData result) =>
        IsActive && solverResultLogger is { } logger ? lastWrite = Write(logger, result, lastWrite) : Task.CompletedTask;

    async Task CreateLogger(string sheetName, IBaseSheetData? header)
    {
        if (playRecordHandler?.GetGoogleSheetId() is not { } sheetId || !GoogleSheetManager.CanReach(sheetId))
        {
            GiveUp("No spreadsheet is set up.");
            return;
        }

        var logger = solverResultLogger = new SolverResultLogger(sheetId);
        // The comparison keeps the late failure of an earlier recording from switching off a newer
        // one.
        if (!await logger.Create(sheetName, header) && logger == solverResultLogger)
        {
            GiveUp("The sheet could not be opened.");
        }
    }

    // In turn, because a row's number is only known once the one before it has been written or has failed.
    async Task Write(SolverResultLogger logger, IBaseSheetData result, Task before)
    {
        // WhenAny does not rethrow, so a failed write does not stop the rows queued behind it.
        await Task.WhenAny(before);
        // After StopRecord the field is null and queued rows are still written; only a newer
        // logger drops them.
        var isReplaced = solverResultLogger != null && logger != solverResultLogger;
        // The logger is compared again after the wait, because a new recording has reset recordRow
        // in the meantime. A write that fails at row 5 leaves row 5 to the next play.
        if (!isReplaced && await logger.SetRow(recordRow, 1, result) && (solverResultLogger ?? logger) == logger)
        {
            recordRow++;
        }
    }

    void GiveUp(string reason)
    {
        StopRecord();
        EngineLog.Warning($"The recording is off. {reason}");
        NativeInterface.ShowAlert("Not recording", reason, "OK", null);
    }
}
