using System.Runtime.InteropServices;

namespace Puzzle;

/// <summary>What one shot did, in order. The steps of a turn change the board only through it, so the list is complete.</summary>
public sealed class Turn
{
    readonly List<TurnEvent> events = new(256);
    readonly Func<BubbleType, bool> isTarget;

    internal Turn(Round round)
    {
        Round = round;
        isTarget = round.Mission.Targets();
    }

    public Piece Shot { get; private set; }

    public Landing Landing { get; private set; }

    /// <summary>The start, each bounce and the contact.</summary>
    public IReadOnlyList<Vector2> Path => Corners;

    public IReadOnlyList<TurnEvent> Events => events;

    /// <summary>It popped, collected or dropped something, and so feeds the streak.</summary>
    public bool IsGood { get; private set; }

    /// <summary>
    /// The cell from which a Lightning clears its row. A shot one sticks below the bubbles: it strikes the row that it hit.
    /// </summary>
    public Point HeartOfLightning(Point cell) => cell == Landing.Cell ? Landing.Hit ?? cell : cell;

    internal Round Round { get; }

    internal Board Board => Round.Board;

    internal ReadOnlySpan<TurnEvent> EventSpan => CollectionsMarshal.AsSpan(events);

    internal List<Vector2> Corners { get; } = new(32);

    /// <summary>Ice, wood and clouds that have had their one reaction of this turn.</summary>
    internal SlotSet Reacted { get; } = new();

    /// <summary>Room for whichever flood fill is running.</summary>
    internal SlotSet Flood { get; } = new();

    internal void Begin(Landing landing, Piece shot)
    {
        Landing = landing;
        Shot = shot;
        IsGood = false;
        events.Clear();
        Reacted.Clear();
    }

    internal void Record(TurnEvent happened)
    {
        events.Add(happened);
        Round.Score += happened.Score;

        // A booster that blows up nothing but itself has missed.
        IsGood |= happened.IsGain && !(happened.What == Happening.Exploded && happened.Cell == Landing.Cell);
    }

    internal void Put(Happening what, int slot, Piece piece, int source)
    {
        Round.MissionLeft += Board[slot].IsEmpty && isTarget(piece.Type) ? 1 : 0;
        Board[slot] = piece;
        Record(new TurnEvent(what, Slots.Cell(slot), piece, Slots.Cell(source)));
    }

    internal void Remove(Happening what, int slot, int source)
    {
        var piece = Board[slot];
        Board[slot] = default;
        Round.MissionLeft -= isTarget(piece.Type) ? 1 : 0;
        var score = what switch
        {
            Happening.Pricked => 0,
            Happening.Fell or Happening.Swept => BubbleScore.Fallen(piece.Type, Round.Streak),
            _ => BubbleScore.Popped(piece.Type, Round.Streak),
        };
        var happened = new TurnEvent(what, Slots.Cell(slot), piece, Slots.Cell(source), score);
        Record(happened);
        if (piece.Type == BubbleType.Plus && happened.IsGain)
        {
            ChangeMoves(happened, Rules.PlusMinusMoves);
        }
        else if (piece.Type == BubbleType.Minus && happened.IsPop)
        {
            ChangeMoves(happened, -Math.Min(Rules.PlusMinusMoves, Round.MovesLeft));
        }
    }

    void ChangeMoves(TurnEvent cause, int amount)
    {
        Round.MovesLeft += amount;
        Record(new TurnEvent(Happening.MovesChanged, cause.Cell, cause.Piece, cause.Cell, Amount: amount));
    }
}
