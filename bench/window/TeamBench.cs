/*
 * Fills a local server with made-up teams, flings the team list, then fills the first team's chat,
 * joins the player to that team and flings the chat. Fling is shared with RanksBench: it compares
 * the median frame time at rest with that in motion, using the frame list that InWindow keeps.
 */
using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Ui;
using StandIn;
using Tests;

namespace Bench;

/// <summary>The real game in its window, flung through a list of 100 teams and a chat of 100 messages.</summary>
static class TeamBench
{
    const int Rows = 100;
    const float FlingSpeed = 30;

    static TeamDBController Teams => TeamDBController.Instance;

    public static void Run()
    {
        using var server = Addresses.Serve(new(), "/accounts", "/teams");
        InWindow.Run(nextLevel: 27, () => Measure(server));
    }

    static async Task Measure(Server server)
    {
        var roster = server.Get<TeamService>().Roster;
        var maker = new MadeUpTeams(roster, NativeInterface.GetCurrentLocaleID(), server.Now.UtcDateTime);
        var teams = server.Change(
            () => Enumerable.Range(1, Rows).Select(n => maker.Add(new() { Name = $"Team {n}" }, 9)).ToList());
        await Frame.Until(() => Teams.IsTeamDBValid);
        await Frame.Delay(1);
        await InWindow.ClearPopups();
        SettingOverlayHandler.Instance!.OnClickTessar();
        await Fling<TeamListUI>($"{Rows} teams");

        const string Words = "Has anybody beaten level 87? Try the left wall first, and save the firecracker for the top row.";
        for (var i = 0; i < Rows; i++)
        {
            var member = roster.Players[teams[0].Members[i % 9]];
            // The first test wins where both fit: 0, 25, 50 and 75 are heart requests, and 10, 20,
            // 30, 40, 60, 70, 80 and 90 are notices.
            var type = i % 25 == 0 ? ChatEntry.HeartRequest : i % 10 == 0 ? ChatEntry.Notice : ChatEntry.Normal;
            // Lengths vary but repeat from run to run: the text has 95 characters, so i = 0, 1, 2,
            // 3 take 3, 40, 77 and 22 of them.
            server.Get<ChatService>().Say(member, Words[..(3 + i * 37 % (Words.Length - 3))], type);
        }

        server.Change(() => roster.Admit(teams[0], new() { UserId = Teams.MyData.UId!, Name = "Ann" }));
        await Teams.UpdateMyInfoAsync();
        await Fling<TeamChatUI>($"{Rows} messages");
    }

    public static async Task Fling<T>(string what) where T : Component
    {
        // A list with nothing to scroll would count as flung at once, so this waits for a positive
        // range.
        await Frame.Until(() => !ScreenLock.IsLock && List() is { MaxOffset: > 0 });
        await Frame.Delay(1);
        var list = List()!;
        var frames = InWindow.Frames;
        frames.Clear();
        await Frame.Delay(2);
        var atRest = SideBySide.Median([.. frames.Select(frame => frame.Milliseconds)]);
        // Drops the frames at rest, so that the second median covers only the motion.
        frames.Clear();
        // A list that does not rest at its start is flung back towards 0.
        var way = list.Offset > 0 ? -1 : 1;
        await Frame.Until(() =>
        {
            // Set again at each check, so that the list keeps its speed up to the end.
            list.Velocity = way * FlingSpeed;
            return way > 0 ? list.Offset >= list.MaxOffset : list.Offset <= 0;
        });
        var moving = SideBySide.Median([.. frames.Select(frame => frame.Milliseconds)]);
        Console.WriteLine($"Fling over {what}: {InWindow.SlowFrames()}");
        Console.WriteLine($"  a frame: {InWindow.Spread()}; {moving / atRest:0.00} times one at rest");

        static TableView? List() => World.Find<T>()?.Object.GetInChildren<TableView>();
    }
}
