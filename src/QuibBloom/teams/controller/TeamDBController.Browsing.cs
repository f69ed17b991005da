/*
 * Reads teams from the server for display: one team by its id, or a list by country or by name.
 * The readings by id and by country look at the connection, then at their cache, and then ask the
 * server, storing an answer that carries no error. IsFresh and ExpiryAfter keep the time for both
 * caches, and ForgetCaches makes both stale. Lists pass through WithoutBarred as they are handed
 * out.
 */
using System.Runtime.CompilerServices;
using QorvPlatform.Tessar.Database.MarqelServer;

namespace QorvPlatform.Tessar;

// Looking at any team. Each cache holds the last answer for a moment, and serves it only for the same question.
public sealed partial class TeamDBController
{
    DateTime teamInfoCachingExpiredTime;
    Team cachedTeamInfo;
    DateTime teamListCachingExpiredTime;
    TeamList cachedTeamList = new([]);
    (string Country, int MaxCount) cachedTeamListQuery;

    /// <summary>Leaves <see cref="TeamData"/> as it is, also when the team is the player's.</summary>
    public async Task<DBResult<Team>> GetTeamInfoAsync(string? teamId, bool forceUpdate = false)
    {
        if (!IsTeamDBValid)
        {
            return new(DBErrorCode.NoInternetConnection, default);
        }

        Require(teamId);
        // There is room for one team: after asking for A and then B, going back to A asks the
        // server again.
        if (!forceUpdate && cachedTeamInfo.UId == teamId && IsFresh(ref teamInfoCachingExpiredTime, Me.TeamInfoCachingTimeSpan))
        {
            return new(cachedTeamInfo);
        }

        // Noted before the call and compared after it. If it has moved meanwhile, the answer may
        // be older than a change, so it is neither stored nor returned and the team is asked for
        // again, unless the connection is gone.
        var asked = readings.Changes;
        var result = await QorvTeamServerConnector.GetTeamInfoAsync(Me.SessionKey, new(teamId));
        if (asked != readings.Changes && IsTeamDBValid)
        {
            return await GetTeamInfoAsync(teamId, forceUpdate);
        }

        // A failed answer leaves the older team and its expiry as they were.
        if (result.error == DBErrorCode.None)
        {
            teamInfoCachingExpiredTime = ExpiryAfter(Me.TeamInfoCachingTimeSpan);
            cachedTeamInfo = result.data;
        }

        return result;
    }

    /// <summary>Without the teams that have barred the player. A null country is the player's own.</summary>
    public async Task<DBResult<TeamList>> GetTeamListAsync(string? country, int maxCount, bool forceUpdate = false)
    {
        if (!IsTeamDBValid)
        {
            return new(DBErrorCode.NoInternetConnection, new([]));
        }

        // The country is resolved before comparing. With the locale "DE", (null, 20) and ("DE",
        // 20) share the cached list, while ("DE", 50) asks anew.
        var query = (country ?? Me.CurrentLocale, maxCount);
        if (!forceUpdate && cachedTeamListQuery == query && IsFresh(ref teamListCachingExpiredTime, Me.TeamListCachingTimeSpan))
        {
            return WithoutBarred(new(cachedTeamList));
        }

        var result = await ListTeams("", country, maxCount);
        if (result.error == DBErrorCode.None)
        {
            teamListCachingExpiredTime = ExpiryAfter(Me.TeamListCachingTimeSpan);
            // Stored with the barred teams still in it, since the filter runs at each return, with
            // the player's id of that moment.
            cachedTeamList = result.data;
            cachedTeamListQuery = query;
        }

        return WithoutBarred(result);
    }

    /// <inheritdoc cref="GetTeamListAsync"/>
    public async Task<DBResult<TeamList>> SearchTeamAsync(string teamName, string? country, int maxCount) => IsTeamDBValid
        ? WithoutBarred(await ListTeams(teamName, country, maxCount))
        : new(DBErrorCode.NoInternetConnection, new([]));

    /// <summary>
    /// The values may stay, because an expiry in the year 1 is long past and IsFresh refuses them.
    /// </summary>
    void ForgetCaches()
    {
        teamInfoCachingExpiredTime = default;
        teamListCachingExpiredTime = default;
    }

    /// <summary>
    /// The expiry comes by reference because the limited value is written back to the caller's
    /// field. One second left still serves the cache, exactly zero does not.
    /// </summary>
    static bool IsFresh(ref DateTime expiry, TimeSpan span, [CallerMemberName] string operation = "")
    {
        var now = Time.Clock.GetUtcNow().UtcDateTime;
        expiry = StoredDate.Limit(expiry, now, span);
        var remaining = expiry - now;
        if (remaining > TimeSpan.Zero)
        {
            Debugger.Verbose($"{Tag}{operation} :: return cached results, Caching will expire after {remaining.Seconds} sec..");
        }

        return remaining > TimeSpan.Zero;
    }

    static DateTime ExpiryAfter(TimeSpan span, [CallerMemberName] string operation = "")
    {
        Debugger.Verbose($"{Tag}{operation} :: update cache, Caching will expire after {span.Seconds} sec..");
        return Time.Clock.GetUtcNow().UtcDateTime + span;
    }

    /// <summary>
    /// A search by name comes here directly, so it neither reads nor replaces the cached list.
    /// </summary>
    Task<DBResult<TeamList>> ListTeams(string search, string? country, int maxCount) => QorvTeamServerConnector.GetTeamListAsync(
        Me.SessionKey, new TeamListRequest { country = country ?? Me.CurrentLocale, search = search }, maxCount);

    // A team without a black list is the empty record that stands for an unreadable one.
    DBResult<TeamList> WithoutBarred(DBResult<TeamList> result) =>
        new(result.error, new(result.data.Teams.FindAll(team => team.BlackList?.Contains(Me.MyUserId ?? "") == false)));
}
