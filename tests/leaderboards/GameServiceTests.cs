/*
 * Plays the game without a screen and checks how signing in, achievements and star counts reach
 * the phone's game service. Some tests tap through the built-in test service; those that must see
 * the exact reports put a FakePlayGames in place through Start and read its list. Each test runs
 * inside Fresh.Run, and what the game itself has noted is read from its data root, as Registered
 * does.
 */
using QorvPlatform.Social;

namespace Tests.Leaderboards;

public class GameServiceTests
{
    const string Stars = "com.zintra.quibbloom.leaderboard.collectstars";

    /// <summary>
    /// Looked up at each use, so a second run in the same test does not see the first one's data.
    /// </summary>
    static Data.Root Root => DataContainer<Data.Root>.Data;

    static SocialPlatformInstance Service => SocialPlatformContext.Instance!;

    [Fact]
    public void PlayUnlocksAchievementsThatAreStillListedAfterARestart()
    {
        // The three runs share this folder, so each starts from what the one before it saved.
        using var folder = new TempFolder();
        Fresh.Run(
            host =>
            {
                host.StartAt(10);
                Scene.CloseAllPopups();
                Array.ForEach(["Menu", "Achievements", "Not now"], button => host.Click(button));
                // Declining must leave the player signed out and the screen free for the next tap.
                Assert.Equal((false, false), (Service.Authenticated, ScreenLock.IsLock));
                Array.ForEach(["Achievements", "Sign in"], button => host.Click(button));
                Assert.True(Screen.Shows("1 of 20 unlocked") && Screen.Shows("Test game service"));
                host.Click("Close");

                // Index 9 is the tenth level. Ten levels at three stars make the 30 stars that the
                // second run looks for.
                host.EnterLevel(LevelTool.AllLevels[9].Rebuild("R R R", moves: 30));
                host.PlayLevel();
                host.Until(() => LevelTool.AllLevels[9].record.isClear);
                Assert.Equal(["first_play", "clear_episode_1", "three_stars_10"], Registered());
            },
            folder.Path);
        Fresh.Run(
            host =>
            {
                BareGame.StartToFirstScene(host);
                GameService.ShowAchievements(() => { });
                Assert.True(Screen.Shows("3 of 20 unlocked") && Screen.Shows("You won three stars in 10 levels."));
                GameService.ShowLeaderboards(() => { });
                Assert.True(Screen.Shows("30 stars") && Screen.Shows("10 levels"));
                // The second run showed its lists without a new sign-in; the third checks that
                // signing out is remembered as well.
                Service.UnAuthenticate();
            },
            folder.Path);
        Fresh.Run(
            host =>
            {
                BareGame.StartToFirstScene(host);
                Assert.False(Service.Authenticated);
            },
            folder.Path);
    }

    [Fact]
    public void SigningInAndOutWithinOneFrameLeavesNothingToReport() => Fresh.Run(host =>
    {
        host.StartAt(10);
        Array.ForEach(["Menu", "GameService", "Sign in", "GameService"], button => host.Click(button));
        var button = Screen.Tappable("GameService")!.WorldPosition;

        // Press and release are reported by hand with no step of the host after them, so this tap
        // is still waiting when the next one comes.
        Input.Report(Input.Happening.Press, button);
        Input.Report(Input.Happening.Release, button);
        host.Click(button);

        host.Run(1);
        Assert.False(Service.Authenticated);
    });

    [Fact]
    public void EveryShippedAchievementCanBeUnlocked() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        Service.Authenticate(null);
        host.Click("Sign in");
        // Reflection reaches every public int counter of the record, so one that is added later is
        // raised here too.
        foreach (var counter in typeof(Data.UserData.Record).GetFields().Where(field => field.FieldType == typeof(int)))
        {
            counter.SetValue(Root.userdata.record, 1000);
        }

