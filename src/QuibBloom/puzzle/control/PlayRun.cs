namespace QuibBloom;

/// <summary>
/// One attempt at one level. The game's "current level" may move on while it is played, so only this one counts here.
/// </summary>
internal sealed class PlayRun
{
    public const int SolverMoveUnit = 30;

    readonly double startedAt = Time.UnscaledNow;

    /// <exception cref="ArgumentException">The level's layout cannot be played.</exception>
    public PlayRun(PlaySceneHandler.Param param)
    {
        var level = param.level;
        Level = level;
        Package = LevelTool.GetPack(level);
        Param = param;
        IsEvent = LevelTool.IsEventLevel(level);
        IsSolver = param.runSolver || SolverManager.Instance.IsActive;
        var hasGauge = !IsEdit && (IsEvent || level.levelNumber + 1 >= Rules.FirstGaugeLevel);
        Round = new Round(level.bubbles, level.clearCondition, level.boardCondition, Chance.Source.Next(), hasGauge);
        if (IsSolver)
        {
            Round.AddMoves(Round.MovesLeft * ((param.addMoveCount + SolverMoveUnit) / SolverMoveUnit - 1));
        }

        StartMoves = Round.MovesLeft;
    }

    public Data.Level Level { get; }
    public Data.Package Package { get; }
    public PlaySceneHandler.Param Param { get; }
    public Round Round { get; }
    public PlayTally Tally { get; } = new();
    public bool IsEvent { get; }
    public bool IsSolver { get; }
    public int StartMoves { get; }
    public bool IsEdit => Param.isEdit;

    /// <summary>As the player counts, from 1.</summary>
    public int Number => Level.levelNumber + 1;

    public int Continues { get; set; }

    /// <summary>The continues that have raised the price; a bought bundle sets them back.</summary>
    public int Tries { get; set; }

    public bool HasStakedLife { get; set; }

    /// <summary>Paid for moves, which end with the play.</summary>
    public int SpentCoins { get; set; }

    /// <summary>Those that came out of the wallet; free ones cost nothing.</summary>
    public List<Booster> SpentBoosters { get; } = [];

    /// <summary>What the clear has earned, once it is booked.</summary>
    public Winnings? Won { get; set; }

    /// <summary>Cleared, given up or left.</summary>
    public bool HasEnded { get; set; }

    /// <summary>It was a level of the season challenge, and took the whole chain with it.</summary>
    public bool HasLostChain { get; set; }

    /// <summary>Time spent minimised or asleep does not count.</summary>
    public int Seconds => (int)(Time.UnscaledNow - startedAt);

    public string Theme => IsEvent ? "christmas" : $"{Package.GetTheme()}";

    public string Music => IsEvent ? "bg_play_christmas" : Round.Mission == Mission.KillWolf ? "bg_play_wolf" : "bg_play";
}
