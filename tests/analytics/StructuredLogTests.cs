/*
 * Compares the lines written by the structured loggers for finished plays, purchases, offers,
 * performance and slow steps with exact expected text. The tests call the loggers as the game
 * does, move the host's clock to get known durations, and read the result from an EventSpy. Random
 * ids are replaced by WithIdsNumbered, so a test can still tell which lines belong together.
 */
using System.Text.RegularExpressions;

namespace Tests;

public class StructuredLogTests
{
    /// <summary>Numbers the ids in the order in which they turn up, so that it shows which records share one.</summary>
    public static List<string> WithIdsNumbered(IEnumerable<string> lines)
    {
        OrderedDictionary<string, bool> ids = [];
        return [.. lines.Select(line => Regex.Replace(line, "[0-9a-f]{8}(-[0-9a-f]{4}){3}-[0-9a-f]{12}", id =>
        {
            // Gives the index of an id already known as well, so every repetition gets the number
            // of its first appearance.
            ids.TryAdd(id.Value, true, out var index);
            return $"#{index + 1}";
        }))];
    }

    [Fact]
    public void AClearLogHasItsFifteenValuesAndLongListsFollowInPieces() => Fresh.Run(host =>
    {
        Boot.UseCulture("ru-RU");
        var events = new EventSpy();
        // Replaced by the next start before it ended, and leaves no record.
        ClearInfoLogHelper.OnStartGame("dropped", 9, false);
        ClearInfoLogHelper.OnStartGame("stage", 20, false);
        host.Run(1.5);
        ClearInfoLogHelper.OnContinueGame(5);
        // 20 moves plus 5 from continuing make 25. With 9 as the move value, 25 - 9 = 16 completes
        // 20_5_9_16, and 9 / 25 gives the 0.36.
        ClearInfoLogHelper.OnEndGame(true, 2, move: 9, totalMove: 25);
        // The play is already finished, so a second end must add no line.
        ClearInfoLogHelper.OnEndGame(true, 2, 9, 25);

        var logger = new ClearInfoLogger();
        logger.StartProcessWith(1, false, 10, [new("Baby", 3), new("Wolf", 1)]);
        // Eleven names of nine letters with ten slashes make 109 characters, too long for one
        // value. They follow in a record of their own, split into 99 and 10 characters, and the
        // main record says "next" in their place.
        Enumerable.Repeat("lightning", 11).ToList().ForEach(logger.AddUsedItem);
        logger.AddInventoryItem(ItemId.Coin);
        logger.FinishProcessWith(WinInfo.FAIL, 0, 0, [new("Baby", 1), new("Wolf", 0)], 70);
        // Finishing a logger that was never started still gives a line, with zeros, NULL and a
        // stage without an id.
        new ClearInfoLogger().FinishProcessWith(WinInfo.WIN, 3, 0, null, 0);

        var used = string.Join('/', Enumerable.Repeat("lightning", 11));
        Assert.Equal(
            [
                "Clearinfo_Narrowness:1,1,stage&#1,0.36",
                "Clearinfo:1,1.50,stage&#1,-1_2,0.36,20_5_9_16,,1,,2,MASTER,,,,",
                "Clearinfo:0,0.00,stage&#2,1_0,,10_0_10_0,Baby_3_1/Wolf_1_0,0,,70,,,next,next,",
                $"Clearinfo_usedItems:stage&#2,{used[..99]},{used[99..]}",
                "Clearinfo_inventoryItems:stage&#2,quibcoin_100",
                "Clearinfo:1,0.00,stage,-1_3,,0_0_0_0,NULL,0,,0,,,,,",
            ],
            WithIdsNumbered(events.Take()));
    });

    /// <summary>
    /// Returning from the background leaves nothing to cancel. In the other two cases the player
    /// quits during the play, minimised or not, and the next run reports it with -1.
    /// </summary>
    [Theory]
    [InlineData(true, false, null)]
    [InlineData(true, true, "-1")]
    [InlineData(false, true, "-1")]
    public void APlayIsCancelledOnlyWhenThePlayerNeverComesBackToIt(bool minimises, bool quits, string? cancelled)
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            host.StartAt(6);
            var events = new EventSpy();
            host.EnterLevel(LevelTool.AllLevels[5].Rebuild("r r", moves: 9));
            host.SetPaused(minimises);
            // Another logger made while the play is still open must not take its saved state for
            // an abandoned play and cancel it.
            _ = new ClearInfoLogger();
            if (!quits)
            {
                host.SetPaused(false);
                host.PlayLevel();
            }

