/*
 * Drives the control center through its sources: the enciphered profile fetched from a server,
 * messages pushed through Firebase, and the launch link. Connect points the host setting and the
 * cipher key at a loopback server, so a test can decipher the query it receives and encipher its
 * replies. The results show up in the user word, the list of pushed messages and the coins in the
 * wallet. Waits on server replies use the host's real-time variants, the others its simulated
 * clock.
 */
using System.Net;

namespace Tests;

public class ControlCenterTests
{
    /// <summary>
    /// One id is a number and the other a string, and the second message has no title; both have to
    /// be read. The word 134218752 is the default 1024 plus 134217728.
    /// </summary>
    const string Inbox = """
        {"protocolVer":"2.1","userLv":134218752,"message":[
          {"idx":1,"title":"선물","desc":"secret words","item":"quibcoin","amount":5},
          {"idx":"2","desc":"A notice"}]}
        """;

    [Fact]
    public void TheGameFetchesItsProfileAtTheStartAndOnEachReturn() => Fresh.Run(host =>
    {
        using var server = Connect("en-US");
        List<string> sentAway = [];
        Debugger.OnSendAllowedLog += (_, line) => sentAway.Add(line);
        BareGame.StartToFirstScene(host);
        var query = server.WaitForCall().Target.Split("?data=");
        Assert.Equal("/api/v1/profile", query[0]);
        // The cipher text is escaped for the query, so it has to be unescaped before it can be
        // deciphered.
        Assert.Equal($"protocolVer=2.1&vid={Profile.VID}", Encryptor.Decrypt(WebUtility.UrlDecode(query[1])));

        // This return happens while the first fetch is still unanswered and must not start
        // another. The final count of two calls, the start and the later return, depends on it.
        Return(host);
        Answer(0);
        Assert.True(Profile.IsEnableCheat);
        Assert.Equal(["선물", null], Director.pushMessages.Select(msg => msg.title));
        Assert.Contains(sentAway, line => line.Contains("ZintraRequest.decrypted"));
        // The request may be logged for sending, but the text of its messages may not.
        Assert.DoesNotContain(sentAway, line => line.Contains("secret words"));

        ControlCenter.UseMessage(Director.pushMessages[0]);
        Director.pushMessages.RemoveAt(0);
        Return(host);
        Answer(1);
        // The second reply carries both messages again. The used one stays out and the unused one
        // is listed once, not twice.
        Assert.Equal(["2"], Director.pushMessages.Select(msg => msg.idx));
        Assert.Equal((105, 2), (Wallet.GetItemCount(ItemId.Coin), server.Calls.Length));

        void Answer(int call)
        {
            server.WaitForCall(call).Reply(Encryptor.Encrypt(Inbox));
            host.UntilReal(() => !ControlCenter.isDataDownLoading);
        }
    });

    [Fact]
    public void ASilentServerOrAnUnreadableReplyChangesNothingAndBlocksNoLaterFetch() => Fresh.Run(host =>
    {
        using var server = Connect("en-US");
        Profile.SetUserLv(2048);
        var silent = ControlCenter.GetControlCenterInfo();
        server.WaitForCall();
        // 61 seconds outlast the fetch's timeout. Silence logs no error, since the only one found
        // below belongs to the unreadable reply.
        host.Await(silent, seconds: 61);

        var unreadable = ControlCenter.GetControlCenterInfo();
        // The reply deciphers well, but its JSON breaks off, so the failure comes from the parser
        // and the old word stays.
        server.WaitForCall(1).Reply(Encryptor.Encrypt("""{"userLv":"""));
        host.AwaitReal(unreadable);
        Assert.Equal(2048, Profile.UserLv);
        Assert.Contains("JsonDeserializationException", Assert.Single(host.TakeErrors()));
    });

    [Fact]
    public void EmptyAndNamelessMessagesAreDropped() => Fresh.Run(host =>
    {
        const string json = """{"message":[null,{"idx":"1"},{"desc":"no id"},{"idx":"4","desc":"kept"}]}""";
        Assert.Equal("4", Assert.Single(ControlCenter.ParseControlCenterInfo(json)!.message).idx);
        // The null entry, the one without a text and the one without an id each log an error. A
        // null list becomes an empty one.
        Assert.Equal(3, host.TakeErrors().Count);
        Assert.Empty(ControlCenter.ParseControlCenterInfo("""{"message":null}""")!.message);
    });

