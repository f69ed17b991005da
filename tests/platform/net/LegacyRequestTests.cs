/*
 * Covers the older request helpers: the cipher, the enciphered GET, and the plain GET, PUT and
 * POST calls with their shared extra headers. A loopback server records what arrives and replies
 * on demand. SetHeader collects headers in shared state that the next request sends and uses up,
 * so the order of those calls matters.
 */
namespace Tests;

public class LegacyRequestTests
{
    const string Key = "0123456789abcdef";

    // The expected texts come from the openssl command.
    [Theory]
    [InlineData("", "7Uf+4FRcP6fdBw1EuG6Y2Q==")]
    [InlineData("sixteen letters!", "08twMaRjIAYpRQ9JT0lnxk+D5PLz9z4ubBWeLb0SI6o=")]
    [InlineData("Grüße 선물 🎁", "AqexcSXAxZ7+yb2n3m0PeirkTFI2Jdqc8CemoKgErFQ=")]
    public void TheCipherSpeaksStandardPaddingInEveryScript(string text, string enciphered) => Fresh.Run(_ =>
    {
        Configuration.Set(Encryptor.KeySetting, Key);
        // Padding adds a whole block when the text fills one: the empty text gives 16 bytes and
        // sixteen letters give 32. The third text is 19 bytes long in UTF-8 and also gives 32.
        Assert.Equal(enciphered, Encryptor.Encrypt(text));
        Assert.Equal(text, Encryptor.Decrypt(enciphered));
    });

    /// <summary>
    /// An empty body, text that is not base64, and three bytes that make no full block all fail in
    /// the cipher and are logged. An error status never gets that far, so it logs no cipher
    /// failure.
    /// </summary>
    [Theory]
    [InlineData("", 200, true)]
    [InlineData("<html>", 200, true)]
    [InlineData("AAAA", 200, true)]
    [InlineData("down", 500, false)]
    public void AnEncipheredRequestWithABadReplyGivesNothing(string body, int status, bool isLogged) => Fresh.Run(host =>
    {
        Configuration.Set(Encryptor.KeySetting, Key);
        using var server = new LoopbackServer(call => call.Reply(body, status));
        Assert.Equal("", host.AwaitReal(ZintraRequest.GetAsync(server.Origin + "/p?data=", null)));
        Assert.Equal("/p?data=", server.Calls.Single().Target);
        Assert.Equal(isLogged, host.TakeErrors().Exists(line => line.Contains("decrypt Fail")));
    });

    [Fact]
    public void AnErrorPageIsNoSuccessAndExtraHeadersServeOnce() => Fresh.Run(host =>
    {
        using var server = new LoopbackServer();
        List<string> bodies = [];
        Request.SetHeader("A", "1");
        Request.SetHeader("B", "2");
        // A name already waiting is refused, not overwritten.
        Assert.Throws<ArgumentException>(() => Request.SetHeader("A", "3"));
        Request.GET(server.Origin, bodies.Add);
        server.WaitForCall().Reply("no such page", 404);
        // The 404 is logged and its page is not passed on; the list of bodies later holds only the
        // patched reply.
        host.UntilReal(() => host.TakeErrors().Exists(line => line.Contains("404")));

        // The second argument is the method to send, so this goes out as PATCH in spite of the
        // name.
        Request.PUT(server.Origin, "PATCH", [1], bodies.Add);
        server.WaitForCall(1).Reply("patched");
        host.UntilReal(() => bodies.Count > 0);
        Assert.Equal(["patched"], bodies);
        Assert.Equal(("1", "2"), (server.Calls[0].Headers["A"], server.Calls[0].Headers["B"]));
        Assert.Equal(("PATCH", false), (server.Calls[1].Method, server.Calls[1].Headers.ContainsKey("A")));
    });

    [Fact]
    public void AFormIsEscapedAndAJsonPostGivesUpAfterFifteenSeconds() => Fresh.Run(host =>
    {
        using var server = new LoopbackServer();
        var form = Request.PostAsync(server.Origin, new Dictionary<string, string> { ["a b"] = "ü&=", ["c"] = "d" });
        server.WaitForCall().Reply("taken");
        Assert.Equal("taken", host.AwaitReal(form));
        // A space becomes +, ü its two UTF-8 bytes %C3%BC, and & and = are escaped so that they
        // cannot split the form.
        Assert.Equal("a+b=%C3%BC%26%3D&c=d", server.Calls[0].Text);

        // A waiting Content-Type replaces the default for this one request; the next post is back
        // to application/json.
        Request.SetHeader("Content-Type", "text/xml");
        var other = Request.PostAsync(server.Origin, "<a/>");
        Assert.Equal("text/xml", server.WaitForCall(1).Headers["Content-Type"]);
        server.Calls[1].Reply("");
        host.AwaitReal(other);

        var json = Request.PostAsync(server.Origin, "{}");
        Assert.Equal("application/json", server.WaitForCall(2).Headers["Content-Type"]);
        host.Run(14.9);
        Assert.False(json.IsCompleted);
        // 14.9 + 0.2 seconds cross the limit of fifteen. The caller gets an empty string, not an
        // exception, and the timeout is only logged.
        Assert.Equal("", host.Await(json, seconds: 0.2));
        Assert.Contains("timeout", Assert.Single(host.TakeErrors()));
    });
}
