namespace StandIn;

/// <summary>Who is in which team. It does what it is told; the service decides who may. Use it under the server's lock.</summary>
public sealed class Roster
{
    public OrderedDictionary<string, StoredTeam> Teams = [];
    public Dictionary<string, StoredPlayer> Players = [];

    /// <summary>The countries that have been given their made-up teams.</summary>
    public HashSet<string> Populated = [];

    public StoredTeam? TeamOf(string userId) => Teams.GetValueOrDefault(Players.GetValueOrDefault(userId)?.TeamId ?? "");

    /// <summary>The player's record, provided that they are a member of that team.</summary>
    public StoredPlayer? Member(string teamId, string userId) =>
        Players.GetValueOrDefault(userId) is { Rank: not TeamRank.Awaiting } player && player.TeamId == teamId ? player : null;

    public StoredPlayer? Applicant(string teamId, string userId) =>
        Players.GetValueOrDefault(userId) is { } player && player.WaitingTeams.Contains(teamId) ? player : null;

    public IEnumerable<StoredPlayer> MembersOf(StoredTeam team) => team.Members.Select(userId => Players[userId]);

    public long ScoreOf(StoredTeam team) => MembersOf(team).Sum(member => (long)member.Score1);

    public StoredTeam Found(StoredTeam team, StoredPlayer leader)
    {
        Teams.Add(team.Id, team);
        Admit(team, leader, TeamRank.Leader);
        return team;
    }

    /// <summary>Ends the player's requests to other teams.</summary>
    public StoredPlayer Admit(StoredTeam team, StoredPlayer player, TeamRank rank = TeamRank.Member)
    {
        player.TeamId = team.Id;
        player.Rank = rank;
        player.WaitingTeams.Clear();
        team.Members.Add(player.UserId);
        return Players[player.UserId] = player;
    }

    public void Apply(StoredTeam team, StoredPlayer player)
    {
        player.WaitingTeams.Add(team.Id);
        Players[player.UserId] = player;
    }

    public void Withdraw(string teamId, StoredPlayer applicant)
    {
        if (applicant.WaitingTeams.Remove(teamId) && applicant.WaitingTeams.Count == 0)
        {
            Players.Remove(applicant.UserId);
        }
    }

    /// <summary>A leader hands over to the longest member of the highest rank; the last one out ends the team.</summary>
    public void Remove(string userId)
    {
        var team = TeamOf(userId);
        Players.Remove(userId);
        if (team == null)
        {
            return;
        }

        team.Members.Remove(userId);
        if (MembersOf(team).MaxBy(member => member.Rank) is { } highest)
        {
            highest.Rank = TeamRank.Leader;
            return;
        }

        Teams.Remove(team.Id);
        Players.Values.ToList().ForEach(player => Withdraw(team.Id, player));
    }
}