    [Fact]
    public void TheConsentRegionGetsTheDefaultWordWithoutARequest() => Fresh.Run(_ =>
    {
        using var server = Connect("de-DE");
        Profile.SetUserLv(Profile.ENABLE_CHEAT);
        // The task is complete on return, and the default word 1024 replaces even a word set
        // earlier.
        Assert.True(ControlCenter.GetControlCenterInfo().IsCompletedSuccessfully);
        Assert.Equal(1024, Profile.UserLv);
    });

    [Fact]
    public void PushedMessagesNeedATitleAndATextAndMayShareAnId() => Fresh.Run(host =>
    {
        var phone = new Phone();
        ControlCenter.OnRuntimeMethodLoad();
        // Subscribed first, so each gift is used before the test's own handler notes its arrival.
        ControlCenter.OnMessageArrived += ControlCenter.UseMessage;
        List<string> arrived = [];
        ControlCenter.OnMessageArrived += msg => arrived.Add($"{msg.idx} {msg.title}");
        Platform.IsTOSAgreed = true;
        host.StartPlatform();
        Wallet.Load();
        host.Run(1);
        var push = phone.Firebase.Last<EventHandler<FirebaseMessage>>("add_MessageReceived");
        var gift = new Dictionary<string, string> { ["title"] = "Gift", ["desc"] = "d", ["item"] = "quibcoin", ["amount"] = "5" };

        push(null, new("News", "Body", null));
        push(null, new("No body", "", null));
        // Where data comes along, it replaces the notification's title and body; this data has no
        // text, so the message is dropped.
        push(null, new("News", "Body", new Dictionary<string, string> { ["title"] = "No text" }));
        push(null, new(null, null, gift));
        push(null, new(null, null, gift));
        host.Run(1);
        Assert.Equal(["fbmessage News", "fbmessage Gift", "fbmessage Gift"], arrived);
        // Both gifts carry the id fbmessage and both pay: 100 + 5 + 5. Fetched messages, by
        // contrast, pay once per id.
        Assert.Equal(110, Wallet.GetItemCount(ItemId.Coin));
    });

    /// <summary>
    /// 1024 is the default word, left in place when links are not allowed, the value appears twice,
    /// the link cannot be parsed or the scheme is another.
    /// </summary>
    [Theory]
    [InlineData("quibbloom-znedu://open?UserLv=134218752", false, 1024)]
    [InlineData("quibbloom-znedu://open?UserLv=134218752", true, 134218752)]
    [InlineData("quibbloom-znedu://?x&UserLv=2048", true, 2048)]
    [InlineData("quibbloom-znedu://open?UserLv=1&UserLv=2", true, 1024)]
    [InlineData("quibbloom-znedu://[broken?UserLv=2048", true, 1024)]
    [InlineData("other-znedu://open?UserLv=2048", true, 1024)]
    public void ALaunchLinkSetsTheWordOnlyInABuildThatAllowsIt(string link, bool isAllowed, int userLv) => Fresh.Run(host =>
    {
        if (isAllowed)
        {
            // Has to be set before the start, which is handed the link.
            Configuration.Set(ControlCenter.AllowLinkSetting, true);
        }

        Platform.IsTOSAgreed = true;
        host.Start(new QuibBloomGame(), link);
        host.Until(() => Platform.IsInitialized);
        Assert.Equal(userLv, Profile.UserLv);
    });

    /// <summary>
    /// The culture decides whether a request is made at all: en-US leads to one, de-DE does not.
    /// The caller disposes the server.
    /// </summary>
    static LoopbackServer Connect(string culture)
    {
        Boot.UseCulture(culture);
        var server = new LoopbackServer();
        Configuration.Set(Servers.ControlCenterHostKey, server.Origin);
        Configuration.Set(Encryptor.KeySetting, "0123456789abcdef");
        return server;
    }

    static void Return(HeadlessHost host)
    {
        host.SetPaused(true);
        host.SetPaused(false);
    }
}
