namespace QorvModule.GoogleSpreadSheet;

/// <summary>What the spreadsheet's web app answers.</summary>
public sealed class GoogleData
{
    public string? sheetId;
    public string? sheetName;
    public int col;
    public int row;
    public int width;
    public int height;
    public string? order;
    public string? result;
    public string? msg;

    /// <summary>JSON itself, when rows or columns were asked for.</summary>
    public string? value;

    public bool IsSuccess() => "OK".Equals(result, StringComparison.OrdinalIgnoreCase);
}
