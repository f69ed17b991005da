namespace Puzzle;

/// <summary>
/// One play of one level: a shot goes in, a <see cref="Turn"/> comes out. The same seed and shots give the same game.
/// </summary>
public sealed class Round
{
    internal Dice Dice;

    readonly int[] starScores;
    readonly Turn turn;
    ColorSupply supply;

    /// <exception cref="ArgumentException">The layout has a fault; see <see cref="BoardLayout.FindFault"/>.</exception>
    public Round(IReadOnlyCollection<Bubble> layout, ClearCondition clear, BoardCondition condition, int seed,
        bool hasGauge = true)
    {
        var colors = (condition.color ?? []).Aggregate(ColorSet.None, (set, code) => set | ColorSets.FromCode(code));
        Palette = colors == ColorSet.None ? ColorSet.Red | ColorSet.Green | ColorSet.Blue | ColorSet.Yellow : colors;
        Dice = new Dice(seed);
        Board = BoardLayout.Build(layout, Palette, ref Dice);
        starScores = condition.starScore ?? [];
        Clear = clear;
        HasGauge = hasGauge;
        MovesLeft = clear.moveCount;
        Mission = clear.GetMission();
        MissionLeft = MissionTotal = Board.Count(Mission.Targets());
        turn = new Turn(this);
        supply = new ColorSupply(condition.startColor, this, turn.Flood, ref Dice);
    }

    Round(Round other)
    {
        Palette = other.Palette;
        starScores = other.starScores;
        Clear = other.Clear;
        HasGauge = other.HasGauge;
        Mission = other.Mission;
        MissionTotal = other.MissionTotal;
        Board = new Board();
        turn = new Turn(this);
        CopyFrom(other);
    }

    public Board Board { get; }

    public ClearCondition Clear { get; }

    public ColorSet Palette { get; }

    public bool HasGauge { get; }

    public Mission Mission { get; }

    public int MissionTotal { get; }

    /// <summary>The babies, carrots, wolves or breakable bubbles still on the board.</summary>
    public int MissionLeft { get; internal set; }

    public int MovesLeft { get; internal set; }

    public int ShotCount { get; private set; }

    public int Score { get; internal set; }

    /// <summary>Good shots in a row, up to <see cref="Rules.StreakSteps"/>.</summary>
    public int Streak { get; internal set; }

    /// <summary>Follows the streak, but stays full while its reward waits.</summary>
    public int Gauge { get; internal set; }

    /// <summary>The free special of a full gauge, until it is shot.</summary>
    public BubbleType? Reward { get; internal set; }

    public bool IsCleared { get; internal set; }

    public bool CanShoot => !IsCleared && MovesLeft > 0;

    /// <summary>The wolf, if there is one, attacks after the next shot.</summary>
    public bool IsWolfPoised => Clear.wolfTurn > 0 && (ShotCount + 1) % Clear.wolfTurn == 0;

    public BubbleColor Current => supply.Current.First();

    public BubbleColor Next => supply.Next.First();

    public int StarsReached => starScores.Take(3).Count(threshold => Score >= threshold);

    public int Stars => IsCleared ? Math.Max(1, StarsReached) : 0;

    /// <summary>From the ceiling to the shooter while the board is short. A tall screen has more.</summary>
    public float Headroom { get; set; } = Rules.Headroom;

    /// <summary>Where shots start, in the board's own space: it is the board that seems to glide.</summary>
    public Vector2 Shooter => new(0, -Math.Max(Headroom, Board.LowestRow * Coordinate.RowPitch + Rules.RestGap));

    /// <param name="angle">Radians from straight up, positive to the right.</param>
    /// <param name="corners">Receives the start, each bounce and the contact.</param>
    public Landing Trace(float angle, List<Vector2>? corners = null) => ShotPath.Trace(Board, Shooter, angle, corners);

    /// <summary>The guide shows this shot to its end, and it sticks within the view.</summary>
    public bool IsForeseeable(float angle, Landing landing) => landing.Cell?.Y > Board.LowestRow - Rules.RowsInView
        && (landing.Bounces == 0 || (landing.Bounces == 1
            && Rules.Wall - landing.Contact.X * Math.Sign(angle) <= Rules.GuideReach * MathF.Abs(MathF.Sin(angle))));

    public void Swap() => supply.Swap();

    public void AddMoves(int count) => MovesLeft = Math.Max(0, MovesLeft + count);

    /// <summary>Shoots the current bubble. The returned turn is overwritten by the next one.</summary>
    public Turn Shoot(float angle) => Play(angle, new Piece(BubbleType.Normal, supply.Current), isReward: false);

    /// <summary>Shoots a Lightning, Firecracker, Fire or Rainbow; the ready bubbles wait.</summary>
    public Turn ShootBooster(float angle, BubbleType booster) => booster.IsExplosive() || booster == BubbleType.Rainbow
        ? Play(angle, new Piece(booster), isReward: false)
        : throw new ArgumentOutOfRangeException(nameof(booster), booster, "Not a booster.");

    public Turn ShootReward(float angle) =>
        Play(angle, new Piece(Reward ?? throw new InvalidOperationException("The gauge is not full.")), isReward: true);

    public Round Copy() => new(this);

    /// <summary>Takes over the state of a copy of this game, without allocating.</summary>
    internal void CopyFrom(Round other)
    {
        Board.CopyFrom(other.Board);
        Dice = other.Dice;
        supply = other.supply;
        Headroom = other.Headroom;
        MissionLeft = other.MissionLeft;
        MovesLeft = other.MovesLeft;
        ShotCount = other.ShotCount;
        Score = other.Score;
        Streak = other.Streak;
        Gauge = other.Gauge;
        Reward = other.Reward;
        IsCleared = other.IsCleared;
    }

    /// <summary>The steps of a turn up to the drop.</summary>
    internal Turn Resolve(Landing landing, Piece shot)
    {
        MovesLeft--;
        ShotCount++;
        turn.Begin(landing, shot);
        if (landing.Cell is { } cell)
        {
            Impact.Resolve(turn, Slots.Of(cell));
            Effects.Spread(turn);
            Reactions.React(turn);
            Gravity.Drop(turn);
        }

        return turn;
    }

    Turn Play(float angle, Piece shot, bool isReward)
    {
        if (!CanShoot)
        {
            throw new InvalidOperationException(IsCleared ? "The level is cleared." : "No move is left.");
        }

        if (isReward)
        {
            Reward = null;
            Gauge = 0;
        }

        Resolve(Trace(angle, turn.Corners), shot);
        Outcome.CountStreak(turn);
        if (MissionLeft == 0)
        {
            Outcome.Finish(turn);
        }
        else
        {
            BoardMove.Make(turn);
        }

        supply.Refill(this, isSpent: shot.Type == BubbleType.Normal, turn.Flood, ref Dice);
        return turn;
    }
}
