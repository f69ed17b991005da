/*
 * Turns a finished play into a row of text cells for the solver's log. The cells carry no titles
 * of their own, so the order in GetValue must match that of the titles in Match3SolverHeader, and
 * a new column has to be added to both at the same place.
 */
using static System.FormattableString;

namespace QorvModule.CheatPad;

public enum Match3GameEndReason
{
    WIN,
    MOVE,
    TIME_BOMB,
    CANCEL,
}

public sealed class Match3SolverHeader() : HeaderRow(
    "RepoId", "AppVersion", "LevelIndex", "TryNumber", "EndResult", "InitialMoveCount", "UsedMoveCount", "ShuffleCount",
    "LeftMissions", "LeftEntities", "MoveCoordinates", "CascadeCount", "MaxCascadeCount", "StarCount", "DynamicDifficulty");

/// <summary>A play of a game in which pieces are swapped and fall.</summary>
public sealed class Match3SolverResult : SheetRow
{
    public string? RepoId { get; set; }
    public Match3GameEndReason CustomEndResult { get; set; }
    public int ShuffleCount { get; set; }
    public IEnumerable<(string Name, int Count)>? LeftMissions { get; set; }
    public IEnumerable<(string Name, int Count)>? LeftEntities { get; set; }
    public List<(int X, int Y)> MoveCoordinates { get; } = [];
    public int CascadeCount { get; set; }
    public int MaxCascadeCount { get; set; }
    public int StarCount { get; set; }
    public int DynamicDifficulty { get; set; }

    /// <summary>
    /// The member's name itself is logged, so renaming one in Match3GameEndReason changes what the
    /// rows say.
    /// </summary>
    public override string EndResult => CustomEndResult.ToString();

    public override string[] GetValue() => Cells(
        RepoId, Application.Version, LevelIndex, SolverManager.Instance.CurrentPlayCount + 1, EndResult, InitialMoveCount,
        UsedMoveCount, ShuffleCount, Join(LeftMissions), Join(LeftEntities), Join(MoveCoordinates), CascadeCount,
        MaxCascadeCount, StarCount, DynamicDifficulty);

    /// <summary>
    /// The pairs (Red, 3) and (Blue, 1) become "Red:3,Blue:1", and the move (2, 5) becomes "2:5".
    /// Null gives an empty cell.
    /// </summary>
    static string Join<T>(IEnumerable<(T Key, int Value)>? pairs) =>
        string.Join(',', pairs?.Select(pair => Invariant($"{pair.Key}:{pair.Value:D}")) ?? []);
}
