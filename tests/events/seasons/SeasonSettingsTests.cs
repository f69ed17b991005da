/*
 * Spoils one entry in a settings table, starts a winter game with it and checks the damage. Each
 * bad value must give exactly one error line, and at most the event of that table may disappear
 * from the map.
 */
namespace Tests;

public class SeasonSettingsTests
{
    const string Pass = "ChristmasSeasonPassInfo";
    const string Challenges = "SeasonChallengeInfoList";

    /// <summary>
    /// Takes the place of the opening of the list and ends in a comma, so the entries already there
    /// follow it. Its dates run into theirs.
    /// </summary>
    const string SecondChallenge = """
        "infos": [{ "name": "Christmas", "startDate": "2026-12-20", "endDate": "2027-01-02", "logMessages": ["Come!"],
          "rewards": [{ "itemId": "fire", "count": 1 }] },
        """;

    /// <summary>
    /// An overlap is reported but leaves both events running, while a bad date, item or count
    /// removes the event it belongs to.
    /// </summary>
    [Theory]
    [InlineData("ThanksGivingSeasonPassInfo", "2027-09-01", "2026-12-15", "overlap", true, true)]
    [InlineData(Pass, "2026-12-01", "1.12.2026", "'1.12.2026'", false, true)]
    [InlineData(Pass, "\"rainbow\"", "\"rainbo\"", "step 2 has the unknown item 'rainbo'", false, true)]
    [InlineData(Pass, "\"maxMissionCount\": ", "\"maxMissionCount\": -", "step 1 has a maxMissionCount", false, true)]
    [InlineData(Pass, "\"holidaypass\"", "\"holypass\"", "no such shop item as 'holypass'", false, true)]
    [InlineData(Pass, "minMissionBubbleCount\": 6", "minMissionBubbleCount\": 16", "16 to 10 bubbles", false, true)]
    [InlineData(Challenges, "\"infos\": [", SecondChallenge, "overlap", true, true)]
    [InlineData(Challenges, "\"Christmas\"", "\"Easter\"", "no event pack", true, false)]
    [InlineData(Challenges, "\"random\"", "\"any\"", "unknown item 'any'", true, false)]
    [InlineData(Challenges, "2027-01-31", "2026-01-31", "ends before", true, false)]
    public void ABadTableCostsOneLineAndAtMostItsOwnEvent(
        string table, string good, string bad, string complaint, bool hasPass, bool hasChallenge) => Fresh.Run(host =>
    {
        // The table must be replaced before the game starts, because it is checked during the
        // start.
        Resources.Replace(table, Resources.LoadText(table)!.Replace(good, bad));
        host.StartInSeason(Seasons.Winter, 61);

        // Single also fails if the text to replace was not found, since an unchanged table gives
        // no error.
        Assert.Contains(complaint, Assert.Single(host.TakeErrors()));
        Assert.Equal(
            (hasPass, hasChallenge),
            (Screen.Tappable("SeasonPassBadge") != null, Screen.Tappable("SeasonChallengeBadge") != null));
    });
}