        Root.packages.ForEach(pack => pack.record.isClear = true);
        LevelTool.AllLevels.ForEach(level => level.record.starCount = LevelTool.MaxStars);
        AchievementReporter.SyncSocial();
        // The order counts as well: the game's own rows must follow the service's list.
        Assert.Equal(Service.achievements.Select(entry => entry.id), Registered());
        Assert.All(Service.achievements, entry => Assert.True(Art.Has(entry.icon), entry.icon));
    });

    [Fact]
    public void AnAchievementIsReportedUntilTheServiceAcceptsIt() => Fresh.Run(host =>
    {
        var client = Start(host);
        // The prefix tells the two names apart in the reports: "g.use_rainbow" can only come from
        // googleKey, not from id.
        Service.achievements = [.. Service.achievements.Select(entry => entry with { googleKey = "g." + entry.id })];
        var counters = Root.userdata.record;
        // One short of the goal: 26 and 3 bring no report even after signing in, 26 and 4 do.
        counters.useItemRainbowCount = 26;
        counters.useComboRainbowCount = 3;
        AchievementReporter.SyncSocial();
        AchievementReporter.SyncLeader();
        Assert.Empty(client.Reports);

        Service.Authenticate(null);
        AchievementReporter.UseItemCount();
        Assert.Empty(client.Reports);
        counters.useComboRainbowCount = 4;
        // The refused report is sent again in the second round. Once accepted it is not repeated,
        // so three rounds leave two reports.
        foreach (var accepts in (bool[])[false, true, true])
        {
            client.Accepts = accepts;
            AchievementReporter.UseItemCount();
        }

        Assert.Equal(["g.use_rainbow 100", "g.use_rainbow 100"], client.Reports);

        client.Reports.Clear();
        AchievementReporter.SyncLeader();
        LevelTool.AllLevels[6].record.isClear = true;
        AchievementReporter.SyncLeader();
        // Each sync sends two numbers. Clearing index 6, the seventh level, moves the second from
        // 1 to 7 while the first stays 0.
        Assert.Equal(["0", "1", "0", "7"], client.Reports.Select(report => report.Split(' ')[1]));
    });

    [Fact]
    public void OnlyAnExplicitSignInSendsStatistics() => Fresh.Run(host =>
    {
        SocialPlatformInstance.AutoSocialAuth = true;
        // The service refuses during the start, and that alone turns the automatic sign-in off.
        var client = Start(host, accepts: false);
        Assert.False(SocialPlatformInstance.AutoSocialAuth);
        var events = new EventSpy();
        // Two of the three sign-ins succeed, yet one event is expected: the status handed over
        // with the statistics decides whether they are sent.
        foreach (var (accepts, status) in ((bool, int)[])[(false, 0), (true, 1), (true, -1)])
        {
            client.Accepts = accepts;
            client.StatsStatus = status;
            Service.Authenticate(null);
            host.Step(2);
            Assert.Equal(accepts, SocialPlatformInstance.AutoSocialAuth);
        }

        Assert.Equal(["player,1|2|3|4|5|6|7"], events.Of("PLAYER_STAT"));
        Profile.SetUserLv(Profile.LOG_LOCAL);
        Assert.True(client.DebugLogEnabled);
    });

    [Fact]
    public void UndeliveredReportsAreKeptExactlyAndReplayed() => Fresh.Run(host =>
    {
        var client = Start(host);
        List<bool> answers = [];
        // 16,777,217 is 2^24 + 1, the first whole number a float cannot hold. Anywhere a float
        // came in, 16777216 would be reported.
        SocialInfoReporter.ReportScore(16_777_217, Stars, answers.Add);
        SocialInfoReporter.ReportProgress(99.7f, "first_play", answers.Add);
        // Signed out, the answer is a no that comes some steps later, not within the call.
        Assert.Empty(answers);
        host.Step(2);
        Assert.Equal([false, false], answers);

        Service.Authenticate(null);
        // Refused, then accepted, then nothing left to send: each of the two reports shows up
        // twice.
        foreach (var accepts in (bool[])[false, true, true])
        {
            client.Accepts = accepts;
            SocialInfoReporter.SyncLeaderBoard();
            SocialInfoReporter.SyncAchievements();
        }

        Assert.Equal([$"{Stars} 16777217", "first_play 99", $"{Stars} 16777217", "first_play 99"], client.Reports);
    });

    static IEnumerable<string> Registered() =>
        Root.achievements.Where(row => row.record.isRegist).Select(row => row.achievementkey);

    /// <summary>
    /// The client goes in before the game starts, because a sign-in during the start must already
    /// meet it and its answer.
    /// </summary>
    static FakePlayGames Start(HeadlessHost host, bool accepts = true)
    {
        var client = new FakePlayGames { Accepts = accepts };
        PlayGames.Client = client;
        BareGame.StartToFirstScene(host);
        return client;
    }
}
