/*
 * Holds the team being edited and keeps it in step with the controls. Setup takes over a team or
 * keeps the present one, remembers the listener and repaints everything; from then on each handler
 * changes teamData first and then the label that shows it. Only changes of name and description
 * are passed to the listener, and nothing here is sent to a server: the owner reads teamData when
 * its button is tapped.
 */
using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

public interface ITeamEditListener
{
    void OnChangedTeamName(string str);

    void OnChangedDescription(string str);
}

/// <summary>The form in which a team is founded or changed.</summary>
public sealed partial class TeamEditHolder
{
    const int LongestDescription = 120;
    const int LevelStep = 50;

    /// <summary>
    /// A field and not a property, so that owners and handlers can set single members of the value
    /// in place.
    /// </summary>
    public Team teamData;

    ITeamEditListener? listener;

    /// <summary>False, with a word to the player, when the filter objects to the name or the description.</summary>
    public static bool PassesFilter(Team team)
    {
        // The name is tested first, so when both texts are objectionable the player hears only
        // about the name.
        var objection = WordFilter.Objects(team.Name) ? Literals.Messages.invalid_name
            : WordFilter.Objects(team.Description) ? Literals.Messages.invalid_description
            : null;
        TeamCalls.ReportRefusal(objection);
        return objection == null;
    }

    public void Setup(Team teamData, ITeamEditListener listener)
    {
        this.teamData = teamData;
        Setup(listener);
    }

    /// <summary>
    /// Keeps the team already in the form, which is how the create tab holds on to what was typed
    /// when it is redrawn.
    /// </summary>
    public void Setup(ITeamEditListener listener)
    {
        this.listener = listener;
        ShowAll();
    }

    public void OnChangedTeamName(string str)
    {
        teamData.Name = str;
        nameTextLength.Text = $"{str.Length}/{teamName.Limit}";
        listener?.OnChangedTeamName(str);
    }

    public void OnChangedDescription(string str)
    {
        teamData.Description = str;
        descTextLength.Text = $"{str.Length}/{teamDesc.Limit}";
        listener?.OnChangedDescription(str);
    }

    public void OnClickBadgeBrowse() => SelectBadgePopup.Show(result =>
    {
        // Any result that is not an index, null included, leaves the badge as it was.
        if (result is int index)
        {
            teamData.BadgeIndex = index;
            UpdateBadgeImage();
        }
    });

    public void OnClickTeamType()
    {
        teamData.IsClosed = !teamData.IsClosed;
        UpdateTeamTypeText();
    }

    /// <param name="direction">"left" lowers it; it rises no further than the player's own level.</param>
    public void OnClickRequiredLevel(string direction)
    {
        // Widened to long so that a step near the limits of int cannot wrap. At player level 120,
        // going up from 100 gives 150 and is refused; going down is allowed even when the present
        // value lies above the player's level.
        var next = teamData.MinLevel + (long)(direction == "left" ? -LevelStep : LevelStep);
        if (next > teamData.MinLevel && next > Teams.MyData.Level)
        {
            MessageBoxAnim.Show($"You have to reach level {next}\nto increase required level limit.");
            return;
        }

        // Stops at zero: a step down from 30 gives -20, which is stored as 0.
        teamData.MinLevel = (int)Math.Max(0, next);
        UpdateReqLevelText();
    }

    public void UpdateBadgeImage() => badgeFlag.Art = TeamBadges.Get(teamData.BadgeIndex);

    public void UpdateTeamTypeText() => teamType.Text = teamData.IsClosed ? "Closed" : "Open";

    public void UpdateReqLevelText() => requiredLevelText.Text = $"{teamData.MinLevel}";

    /// <summary>The badge stays.</summary>
    public void UpdateInfoToDefault()
    {
        teamData = new Team { BadgeIndex = teamData.BadgeIndex };
        ShowAll();
    }

    void ShowAll()
    {
        teamName.Text = PlayerText.Line(teamData.Name);
        teamDesc.Text = PlayerText.Clip(teamData.Description);
        // Called directly so that the counters and the listener match the loaded team without any
        // typing. A null name or description becomes an empty string in teamData here.
        OnChangedTeamName(teamData.Name ?? "");
        OnChangedDescription(teamData.Description ?? "");
        UpdateBadgeImage();
        UpdateTeamTypeText();
        UpdateReqLevelText();
    }
}
