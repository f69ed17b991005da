/*
 * Follows events from AnalyticsHelper through the file of AnalyticsVarrowSender to a collector on
 * a TestServer. Start connects the server, adds the sender and starts the platform, in that order.
 * A test that needs two runs passes the same TempFolder to both, so the second run finds what the
 * first left in the file. The tests disturb this path with wrong clocks, a locked or damaged file,
 * failing servers, pauses, quits and kills, and then compare what the server received with what is
 * still stored.
 */
using System.Globalization;
using QorvPlatform.AnalyticsVarrow;
using StandIn;

namespace Tests;

public class PipelineTests
{
    [Fact]
    public void ARecordArrivesWithItsFieldsInOrderEscapedAndStampedByTheServersClock()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            // Russian writes a decimal comma, so 1.5 and 0.25 in the record show that numbers are
            // formatted without regard to the culture.
            Boot.UseCulture("ru-RU");
            // The device runs five hours late. The field "it" keeps the device's 07:00, but
            // logdate has to lie within two minutes of the server's clock.
            host.Clock.Now -= TimeSpan.FromHours(5);
            Start(host, server);
            Platform.LTV = 1.5f;
            AnalyticsHelper.SetUserProperty("AurikId", "a&event=b#");
            AnalyticsHelper.LogEvent("odd", "a b&c=d+é%20", 0.25f);
            // Refused at the call with one error. The check for zero tries after the run shows
            // that it didn't reach the server later either.
            AnalyticsHelper.LogEvent("refused", ANALYTICS_TYPE.VARROW, new EventParameters().Add("c", ""));
            Assert.Contains("logdata is null", Assert.Single(host.TakeErrors()));
            host.Deliver(server);
        }, folder.Path);

        Assert.Equal(0, server.Tries("refused"));
        var record = server.Events().Single(e => e["event"] == "odd");
        // The order of the keys is part of the check, so a field added or moved in the record must
        // be changed here too.
        Assert.Equal(
            "event logdate a b vid v dv o d it iv aurik_id tpc tpa ltv iaa_revenue iaa_reward_revenue iaa_reward_imp af_id c "
            + "af_siteid media_source af_keywords agreed_ad_targeting agreed_tos log_guid platform v1 v2",
            string.Join(' ', record.Keys));
        Assert.Equal(
            ["quibbloom", "2027-03-10 07:00:00 GMT", "a&event=b#", "1.5", "False", "a b&c=d+é%20", "0.25"],
            new[] { "a", "it", "aurik_id", "ltv", "agreed_tos", "v1", "v2" }.Select(field => record[field]));
        var stamp = DateTime.ParseExact(record["logdate"], "yyyy-MM-dd HH:mm:ss 'GMT'", CultureInfo.InvariantCulture);
        Assert.InRange((stamp - server.Now.UtcDateTime).TotalMinutes, -2, 2);
    }

    [Fact]
    public void AfterASleepNothingIsStampedByTheTimeBeforeIt()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Start(host, server);
            // The server time must be known before the clocks jump, otherwise there would be no
            // old time that could wrongly be used.
            host.UntilReal(() => ServerTime.Instance.IsValidServerTime);
            var night = TimeSpan.FromHours(8);
            // Device and server both move on by eight hours while no frame runs, as when a
            // computer sleeps with the game open.
            host.Clock.Now += night;
            server.AdvanceClock(night);
            AnalyticsHelper.LogEvent("morning");
            // The pause makes a session event, so both an event logged right after the sleep and
            // one made by the pause are checked.
            host.SetPaused(true);
            host.SetPaused(false);
            host.Deliver(server);
        }, folder.Path);

        // The server's answer is as old as its way here, so a stamp may lie a second before eight.
        var stamps = server.Events().Where(e => e["event"] is "morning" or "session").Select(e => e["logdate"]);
        Assert.All(stamps, stamp => Assert.Matches("^2027-03-10 (19:59|20:)", stamp));
    }

    [Fact]
    public void WhileTheFileIsLockedTheWindowClosesSoonAndTheNextRunSendsWhatWasLogged()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        var names = Enumerable.Range(0, 12).Select(i => $"locked_{i}").ToList();
        // Creates the file with its table first, so that the second connection has something to
        // lock.
        new LogTable(Collector.FileIn(folder.Path)).Dispose();
        // The exclusive lock lasts to the end of this block and so covers both runs.
        using (var other = LogFile.Open(Collector.FileIn(folder.Path), "BEGIN EXCLUSIVE"))
        {
            for (var run = 0; run < 2; run++)
            {
                // Run 0 logs the names 0 to 5 and run 1 the names 6 to 11, as the end of a range
                // is exclusive.
                var half = names[(6 * run)..(6 * run + 6)];
                Fresh.Run(host =>
                {
                    Start(host, server);
                    half.ForEach(name => AnalyticsHelper.LogEvent(name));
                    // Times the closing alone, which may wait for the locked file but has to give
                    // up within eight seconds.
                    var watch = System.Diagnostics.Stopwatch.StartNew();
                    host.Dispose();
                    Assert.InRange(watch.Elapsed.TotalSeconds, 0, 8);
                }, folder.Path);
            }
        }

        Fresh.Run(host =>
        {
            Start(host, server);
            host.Deliver(server);
        }, folder.Path);
        // Comparing sorted lists rather than sets also catches an event that arrives twice.
        Assert.Equal(names.Order(), server.Events().Select(e => e["event"]).Where(names.Contains).Order());
        // No .late file may be left over once its events are delivered, or a later run could find
        // them again.
        Assert.Empty(Directory.GetFiles(folder.Path, "*.late"));
    }

    [Fact]
    public void WhateverTheCollectorDoesAnEventIsTriedSixTimesAtMostAndTheGameHearsNothingOfIt()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Start(host, server);
            // Each row gives the bad reply, how often it is given and the tries expected. Five
            // replies of 500 leave the sixth try to succeed, while six of 503 use up all tries and
            // the event is dropped. An empty 204 and an unreadable body count as delivered, so one
            // try is enough.
            foreach (var (name, reply, times, tries) in new[]
            {
                ("once", Reply.Text("", 404), 1, 2), ("five", Reply.Text("", 500), 5, 6), ("six", Reply.Text("", 503), 6, 6),
                ("empty", Reply.Text("", 204), 1, 1), ("garbage", new Reply([0xFF, 0, 0xFE], "image/png"), 1, 1),
            })
            {
                Enumerable.Repeat(reply, times).ToList().ForEach(answer => server.Faults.Next(Collector.Path, answer));
                AnalyticsHelper.LogEvent(name);
                // Waits until the file is empty as well, because only then is it settled that no
                // further try will follow.
                host.UntilReal(() => server.Tries(name) >= tries && Collector.Stored(Application.DataPath).Count == 0);
                Assert.Equal(tries, server.Tries(name));
            }

            // The other three are missing because the faulty reply was given in place of the
            // collector's own answer, so the server recorded no event.
            Assert.Equal(["once", "five"], server.Events().Select(e => e["event"]));
            Assert.Empty(host.Complaints());
        }, folder.Path);
    }

    [Fact]
    public void ASilentCollectorHoldsTenRequestsForThreeSecondsAndWhatIsCutOffByTheQuitGoesOutInTheNextRun()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Start(host, server);
            // Holds the sending back, so that all 25 events are waiting when the server falls
            // silent.
            AnalyticsHelper.SetLogInterval(int.MaxValue);
            Enumerable.Range(0, 25).ToList().ForEach(i => AnalyticsHelper.LogEvent("many", i));
            // Must come before the silence, since a silent server would not tell the time either.
            host.UntilReal(() => ServerTime.Instance.IsValidServerTime);
            server.Faults.Always = Fault.Silence;
            AnalyticsHelper.SetLogInterval(0);
            var start = Time.RealSinceStart;
            // Ten requests may be open at once, so an eleventh try shows that one of them was
            // given up. That must take at least three seconds.
            host.UntilReal(() => server.Tries("many") > 10);
            Assert.InRange(Time.RealSinceStart - start, 3, 30);
        }, folder.Path);
        // The requests cut off by the quit count as not delivered: all 25 events are still stored,
        // followed by the session of the quit.
        Assert.Equal([.. Enumerable.Repeat("many", 25), "session"], Collector.Stored(folder.Path));

        server.Faults.Clear();
        Fresh.Run(host =>
        {
            Start(host, server);
            host.Deliver(server);
        }, folder.Path);
        var arrived = server.Events().Where(e => e["event"] == "many").Select(e => int.Parse(e["v1"]));
        // The values 0 to 24 must each arrive exactly once.
        Assert.Equal(Enumerable.Range(0, 25), arrived.Order());
    }

    [Fact]
    public void WhileTheServersAreDownEventsKeepTheirTriesAndOfflineTheFileStillForgetsAfterThreeDays()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        server.Faults.Always = Fault.Silence;
        Fresh.Run(host =>
        {
            Start(host, server);
            AnalyticsHelper.LogEvent("old");
            host.Run(60);
            host.Clock.Now += TimeSpan.FromHours(2);
            AnalyticsHelper.LogEvent("young");
            host.Run(60);
            // Without an answer from the server no event is sent at all, so the outage uses up
            // none of the six tries.
            Assert.Empty(server.CallsTo(Collector.Path));
        }, folder.Path);
        Fresh.Run(host =>
        {
            DeviceInfo.NetworkProbe = () => false;
            // Counted from the start of the first run, "old" is now 73 hours old and past the
            // limit of 72. "young" was logged a good two hours later, is just under 71 hours old
            // and stays, as do the sessions of both runs.
            host.Clock.Now += TimeSpan.FromHours(73);
            Start(host, server);
        }, folder.Path);

        Assert.Equal(["young", "session", "session"], Collector.Stored(folder.Path));
    }

    [Fact]
    public void AMinimisedGameSendsItsSessionWithoutAnotherFrameAndAgainLaterUnderTheSameId()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            Start(host, server);
            host.SetPaused(true);
            // Waits on the real clock without running the host, so the session has to go out
            // without the help of another frame.
            Assert.True(SpinWait.SpinUntil(() => server.Tries("session") == 1, HeadlessHost.PatienceSeconds * 1000));
            host.SetPaused(false);
            host.Deliver(server);
            // The session is tried twice but counted once, because the server recognises the
            // repeated id.
            Assert.Equal((2, 1), (server.Tries("session"), server.Events().Count(e => e["event"] == "session")));
        }, folder.Path);
    }

    [Fact]
    public void AClosingWindowWaitsUntilAFarCollectorHasItsLastSession()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            List<HttpTransfer> sent = [];
            HttpTransfer.Sent += (transfer, _) => sent.Add(transfer);
            Start(host, server);
            // Empties the file first, so that the last transfer in the list is the session sent on
            // closing.
            host.Deliver(server);
            var farewell = server.Faults.Hold(Collector.Path);
            // The release has to come from another task, as Dispose blocks this thread while it
            // waits for the answer.
            Task.Delay(200).ContinueWith(_ => farewell.Release());
            host.Dispose();
            Assert.Equal(200, sent[^1].Status);
        }, folder.Path);
        Assert.Equal("session", server.Events()[^1]["event"]);
    }

    [Theory]
    [InlineData("garbage")]
    [InlineData("cut")]
    [InlineData("folder")]
    public void ADamagedFileIsSetAsideAndWithoutAnyFileTheGameRunsOn(string damage)
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        var file = Collector.FileIn(folder.Path);
        // A folder in the place of the file can't be opened as one, which stands for a device
        // where no event file is possible.
        if (damage == "folder")
        {
            Directory.CreateDirectory(file);
        }
        else
        {
            new LogTable(file).Dispose();
            var sound = File.ReadAllBytes(file);
            // "cut" keeps the first 5000 bytes, and so a sound beginning, while "garbage" reverses
            // the bytes and spoils the beginning too.
            File.WriteAllBytes(file, damage == "cut" ? sound[..5000] : [.. sound.Reverse()]);
        }

        Fresh.Run(host =>
        {
            server.Connect("/log");
            BareGame.StartToFirstScene(host);
            // With a damaged file a new one takes its place and events still reach the server.
            // With the folder it is enough that the game reaches its first scene and closes with a
            // single complaint.
            if (damage != "folder")
            {
                host.UntilReal(() => server.Tries("TOS_Agreed") > 0);
            }

            host.Dispose();
            Assert.Single(host.Complaints(), line => line.Contains("event file"));
        }, folder.Path);
        Assert.Equal(damage != "folder", File.Exists(file + ".damaged"));
    }

    [Fact]
    public Task AKillInTheMiddleOfABatchLosesNoStoredEvent() => SuddenDeath.Repeat(16, StoreAndSendForEver, (folder, lastLine) =>
    {
        using var table = new LogTable(Collector.FileIn(folder));
        // Events taken for sending are marked in the table. Without this reset those that were
        // under way at the kill would not be handed out again.
        table.ResetSending();
        var waiting = table.TakeForSending(int.MaxValue).Select(log => log.EventName);
        // The last line printed names the events that must have survived. More may be waiting, and
        // a kill before the first line leaves nothing to check.
        Assert.Subset(waiting.ToHashSet(), (lastLine?.Split(' ') ?? []).ToHashSet());
    });

    [Fact]
    public void AsShippedNothingIsKeptAndNobodyIsAsked()
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            List<string> lines = [];
            Debugger.OnSendAllowedLog += (_, line) => lines.Add(line);
            BareGame.StartToFirstScene(host);
            // With no sender added and no server connected, logging still returns true and shows
            // in the debug log, but nothing is queued or requested.
            Assert.True(AnalyticsHelper.LogEvent("anything", ANALYTICS_TYPE.ALL, "x"));
            host.SetPaused(true);
            host.SetPaused(false);
            host.Run(5);
            Assert.Contains(lines, line => line.Contains("START anything"));
            Assert.DoesNotContain(lines, line => line.Contains("QueueLog") || line.Contains("::url"));
            Assert.Equal(2, host.Log.Count(line => line.Text.Contains("sent nowhere")));
        }, folder.Path);
        Assert.Empty(Directory.GetFiles(folder.Path, AnalyticsVarrowSender.FileName + "*"));
    }

    static void Start(HeadlessHost host, Server server)
    {
        server.Connect("/log");
        AnalyticsHelper.AddSender(new AnalyticsVarrowSender());
        // An interval of 0 sends events without waiting for a batch to be due, so tests needn't
        // run the clock forward.
        AnalyticsHelper.SetLogInterval(0);
        host.StartPlatform();
    }

    // Every other event is delivered; the rest are left in the middle of being sent, and the last of those are printed.
    static void StoreAndSendForEver(string folder)
    {
        using var database = new LogDatabase(Collector.FileIn(folder));
        database.Post(table => table.ResetSending());
        while (true)
        {
            // The random names tie the last printed line to one round, so events of an earlier
            // round can't stand in for it.
            var kept = Enumerable.Range(0, 5).Select(_ => $"kept_{Guid.NewGuid():N}").ToList();
            // Alternates kept and delivered events, which makes ten per round, just what one call
            // of TakeForSending fetches.
            foreach (var name in kept.SelectMany(name => new[] { name, "delivered" }))
            {
                database.Post(table => table.Insert(new(Guid.NewGuid(), DateTime.UtcNow, name, new() { ["event"] = name })));
            }

            // Waits for the answer, so the names are printed only when their events have been
            // stored and taken. Printing earlier would promise events that a kill could still
            // lose.
            var batch = database.Ask(table => table.TakeForSending(10)).Result!;
            Console.WriteLine(string.Join(' ', kept));
            batch.FindAll(log => log.EventName == "delivered").ForEach(log => database.Post(table => table.Delete(log)));
        }
    }
}
