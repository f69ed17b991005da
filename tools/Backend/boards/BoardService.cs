/*
 * Answers the game's leaderboard calls from entries kept by account id in the server's state.
 * Lists of players and teams first go through Populate, which adds made-up rivals where the
 * options allow it, then through Best, which ranks and cuts them, and last through BoardWire,
 * which gives them the form that is sent. Updates replace an account's entry by way of Enter.
 * Teams and their scores are read from the team service at each call and are not stored here.
 */
namespace StandIn;

/// <summary>The leaderboards: an entry an account. Teams are those of the team service, scored by their members.</summary>
public sealed class BoardService(Server server) : Service(server, "/boards")
{
    const int ListLength = 100;

    readonly Kept kept = server.State.Keep<Kept>("boards");

    TeamService Teams => Server.Get<TeamService>();

    public override void Map(Routes routes)
    {
        routes.PostForPlayer("/players/list", call => ListPlayers(call.UserId, call.Json<BoardWire.List>().country));
        routes.PostForPlayer("/players/update", call => Update(call.UserId, call.Json<BoardWire.PlayerUpdate>()));
        routes.PostForPlayer("/players/updateMetaData", call => Update(call.UserId, call.Json<BoardWire.MetaDataUpdate>()));
        routes.PostForPlayer("/players/friends", call => ListFriends(call.UserId, call.Json<BoardWire.Friends>().userIds));
        routes.PostForPlayer("/teams/list", call => ListTeams(call.UserId, call.Json<BoardWire.List>().country));
        // The body is read only to name the team in the refusal; nothing is changed.
        routes.PostForPlayer("/teams/update", call =>
            Outcome.Failure($"Team {call.Json<BoardWire.TeamUpdate>().teamId} is kept by the team service"));
    }

    public override void Configure(GameConfiguration game) =>
        game.Sections["strevik"] = new { url = Url, timeOutSec = game.TimeOutSec };

    public override void OnAccountDeleted(string userId) => kept.Entries.Remove(userId);

    /// <summary>Adds the entry, or puts it in the place of that player's earlier one.</summary>
    public void Enter(BoardEntry entry) => Server.Change(() => kept.Entries[entry.UserId] = entry);

    public BoardEntry? EntryOf(string userId) => Server.Change(() => kept.Entries.GetValueOrDefault(userId));

    /// <summary>
    /// Sorts before it cuts, so place is the rank counted from 0. An asker ranked 150th is still
    /// included, as entry 101 right after the hundredth. Equal scores keep the order in which they
    /// came in.
    /// </summary>
    static IEnumerable<T> Best<T>(IEnumerable<T> all, Func<T, long> score, Func<T, bool> isAskers) =>
        all.OrderByDescending(score).Where((entry, place) => place < ListLength || isAskers(entry));

    object ListPlayers(string userId, string country)
    {
        // Must come before the entries are read, or the first list for a country would lack its
        // rivals.
        Populate(country);
        return new
        {
            result = Outcome.SuccessWord,
            global = Of(kept.Entries.Values),
            local = Of(kept.Entries.Values.Where(entry => entry.Country == country)),
        };

        // The asker is kept only among the entries passed in, so the local list has them only if
        // their entry names that country.
        object[] Of(IEnumerable<BoardEntry> entries) =>
            Wire(Best(entries, entry => entry.Stars, entry => entry.UserId == userId));
    }

    object ListFriends(string userId, string[] asked)
    {
        // The asker is added to the ids and so sees their own entry among the friends. The list is
        // neither ranked nor cut, and nothing is populated here.
        var friends = kept.Entries.Values.Where(entry => entry.IsFriend || asked.Append(userId).Contains(entry.UserId));
        return new { result = Outcome.SuccessWord, friends = Wire(friends) };
    }

    object ListTeams(string userId, string country)
    {
        Populate(country);
        var roster = Teams.Roster;
        return new
        {
            result = Outcome.SuccessWord,
            capacity = StoredTeam.Capacity,
            global = Of(roster.Teams.Values),
            local = Of(Teams.TeamsIn(country)),
        };

        object[] Of(IEnumerable<StoredTeam> teams) =>
        [
            .. Best(teams, roster.ScoreOf, team => team == roster.TeamOf(userId))
                .Select(team => BoardWire.Of(team, roster.ScoreOf(team))),
        ];
    }

    /// <summary>
    /// The team is looked up at listing time, so a change of team shows without a new update from
    /// the player.
    /// </summary>
    object[] Wire(IEnumerable<BoardEntry> entries) =>
        [.. entries.Select(entry => BoardWire.Of(entry, Teams.Roster.TeamOf(entry.UserId)))];

    Outcome Update(string userId, BoardWire.PlayerUpdate request)
    {
        if (request.userId != userId)
        {
            return Outcome.Failure("not authorized");
        }

        // Metadata that is null in the request leaves the stored metadata as it is, while an empty
        // dictionary clears it. A first entry without any starts empty.
        Enter(new(userId, request.name, request.score1, request.score2, request.country)
        {
            MetaData = request.metaData ?? EntryOf(userId)?.MetaData ?? [],
        });
        return Outcome.Success;
    }

    Outcome Update(string userId, BoardWire.MetaDataUpdate request)
    {
        // One foreign id refuses the whole request, and so does a player without an entry. An
        // empty list of ids passes, since the change goes to the caller's entry in any case.
        if (request.userIds.Any(id => id != userId) || EntryOf(userId) is not { } entry)
        {
            return Outcome.Failure("not authorized");
        }

        // Unlike in the player update, null clears the metadata here.
        Enter(entry with { MetaData = request.metaData ?? [] });
        return Outcome.Success;
    }

    // The first country to be asked for also gets the friends.
    void Populate(string askedCountry)
    {
        // The asked country goes first so that it is the one to get the friends. If Countries
        // names it again, Add returns false and it is skipped.
        foreach (var country in MadeUpRivals.Countries.Prepend(askedCountry))
        {
            // The option is tested first, so a country is not marked as populated while it is off.
            if (Server.Options.IsPopulated && kept.Populated.Add(country))
            {
                // Add has already counted this country, so 1 means that it is the first.
                var withFriends = kept.Populated.Count == 1;
                MadeUpRivals.In(country, Teams.TeamsIn(country), Teams.Roster, withFriends).ForEach(Enter);
            }
        }
    }

    sealed class Kept
    {
        /// <summary>
        /// Ordered, so that ties in the ranking fall to the account entered earlier; replacing an
        /// entry keeps its position.
        /// </summary>
        public OrderedDictionary<string, BoardEntry> Entries = [];
        public HashSet<string> Populated = [];
    }
}

/// <summary>A player's entry as the server keeps it.</summary>
public sealed record BoardEntry(string UserId, string Name, int Stars, int Levels, string Country)
{
    public Dictionary<string, object?> MetaData { get; init; } = [];

    /// <summary>On everybody's list of friends: the game names none of its own.</summary>
    public bool IsFriend { get; init; }
}
