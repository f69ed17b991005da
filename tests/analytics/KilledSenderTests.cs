/*
 * Kills a process while it sends stored events, restarts on the same folder, and checks that each
 * event the process had stored is known to the collector in the end. SendUntilKilled runs in the
 * dying process and prints its event names. The test reads that line, delivers the rest through
 * Restart, and compares.
 */
using System.Text.Json;
using QorvPlatform.AnalyticsVarrow;

namespace Tests;

/// <summary>The whole way to the collector, in a process that dies with requests under way.</summary>
public class KilledSenderTests
{
    const string ConfigurationVariable = "KILLED_SENDER_CONFIGURATION";

    [Fact]
    public async Task WhatWasStoredArrivesBeforeTheKillOrAfterTheRestart()
    {
        using var server = TestServer.Start();
        var texts = server.Configuration(TestServer.NoTimeOut, "/log").Texts();
        // Must be set before the first process starts, as the configuration reaches it only
        // through the environment.
        Environment.SetEnvironmentVariable(ConfigurationVariable, JsonSerializer.Serialize(texts));
        var cutOff = 0;
        await SuddenDeath.Repeat(10, SendUntilKilled, (folder, lastLine) =>
        {
            // A process killed before it could print gives no line, and so nothing to compare.
            if (lastLine?.Split(' ') is { } stored)
            {
                // Counts the events that had not arrived at the kill, added atomically as rounds
                // may overlap.
                Interlocked.Add(ref cutOff, stored.Except(Arrived()).Count());
                Restart(server, folder);
                Assert.Empty(stored.Except(Arrived()));
            }
        });
        // If no kill had cut anything off, the restarts would have proved nothing.
        Assert.NotEqual(0, cutOff);

        IEnumerable<string> Arrived() => server.Events().Select(fields => fields["event"]);
    }

    static void Restart(StandIn.Server server, string folder) => Fresh.Run(host =>
    {
        server.Connect("/log");
        Start(host);
        host.Deliver(server);
    }, folder);

    static void Start(HeadlessHost host)
    {
        AnalyticsHelper.AddSender(new AnalyticsVarrowSender());
        AnalyticsHelper.SetLogInterval(int.MaxValue);
        host.StartPlatform();
    }

    // Prints what it had stored as soon as the first of it is gone, and is killed within moments.
    static void SendUntilKilled(string folder)
    {
        var host = new HeadlessHost(folder);
        var texts = Environment.GetEnvironmentVariable(ConfigurationVariable)!;
        foreach (var (name, text) in JsonSerializer.Deserialize<Dictionary<string, string>>(texts)!)
        {
            Resources.Replace(name, text);
        }

        Start(host);
        // Fresh names in every process, because all rounds report to one server.
        var names = Enumerable.Range(0, 100).Select(_ => $"e{Guid.NewGuid():N}").ToList();
        names.ForEach(name => AnalyticsHelper.LogEvent(name));
        // All hundred must be in the file before sending starts, or the first loss could not be
        // told from a late write.
        host.UntilReal(() => Waiting() == names.Count);
        AnalyticsHelper.SetLogInterval(0);
        host.UntilReal(() => Waiting() < names.Count);
        Console.WriteLine(string.Join(' ', names));
        host.UntilReal(() => false);

        // Looks only at its own names, so events of the platform do not count.
        int Waiting() => Collector.Stored(folder).Intersect(names).Count();
    }
}
