/*
 * Fills one country of the roster with invented teams and players. Populate settles each team's
 * traits and size, and Add enters the team, founds it with a leader and admits the rest. Names,
 * levels and sizes come from one random sequence seeded by the country, so adding, dropping or
 * reordering a draw changes all that is drawn after it. NewPlayer and DiceOf are static because
 * other code invents players too, with dice of its own.
 */
namespace StandIn;

/// <summary>Invents a country's teams: open and private, small and full, for beginners and for veterans.</summary>
public sealed class MadeUpTeams(Roster roster, string country, DateTime now)
{
    const int TeamsInACountry = 24;
    const int Badges = 95;

    static readonly string[] Qualities =
        ["Sunny", "Bouncy", "Mossy", "Lucky", "Sleepy", "Rainbow", "Brave", "Fizzy", "Golden", "Merry", "Wild", "Tiny", "Velvet"];

    static readonly string[] Bands =
        ["Poppers", "Petals", "Burrow", "Carrots", "Sprouts", "Clovers", "Fireflies", "Acorns", "Puddles", "Daisies", "Hoppers"];

    static readonly string[] Names =
    [
        "Pip", "Juniper", "Otto", "Mabel", "Tansy", "Rufus", "Wren", "Basil", "Noor", "Kenji", "Lupita", "Sven", "Amara", "Ilya",
        "Fern", "Mateo", "Hazel", "Ravi", "Yuna", "Bruno", "Odette", "Tariq", "Clover", "Milo", "Zadie", "Anouk", "Kofi", "Elsa",
    ];

    static readonly string[] Mottoes =
    [
        "Friendly and relaxed. Ask for lives whenever you need them!",
        "We play every day and help each other. Say hello when you join.",
        "Three stars or nothing!",
        "New players welcome. No rules, just bubbles.",
        "Give a life, get a life.",
        "Evening players. Tea, chat and bank shots.",
    ];

    /// <summary>
    /// Taken in turn by team index. Five of the nine are 0, so more than half of the teams admit
    /// beginners.
    /// </summary>
    static readonly int[] RequiredLevels = [0, 0, 10, 0, 20, 0, 50, 0, 100];

    readonly Random dice = DiceOf(country);

    /// <summary>Seeded, so that a country looks the same in every new server and in pictures.</summary>
    public static Random DiceOf(string country) => new(country.Aggregate(17, (seed, letter) => unchecked(seed * 31 + letter)));

    /// <summary>
    /// The level starts at lowestLevel, raised to at least 23, and gains 0 to 179. Squaring the
    /// draw favours small gains: 0.5 adds 45, not 90. "helpCount" must be there and be a number,
    /// because MadeUpPlayers parses it when the player gives a life.
    /// </summary>
    public static StoredPlayer NewPlayer(Random dice, int lowestLevel) => new()
    {
        Name = Names[dice.Next(Names.Length)] + (dice.Next(3) == 0 ? "" : $"{dice.Next(2, 100)}"),
        Score1 = Math.Clamp(lowestLevel, 23, 10_000) + (int)(Math.Pow(dice.NextDouble(), 2) * 180),
        MetaData = { ["helpCount"] = $"{dice.Next(120)}" },
        IsMadeUp = true,
    };

    public void Populate()
    {
        // 13 qualities times 11 bands make 143 different names; shuffling them and taking the
        // first 24 rules out two teams of the same name.
        var names = Qualities.SelectMany(_ => Bands, (quality, band) => $"{quality} {band}").ToArray();
        dice.Shuffle(names);
        for (var index = 0; index < TeamsInACountry; index++)
        {
            // The remainders spread the kinds evenly: teams 1, 5, 9 and so on are private, while
            // 3, 11 and 19 are full and open. The others get 6 to 31 members.
            Add(new StoredTeam
            {
                Name = names[index],
                Description = Mottoes[dice.Next(Mottoes.Length)],
                IsPrivate = index % 4 == 1,
                RequiredLevel = RequiredLevels[index % RequiredLevels.Length],
            }, members: index % 8 == 3 ? StoredTeam.Capacity : dice.Next(6, 32));
        }
    }

    /// <summary>Enters the team into this country with a badge and that many made-up members, its leader first.</summary>
    public StoredTeam Add(StoredTeam team, int members)
    {
        team.Country = country;
        team.CreatedAt = now;
        // A badge that the caller has set stays, though the draw is made either way.
        team.MetaData.TryAdd("badgeIndex", $"{dice.Next(Badges)}");
        roster.Found(team, NewPlayer(dice, team.RequiredLevel));
        for (var place = 1; place < members; place++)
        {
            // Places 2, 10, 18 and so on become co-leaders, so a team of 12 has two.
            roster.Admit(team, NewPlayer(dice, team.RequiredLevel), place % 8 == 2 ? TeamRank.CoLeader : TeamRank.Member);
        }

        return team;
    }
}
