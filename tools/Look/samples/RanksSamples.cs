/*
 * Shows the leaderboard's tabs and the test game service's lists with players from a local test
 * server. Most of the leaderboard samples go through Show, which starts the server, signs the
 * player in, fills in rivals and a team, and only then opens the ranks. The empty, loading and
 * offline cases skip Show because each leaves out or breaks one of those steps.
 */
using QorvPlatform.Strevik;
using StandIn;
using Tests;

namespace Look;

/// <summary>The leaderboards, and the lists of the test game service.</summary>
static class RanksSamples
{
    [Sample("Ranks")]
    static void Players(HeadlessHost host) => Show(host);

    [Sample("Ranks.Mine")]
    static void OwnPlace(HeadlessHost host)
    {
        Show(host);
        // The player's own row has to be on screen already, which Show's last run sees to.
        host.Click(RanksPlay.List.FrontBuffer.MyItem.Object);
        host.Run(0.6);
    }

    [Sample("Ranks.Bubble")]
    static void Bubble(HeadlessHost host)
    {
        Show(host, "Global");
        host.Click(RanksPlay.Table.GetListItem(3)!);
        host.Run(0.5);
    }

    [Sample("Ranks.Teams")]
    static void Teams(HeadlessHost host) => Show(host, "Teams");

    [Sample("Ranks.Friends")]
    static void Friends(HeadlessHost host) => Show(host, "Friends");

    [Sample("Ranks.Longest")]
    static void OddPlayers(HeadlessHost host) => Show(host, isOdd: true);

    [Sample("Ranks.TeamsLongest")]
    static void OddTeams(HeadlessHost host) => Show(host, "Teams", isOdd: true);

    [Sample("Ranks.FriendsLongest")]
    static void OddFriends(HeadlessHost host) => Show(host, "Friends", isOdd: true);

    [Sample("Ranks.Empty")]
    static void Empty(HeadlessHost host)
    {
        // No team is entered and no rivals are added before the tab is opened.
        using var server = TestServer.Start();
        host.StartForRanks(server);
        host.OpenRanks();
        host.ChooseTab("Teams");
        host.Run(0.4);
    }

    [Sample("Ranks.Loading")]
    static void Loading(HeadlessHost host)
    {
        var server = TestServer.Start();
        host.StartForRanks(server);
        // Set only after the start, which still needs answers. The caches are then marked for
        // renewal, so opening the board has to ask the server, which keeps silent.
        server.Faults.Always = Fault.Silence;
        StrevikHelper.ReserveUpdateAllCaches();
        host.Click(nameof(LeaderboardBadge));
        host.Run(0.6);
    }

    [Sample("Ranks.Offline")]
    static void Offline(HeadlessHost host)
    {
        // Starts without a test server, so there is nothing to answer the badge's click.
        host.StartAt(5);
        host.Click(nameof(LeaderboardBadge));
        host.Run(0.5);
    }

    [Sample("TestGameService.Achievements")]
    static void Achievements(HeadlessHost host) => ShowService(host, "Achievements");

    [Sample("TestGameService.Scores")]
    static void Scores(HeadlessHost host) => ShowService(host, "ServiceLeaderboards");

    /// <summary>
    /// The odd variant starts with an unpopulated server and adds its own rivals, so the ordinary
    /// players don't mix with them. A null tab keeps the one that opens first.
    /// </summary>
    static void Show(HeadlessHost host, string? tab = null, bool isOdd = false)
    {
        using var server = TestServer.Start(new() { IsPopulated = !isOdd });
        host.StartForRanks(server, isOdd ? "Maximiliane Rose" : "Ann");
        if (isOdd)
        {
            server.AddOddRivals(int.MaxValue);
        }

        host.EnterTeam(server, server.AddTeam("Bud Buddies"));
        host.OpenRanks();
        if (tab != null)
        {
            host.ChooseTab(tab);
        }

        host.Run(0.4);
    }

    static void ShowService(HeadlessHost host, string button)
    {
        host.StartAt(28);
        Scene.CloseAllPopups();
        // The order matters, since each click needs what the one before it opened.
        Array.ForEach(["Menu", button, "Sign in"], name => host.Click(name));
        host.Run(0.5);
    }
}
