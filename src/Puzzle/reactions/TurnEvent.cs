namespace Puzzle;

/// <summary>
/// The things that can happen in a turn, in the order of its steps: playback tells by it what precedes the drop.
/// </summary>
public enum Happening
{
    /// <summary>The shot came to rest in its cell.</summary>
    Stuck,

    /// <summary>The shot was lost to the spike at the source.</summary>
    Pricked,

    /// <summary>Popped as part of a match.</summary>
    Matched,

    /// <summary>A two-coloured bubble lost the matched colour.</summary>
    Peeled,

    /// <summary>A Lightning, Firecracker or Fire went off.</summary>
    Exploded,

    /// <summary>Popped by the special at the source.</summary>
    Blasted,

    /// <summary>A carrot was touched by the shot or by an effect.</summary>
    Collected,
    Thawed,

    /// <summary>Wood lost a layer.</summary>
    Chipped,

    /// <summary>Wood or a cloud is gone.</summary>
    Broken,
    Repainted,
    Fell,

    /// <summary>The amount is the moves won or lost.</summary>
    MovesChanged,

    /// <summary>The gauge is full; the piece is the free special.</summary>
    Rewarded,

    /// <summary>A morph, ghost or switch spike changed on its own.</summary>
    Turned,

    /// <summary>The wolf at the source threw a new bubble.</summary>
    Thrown,

    /// <summary>Fell because the level is cleared; pays score and nothing else.</summary>
    Swept,

    /// <summary>The amount is the moves left at the clear.</summary>
    MoveBonus,
}

/// <summary>One entry of a turn's list.</summary>
/// <param name="Piece">What left the cell, or else what it holds now.</param>
/// <param name="Source">The cell that caused it.</param>
public readonly record struct TurnEvent(Happening What, Point Cell, Piece Piece, Point Source, int Score = 0, int Amount = 0)
{
    public bool IsPop => What is Happening.Matched or Happening.Exploded or Happening.Blasted or Happening.Broken;

    /// <summary>The piece left the board to the player's credit, before the clear.</summary>
    public bool IsGain => IsPop || What is Happening.Collected or Happening.Fell;

    public override string ToString() => What switch
    {
        Happening.MovesChanged => $"{What} {Amount:+0;-0;0}",
        Happening.MoveBonus => $"{What} {Amount} +{Score}",
        Happening.Rewarded => $"{What} {Piece.Type}",
        _ => $"{What} {Piece} {Cell}" + (Score > 0 ? $" +{Score}" : ""),
    };
}
