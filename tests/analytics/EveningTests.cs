/*
 * Plays a new player's first evening, with a win, a loss, a heart video and a purchase, and
 * compares all that the collector receives with a fixed list. Sending is held back in the first
 * run, so the events wait in the folder's file. A second run an hour later delivers them one at a
 * time. The lines are then stripped of ids and varying values, and the coin movements are added up
 * against the wallet of the first run.
 */
using System.Text.RegularExpressions;
using StandIn;
using static Tests.Playing;

namespace Tests;

/// <summary>One evening of a new player, as the collector learns of it.</summary>
public class EveningTests
{
    const int StartCoins = 100;

    /// <summary>
    /// One line for each event, in order of arrival, where ~ stands for a varying value and # for a
    /// numbered id. The coins can be followed through it: 100 at the start, 65 after a continue for
    /// 35, and 135 after buying 70.
    /// </summary>
    const string Expected = """
        TOS_Agreed 1
        TOS_Agreed 1
        AEO_LEVEL 1
        Clearinfo_Narrowness 1,0,level1&#1,0.89
        Clearinfo 1,~,level1&#1,-1_1,0.89,9_0_8_1,,0,,1,MASTER,,,,
        PlayInfo 1/1/1,1@~@1,9/0/1/8@1/0/0/0/0/0/1@0/0/0,isAllBurst/2@0@4@0/0@2/0@0/0,locked@0,0@0,0/0/0/100
        impression chance,YTIME,local,INTERSTITIAL
        impression delay,YTIME,local,INTERSTITIAL,0
        impression success,YTIME,local,INTERSTITIAL
        AEO_INADS_CV30 1
        AEO_INADS 1
        AEO_INADS_1 1
        Brimwell_Use quibcoin,35,65,level2,,0.0284
        AEO_USEC 99
        Brimwell #2,Use,continue_1,level2&#3,coin,35,0.99,65,0
        Clearinfo_Narrowness 0,0,level2&#3,0.00
        Clearinfo 0,~,level2&#3,-1_0,0.00,1_0_-10_11,,0,,0,MASTER,,,,
        PlayInfo 2/1/2,0@~@0,1/10/3/0@0/0/0/0/0/0/0@0/0/0,isAllBurst/3@6@4@1/1@3/6@1/1,locked@0,0@2,35/0/0/65
        impression chance,HeartStoreButton,local,VIDEO
        impression delay,HeartStoreButton,local,VIDEO,0
        Brimwell #4,Earn_ad,heart,level2,freeheart,1,0.26,0,0
        impression success,HeartStoreButton,local,VIDEO
        AEO_RVADS_CV30 1
        AEO_RVADS 1
        AEO_RVADS_1 1
        RewardAds HeartPopup,Complete
        Brimwell_Buy quibcoin,70,135,level2,iap,0.0284
        AEO_GETC 198
        AEO_PURCHASE_CV30 1
        AEO_PURCHASE 199
        AEO_PURCHASE_99 1
        Brimwell #5,Buy,shop,level2,coin1,1,1.99,0,1
        Brimwell #5,Earn_iap,shop,level2,coin,70,1.99,135,1
        AEO_SESS_CV30 1
        AEO_SESS 1
        AEO_SESS_1 1
        AEO_SESS 2
        AEO_SESS_2 1
        TOS_Agreed 1
        SessionInfo ~/1/2/1,2/1,locked@0@0,35/70/0/135,0/0,3
        BootTime ~
        """;

    /// <summary>
    /// Applied from top to bottom, each to the result of the one before. The last rule folds five
    /// equal empty groups into a single "locked@".
    /// </summary>
    static readonly (string Pattern, string Short)[] Blurred =
    [
        (@"000_NORMAL/000_\w+/(\d+)@\w*", "level$1"),
        (@"^(Clearinfo \d,|SessionInfo |BootTime )[\d.]+(,[\d.]+$)?", "$1~"),
        (@"^(PlayInfo [\d/]+,\d)@\d+@\d+", "$1@~"),
        (@"(0/0/0/\(0\)@){5}", "locked@"),
    ];

