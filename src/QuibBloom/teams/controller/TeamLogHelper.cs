/*
 * Reports a player's deed in a team as one analytics event with the parameters v1 to v6. The short
 * SendTeamLog passes on to the long one, which adds the last stage name from the profile and has
 * MakeTeamLogParams build the map.
 */
using System.Globalization;

namespace QorvPlatform.Tessar.TeamLog;

/// <summary>The names go to analytics as they are.</summary>
public enum TeamLogAction
{
    Join,
    Leave,
    Decline,
    Kick,
    Promote,
    Edit,
    Create,
    Chat,
    Ask_Lives,
    Help,
    Team_reward,
}

/// <summary>The one analytics event for everything that a player does in a team.</summary>
public static class TeamLogHelper
{
    public const string TeamUserLogEvent = "User_Teamevent";
    /// <summary>
    /// Three members of levels 10, 20 and 30 in an open team with minimum level 5 give
    /// "3/60/5/Open".
    /// </summary>
    public const string TeamInfoFormat = "{0}/{1}/{2}/{3}";

    public static void SendTeamLog(TeamLogAction action, Team team, string? actionFrom = null) =>
        SendTeamLog(action, team, actionFrom, ANALYTICS_TYPE.FIREBASE);

    public static void SendTeamLog(TeamLogAction action, Team team, string? actionFrom, ANALYTICS_TYPE analyticsType) =>
        AnalyticsHelper.LogEvent(
            TeamUserLogEvent, analyticsType, MakeTeamLogParams(action, team, Profile.LastStageName, actionFrom ?? ""));

    /// <summary>
    /// Levels are added as long, because a Sum of int throws on overflow. Null or empty Members
    /// give a sum of 0, even where the member count is higher.
    /// </summary>
    static Dictionary<string, string> MakeTeamLogParams(
        TeamLogAction action, Team team, string lastLevel, string actionFrom) => new()
        {
            ["v1"] = action.ToString(),
            ["v2"] = team.Name ?? "",
            ["v3"] = team.UId ?? "",
            ["v4"] = string.Format(
            CultureInfo.InvariantCulture,
            TeamInfoFormat,
            team.CurrentMemberCount,
            team.Members?.Values.Sum(member => (long)member.Level) ?? 0,
            team.MinLevel,
            team.IsClosed ? "Closed" : "Open"),
            ["v5"] = lastLevel,
            ["v6"] = actionFrom,
        };
}
