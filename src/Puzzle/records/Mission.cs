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
}
