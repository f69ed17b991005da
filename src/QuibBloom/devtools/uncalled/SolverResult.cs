namespace QorvModule.CheatPad;

/// <summary>The least that can be said of a play.</summary>
public sealed class SolverResult : SheetRow
{
    public int RetryCount { get; set; }

    public override string[] GetValue() => Cells(LevelIndex, EndResult, RetryCount, InitialMoveCount, UsedMoveCount);
}
