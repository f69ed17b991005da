namespace QorvModule.CheatPad;

/// <summary>One row of a results sheet. The properties are what the solver log wants to know besides the cells.</summary>
public interface IBaseSheetData
{
    int LevelIndex { get; }
    string? EndResult { get; }
    int InitialMoveCount { get; }
    int UsedMoveCount { get; }

    string[] GetValue();
}

public abstract class SheetRow : IBaseSheetData
{
    public int LevelIndex { get; set; }
    public virtual string? EndResult { get; set; }
    public int InitialMoveCount { get; set; }
    public int UsedMoveCount { get; set; }

    public abstract string[] GetValue();

    protected static string[] Cells(params object?[] values) =>
        Array.ConvertAll(values, value => FormattableString.Invariant($"{value}"));
}

public class HeaderRow(params string[] titles) : SheetRow
{
    public override string[] GetValue() => [.. titles];
}
