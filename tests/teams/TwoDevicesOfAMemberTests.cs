/*
 * Uses two folders as the storage of two devices, while one server keeps the account, the team and
 * the chat. A Fresh.Run with the path of a folder goes on from what the last run there left
 * behind. SignIn settles the save and opens the teams, and Connect then loads the team and its
 * chat. Before a device is left, AwaitSaved brings its state to the server wherever the next
 * device has to find it.
 */
using QorvPlatform.Tessar;
using StandIn;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamClient;

/// <summary>A player goes on at a second device, whose account, team and chat are the same, and returns to the first.</summary>
public sealed class TwoDevicesOfAMemberTests : IDisposable
{
    /// <summary>
    /// xUnit creates a new instance for each case, so no server or folder is shared between the
    /// rows of a theory.
    /// </summary>
    readonly Server server = TestServer.Start();
    readonly TempFolder first = new();
    readonly TempFolder second = new();

    public void Dispose()
    {
        server.Dispose();
        first.Dispose();
        second.Dispose();
    }

    /// <summary>
    /// The second life is given either while the second device is in the chat or before it starts,
    /// when nobody is there to receive it.
    /// </summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void LivesThatTheOtherDeviceGotDoNotComeAgain(bool isOtherThere)
    {
        StoredTeam team = null!;
        Fresh.Run(host =>
        {
            FoundAccount(host);
            team = server.AddTeam("Sprouts");
            host.EnterTeam(server, team);
            host.Succeed(Teams.RequestHeartAsync());
            Give(1);
            host.UntilReal(() => HeartPostOffice.PostCount == 1);
        }, first.Path);
        if (!isOtherThere)
        {
            Give(2);
        }

        Fresh.Run(host =>
        {
            SignIn(host);
            Connect(host);
            if (isOtherThere)
            {
                Give(2);
            }

            // A count of 1 means that the life already received on the first device was not
            // delivered here as well, and the server must have none left to give.
            host.UntilReal(() => HeartPostOffice.PostCount == 1 && server.Chat().HeartsFor(MyId) is []);
        }, second.Path);
        Fresh.Run(host =>
        {
            // The chat is there before anybody knows who had the account.
            server.Faults.Next("/cloud/LoadDataIfNotEqual", Fault.CutBefore);
            var device = new OnlineDevice(host, server, choice: SelectDataPopupHandler.Server);
            OpenTeams(host);
            Connect(host);
            host.Settle();
            // Makes sure that the chat was settled while the save was still open; otherwise the
            // case would not be tested.
            Assert.False(MirrowenHelper.IsEverythingSaved);
            device.AwaitSaved();
            host.Settle();
            // A life that came again would make this 2.
            Assert.Equal(1, HeartPostOffice.PostCount);
            host.TakeErrors();
        }, first.Path);

        // The place is the giver's index in the team. Ann's id is looked up by name on the server,
        // because the second life may be given between two runs, when no game is there to ask.
        void Give(int place)
        {
            var me = server.Change(() => server.Roster().MembersOf(team).Single(member => member.Name == "Ann").UserId);
            // Before a life is given to an absent player, the server has to notice that the first
            // device left the room. In the other cases the condition holds at once.
            Assert.True(SpinWait.SpinUntil(() => place == 1 || isOtherThere || !server.Chat().IsInRoom(team.Id, me), 60_000));
            Assert.True(server.Chat().GiveLife(server.Member(team, place), me));
        }
    }

    /// <param name="won">On the second device. Without anything the two saves are no question.</param>
    /// <param name="choice">The save that the player keeps when they return.</param>
    [Theory]
    [InlineData(0, SelectDataPopupHandler.Server)]
    [InlineData(7, SelectDataPopupHandler.Server)]
    [InlineData(7, SelectDataPopupHandler.Device)]
    public void ATeamWhoseFoundingHadNoAnswerIsPaidAndGreetedOnce(int won, string choice)
    {
        var coins = 0;
        Fresh.Run(host =>
        {
            var device = FoundAccount(host);
            coins = Coins;
            // The server founds the team but its answer is lost, so the game has paid without
            // knowing the outcome.
            server.Faults.Next("/teams/teams/create", Fault.CutAfter);
            host.AwaitReal(Teams.CreateMyTeamAsync("Mine", "", 0, 0, false));
            Assert.Equal(coins - Price, Coins);
            device.AwaitSaved();
            host.TakeErrors();

            // Won in the moment in which the window closes, so that there is something to choose between.
            Payout.Pay(ItemId.Fire, choice == SelectDataPopupHandler.Device ? 1 : 0);
        }, first.Path);
        GoOn(second.Path, SelectDataPopupHandler.Server, coins - Price);
        // With 7 coins won on the second device, keeping the server's save gives coins - Price +
        // 7, and keeping the device's gives coins - Price. The price is gone once in both.
        GoOn(first.Path, choice, coins - Price + (choice == SelectDataPopupHandler.Server ? won : 0));
        var team = Assert.Single(server.Roster().Teams.Values);
        Assert.Single(server.Chat().LogOf(team.Id), entry => entry.context == "Ann joined the guild!");
        // A greeting without a name would mean that it was sent before the player's name was
        // known.
        Assert.DoesNotContain(server.Chat().LogOf(team.Id), entry => entry.context == " joined the guild!");

        // Compares the coins before paying the winnings, so that these count only for the device
        // that comes next.
        void GoOn(string folder, string kept, int expected) => Fresh.Run(host =>
        {
            var device = SignIn(host, kept);
            Connect(host);
            host.Settle();
            Assert.Equal(expected, Coins);
            Payout.Pay(ItemId.Coin, won);
            device.AwaitSaved();
        }, folder);
    }

    static void OpenTeams(HeadlessHost host)
    {
        Teams.Initialize(new TessarCustom());
        host.UntilReal(() => Teams.IsTeamDBValid);
    }

    /// <summary>
    /// The team is read first, then the socket is connected, and the chat is usable only when its
    /// log has come.
    /// </summary>
    static void Connect(HeadlessHost host)
    {
        host.AwaitReal(Teams.UpdateMyInfoAsync());
        host.AwaitReal(Teams.ManuallyConnectSocketAsync());
        host.UntilReal(() => Teams.HasChatLog);
    }

    /// <summary>With a progress for which the second device gives up its own account.</summary>
    OnlineDevice FoundAccount(HeadlessHost host)
    {
        var device = SignIn(host);
        Teams.GetTessar().MyUserName = "Ann";
        Payout.Pay(ItemId.Coin, 100);
        device.AwaitSaved();
        return device;
    }

    /// <summary>
    /// The save is settled before the teams are opened. The last run with the lives avoids this
    /// helper because it needs the opposite order.
    /// </summary>
    OnlineDevice SignIn(HeadlessHost host, string choice = SelectDataPopupHandler.Server)
    {
        var device = new OnlineDevice(host, server, choice: choice);
        device.SignInUnlessSignedIn();
        device.AwaitSaved();
        OpenTeams(host);
        return device;
    }
}
