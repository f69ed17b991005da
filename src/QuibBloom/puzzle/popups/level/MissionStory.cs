namespace QuibBloom;

/// <summary>How the popups tell of a mission: before the level, after a win and after a loss.</summary>
public sealed record MissionStory(Mission Mission, string Picture, string WinPicture, string Goal, string Won, string Lost)
{
    static readonly MissionStory Baby = new(
        Mission.GetBaby, "mission-baby", "img_win_baby",
        "Save all the\nbaby quibs!", "You saved all the\nbaby quibs!", "You failed to\nsave all the baby quibs.");

    static readonly MissionStory Wolf = new(
        Mission.KillWolf, "mission-wolf", "img_win_boss",
        "Defeat the wolf\ntaking the\nbaby quibs.", "You beat the wolf!", "You failed to\ndefeat the wolf…");

    static readonly MissionStory Carrots = new(
        Mission.GetCarrot, "mission-carrot", "img_win_carrot",
        "Collect the\ncarrots!", "You collected\nall the carrots!", "You failed\nto collect all the carrots.");

    static readonly MissionStory Bubbles = new(
        Mission.AllBurst, "mission-bubble", "img_win_bubble",
        "  Clear all the\n  bubbles!", "You clear\n all the bubbles!", "You failed\nto collect all the bubbles.");

    public string Scenery => Mission == Mission.KillWolf ? "bg_cha-wolf" : "bg_cha-quib";

    public Color Accent => Mission == Mission.KillWolf ? Color.Bytes(200, 63, 32) : Color.Bytes(77, 135, 0);

    /// <summary>Unlike in the rules and on the map, the babies come before the wolf here.</summary>
    public static MissionStory Of(Data.Level level) => level.clearCondition switch
    {
        { isGetBaby: true } => Baby,
        { isKillWolf: true } => Wolf,
        { isGetCarrot: true } => Carrots,
        _ => Bubbles,
    };
}
