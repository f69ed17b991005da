using QorvModule.GoogleSpreadSheet;

namespace QorvModule.CheatPad;

/// <summary>Writes the rows of one run or recording. They count from 2; on a sheet in use they follow the last.</summary>
public sealed class SolverResultLogger(string sheetId)
{
    public const int FirstRow = 2;

    readonly GoogleSheetManager sheetManager = new(sheetId);
    int columnOffset;
    bool busy;

    public string SheetName { get; private set; } = "";

    public bool IsValidSheet => SheetName != "";

    /// <summary>Finds or makes the sheet. Failing that, rows are dropped: a guessed place could overwrite others.</summary>
    public async Task<bool> Create(string sheetName, IBaseSheetData? header)
    {
        busy = true;
        try
        {
            SheetName = sheetName;
            SheetName = await FindOrMake(sheetName) ? sheetName : "";
        }
        finally
        {
            busy = false;
        }

        if (!IsValidSheet)
        {
            EngineLog.Error($"The sheet {sheetName} could not be opened; its rows are dropped.");
        }
        else if (header != null)
        {
            await sheetManager.SetRow(sheetName, 1, 1, header.GetValue());
        }

        return IsValidSheet;
    }

    /// <returns>Whether the sheet has answered.</returns>
    public async Task<bool> SetRow(int row, int col, IBaseSheetData result) =>
        await IsOpen() && await sheetManager.SetRow(SheetName, columnOffset + row, col, result.GetValue()) != null;

    public async Task SetRange(int row, int col, IReadOnlyList<IBaseSheetData> results)
    {
        // Copied before the wait, since the caller goes on to reuse its list.
        var rows = results.Select(result => result.GetValue()).ToList();
        if (rows is [var first, ..] && await IsOpen())
        {
            await sheetManager.SetRange(SheetName, columnOffset + row, col, [.. rows.Select(cells => cells[..first.Length])]);
        }
    }

    async Task<bool> FindOrMake(string sheetName)
    {
        try
        {
            var exists = await sheetManager.HasSheet(sheetName);
            columnOffset = exists ? Math.Max(await sheetManager.GetLastRow(sheetName) - 1, 0) : 0;
            return exists || await sheetManager.CreateSheet(sheetName) != null;
        }
        catch (Exception error) when (error is FormatException or OverflowException)
        {
            return false;
        }
    }

    async Task<bool> IsOpen()
    {
        if (busy)
        {
            await Frame.Until(() => !busy);
        }

        return IsValidSheet;
    }
}
