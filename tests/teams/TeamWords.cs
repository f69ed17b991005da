using QorvPlatform.Tessar;
using StandIn;

namespace Tests.TeamClient;

/// <summary>Short words for the tests of the team controller.</summary>
static class TeamWords
{
    /// <summary>Seconds of game time that a loaded machine never needs; <c>Await</c> passes them in a moment.</summary>
    public const int TimeOut = 40;

    public static TeamDBController Teams => TeamDBController.Instance;

    public static string MyId => AurikHelper.UserId!;

    /// <summary>What it takes to found a team.</summary>
    public const int Price = QuibBloom.TessarCustom.TeamCreatePrice;

    public static int Coins => Wallet.GetItemCount(ItemId.Coin);

    public static void SignIn(this HeadlessHost host, Server server, string name = "Ann")
    {
        server.Connect(TimeOut, "/accounts", "/teams");
        host.SignInForTeams(name);
    }

    /// <summary>Signs in and leads a team of made-up players, with the chat connected.</summary>
    public static StoredTeam Lead(this HeadlessHost host, Server server, int members = 6)
    {
        host.SignIn(server);
        var team = server.AddTeam("Sprouts", members);
        host.EnterTeam(server, team, TeamRank.Leader);
        return team;
    }

    public static void Expect(this HeadlessHost host, DBErrorCode code, Task<DBResult> operation) =>
        Assert.Equal(code, host.AwaitReal(operation).error);

    public static void Succeed(this HeadlessHost host, Task<DBResult> operation) => host.Expect(DBErrorCode.None, operation);

    public static ChatMessage See(this HeadlessHost host, string text)
    {
        host.UntilReal(() => Teams.Chats.Exists(message => message.Message == text), what: $"\"{text}\" in the chat");
        return Teams.Chats.FindLast(message => message.Message == text);
    }

    public static ChatMessage See(this HeadlessHost host, ChatEntry entry)
    {
        host.UntilReal(() => Teams.Chats.Exists(message => message.UId == entry._id), what: $"\"{entry.context}\" in the chat");
        return Teams.Chats.Find(message => message.UId == entry._id);
    }

    /// <summary>Waits until the server has dealt with all that was sent, and the game with all that has come.</summary>
    public static void Settle(this HeadlessHost host) => host.Succeed(Teams.SendNormalChatMessageAsync("..."));
}