    [Fact]
    public void EveryEventOfAnEveningArrivesOnceAndTheEconomyLogAddsUpToTheWallet()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        // Carries the final holding out of the first run, since the second has a wallet of its own
        // making from the folder.
        var coins = 0;
        Fresh.Run(host =>
        {
            Start(host, server);
            host.Click("TermsAgree");
            host.Click("StartPlaying");
            // Star scores this far apart put any ordinary score into the same band, so the logged
            // result does not depend on how the shots fall.
            LevelTool.AllLevels[0].Rebuild("r r", moves: 9).boardCondition.starScore = [1, 900_000, 990_000];
            host.UntilAiming();

            // A new player would be spared for some minutes yet.
            AdManager.Instance.SkipInterstitial(0);
            // Without an interval no zone has to wait before it may show an ad.
            AdManager.Config!.zoneList!.ForEach(zone => zone.Interval = 0);
            host.PlayLevel();
            host.Click("Go on", seconds: 30);
            host.Click("Close");
            host.UntilScene(WorldSceneHandler.SceneName);

            LoseAfterContinues(host);
            // One life short of the three that the video must bring.
            HeartSystem.CurrentCount = 2;
            HeartPopupHandler.Show();
            host.Click("Video");
            host.Click("Collect");
            host.Until(() => HeartSystem.CurrentCount == 3);
            Scene.CloseAllPopups();

            host.Click("Coins");
            host.Click("Buy coin1");
            host.Click("Buy");
            host.Click("Close");
            // The pause closes a session, which gives the evening two session events instead of
            // one.
            host.SetPaused(true);
            host.SetPaused(false);
            host.Run(1);
            coins = Wallet.GetItemCount(ItemId.Coin);
        }, folder.Path);
        Fresh.Run(host =>
        {
            host.Clock.Now += TimeSpan.FromHours(1);
            Start(host, server);
            host.Until(() => Scene.currentScene != null && Scene.IsSettled);

            // One at a time, they arrive in the order in which they happened.
            AnalyticsHelper.SetLogCountAtOnce(1);
            host.Deliver(server);

            // But for the two sessions, which also went ahead by themselves.
            Assert.Equal(2, server.Events().Count(e => e["event"] == "session"));
            var events = server.Events().Where(e => e["event"] is not ("session" or "mark")).ToList();
            // Each request must carry its own log_guid, as a repeated one would mean the same
            // event was sent twice. Sessions are left out because they are also sent ahead.
            Assert.Distinct(server.CallsTo(Collector.Path).Select(call => call.Query).Where(e => e["event"] != "session")
                .Select(e => e["log_guid"]));
            var lines = StructuredLogTests.WithIdsNumbered(events.Select(Line));
            // The line ends of the raw string depend on how the source was checked out, so they
            // are evened out before the split.
            Assert.Equal(Expected.ReplaceLineEndings("\n").Split('\n'), lines.Select(Blur));

            var movements = events.Where(e => e["event"] == "Brimwell" && e["v5"] == "coin").ToList();
            // The same sum a reader of the log would make: -35 and +70 on top of 100 give 135.
            Assert.Equal(coins, StartCoins + movements.Sum(e => int.Parse(e["v6"]) * (e["v2"] == "Use" ? -1 : 1)));
            Assert.Equal($"{coins}", movements[^1]["v8"]);
        }, folder.Path);
    }

    /// <summary>
    /// Fields ahead of v1 are dropped, and the values from there on are joined without their keys.
    /// </summary>
    static string Line(IReadOnlyDictionary<string, string> record) =>
        $"{record["event"]} {string.Join(',', record.SkipWhile(field => field.Key != "v1").Select(field => field.Value))}";

    // Durations, scores and the names in the level texts are not this test's business.
    static string Blur(string line) => Blurred.Aggregate(line, (text, rule) => Regex.Replace(text, rule.Pattern, rule.Short));

    static void Start(HeadlessHost host, Server server)
    {
        Boot.UseCulture("en-US");
        server.Connect("/log");
        Days.Quieten();
        host.Start(new QuibBloomGame());
        // Holds the stored events back until Deliver sets the interval to zero.
        AnalyticsHelper.SetLogInterval(int.MaxValue);
    }

    static void LoseAfterContinues(HeadlessHost host)
    {
        // With a single move, the first shot already leads to the continue popup.
        LevelTool.AllLevels[1].Rebuild("g b y / M", moves: 1);
        host.Click("Level 2");
        host.Click("Play");
        host.ShootAt(10, 0);

        // The first continue is free, and the second costs coins.
        foreach (var column in new[] { 8, 6 })
        {
            host.UntilPopup(ContinuePopupHandler.Name);
            World.Find<ContinuePopupHandler>()!.OnClickBuy();
            host.Until(() => Scene.currentPopup == null && Ctrl.IsIdle);
            // Brings the moves to exactly one, whatever the continue has added: with 10 left, -9
            // are added. The next shot then ends the play again.
            Ctrl.AddMove(1 - Ctrl.Round.MovesLeft);
            host.ShootAt(column, 0);
        }

        // The third popup is declined, which turns the play into a loss.
        host.AnswerPopup(ContinuePopupHandler.Name, ContinuePopupHandler.RESULT.STOP);
        host.UntilPopup(FailPopupHandler.Name);
        host.Click("Close");
        host.UntilScene(WorldSceneHandler.SceneName);
    }
}