            host.Dispose();
            // Quitting sends no line in this run, since the play is cancelled by the next one.
            Assert.Equal(quits ? [] : ["1"], events.Of("Clearinfo").Select(line => line.Split(',')[0]));
        }, folder.Path);
        Fresh.Run(host =>
        {
            var events = new EventSpy();
            ClearInfoLogHelper.OnStartGame("next", 5, false);
            // The second start must not report the same cancelled play again, and SingleOrDefault
            // would throw if it did.
            ClearInfoLogHelper.OnStartGame("next", 5, false);
            var sent = events.Of("Clearinfo").SingleOrDefault()?.Split(',');
            Assert.Equal(cancelled, sent?[0]);
            // The line has to describe the abandoned play on level 6 with its nine moves and not
            // the one just started.
            Assert.True(sent == null || (sent[2].Contains("/6@") && sent[5] == "9_0_0_9"));

            // Broken JSON costs one error and the saved log is removed, so the next start doesn't
            // trip over it again.
            Preferences.SetString(ClearInfoDataSerializer.SaveKey, "{");
            _ = new ClearInfoLogger();
            Assert.Contains("LoadSavedLog: Exception", Assert.Single(host.TakeErrors()));
            Assert.False(ClearInfoDataSerializer.HasSavedLog());
        }, folder.Path);
    }

    [Fact]
    public void RecordsOfOneTransactionShareItsIdAndCarryValueAndHolding() => Fresh.Run(host =>
    {
        Boot.UseCulture("ru-RU");
        LevelTool.SetClearedUntil(LevelTool.AllLevels[11]);
        LevelTool.AllLevels[10].author = "Ann";
        BrimwellLoggerInitiator.Init();
        Assert.Equal($"000_NORMAL/001_{LevelTool.GetPack(LevelTool.AllLevels[11]).name}/11@Ann", BrimwellStage.StageName);
        BrimwellStage.SetStageName("s");
        var events = new EventSpy();

        // An unknown product gives no record, which is why the purchase after it has the first id.
        BrimwellLogger.SendIapLog("shop", "unknown");
        BrimwellLogger.SendIapLog(BrimwellWhere.IAP_WEEKEND, "coin1");
        // The 100 coins are valued by the price of the coin pack: 1.99 for 70 coins makes 2.84 for
        // 100. Use and Earn share one id because they are two sides of one exchange.
        BrimwellLogger.ExchangeLog("ready", ItemId.Coin, 100, ItemId.Fire, 3);
        // An unknown item is still recorded on both sides, but with a value of 0.00.
        BrimwellLogger.ExchangeLogByAd("fail", "odd", 1);
        EconomyLog.SendEconomyLog(LOG_FROM.DAILY_SPIN, 1, "FireCracker", 2);
        EconomyLog.SendEconomyLog(LOG_FROM.CONTINUE, 0, "odd", 3);

        Assert.Equal(
            [
                "Brimwell:#1,Buy,iap_weekend,s,coin1,1,1.99,0,1", "Brimwell:#1,Earn_iap,iap_weekend,s,coin,70,1.99,100,1",
                "Brimwell:#2,Use,ready,s,coin,100,2.84,100,0", "Brimwell:#2,Earn,ready,s,fire,3,2.56,0,0",
                "Brimwell:#3,Earn_ad,fail,s,odd,1,0.00,0,0", "Brimwell:#3,Use,fail,s,odd,1,0.00,0,0",
                "Economy:DAILY_SPIN,FireCracker,1,28.28", "Economy:CONTINUE,odd,0,-3",
            ],
            WithIdsNumbered(events.Take()));
    });

    [Fact]
    public void AChanceLogTimesTheLookAndTheOutcomeAndIsSentOnce() => Fresh.Run(host =>
    {
        ApplicationEventHelper.Initialize();
        var events = new EventSpy();
        // Each row is one offer. An ignored one counts as a failed chance, unless it is a repeat,
        // which is then left out. An outcome other than "success" means fail and is kept as the
        // reason. An interstitial leaves the fields of the offer empty.
        foreach (var (taken, isRepeat, outcome, expected) in new (Classification?, bool, string, string?)[]
        {
            (null, false, "", "chance,fail,lack_of_coin,shop,,2.00,,,,"),
            (null, true, "", null),
            (Classification.REWARD, true, "success", "reward,success,lack_of_coin,shop,button,2.00,,3.00,,"),
            (Classification.IAP, false, "Cancelled", "iap,fail,lack_of_coin,shop,button,2.00,Cancelled,3.00,,"),
            (Classification.INTERSTITIAL, false, "success", "interstitial,success,,,,,success,3.00,,"),
        })
        {
            var logger = new ChanceInfoLogger("shop", How.LACK_OF_COIN, isRepeat);
            host.SetPaused(true);
            // The minute in the background must count neither as looking nor as waiting: the times
            // stay 2.00 and 3.00.
            host.Clock.Advance(TimeSpan.FromMinutes(1));
            host.SetPaused(false);
            host.Run(2);
            if (taken is { } kind)
            {
                logger.ChanceClassfication(kind, "button");
                host.Run(3);
            }

            logger.EndProcessWith(outcome);
            // The logger has already sent its line, so a second end with another kind of outcome
            // is ignored.
            logger.EndProcessWith(new PurchaseOutput());
            Assert.Equal(expected == null ? [] : [$"Chanceinfo:{expected}"], events.Take().FindAll(line => line[0] == 'C'));
        }
    });

    [Fact]
    public void PerformanceLogsCountTheDaysLaunchesAndSampleUntilThePlayEnds() => Fresh.Run(host =>
    {
        ApplicationEventHelper.Initialize();
        var events = new EventSpy();
        PerformanceInfoLogger.Initialize();
        host.Clock.Now += TimeSpan.FromDays(1);
        PerformanceInfoLogger.Initialize();
        // The second launch of the new day. The records start with 2 and not 3, so the launch of
        // the day before is no longer counted.
        PerformanceInfoLogger.Initialize();
        var screen = new PerformanceInfoLogger("map");
        var play = new PerformanceInfoPlayLogger();
        var loading = new LoadingTimeLogger();
        play.AddMoveCount(2);
        // 25 seconds give samples at 10 and 20. Finish ends the sampling, so the 20 seconds run
        // later add none.
        host.Run(25);
        play.Finish(PerformanceInfoPlayLogger.FinishReason.CLEAR);
        screen.Leave();
        screen.Leave();
        host.SetPaused(true);
        host.SetPaused(false);
        // This logger was open during the pause and sends nothing. The one line expected comes
        // from the new logger below, as its 25 + 20 = 45 seconds show.
        loading.SendLog();
        host.Run(20);
        new LoadingTimeLogger().SendLog();

        Assert.Equal(
            [
                "movement,2,1,Enter,map,,", "performance,1,10,,2,60.00,0", "performance,1,20,,2,60.00,0",
                "movement,2,1,Leave,map,25.00,60.00",
            ],
            events.Of("Performanceinfo"));
        Assert.StartsWith("2,2,45", Assert.Single(events.Of("Loadingtime")));
    });

    [Fact]
    public void OnlyASlowStepIsReportedAndTrackersExportInRows() => Fresh.Run(host =>
    {
        var events = new EventSpy();
        // The limits themselves are still allowed: 2501 gives the first warning, 1251 the second,
        // and 1250 none. The step of 2501 gives one warning, not both.
        foreach (var milliseconds in new[] { 2501, 1250, 1251 })
        {
            // Disposed at the end of each pass, after the clock has moved, which is when the step
            // is measured.
            using var step = ANRLoggingTimeTracker.Get($"Step{milliseconds}");
            host.Clock.Advance(TimeSpan.FromMilliseconds(milliseconds));
        }

        Assert.Equal(
            [
                "ANRLoggingTimeTracker_Step2501_FistWarn The process took more than 2500 ms.",
                "ANRLoggingTimeTracker_Step1251_SecondWarn The process took more than 1250 ms.",
            ],
            events.Of("custom_assert"));

        // No tracker of this name exists yet, so the first check creates one, marked AutoCreated
        // in its export.
        TimeTrackLogger.CheckTime("flow", "starts it");
        var tracker = Assert.Single(TimeTrackLogger.TimeTrackerHistories);
        // Sixteen steps just overflow a row of each export: 15 and 1 in one, 10 and 6 in the
        // other. Step i lasts i milliseconds, so the numbers also prove the order.
        for (var i = 1; i <= 16; i++)
        {
            host.Clock.Advance(TimeSpan.FromMilliseconds(i));
            TimeTrackLogger.CheckTime("flow", "part");
        }

        Assert.Equal([15, 1], tracker.ExportOcelinLog().Select(row => row.Length));
        Assert.StartsWith(
            "TimeTracker_flow_AutoCreated\n 1 | 2 | 3 | 4 | 5 | 6 | 7 | 8 | 9 | 10 \n 11 | 12 | 13 | 14 | 15 | 16 \n\n"
            + "[Detailed]\n[1] part: 1ms\n",
            tracker.ExportDebugLog());
        // Ending a tracker that doesn't exist must log one error and not throw into the game.
        TimeTrackLogger.EndTimeCheck("unknown");
        Assert.Contains("(TimeTrackLogger.TimeCheckPoint)_KeyNotFoundException", Assert.Single(host.TakeErrors()));
    });
}
