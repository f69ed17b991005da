namespace StandIn;

/// <summary>Invents a country's rivals: few enough for a newcomer to have an exact place, and one to pass at any level.</summary>
static class MadeUpRivals
{
    const int FromEachTeam = 3;
    const int Beginners = 24;
    const int OneFriendIn = 7;

    /// <summary>These fill the world's list.</summary>
    public static readonly string[] Countries = ["BR", "DE", "JP", "KR", "US"];

    public static List<BoardEntry> In(string country, StoredTeam[] teams, Roster roster, bool withFriends)
    {
        var dice = MadeUpTeams.DiceOf(country);
        var members = teams.SelectMany(team => roster.MembersOf(team).Where(member => member.IsMadeUp).Take(FromEachTeam));
        return [.. members.Concat(Enumerable.Range(1, Beginners).Select(Beginner)).Select(Entry)];

        StoredPlayer Beginner(int levels) => new() { Name = MadeUpTeams.NewPlayer(dice, 0).Name, Score1 = levels };

        BoardEntry Entry(StoredPlayer player, int index) =>
            new(player.UserId, player.Name, (int)(player.Score1 * (1.8 + 1.2 * dice.NextDouble())), player.Score1, country)
            {
                IsFriend = withFriends && index % OneFriendIn == 0,
            };
    }
}
