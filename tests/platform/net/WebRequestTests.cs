/*
 * Tests the web request helper against a loopback server: statuses, size and time limits,
 * cancelling, headers, gzip, refused addresses and cached bundles. Requests come in two forms, one
 * that returns an id and reports through a callback, and one that returns a task. Failures arrive
 * as a WebRequestError, while cancelling an awaited request throws. Timeouts are tested by moving
 * the host's simulated clock; replies over the socket are awaited in real time.
 */
using System.IO.Compression;
using System.Net;
using System.Text;

namespace Tests;

public class WebRequestTests
{
    /// <summary>
    /// Long enough in seconds that no timeout interferes where the test is about something else.
    /// </summary>
    const float Patient = 3600;

    static readonly WebRequestError TimedOut = new(true, false, "timeout");

    [Theory]
    [InlineData(200, false)]
    [InlineData(404, true)]
    [InlineData(503, true)]
    public void TheBodyReachesTheCallerWhateverTheStatus(int status, bool isHttpError) => Fresh.Run(host =>
    {
        using var server = new LoopbackServer(call => call.Reply("Grüße, session expired", status));
        var (error, text) = host.AwaitReal(WebRequestHelper.Get(server.Origin + "/a?b=c", Patient));

        Assert.Equal((false, isHttpError, isHttpError), (error.isNetworkError, error.isHttpError, error.IsFailure));
        Assert.Equal("Grüße, session expired", text);
        Assert.Equal("/a?b=c", server.Calls.Single().Target);
        // Nothing but Host is sent unless the caller asks for it.
        Assert.Equal(["Host"], server.Calls.Single().Headers.Keys);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AReplyWithoutEndIsCutOffBeforeItFillsTheMemory(bool isPacked) => Fresh.Run(host =>
    {
        // 64 chunks of 1,048,576 characters make about 67 million, far beyond the one chunk's
        // length that may reach the caller.
        const int chunks = 64;
        var chunk = new string('x', 1 << 20);
        var sent = 0;
        using var server = new LoopbackServer(call =>
        {
            if (isPacked)
            {
                // Packed, the reply is small on the wire, so the limit has to apply to the
                // unpacked text.
                call.Reply(GZipCompressor.Compress(string.Concat(Enumerable.Repeat(chunk, chunks))), 200, "Content-Encoding: gzip");
                return;
            }

            call.Begin(200);
            for (; sent < chunks; sent++)
            {
                call.Write(chunk);
            }
        });
        var (error, text) = host.AwaitReal(WebRequestHelper.Get(server.Origin, Patient));
        Assert.Contains("too long", error.text);
        Assert.InRange(text!.Length, 0, 1 << 20);
        // The client hangs up before the server has written its last chunk. In the packed case
        // nothing is counted and this stays 0.
        Assert.InRange(sent, 0, chunks - 1);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ATricklingReplyTimesOutOnlyOnceItFallsSilent(bool tellsLength) => Fresh.Run(host =>
    {
        using var server = new LoopbackServer();
        List<float> progress = [];
        List<(WebRequestError, string?)> results = [];
        WebRequestHelper.Get(server.Origin, 2, (error, text) => results.Add((error, text)), progress.Add);
        var call = server.WaitForCall();
        call.Begin(200, tellsLength ? ["Content-Length: 8"] : []);
        for (var sent = 1; sent <= 4; sent++)
        {
            call.Write("x");
            host.UntilUncounted(() => progress.Count == sent);
            // 1.9 seconds stay just under the limit of 2, but four rounds make 7.6. The request
            // survives only because each byte restarts the count.
            host.Run(1.9);
            Assert.Empty(results);
        }

        host.Run(0.2);
        Assert.Equal([(TimedOut, null)], results);
        // Equal to its own sorted, distinct values, so the progress rises with each report and
        // never repeats.
        Assert.Equal(progress.Distinct().Order(), progress);
        // Four of the eight announced bytes make 0.5. Without a length the progress must not claim
        // more than that.
        Assert.InRange(progress[^1], tellsLength ? 0.5f : 0, 0.5f);
    });

    [Fact]
    public void ASilentServerTimesOutButNotWhileTheGameIsAway() => Fresh.Run(host =>
    {
        using var server = new LoopbackServer();
        var request = WebRequestHelper.Get(server.Origin, 10);
        server.WaitForCall();
        // The timeout must not follow the game's time scale, or a paused game would wait forever.
        Time.Scale = 0;
        // A minute passes without a frame, as when the game is in the background. It does not
        // count towards the ten seconds; the frames run afterwards do.
        host.Clock.Advance(TimeSpan.FromMinutes(1));
        host.Run(9.9);
        Assert.False(request.IsCompleted);

        host.Run(0.2);
        Assert.True(request.IsCompleted);
        Assert.Equal((TimedOut, null), host.Await(request));
    });

    [Fact]
    public void AStopEndsThatRequestAloneAndOnlyOnce() => Fresh.Run(host =>
    {
        using var server = new LoopbackServer();
        List<string> results = [];
        var first = WebRequestHelper.Get(server.Origin + "/1", Patient, (error, _) => results.Add($"1 {error.text}"), null);
        var firstCall = server.WaitForCall();
        // This id has not been given out yet. Stopping it does nothing, and the request that
        // receives it next is not stopped either.
        WebRequestHelper.StopRequest(first + 1);
        var second = WebRequestHelper.Head(server.Origin + "/2", Patient, (error, _) => results.Add($"2 {error.text}"));
        var awaited = WebRequestHelper.Get(server.Origin + "/3", Patient);
        Assert.Equal((2, 3), (first, second));

        WebRequestHelper.StopRequest(first);
        // The callback reports the cancellation by the next step.
        host.Step();
        Assert.Equal(["1 canceled"], results);

        firstCall.Reply("too late");
        WebRequestHelper.CancelAllRequest();
        // The callback form is told "canceled", while the awaited form throws. The first request
        // has already reported and is not told again, not even by its late reply.
        Assert.Equal("Canceled", Assert.Throws<WebException>(() => host.Await(awaited)).Message);
        host.Run(1);
        Assert.Equal(["1 canceled", "2 canceled"], results);
    });

    [Fact]
    public void PostsCarryTheirBodyAndOnlyTheirOwnHeaders() => Fresh.Run(host =>
    {
        // Echoes the body, so the reply shows what was sent.
        using var server = new LoopbackServer(call => call.Reply(call.Body));
        // The authorization value follows no usual scheme and has to arrive unchanged.
        var own = new Dictionary<string, string> { ["Authorization"] = "odd, token=", ["Content-Encoding"] = "gzip" };
        Assert.Equal("für", host.AwaitReal(WebRequestHelper.Post(server.Origin, "für", Patient)).text);
        host.AwaitReal(WebRequestHelper.Post(server.Origin, "", Patient));
        Assert.Equal([0, 255], host.AwaitReal(WebRequestHelper.Post(server.Origin, [0, 255], Patient)).bytes);
        host.AwaitReal(WebRequestHelper.PostForGzip(server.Origin, "name=Jürgen", Patient, own));

        var calls = server.Calls;
        Assert.Equal(
            ["text/plain", "text/plain", "application/octet-stream", null],
            calls.Select(call => call.Headers.GetValueOrDefault("Content-Type")));
        Assert.Empty(calls[1].Body);
        Assert.Equal(("odd, token=", "gzip"), (calls[3].Headers["Authorization"], calls[3].Headers["Content-Encoding"]));
        var unpacked = new MemoryStream();
        new GZipStream(new MemoryStream(calls[3].Body), CompressionMode.Decompress).CopyTo(unpacked);
        Assert.Equal("name=Jürgen"u8.ToArray(), unpacked.ToArray());
    });

    [Fact]
    public void AGzipReplyIsUnpackedAndABrokenOneIsAFailure() => Fresh.Run(host =>
    {
        using var server = new LoopbackServer(call => call.Reply(
            call.Target == "/good" ? GZipCompressor.Compress("Grüße") : [1, 2, 3, 4], 200, "Content-Encoding: gzip"));
        Assert.Equal((default, "Grüße"), host.AwaitReal(WebRequestHelper.Get(server.Origin + "/good", Patient)));

        var (error, _) = host.AwaitReal(WebRequestHelper.Get(server.Origin + "/bad", Patient));
        Assert.Equal((true, false, false), (error.IsFailure, error.isNetworkError, error.isHttpError));
        Assert.Equal("gzip", host.AwaitReal(WebRequestHelper.Head(server.Origin, Patient)).headers!["content-encoding"]);
    });

    [Fact]
    public void AReplyThatBreaksOffIsANetworkError() => Fresh.Run(host =>
    {
        using var server = new LoopbackServer(call =>
        {
            call.Begin(200, "Content-Length: 100");
            call.Write("half");
            call.HangUp();
        });
        var (error, _) = host.AwaitReal(WebRequestHelper.Get(server.Origin, Patient));
        Assert.True(error is { isNetworkError: true, isHttpError: false, IsFailure: true });
    });

    [Fact]
    public void WhatCannotBeSentIsRefusedAtOnce() => Fresh.Run(host =>
    {
        Assert.Throws<UriFormatException>(() => WebRequestHelper.Get("/etc/passwd", Patient, null, null));
        Assert.True(WebRequestHelper.Get("file:///etc/passwd", Patient).IsFaulted);
        var forged = new Dictionary<string, string> { ["Token"] = "a\r\nAdmin: 1" };
        Assert.True(WebRequestHelper.Post("http://127.0.0.1:1", "", Patient, forged).IsFaulted);

        var outside = WebRequestHelper.Get("https://quib.invalid/", Patient);
        Assert.True(outside.IsCompleted);
        Assert.Equal(new(true, false, "not connected"), host.Await(outside).error);
        Assert.Equal(-1, host.AwaitReal(WebRequestHelper.CheckPing("::1", 1)));
    });

    [Fact]
    public void ABundleWithAHashIsFetchedOnceAndAgainWhenItsCopyIsDamaged()
    {
        using var folder = new TempFolder();
        Fresh.Run(
            host =>
            {
                var archive = new MemoryStream();
                using (var zip = new ZipArchive(archive, ZipArchiveMode.Create))
                {
                    zip.CreateEntry("art/a.svg").Open().Write("<svg/>"u8);
                }

                using var server = new LoopbackServer(call => call.Reply(archive.ToArray()));
                Assert.Equal([1, 1, 2], [Download(7), Download(7), Download(8)]);
                var kept = Directory.GetFiles(Path.Combine(Application.DataPath, "bundles"));
                Array.ForEach(kept, file => File.WriteAllText(file, "x"));
                Assert.Equal(3, Download(7));

                int Download(UInt128 hash)
                {
                    var done = new TaskCompletionSource<ContentBundle?>();
                    WebRequestHelper.DownloadContentBundle(server.Origin, hash, Patient, (_, got) => done.SetResult(got), null);
                    Assert.Equal("<svg/>", Encoding.UTF8.GetString(host.AwaitReal(done.Task)!.LoadBytes("art/a.svg")!));
                    return server.Calls.Length;
                }
            },
            folder.Path);
    }
}
