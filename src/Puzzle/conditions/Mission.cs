namespace Puzzle;

/// <summary>What wins a level.</summary>
public enum Mission { AllBurst, GetBaby, KillWolf, GetCarrot }

/// <summary>Reads the mission out of the flags of a <see cref="ClearCondition"/>.</summary>
public static class Missions
{
    public static Mission GetMission(this ClearCondition condition) => condition switch
    {
        { isKillWolf: true } => Mission.KillWolf,
        { isGetBaby: true } => Mission.GetBaby,
        { isGetCarrot: true } => Mission.GetCarrot,
        _ => Mission.AllBurst,
    };

    /// <summary>Tells the kinds that have to leave the board.</summary>
    public static Func<BubbleType, bool> Targets(this Mission mission) => mission switch
    {
        Mission.GetBaby => static type => type == BubbleType.Baby,
        Mission.KillWolf => static type => type == BubbleType.Wolf,
        Mission.GetCarrot => static type => type == BubbleType.Carrot,
        _ => static type => type.IsBreakable(),
    };
}
