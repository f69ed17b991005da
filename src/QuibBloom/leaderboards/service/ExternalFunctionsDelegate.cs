using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Ui;

namespace QorvPlatform.Strevik.Template;

/// <summary>The leaderboards' view of the team data, and their way to the team screens' badges and popup.</summary>
public sealed class ExternalFunctionsDelegate : IExternalFunctionsDelegate
{
    const string TempNameKey = "STREVIK_TEMPLATE_TEMP_NAME";
    const string TempNameStem = "User";
    const string NoTeam = "team_id_cannot_exist";

    static string beforeMyName = "BEFORE_NAME_CANNOT_EXIST";
    static string beforeTeamId = "BEFORE_TEAMID_CANNOT_EXIST";

    public bool IsReadyTeamAPI => false;

    /// <summary>Without a team, an id that no team has.</summary>
    public string MyTeamId => (beforeTeamId = Me.TeamId ?? "") is { Length: > 0 } teamId ? teamId : NoTeam;

    /// <summary>Until the player has chosen a name for teams, one that is made up once for the install.</summary>
    public string MyName => (beforeMyName = ChosenName) is { Length: > 0 } name ? name : TempName();

    public string MyCountry => Me.Locale is { Length: > 0 } locale ? locale : NativeInterface.GetCurrentLocaleID();

    static TeamDBController Teams => TeamDBController.Instance;

    static User Me => Teams.MyData;

    /// <summary>Known before the teams are, at a start.</summary>
    static string ChosenName => Teams.GetTessar().MyUserName;

    /// <summary>The player's name or team is no longer the one that the lists show.</summary>
    public static event Action? OnMyEntryChanged;

    /// <summary>Load phase: after the assemblies.</summary>
    public static void Init() => TeamDBController.OnMyDataValueChanged.AddListener(OnChangeMyTeamData);

    public static void OnChangeMyTeamData(User data, Team team)
    {
        var teamId = team.UId ?? "";
        var name = data.Name ?? "";
        if (teamId != beforeTeamId || name != beforeMyName)
        {
            beforeTeamId = teamId;
            beforeMyName = name;
            StrevikHelper.ReserveUpdateAllCaches();
            OnMyEntryChanged?.Invoke();
        }
    }

    /// <summary>
    /// The name for the boards. On a new device the account may have one that is still to be read: with its team, or from its
    /// entry on the boards, which a made-up name must not replace.
    /// </summary>
    public static async Task<string?> FindMyName()
    {
        if (!await AurikHelper.Reconnect())
        {
            return null;
        }

        await Teams.WaitForMyInfo();
        if (ChosenName == "")
        {
            await Frame.Until(() => StrevikHelper.IsReady);
            var players = await StrevikHelper.GetLocalPlayerItemDataCollection();
            if (players?.MyItemData is { HasName: true, Name: var known } && ChosenName == "")
            {
                return known;
            }
        }

        return StrevikHelper.ExFunctions?.MyName;
    }

    /// <summary>The first badge stands in where a team names none that the game has.</summary>
    public static Art? GetTeamBadgeSprite(int badgeIndex) => TeamBadges.Get(badgeIndex);

    public static void PlayButtonClickSound() => ZNSoundHelper.Play("Strevik_button_click");

    public static void ShowTeamInfoPopup(string? teamId) => TeamInfoPopup.OpenPopup(teamId, "ByLeaderboard", null);

    static string TempName()
    {
        if (!Preferences.HasKey(TempNameKey))
        {
            PreferenceUtil.SetAndSave(TempNameKey, $"{TempNameStem}{Chance.Range(0, 1_000_000):D6}");
        }

        return Preferences.GetString(TempNameKey, TempNameStem)!;
    }
}
