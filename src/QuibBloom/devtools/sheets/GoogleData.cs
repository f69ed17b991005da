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

    /// <summary>In words of the web app's own. Whether there is an answer at all tells more.</summary>
    public string? result;

    public string? msg;

    /// <summary>JSON itself, when rows or columns were asked for.</summary>
    public string? value;
}
