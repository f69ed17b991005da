/*
 * Delays requests for accounts and saves until the game has given up on them, then checks that
 * game and server still come to agree. UnheardPlayer.Delay takes the path to hold, the condition
 * that must hold in the end, the action that sends the request and, optionally, what the player
 * does meanwhile. The server belongs to the test and outlives a single game, so one test can end
 * the game and start it again against the same data. The other parts of the class use the same
 * server field.
 */
using StandIn;
using static Tests.TeamClient.TeamWords;

namespace Tests;

/// <summary>
/// A request whose time is out may still be carried out. For each that changes something the server does so after the game has
/// given up waiting, and after it has asked what came of it.
/// </summary>
public sealed partial class LateAnswersTests : IDisposable
{
    readonly Server server = TestServer.Start();

    public void Dispose() => server.Dispose();

    [Fact]
    public void OfTheAccountAndItsSave() => Fresh.Run(host =>
    {
        var player = new UnheardPlayer(host, server);
        server.Connect(UnheardPlayer.TimeOutSec, "/accounts", "/cloud");
        player.Delay("/accounts/CreateId", () => player.IsOnMap() && AurikHelper.IsReady, () => host.StartAt(31));
        // The request to create an id was given up on and still carried out, yet one account must
        // come of it, not two.
        Assert.Single(server.Get<AccountService>().All());
        player.Delay("/accounts/LinkSocialId", () => IsSavedAs("Ann"), () => player.SignIn("Ann"), EarnCoins);
        player.Delay("/cloud/UpdateData", () => IsSavedAs("Ann"), EarnCoins, EarnCoins);
        // Initialising again while the save is under way makes the game ask about its account
        // before the late answer is in.
        player.Delay("/cloud/UpdateData", () => IsSavedAs("Ann"), EarnCoins, () =>
        {
            EarnCoins();
            AurikHelper.Init();
        });
        // Taken before the server's save is edited: the device must end with the server's richer
        // balance, 9000 above its own.
        var coins = Coins + 9000;
        player.Delay("/cloud/UpdateDeviceId", () => HasKeptServer() && Coins == coins && IsSavedAs("Ann"), () =>
        {
            server.Get<CloudService>().Edit(MyId, UnheardPlayer.MakeRicher);
            AurikHelper.Init();
        });
        player.Delay("/accounts/LinkSocialId", () => IsSavedAs("Bob"), () => TakeNameFromRicherAccount("Bob"), EarnCoins);
        // The same steps as for Bob, but with the replacing of the save held up instead of the
        // linking.
        player.Delay("/cloud/ReplaceDataIfNotEqual", () => IsSavedAs("Cid"), () => TakeNameFromRicherAccount("Cid"), EarnCoins);
        player.Delay(
            "/accounts/UnlinkSocialId",
            () => LinkedTo("Cid") == null && !AurikHelper.IsSocialLoggedIn,
            () => AurikHelper.DisconnectSocialLogin().Forget());
        // Deletion comes last, since the steps before it need the account.
        player.Delay(
            "/accounts/DeleteId",
            () => player.IsOnMap() && Application.IsQuitRequested,
            player.DeleteAccount,
            EarnCoins);
        player.ExpectNoLie();

        // Saved means that the name leads to this player's id, not to the richer account that held
        // it before.
        bool IsSavedAs(string name) => player.IsOnMap() && LinkedTo(name) == MyId && MirrowenHelper.IsEverythingSaved;

        // The question may come at any moment until the device is in step.
        bool HasKeptServer()
        {
            // Clicks "Confirm" if it is there, else "KeepServer". It stands first in its
            // condition, so the question is answered before the coins are compared.
            if (Array.Find(["Confirm", "KeepServer"], way => Screen.Tappable(way) != null) is { } way)
            {
                host.Click(way);
            }

            return !Scene.IsPopupOpen(SelectDataPopupHandler.Name);
        }

        void TakeNameFromRicherAccount(string name)
        {
            // The name is first tied to another, richer account; signing in with it then raises
            // the question of which save to keep, and the device's is chosen.
            host.AwaitReal(AurikHelper.SocialLogout());
            player.CreateRicherAccount(name);
            player.SignIn(name);
            player.Press("KeepDevice", "Confirm");
        }
    });

    [Fact]
    public void ADeletionOnADeadLineIsCalledFailedOnceItCannotComeAnyMore() => Fresh.Run(host =>
    {
        var player = new UnheardPlayer(host, server);
        server.Connect(UnheardPlayer.TimeOutSec, "/accounts");
        host.StartAt(31);
        server.Faults.Next("/accounts/DeleteId", Fault.Silence);
        player.DeleteAccount();
        // Waits until the silence has been used up by the deletion, so that later requests get
        // through.
        host.UntilReal(() => !server.Faults.IsPending);
        player.SitOutTheTimeOut();
        player.Press("Ok");
        Scene.CloseAllPopups();
        host.Run(30);
        // The failure must not be announced yet, because the deletion might still be carried out;
        // the news is due only after the second wait.
        Assert.DoesNotContain(Screen.Texts, IsNews);
        host.Run(30);
        host.UntilReal(() => Screen.Texts.Any(IsNews), 20);
        Assert.True(AurikHelper.IsReady);

        static bool IsNews(string text) => text.StartsWith("The deletion could not be completed");
    });

    /// <summary>The player closes the window over the request, and the next start comes a second later.</summary>
    [Theory]
    [InlineData("/cloud/UpdateData")]
    [InlineData("/accounts/DeleteId")]
    public void AlsoWhenTheGameHasEndedBefore(string path)
    {
        // Both games use this folder, so the second finds what the first had stored when it ended.
        using var folder = new TempFolder();
        var isDeletion = path == "/accounts/DeleteId";
        HeldCall late = null!;
        DateTimeOffset end = default;
        Fresh.Run(host =>
        {
            var player = new UnheardPlayer(host, server);
            server.Connect(UnheardPlayer.TimeOutSec, "/accounts", "/cloud");
            host.StartAt(31);
            player.SignIn("Ann");
            host.UntilReal(() => player.IsOnMap() && MirrowenHelper.IsEverythingSaved);
            // Held only once everything is saved, so that it catches the save of the new coins and
            // not the one from signing in.
            late = server.Faults.Hold(path);
            if (isDeletion)
            {
                player.DeleteAccount();
            }
            else
            {
                EarnCoins();
            }

            host.UntilReal(() => late.HasArrived);
            end = host.Clock.Now;
        }, folder.Path);
        Fresh.Run(host =>
        {
            var player = new UnheardPlayer(host, server);
            server.Connect(UnheardPlayer.TimeOutSec, "/accounts", "/cloud");
            // The clock must be set before the start, so that the new game begins one second after
            // the old one ended.
            host.Clock.Now = end.AddSeconds(1);
            host.Start(new QuibBloomGame());
            host.UntilReal(() => Scene.currentScene != null && Scene.IsSettled && !LoadingScene.IsShown);
            // The call was sent by the first game, so it is followed here rather than sent anew.
            player.Follow(
                late,
                path,
                () => player.IsOnMap() && (isDeletion ? Application.IsQuitRequested : MirrowenHelper.IsEverythingSaved),
                EarnCoins);
            player.ExpectNoLie();
        }, folder.Path);
    }

    /// <summary>
    /// Changes the wallet, which gives the game something new to save.
    /// </summary>
    static void EarnCoins() => Payout.Pay(ItemId.Coin, 400);

    string? LinkedTo(string name) => server.Get<AccountService>().LinkedTo("FACEBOOK", name);
}
