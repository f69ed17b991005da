/*
 * Checks the rankings built from JSON entries and the cache that fetches again after a set time.
 * The ranking tests deserialize short texts into the collections and compare order, ranks and team
 * details. The cache tests move the host's clock by hand and count fetches, so each expected count
 * builds on the steps before it.
 */
using QorvPlatform.Strevik;

namespace Tests.Leaderboards;

public class RankingTests
{
    [Fact]
    public void HigherScoresComeFirstAndEqualOnesByName() => Fresh.Run(_ =>
    {
        AurikHelper.Info = new() { userId = "me", password = "x" };
        var ranked = Players("""
            {"userId":"me","name":"z","score1":500}, {"userId":"1","name":"b","score1":900}, null,
            {"userId":"2","name":"a","score1":900}, {"userId":"3","name":"","score1":900}, {"userId":"4","name":"b","score1":900}
            """);
        // The null entry is dropped. The blank name is shown as AnonymousPlayer and leads those
        // with 900, while players 1 and 4, equal in score and name, still get ranks of their own,
        // 3 and 4.
        Assert.Equal(
            ["1 3 AnonymousPlayer", "2 2 a", "3 1 b", "4 4 b", "5 me z"],
            ranked.Cast<StrevikPlayerItemData>().Select(row => $"{row.Rank} {row.UserId} {row.Name}"));
        Assert.Equal(5, ranked.MyItemData!.Rank);

        // A list taken before the update must empty with it. An empty answer still counts as data,
        // a null one does not.
        var held = ranked.Datas!;
        ranked.Update([]);
        Assert.Equal((0, true, false), (held.Count, ranked.HasData, ranked.HasRank));
        ranked.Update(null);
        Assert.False(ranked.HasData);
        Assert.Empty(ranked);
    });

    [Fact]
    public void APlayersTeamIsReadAsFarAsItMakesSense() => Fresh.Run(_ =>
    {
        (string Info, bool HasTeam, string? Name, int Badge)[] cases =
        [
            ("null", false, null, 0),
            ("\"text\"", false, null, 0),
            ("""{"teamId":" "}""", false, "", -1),
            ("""{"teamId":12,"teamName":34,"metaData":{}}""", true, "34", -1),
            ("""{"teamId":"t","teamName":"2027-03-10T12:00","metaData":{"badgeIndex":3}}""", true, "2027-03-10T12:00", 3),
            ("""{"teamId":"t","metaData":{"badgeIndex":"7"}}""", true, "", 7),
            ("""{"teamId":"t","metaData":{"badgeIndex":"seven"}}""", true, "", -1),
            ("""{"teamId":"t","metaData":{"badgeIndex":1e40}}""", true, "", -1),
            ("""{"teamId":"t","teamName":"\ud800"}""", true, "", -1),
            ("""{"teamId":"t","teamId":"again"}""", false, null, 0),
        ];
        Assert.All(cases, expected =>
        {
            var row = Players("{\"metaData\":{\"teamInfo\":" + expected.Info + "}}").Datas![0];
            Assert.Equal(expected, (expected.Info, row.HasTeam, row.TeamName, row.TeamBadgeIndex));
        });
    });

    [Fact]
    public void ATeamWithoutAReadableBadgeHasTheFirst() => Fresh.Run(_ =>
    {
        var teams = new StrevikTeamItemDataCollection(JsonConverter.Deserialize<TeamItemData[]>("""
            [{"score":4,"metaData":{"badgeIndex":"7"}}, {"score":3,"metaData":{"badgeIndex":"x"}},
             {"score":2,"metaData":{"badgeIndex":null}}, {"score":1}]
            """));
        // Here a missing or unreadable badge gives 0, not the -1 of a player's team.
        Assert.Equal([7, 0, 0, 0], teams.Datas!.Select(team => team.TeamBadgeIndex));
        Assert.False(teams.HasRank);
    });

    [Fact]
    public void ACacheFetchesWhenDueAndSurvivesFailures() => Fresh.Run(host =>
    {
        var fetches = 0;
        Func<string?> answer = () => "first";
        var cache = new TimerCache<string>(TimeSpan.FromHours(1), async () =>
        {
            fetches++;
            await Frame.Delay(0.1);
            return answer();
        });
        // This call is still waiting when Read asks as well, and both must share one fetch.
        var early = cache.GetDataAsync();
        Assert.Equal(("first", 1), Read());
        Assert.Equal("first", host.Await(early));

        answer = () => "second";
        host.Clock.Now += TimeSpan.FromMinutes(59);
        Assert.Equal(("first", 1), Read());
        host.Clock.Now += TimeSpan.FromMinutes(2);
        Assert.Equal(("second", 2), Read());

        // A null answer keeps the old value and counts as a fetch done, so the second Read starts
        // none.
        answer = () => null;
        cache.ReserveUpdate();
        Assert.Equal([("second", 3), ("second", 3)], [Read(), Read()]);

        answer = () => throw new IOException("fetch");
        host.Clock.Now += TimeSpan.FromMinutes(61);
        Assert.Equal(("second", 4), Read());

        // The clock stands still here: the fetch that threw has left the cache due, so the next
        // Read tries again. A listener that throws must not cost the new value.
        answer = () => "third";
        cache.OnUpdateCache += _ => throw new IOException("listener");
        Assert.Equal([("third", 5), ("third", 5)], [Read(), Read()]);
        Assert.Equal(2, host.TakeErrors().Count);

        (string?, int) Read() => (host.Await(cache.GetDataAsync()), fetches);
    });

    [Fact]
    public void AReaderIsGivenNothingFromBeforeTheLatestChange() => Fresh.Run(host =>
    {
        var latest = "old";
        var cache = new TimerCache<string>(TimeSpan.FromHours(1), async () =>
        {
            // Taken before the delay, so the fetch begun by Update ends with "old" although "new"
            // is there by then.
            var answer = latest;
            await Frame.Delay(0.1);
            return answer;
        });
        cache.Update();
        latest = "new";
        cache.ReserveUpdate();
        Assert.Equal("new", host.Await(cache.GetDataAsync()));
    });

    static StrevikPlayerItemDataCollection Players(string entries) =>
        new(JsonConverter.Deserialize<PlayerItemData[]>($"[{entries}]"));
}
