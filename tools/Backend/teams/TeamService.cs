/*
 * Answers the team calls under /teams from one Roster kept in the server's state. Map ties each
 * path to a handler, which takes the calling player's id, the parsed body or both. A handler looks
 * things up in the roster, changes its records in place where asked, and returns the object to
 * send back. A refusal is an ordinary return value too, made by Outcome.Failure, and comes before
 * anything is changed.
 */
namespace StandIn;

/// <summary>Teams and their members. The game knows each refusal by its exact text, which differs from call to call.</summary>
public sealed partial class TeamService(Server server) : Service(server, "/teams")
{
    /// <summary>
    /// The cut follows the sort, in which false comes before true, so made-up teams drop out first.
    /// With 30 matching teams that hold a real player and 90 without, the list shows all 30 and 70
    /// of the others.
    /// </summary>
    const int LongestList = 100;

    /// <summary>Read and change it inside <see cref="Server.Change(Action)"/>.</summary>
    public Roster Roster { get; } = server.State.Keep<Roster>("teams");

    public override void Map(Routes routes)
    {
        Post<TeamWire.Search>("list", (_, request) => List(request));
        Post<TeamWire.Founding>("create", Create);
        Post<TeamWire.Edit>("update", Update);
        Post<TeamWire.Read>("read", (_, request) => Read(request.teamId));
        Post<TeamWire.Joining>("members/create", Join);
        Post<TeamWire.Scores>("members/updateScore", UpdateScore);
        Post<TeamWire.Ranking>("members/updateRank", UpdateRank);
        Post<TeamWire.MetaData>("members/updateMetaData", UpdateMetaData);
        Post<TeamWire.Removal>("members/delete", Delete);
        Post<object>("members/read", (userId, _) => ReadMember(userId));
        Post<TeamWire.Declining>("members/refuseJoin", RefuseJoin);

        // The first argument is the id of the player who calls, so a handler knows who is asking
        // without relying on an id in the body.
        void Post<T>(string path, Func<string, T, object> handler) =>
            routes.PostForPlayer("/teams/" + path, call => handler(call.UserId, call.Json<T>()));
    }

    public override void Configure(GameConfiguration game) => game.Sections["tessar"] = new
    {
        tessarUrl = Url,
        chatUrl = Server.Origin + Server.Get<ChatService>().Prefix,
        timeOutSec = game.TimeOutSec,
    };

    public override void OnAccountDeleted(string userId) => Roster.Remove(userId);

    /// <summary>In a populated server a country gets its made-up teams when it is first asked for.</summary>
    public StoredTeam[] TeamsIn(string country) => Server.Change(() =>
    {
        // Add returns true just the first time, so a country is populated once. The option is
        // tested first, so an unpopulated server doesn't mark the country as done.
        if (Server.Options.IsPopulated && Roster.Populated.Add(country))
        {
            new MadeUpTeams(Roster, country, Server.Now.UtcDateTime).Populate();
        }

        // The array is made inside the change; a lazy query would walk the roster only after it
        // had ended.
        return Roster.Teams.Values.Where(team => team.Country == country).ToArray();
    });

    // Real players' teams come first, so that a second window finds the first one's.
    object List(TeamWire.Search request) => new
    {
        result = Outcome.SuccessWord,
        capacity = StoredTeam.Capacity,
        teams = TeamsIn(request.country)
            .Where(team => team.Name.Contains(request.search, StringComparison.OrdinalIgnoreCase) || team.Id == request.search)
            .OrderBy(team => Roster.MembersOf(team).All(member => member.IsMadeUp))
            .Take(LongestList)
            .Select(team => TeamWire.Of(team, Roster.ScoreOf(team))),
    };

    object Read(string teamId) => Roster.Teams.TryGetValue(teamId, out var team)
        ? new
        {
            result = Outcome.SuccessWord,
            capacity = StoredTeam.Capacity,
            team = TeamWire.Of(team, Roster.ScoreOf(team)),
            members = Roster.MembersOf(team).Select(TeamWire.Of),
        }
        : Outcome.Failure("Team Not Found");

    object Create(string userId, TeamWire.Founding request)
    {
        // IsPrivate gives null for an unknown word, and the pattern both refuses that and unwraps
        // the answer. "Open" gives false, which is not null and passes.
        if (string.IsNullOrWhiteSpace(request.name) || TeamWire.IsPrivate(request.type) is not { } isPrivate)
        {
            return Outcome.Failure("Invalid input");
        }

        if (Roster.TeamOf(userId) != null)
        {
            return Outcome.Failure("Error Some teams have already joined");
        }

        var team = new StoredTeam
        {
            Name = request.name,
            Country = request.country,
            Description = request.description,
            IsPrivate = isPrivate,
            RequiredLevel = request.requiredLevel,
            MetaData = request.metaData,
            CreatedAt = Server.Now.UtcDateTime,
        };
        Roster.Found(team, RecordFor(userId, request.userName, request.score1, request.score2));
        return new { result = Outcome.SuccessWord, teamId = team.Id };
    }

    /// <summary>
    /// Applies to the caller's own team. Name and country stay as they were founded.
    /// </summary>
    Outcome Update(string userId, TeamWire.Edit request)
    {
        if (TeamWire.IsPrivate(request.type) is not { } isPrivate)
        {
            return Outcome.Failure("invalid input");
        }

        if (Roster.TeamOf(userId) is not { } team)
        {
            return Outcome.Failure("user not found");
        }

        // Leads fails for two reasons, told apart by the caller's own team. A plain member of A
        // who names A is "not authorized"; one who names B gets "team id not matched".
        if (!Leads(request.teamId, userId))
        {
            return Outcome.Failure(team.Id == request.teamId ? "not authorized" : "team id not matched");
        }

        team.Description = request.description;
        team.IsPrivate = isPrivate;
        team.RequiredLevel = request.requiredLevel;
        team.MetaData = request.metaData;
        return Outcome.Success;
    }

    /// <summary>
    /// Compares by the order of TeamRank, so CoLeader and whatever ranks above it pass. Without a
    /// member the rank is null, and a comparison with null is false.
    /// </summary>
    bool Leads(string teamId, string userId) => Roster.Member(teamId, userId)?.Rank >= TeamRank.CoLeader;

    /// <summary>
    /// Reuses the player's record if there is one, so what it holds besides name and scores
    /// survives. A new record is not added to Roster.Players here; that is left to the caller.
    /// </summary>
    StoredPlayer RecordFor(string userId, string name, int score1, int score2)
    {
        var player = Roster.Players.GetValueOrDefault(userId) ?? new StoredPlayer { UserId = userId };
        player.Name = name;
        player.Score1 = score1;
        player.Score2 = score2;
        return player;
    }
}
