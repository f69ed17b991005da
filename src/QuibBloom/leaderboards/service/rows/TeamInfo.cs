/*
 * Picks the team's id, name and badge out of the loose data in a person's entry.
 * StrevikPersonItemData builds one only when that data is there, and reads its own team properties
 * from it.
 */
namespace QorvPlatform.Strevik;

/// <summary>The team that the service reports for a player.</summary>
public sealed class TeamInfo
{
    const int NoBadge = -1;

    public readonly string teamId;
    public readonly string teamName;
    public readonly Dictionary<string, object?>? metaData;
    public readonly Dictionary<string, object?>? coreData;

    public TeamInfo(Dictionary<string, object?>? dict)
    {
        Debugger.Assert(dict != null, "Strevik :: TeamInfo :: constructor :: dict is null");
        coreData = dict;
        // Missing or unreadable text becomes empty, never null; HasTeam counts a blank id as no
        // team.
        teamId = MetaData.ToText(GetObjectFromCoreData("teamId"));
        teamName = MetaData.ToText(GetObjectFromCoreData("teamName"));
        metaData = MetaData.ToObject(GetObjectFromCoreData("metaData"));
    }

    /// <summary>-1 without a readable one.</summary>
    public int teamBadge
    {
        get
        {
            // Without any metaData the comparison is null == false, which does not hold, so only a
            // present dictionary that lacks the key is logged.
            if (metaData?.ContainsKey(MetaData.BadgeKey) == false)
            {
                Debugger.Verbose("TeamInfo :: badgeIndex not found");
            }

            return MetaData.ToInt(metaData?.GetValueOrDefault(MetaData.BadgeKey)) ?? NoBadge;
        }
    }

    public object? GetObjectFromCoreData(string key) => coreData?.GetValueOrDefault(key);
}
