namespace Levels;

/// <summary>What a level's place asks of it.</summary>
sealed record LevelPlan(Place Place)
{
    const int WolfEvery = 15;
    const int HardEvery = 10;
    const int HardAt = 7;
    const int LastEpisode = 25;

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

    public Mission Mission => (Place.EpisodeLength - 1 - Place.Index) % WolfEvery == 0 && !IsGentle
        ? Mission.KillWolf
        : Rota[Place.Number % Rota.Length];

    /// <summary>From 0 at the start of the map to 1 at its end.</summary>
    public double Progress => Place.IsEvent ? 0 : Math.Min(1, Place.Episode / (double)LastEpisode);

    /// <summary>How often the automatic player should win this level here.</summary>
    public WinRange Wanted(Level level)
    {
        if (IsGentle)
        {
            return new(0.90, IsHandMade ? 0.98 : 0.96, 1);
        }

        if (level.isHardLevel)
        {
            return new(0.35, 0.40, 0.45);
        }

        if (level.clearCondition.isKillWolf)
        {
            return new(0.45, 0.50, 0.55);
        }

        // A saw: down through each episode, and each tooth a little lower than the one before.
        var withinEpisode = Place.Index / (double)Place.EpisodeLength;
        return new(0.55, 0.77 - 0.05 * Progress - (0.10 + 0.04 * Progress) * withinEpisode, 0.80);
    }
}

/// <summary>Shares of games won: the least allowed, the one aimed at, the most allowed.</summary>
readonly record struct WinRange(double Least, double Aim, double Most)
{
    public bool Contains(double rate) => rate >= Least && rate <= Most;

    public override string ToString() => $"{Least * 100:0}-{Most * 100:0}%";
}
