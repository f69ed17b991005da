/*
 * Follows a log line from Debugger or EngineLog to its two outlets: the OnSendAllowedLog event,
 * collected by Listen, and the console, read from host.Log. Each body calls Listen before logging,
 * as it sets the culture, starts the debugger and subscribes. The culture matters because the
 * region decides whether lines may be sent before the terms are agreed.
 */
using Zintra.Native;

namespace Tests;

public class DebuggerTests
{
    [Fact]
    public void EveryLineReachesTheEventOnceAndOnlyLoudOnesTheConsole() => Fresh.Run(host =>
    {
        var sent = Listen("en-US");
        host.Step(3);
        Debugger.Verbose("quiet");
        Debugger.Warning("loud");
        EngineLog.Info("direct");
        var worker = new Thread(() => Debugger.Info("far"));
        worker.Start();
        // Waiting here puts "far" last and keeps the worker from writing to the list while it is
        // compared.
        worker.Join();

        var far = $"T{worker.ManagedThreadId}|far";
        // Main-thread lines carry the frame number, 3 after three steps; a worker's line carries
        // its thread id instead.
        Assert.Equal(["Verbose M|3|quiet", "Warning M|3|loud", "Info direct", $"Info {far}"], sent);
        Assert.Equal(["M|3|loud", "direct", far], host.Log.Select(line => line.Text));
    });

    [Fact]
    public void AFailedAssertionCarriesItsCallerAndDoesNotThrow() => Fresh.Run(host =>
    {
        var sent = Listen("en-US");
        Debugger.Assert(true, "fine");
        Debugger.Assert(false, "bad value");

        var lines = Assert.Single(host.TakeErrors()).Split('\n');
        Assert.Equal("[ASSERT]_bad_value", lines[0]);
        Assert.Contains(nameof(AFailedAssertionCarriesItsCallerAndDoesNotThrow), lines[1]);
        // One failed assertion raises two events but leaves a single error at the host; the
        // passing one leaves nothing.
        Assert.Equal(["Error", "Assert"], sent.Select(line => line.Split(' ')[0]));
    });

    [Fact]
    public void NothingLeavesTheConsentRegionBeforeTheTermsAreAgreed() => Fresh.Run(_ =>
    {
        var sent = Listen("de-DE");
        Debugger.Info("before");
        Assert.Empty(sent);

        Platform.IsTOSAgreed = true;
        Debugger.Info("after");
        // Only the last line is checked, so anything logged by the agreement itself does not
        // matter.
        Assert.EndsWith("after", sent[^1]);
    });

    [Fact]
    public void ABlockedTestOrSubscriberThatLogsDoesNotRecurse() => Fresh.Run(host =>
    {
        var sent = Listen("en-US");
        NativeInterface.Implementation = new TalkativeDevice();
        Debugger.OnSendAllowedLog += (_, _) => Debugger.Info("echo");
        Debugger.Info("first");

        Assert.Equal(["Info M|0|first"], sent);
        // The region is asked for after "first" is on the console. Neither the line logged by that
        // question nor the subscriber's "echo" is sent on, which is what stops the loop.
        Assert.Equal(["M|0|first", "asked", "M|0|echo"], host.Log.Select(line => line.Text));
    });

    static List<string> Listen(string culture)
    {
        Boot.UseCulture(culture);
        List<string> sent = [];
        Debugger.DebuggerInitializer = new DebuggerInitializer();
        Debugger.OnRuntimeMethodLoad();
        // Subscribing last keeps lines logged by the start-up calls out of the list, which goes on
        // filling after it is returned.
        Debugger.OnSendAllowedLog += (level, line) => sent.Add($"{level} {line}");
        return sent;
    }

    sealed class TalkativeDevice : NativeInterfaceBase
    {
        public override string GetCurrentLocaleID()
        {
            EngineLog.Info("asked");
            return "US";
        }
    }
}
