namespace StandIn;

/// <summary>
/// Company for one person alone: in a populated server the made-up players accept, apply, greet, ask for lives and give them.
/// By themselves they only react to a real player, a few moments later. A test may have one of them do more.
/// </summary>
public sealed class MadeUpPlayers(Server server)
{
    /// <summary>A smaller team gets a newcomer whenever one of its real members comes in.</summary>
    const int CosySize = 7;

    static readonly string[] SmallTalk =
    [
        "Hello everyone!", "Finally beat that wolf.", "Thanks for the lives!", "Any tips for the cloud levels?",
        "Bounce it off the wall, works every time.", "One bubble short. Again.", "Good luck today, all!",
    ];

    static readonly string[] Answers =
        ["Hi there!", "Good to have you here.", "Ha, same here.", "Happy popping!", "You can do it!"];

    /// <summary>The length of a moment.</summary>
    public TimeSpan Pace { get; set; } = TimeSpan.FromSeconds(1.5);

    /// <summary>Decides who does what.</summary>
    public Random Dice { get; set; } = new();

    /// <summary>Takes over when they act: it is given a number of moments, and what to do then.</summary>
    public Action<int, Action>? Timetable { get; set; }

    Roster Roster => server.Get<TeamService>().Roster;

    ChatService Chat => server.Get<ChatService>();

    /// <summary>A member or an applicant has come into the team's room.</summary>
    internal void Notice(StoredTeam team, StoredPlayer player)
    {
        if (!server.Options.IsPopulated)
        {
            return;
        }

        if (Chat.LogOf(team.Id) is [])
        {
            var talk = SmallTalk.Zip(MadeUpIn(team));
            foreach (var (index, (line, member)) in talk.Index())
            {
                Chat.Say(member, line, ago: TimeSpan.FromMinutes(25 * (SmallTalk.Length - index)));
            }
        }

        Later(2, team, () => Accept(team, player.UserId));
        Later(3, team, () => Knock(team, player));
        Later(5, team, () => AskForLives(team, player));
    }

    /// <summary>A real player has posted a message of that type.</summary>
    internal void Hear(string userId, string teamId, string type)
    {
        if (!server.Options.IsPopulated || !Roster.Teams.TryGetValue(teamId, out var team))
        {
            return;
        }

        if (type == ChatEntry.JoinRequest)
        {
            Later(2, team, () => Accept(team, userId));
        }

        var hearers = type switch
        {
            ChatEntry.HeartRequest => ChatService.GiversOfARequest,
            ChatEntry.Normal => 1,
            _ => 0,
        };
        foreach (var (index, member) in MadeUpIn(team).Take(hearers).Index())
        {
            Later(2 + 2 * index, team, () => React(member, userId, type));
        }
    }

    /// <summary>The team's leader lets the applicant in.</summary>
    public void Accept(StoredTeam team, string userId)
    {
        var leader = LeaderOf(team);
        if (leader == null || team.IsFull() || Roster.Applicant(team.Id, userId) is not { } applicant)
        {
            return;
        }

        Roster.Admit(team, applicant);
        Forget(team, userId, ChatEntry.JoinRequest);
        Chat.Say(applicant, $"{applicant.Name} was accepted to the guild by {leader.Name}!", ChatEntry.Notice);
    }

    /// <summary>The team's leader puts the member out, for good.</summary>
    public void KickOut(StoredTeam team, StoredPlayer member)
    {
        if (LeaderOf(team) is { } leader)
        {
            team.Blacklist.Add(member.UserId);
            Roster.Remove(member.UserId);
            Chat.AnnounceKick(team.Id, member.UserId);
            Forget(team, member.UserId, ChatEntry.HeartRequest);
            Chat.Say(leader, $"{member.Name} has been kicked out by {leader.Name}!", ChatEntry.Notice);
        }
    }

    void React(StoredPlayer member, string userId, string type)
    {
        if (Roster.Member(member.TeamId, member.UserId) == null)
        {
            return;
        }

        if (type == ChatEntry.Normal)
        {
            Chat.Say(member, Answers[Dice.Next(Answers.Length)]);
        }
        else if (Chat.GiveLife(member, userId))
        {
            member.MetaData["helpCount"] = $"{int.Parse(member.MetaData["helpCount"]) + 1}";
        }
    }

    void Knock(StoredTeam team, StoredPlayer host)
    {
        var applicants = Chat.LogOf(team.Id).Count(entry => entry.type == ChatEntry.JoinRequest);
        if (team.Members.Count + applicants >= CosySize || Roster.Member(team.Id, host.UserId) == null)
        {
            return;
        }

        for (var i = 0; i < 2; i++)
        {
            var newcomer = MadeUpTeams.NewPlayer(Dice, team.RequiredLevel);
            if (team.IsPrivate)
            {
                Chat.AskToJoin(team, newcomer);
            }
            else
            {
                Chat.Say(Roster.Admit(team, newcomer), $"{newcomer.Name} joined the guild!", ChatEntry.Notice);
            }
        }
    }

    void AskForLives(StoredTeam team, StoredPlayer helper)
    {
        var requests = Chat.LogOf(team.Id).Where(entry => entry.type == ChatEntry.HeartRequest).ToList();
        if (!requests.Exists(request => request.userId != helper.UserId && !request.senders.Contains(helper.UserId))
            && MadeUpIn(team).FirstOrDefault() is { } asker)
        {
            requests.FindAll(request => request.userId == asker.UserId).ForEach(request => Chat.Delete(team.Id, request._id));
            Chat.AskForLives(asker);
        }
    }

    void Forget(StoredTeam team, string userId, string type)
    {
        foreach (var request in Chat.LogOf(team.Id).Where(entry => entry.type == type && entry.userId == userId))
        {
            Chat.Delete(team.Id, request._id);
        }
    }

    StoredPlayer? LeaderOf(StoredTeam team) =>
        Roster.MembersOf(team).FirstOrDefault(member => member is { IsMadeUp: true, Rank: TeamRank.Leader });

    StoredPlayer[] MadeUpIn(StoredTeam team)
    {
        StoredPlayer[] members = [.. Roster.MembersOf(team).Where(member => member.IsMadeUp)];
        Dice.Shuffle(members);
        return members;
    }

    void Later(int moments, StoredTeam team, Action work)
    {
        if (Timetable != null)
        {
            Timetable(moments, Act);
            return;
        }

        Task.Delay(Pace * moments, server.Stopping)
            .ContinueWith(_ => Act(), TaskContinuationOptions.OnlyOnRanToCompletion);

        void Act() => server.Change(() => (Roster.Teams.ContainsKey(team.Id) ? work : null)?.Invoke());
    }
}
