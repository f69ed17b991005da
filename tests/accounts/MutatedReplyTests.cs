/*
 * Feeds damaged server replies to the account, cloud and item calls and checks that none of them
 * throws. The test builds a table of path, well-formed reply and call, then goes round it: it
 * restores the signed-in state, queues a mutated reply for the path, makes the call and steps the
 * host until the task ends. Mutate damages either the raw bytes or one JSON value, the latter
 * through ReplaceAValue and Descendants. Conflicts between saves are settled by TakesTheServers
 * without a question to the player.
 */
using System.Text.Json.Nodes;
using StandIn;

namespace Tests;

public class MutatedReplyTests
{
    /// <summary>
    /// Raw JSON, put in place of a whole value including its quotation marks. They cover wrong
    /// types, the largest int, a number beyond it, empty containers and a lone surrogate.
    /// </summary>
    static readonly string[] Oddities =
        ["null", "true", "-1", "2147483647", "1e99", "\"\"", "\"a\\nb\"", "\"\\ud800\"", "[]", "[null]", "{}"];

    [Fact]
    public void MutatedRepliesThrowNothing()
    {
        // With ten calls in the table, the default of 1000 gives each of them 100 mutated replies.
        var count = int.Parse(Environment.GetEnvironmentVariable("MUTATED_REPLIES") ?? "1000");
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var device = new OnlineDevice(host, server, TestServer.NoTimeOut);
            device.SignInUnlessSignedIn();
            MirrowenHelper.SetDataConflictResolver(new TakesTheServers());
            var info = AurikHelper.Info!;
            var session = AurikHelper.SessionKey;
            var shopItem = BrimwellContext.Instance.shopItems[0].id;
            var items = new ItemService.Item[] { new("1", "shop", shopItem, "Bag", 1), new("2", "inventory", "fire", "Fire", 2) };
            var account = new { result = "success", reason = "", info.userId, info.password, session };
            var done = new { result = "success", reason = "", lastUpdatedAt = "then" };
            var data = new { result = "success", isEqual = false, lastUpdatedAt = "then", serverData = device.Cloud };
            (string Path, object Reply, Func<Task> Call)[] calls =
            [
                ("/accounts/CreateId", account, () => QorvPlatform.Aurik.Backend.CreateId()),
                ("/accounts/Login", account, LogInAsGuest),
                ("/accounts/GetSocialId", account, () => AurikHelper.SocialLogin(device.Bridge.Type)),
                ("/accounts/UnlinkSocialId", done, AurikHelper.DisconnectSocialLogin),
                ("/accounts/DeleteId", done, AurikHelper.DeleteUser),
                ("/cloud/LoadDataIfNotEqual", data, MirrowenHelper.Sync),
                ("/cloud/ReplaceDataIfNotEqual", done, () => MirrowenHelper.ReplaceDataIfNotEqual(false)),
                ("/cloud/UpdateData", done, Upload),
                ("/items/LoadItems", new { result = "success", items }, YorvickHelper.ShowDefaultReceiveItemsPopup),
                ("/items/ReceiveItems", done, () => YorvickHelper.ReceiveItem("1")),
            ];

            // The fixed seed makes a failing round come up again at the same index.
            var chance = new Random(7);
            for (var i = 0; i < count; i++)
            {
                var (path, reply, call) = calls[i % calls.Length];
                // The round before may have signed out, deleted the account or switched to a
                // guest, so the session and login state are put back before each call.
                AurikHelper.SessionKey = session;
                AurikHelper.CurrentState = LoginState.Connected;
                AurikHelper.LoggedInType = device.Bridge.Type;
                MirrowenHelper.SyncWithInitLoginResult(LoginResult.SuccessWithResolveDuplicateLogin, device.Bridge.Type).Forget();
                server.Faults.Next(path, Mutate(Reply.Json(reply), chance));
                Finish(host, call());
                device.Settle();
                // A fault that is still pending means the call never sent its request. Left in
                // place, it would also spoil a later round; the path names the culprit.
                Assert.False(server.Faults.IsPending, path);
            }

            device.ExpectTheFaultWasMet();
        });
    }

    static Task LogInAsGuest()
    {
        // Overrides the type set by the loop, so that InitAsync takes the guest login and meets
        // the reply queued for that path.
        AurikHelper.LoggedInType = LoginBridge.TYPE.NONE;
        return AurikHelper.InitAsync();
    }

    static Task Upload()
    {
        // There is no task to return, so the upload is awaited by the Settle that follows each
        // call.
        MirrowenHelper.UploadClientData(CloudRecords.Wallet);
        return Task.CompletedTask;
    }

    static void Finish(HeadlessHost host, Task task)
    {
        // The calls need frames to finish, so this steps the host instead of blocking. The first
        // 50 frames only yield, later ones sleep a millisecond, and 30,000 frames count as a hang.
        // GetResult then rethrows whatever the task threw.
        for (var frames = 0; !task.IsCompleted; frames++)
        {
            Assert.True(frames < 30_000);
            Thread.Sleep(frames < 50 ? 0 : 1);
            host.Step();
        }

        task.GetAwaiter().GetResult();
    }

    /// <summary>
    /// Cuts the body off, replaces one byte, drops a run of bytes or, in two cases of five, swaps a
    /// JSON value. With 10 bytes, place 4 and a second draw of 7, the third case drops bytes 4 to
    /// 6; a second draw of 4 drops nothing.
    /// </summary>
    static Reply Mutate(Reply reply, Random chance)
    {
        var body = reply.Body;
        var place = chance.Next(body.Length);
        return reply with
        {
            Body = chance.Next(5) switch
            {
                0 => body[..place],
                1 => [.. body[..place], (byte)chance.Next(256), .. body[(place + 1)..]],
                2 => [.. body[..place], .. body[chance.Next(place, body.Length)..]],
                _ => System.Text.Encoding.UTF8.GetBytes(ReplaceAValue(JsonNode.Parse(body)!, chance)),
            },
        };
    }

    // Also within the texts of cloud objects, which are JSON themselves.
    static string ReplaceAValue(JsonNode root, Random chance)
    {
        // The mark stands in the tree until it is written out, because oddities such as the lone
        // surrogate are inserted as raw text. The root needs at least one non-null value below it
        // to pick from.
        const string mark = "to be replaced";
        var nodes = Descendants(root).ToArray();
        var victim = nodes[chance.Next(nodes.Length)];
        // Matches a text of three or more characters that starts like an object or list and lies
        // at least two levels down. Three times in four the damage then goes inside it, and the
        // result is stored as text again.
        var isObjectText = victim.Parent?.Parent != null && victim is JsonValue && $"{victim}" is ['{' or '[', _, _, ..];
        victim.ReplaceWith(isObjectText && chance.Next(4) > 0 ? ReplaceAValue(JsonNode.Parse($"{victim}")!, chance) : mark);
        return root.ToJsonString().Replace($"\"{mark}\"", Oddities[chance.Next(Oddities.Length)]);
    }

    /// <summary>
    /// Lists each node before its own descendants, leaving out the root, which has no parent to be
    /// replaced in, and JSON nulls, which are no nodes.
    /// </summary>
    static IEnumerable<JsonNode> Descendants(JsonNode node) =>
        (node switch { JsonObject members => members.Select(member => member.Value), JsonArray list => list, _ => [] })
        .OfType<JsonNode>().SelectMany(child => Descendants(child).Prepend(child));

    sealed class TakesTheServers : IDataConflictResolver
    {
        public bool IsReadyToResolve => true;

        public string GetProgress() => "";

        public bool NeedsBareMap(
            IReadOnlyDictionary<string, DataObjectBase> clientData, IReadOnlyDictionary<string, DataObjectBase> serverData) => true;

        public Task<ResolveDataConflictResult> Execute(
            string clientLastUpdatedAt,
            IReadOnlyDictionary<string, DataObjectBase> clientData,
            string serverLastUpdatedAt,
            IReadOnlyDictionary<string, DataObjectBase> serverData) => Task.FromResult(ResolveDataConflictResult.SelectServer);

        public void KeepClient(
            IReadOnlyDictionary<string, DataObjectBase> clientData,
            IReadOnlyDictionary<string, DataObjectBase> serverData,
            bool isOwnOlderSave)
        {
        }
    }
}
