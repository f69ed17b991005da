using System.Security.Cryptography;
using System.Text;
using System.Text.Json;
using Microsoft.AspNetCore.WebUtilities;

namespace StandIn;

/// <summary>
/// The control centre: tells each device its user-level word and the messages, in a cipher whose key both sides are given.
/// A device is sent every message each time, and remembers by itself which ones it has used.
/// </summary>
public sealed class ControlService(Server server) : Service(server, "/control")
{
    const int OrdinaryPlayer = 0x400;
    const int DeveloperFlag = 0x08000000;

    readonly Kept kept = server.State.Keep<Kept>("control");

    public int UserLv { get; set; } = OrdinaryPlayer | (server.Options.GrantsDeveloper ? DeveloperFlag : 0);

    public string CipherKey => kept.CipherKey;

    public Message[] Messages => Server.Change(() => kept.Messages.ToArray());

    /// <param name="source">Where the game's catalogue lists the item: "inventory" or "shop".</param>
    /// <param name="item">Empty for a notice.</param>
    public void Send(string title, string text, string source = "", string item = "", string amount = "")
    {
        var message = new Message(Tokens.New(), Uri.EscapeDataString(title), Uri.EscapeDataString(text), source, item, amount);
        Server.Change(() => kept.Messages.Add(message));
    }

    public override void Map(Routes routes)
    {
        routes.Get("/api/v1/profile", Profile);
        if (Server.Options.IsPopulated && kept.Messages.Count == 0)
        {
            Send("Hello!", "This is only a notice.");
            Send("Thank you!", "Some coins for playing.", "inventory", "quibcoin", "20");
            Send("A whole bundle!", "Coins, boosters and an hour of infinite lives.", "shop", "bundle1", "1");
        }
    }

    public override void Configure(GameConfiguration game)
    {
        game.Switches["ControlCenterHost"] = Url;
        game.Switches["RequestCipherKey"] = kept.CipherKey;
    }

    /// <summary>The query that the call carries in "data". Throws when that is not in the cipher.</summary>
    public string Decipher(Call call)
    {
        using var aes = Cipher();
        var data = Convert.FromBase64String(call.Query.GetValueOrDefault("data", ""));
        return Encoding.UTF8.GetString(aes.DecryptCbc(data, aes.Key));
    }

    Aes Cipher()
    {
        var aes = Aes.Create();
        aes.Key = Encoding.UTF8.GetBytes(CipherKey);
        return aes;
    }

    object Profile(Call call)
    {
        using var aes = Cipher();
        try
        {
            var request = QueryHelpers.ParseQuery(Decipher(call));
            if (!request.TryGetValue("protocolVer", out var version) || !request.ContainsKey("vid"))
            {
                return Reply.Text("Invalid input", 400);
            }

            var profile = new { protocolVer = version.ToString(), userLv = UserLv, message = kept.Messages };
            return Reply.Text(Convert.ToBase64String(aes.EncryptCbc(JsonSerializer.SerializeToUtf8Bytes(profile), aes.Key)));
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            return Reply.Text("Wrong key", 400);
        }
    }

    /// <summary>Title and text are URL-escaped.</summary>
    public sealed record Message(string idx, string title, string desc, string source, string item, string amount);

    sealed class Kept
    {
        public string CipherKey = Tokens.New(16);
        public List<Message> Messages = [];
    }
}
