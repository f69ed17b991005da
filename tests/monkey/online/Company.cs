using StandIn;

namespace Tests;

/// <summary>
/// The other players of the team, whose choices follow the seed and whose moments are of game time. On order one of them does
/// what nobody has asked for, whatever the player is at.
/// </summary>
sealed class Company
{
    const int StepsInAMoment = Time.StepsPerSecond / 3;

    // Plain, so that every start of the game shares them.
    readonly Server server;
    readonly Queue<(int Moments, Action Work)> planned = [];
    readonly List<(long Step, Action Work)> due = [];
    readonly long[] steps = [0];
    readonly string[] askedElsewhere = [""];

    public Company(Server server, int seed)
    {
        this.server = server;
        var plans = planned;
        server.Chat().MadeUp.Dice = new Random(seed);
        server.Chat().MadeUp.Timetable = (moments, work) => plans.Enqueue((moments, work));
    }

    /// <summary>The latest request for lives that the player has sent from another device.</summary>
    public string AskedElsewhere => askedElsewhere[0];

    /// <summary>After every step of the game.</summary>
    public void Pass()
    {
        steps[0]++;
        while (planned.TryDequeue(out var plan))
        {
            due.Add((steps[0] + plan.Moments * StepsInAMoment, plan.Work));
        }

        var now = due.FindAll(plan => plan.Step <= steps[0]);
        due.RemoveAll(now.Contains);
        now.ForEach(plan => plan.Work());
    }

    /// <returns>What has happened; null while the player is in no team and has asked none.</returns>
    public string? Act(string? userId, Random chance) => server.Change(() =>
    {
        var roster = server.Roster();
        if (roster.Players.GetValueOrDefault(userId ?? "") is not { } player)
        {
            return null;
        }

        if (player.WaitingTeams.FirstOrDefault() is { } asked)
        {
            if (chance.Next(3) == 0)
            {
                roster.Withdraw(asked, player);
                return "a request is declined";
            }

            server.Chat().MadeUp.Accept(roster.Teams[asked], player.UserId);
            return "a request is accepted";
        }

        var team = roster.TeamOf(player.UserId)!;
        var others = roster.MembersOf(team).Where(member => member.IsMadeUp).ToArray();
        return others.Length == 0 ? null : Act(team, player, others[chance.Next(others.Length)], chance.Next(10));
    });

    string Act(StoredTeam team, StoredPlayer player, StoredPlayer other, int deed)
    {
        var chat = server.Chat();
        switch (deed)
        {
            case 0 when player.Rank != TeamRank.Leader:
                chat.MadeUp.KickOut(team, player);
                return "the player is kicked out";
            case 1 when player.Rank != TeamRank.Leader:
                player.Rank = player.Rank == TeamRank.Member ? TeamRank.CoLeader : TeamRank.Member;
                return $"the player becomes a {player.Rank}";
            case 2:
                server.Roster().Remove(other.UserId);
                chat.Post(team.Id, ChatEntry.Notice, other.UserId, other.Name, $"{other.Name} has left the guild!");
                return "a teammate leaves";
            case 3:
                chat.AskForLives(other);
                return "a teammate asks for lives";
            case 4:
                chat.Say(other, "Anybody here?");
                return "a teammate speaks";
            default:
                if (!chat.GiveLife(other, player.UserId))
                {
                    // The player may have asked on another device.
                    askedElsewhere[0] = chat.AskForLives(player)._id;
                    chat.GiveLife(other, player.UserId);
                }

                return "a teammate gives a life";
        }
    }
}
