using QorvPlatform.Strevik;
using QorvPlatform.Strevik.Template;
using StandIn;

namespace Tests;

/// <summary>Rivals on a stand-in's boards, and the way into the panel. The picture tool uses this too.</summary>
static class RanksPlay
{
    public static LeaderboardHandler List => World.Find<LeaderboardHandler>()!;

    public static TableView Table => List.FrontBuffer.Object.GetInChildren<TableView>()!;

    public static BoardService Boards(this Server server) => server.Get<BoardService>();

    /// <summary>"Rival 1" with that many stars, each next one with a star less; in the player's country unless told.</summary>
    public static void AddRivals(this Server server, int count, int mostStars, string? country = null)
    {
        country ??= NativeInterface.GetCurrentLocaleID();
        for (var place = 1; place <= count; place++)
        {
            server.Boards().Enter(new($"{country}-{place}", $"Rival {place}", mostStars + 1 - place, place, country));
        }
    }

    /// <summary>For each of the foreign texts a team and its leader, who is everybody's friend, with ever fewer stars.</summary>
    public static void AddOddRivals(this Server server, int mostStars)
    {
        foreach (var (index, name) in TeamScreens.ForeignTexts.Index())
        {
            var team = server.AddTeam(name, members: StoredTeam.Capacity);
            var leader = server.Member(team, 0).UserId;
            var stars = mostStars >> (2 * index);
            server.Boards().Enter(new(leader, name, stars, mostStars >> (3 * index), team.Country) { IsFriend = true });
        }
    }

    /// <summary>The whole game on a calm map, with both lists fetched.</summary>
    public static void StartForRanks(this HeadlessHost host, Server server, string name = "Ann")
    {
        server.Connect("/accounts", "/teams", "/boards");
        host.StartForTeams(name);
        host.UntilReal(() => StrevikHelper.IsReady && !ScreenLock.IsLock);
        Scene.CloseAllPopups();
    }

    /// <summary>Taps the badge, and waits until the list holds what the opening has uploaded.</summary>
    public static void OpenRanks(this HeadlessHost host)
    {
        var isUploaded = false;
        StrevikHelper.OnUploaded += _ => isUploaded = true;
        host.Click(nameof(LeaderboardBadge));
        host.UntilReal(() => isUploaded);
        host.UntilListed();
    }

    public static void ChooseTab(this HeadlessHost host, string tab)
    {
        host.Click(tab);
        host.UntilListed();
    }

    /// <summary>Until the list has come or failed, and no second load follows.</summary>
    public static void UntilListed(this HeadlessHost host)
    {
        var calmSteps = 0;
        host.UntilReal(() => (calmSteps = ScreenLock.IsLock || List.IsLoading ? 0 : calmSteps + 1) > 3);
    }
}
