namespace Levels;

/// <summary>What a level's place asks of it.</summary>
sealed record LevelPlan(Place Place)
{
    const int WolfEvery = 15;
    const int HardEvery = 10;
    const int HardAt = 7;
    const int LastEpisode = 25;
    const int GenerousUntil = 70;

    /// <summary>How much more often an episode's first level is won than its last.</summary>
    const double Tooth = 0.12;

    /// <summary>A single move more or less shifts a level's win rate by up to a tenth.</summary>
    const double Leeway = 0.11;

    /// <summary>The share of any level's games that a player must win who never shoots off a wall.</summary>
    public const double StraightFloor = 0.15;

    /// <summary>The levels at which the curves of win rates are pinned.</summary>
    static readonly int[] Marks = [22, 130, 400, 670];

    static readonly double[] Plain = [0.90, 0.72, 0.62, 0.55];
    static readonly double[] Wolf = [0.78, 0.60, 0.52, 0.45];
    static readonly double[] Hard = [0.68, 0.50, 0.42, 0.36];

    static readonly Mission[] Rota =
    [
        Mission.GetBaby, Mission.AllBurst, Mission.GetCarrot, Mission.GetBaby, Mission.GetCarrot, Mission.AllBurst,
        Mission.GetBaby, Mission.GetCarrot,
    ];

    /// <summary>The level up to which the player has been taught.</summary>
    public int Known => Place.IsEvent ? Curriculum.EventOpensAt : Place.Number;

    public bool IsHandMade => !Place.IsEvent && Place.Number <= Curriculum.HandMade;

    public Lesson? Lesson => Place.IsEvent ? null : Array.Find(Curriculum.Lessons, lesson => lesson.Number == Place.Number);

    public bool IsGentle => Place.IsEvent || IsHandMade || Lesson is { HasHint: true };

    public bool IsHard => !IsGentle && Place.Number % HardEvery == HardAt;

    public Mission Mission => Rota[Place.Number % Rota.Length] switch
    {
        _ when (Place.EpisodeLength - 1 - Place.Index) % WolfEvery == 0 && !IsGentle => Mission.KillWolf,
        // Minus bubbles are to be left alone, which goes badly with clearing the board.
        Mission.AllBurst when Character.Kinds[0] == BubbleType.Minus => Mission.GetCarrot,
        var mission => mission,
    };

    /// <summary>The board is not its own mirror image.</summary>
    public bool Leans => !Place.IsEvent && Curriculum.Leaning.Contains(Place.Number);

    /// <summary>From 0 at the start of the map to 1 at its end.</summary>
    public double Progress => Place.IsEvent ? 0 : Math.Min(1, Place.Episode / (double)LastEpisode);

    public Character Character => Character.Of(Place);

    /// <summary>The kind that the level is built around: its lesson's, or else mostly its episode's first.</summary>
    public BubbleType? Lead => IsHandMade || Lesson is { Kind: BubbleType.Normal } ? null
        : Lesson?.Kind ?? Character.Kinds.Where(Knows).Take(Place.Index % 3 == 1 ? 2 : 1).Last();

    /// <summary>The player is still finding out what is fun: no two turns running may go without a use.</summary>
    public bool IsEarly => !Place.IsEvent && Place.Number < 30;

    /// <summary>The share of its games that the sloppy player must win.</summary>
    public double Floor => !Place.IsEvent && Place.Number <= Curriculum.HandMade + 1 ? 0.8 : 0.2;

    /// <summary>The shares of the wins that earn two stars at least, and three.</summary>
    public (double Two, double Three) StarShares => Known <= GenerousUntil ? (3 / 4.0, 2 / 5.0) : (2 / 3.0, 1 / 4.0);

    /// <summary>In the first episode a win with two misses still earns three stars, and may come quickly.</summary>
    public bool IsFirstEpisode => Place is { IsEvent: false, Episode: 0 };

    /// <summary>Normal stands for a bubble of two set colours.</summary>
    public bool Knows(BubbleType kind) =>
        Known >= (kind == BubbleType.Normal ? Curriculum.PairsAt : Curriculum.Lessons.First(past => past.Kind == kind).Number);

    /// <summary>How often the measuring player should win this level here.</summary>
    public WinRange Wanted(Level level)
    {
        var isWolf = level.clearCondition.isKillWolf;
        if (IsGentle)
        {
            var aim = isWolf ? 0.90 : 0.95;
            return new(aim - 0.05, aim, 1);
        }

        // A saw: down through each episode, and each tooth a little lower than the one before.
        var withinEpisode = (Place.Index + 0.5) / Place.EpisodeLength;
        var rate = level.isHardLevel ? Along(Hard)
            : isWolf ? Along(Wolf)
            : Math.Min(0.94, Along(Plain) + Tooth * (0.5 - withinEpisode));
        return new(rate - Leeway, rate, Math.Min(1, rate + Leeway));
    }

    double Along(double[] curve)
    {
        var next = Math.Clamp(Array.FindLastIndex(Marks, mark => mark <= Place.Number) + 1, 1, Marks.Length - 1);
        var share = Math.Clamp((Place.Number - Marks[next - 1]) / (double)(Marks[next] - Marks[next - 1]), 0, 1);
        return double.Lerp(curve[next - 1], curve[next], share);
    }
}

/// <summary>Shares of games won: the least allowed, the one aimed at, the most allowed.</summary>
readonly record struct WinRange(double Least, double Aim, double Most)
{
    public bool Contains(double rate) => rate >= Least && rate <= Most;

    public override string ToString() => $"{Least * 100:0}-{Most * 100:0}%";
}
