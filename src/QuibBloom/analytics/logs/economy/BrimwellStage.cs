namespace QuibBloom;

/// <summary>Where in the game the player is, as the structured logs name it.</summary>
public static class BrimwellStage
{
    public const string BRIM_WELL_STAGE_NAME_KEY = "BRIM_WELL_STAGE_NAME_KEY";

    /// <summary>The id of the play that is running, which ties its records together.</summary>
    public static string? Session { get; set; }

    public static string StageName =>
        Preferences.GetString(BRIM_WELL_STAGE_NAME_KEY) + (string.IsNullOrEmpty(Session) ? "" : $"&{Session}");

    public static void SetStageName(string stageName) => PreferenceUtil.SetAndSave(BRIM_WELL_STAGE_NAME_KEY, stageName);
}
