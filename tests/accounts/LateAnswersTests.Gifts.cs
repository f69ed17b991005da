/*
 * Covers gifts whose claim is carried out after the game stopped waiting for it. SendGift starts a
 * connected game and puts two Fire items into the player's inventory on the server. Each test then
 * calls OfferItems, presses "receive" and delays the claim, and the wallet must end with the gift
 * counted exactly once, or not at all if another device took it.
 */
using StandIn;

namespace Tests;

public sealed partial class LateAnswersTests
{
    /// <param name="isTakenElsewhere">The other device was quicker, which only the late answer can tell.</param>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OfAGift(bool isTakenElsewhere) => Fresh.Run(host =>
    {
        var player = SendGift(host);
        player.Delay("/items/ReceiveMultipleItems", IsSettled, Accept, Meanwhile);
        if (isTakenElsewhere)
        {
            Assert.True(IsSettled());
        }
        else
        {
            player.ExpectNoLie();
        }

        void Accept()
        {
            CloudStartup.OfferItems().Forget();
            player.Press("receive");
        }

        // Neither asking again nor a return to the window may offer what is still under way.
        void Meanwhile()
        {
            Assert.True(Screen.Shows("One moment"));
            player.Press("OK");
            host.SetPaused(true);
            host.SetPaused(false);
            // The short sleeps give real background work a chance to run between the steps of the
            // game's clock, so a wrongly repeated offer would have time to appear.
            for (var seconds = 0; seconds < 15; seconds++, Thread.Sleep(20))
            {
                host.Run(1);
            }

            if (isTakenElsewhere)
            {
                // The server's store is emptied while the claim is held, so the late claim finds
                // nothing to hand over.
                server.Get<ItemService>().TakeAll(AurikHelper.UserId!);
            }
            else
            {
                // The answer that the player was promised says it all.
                server.Faults.Otherwise = path => path == "/items/LoadItems" ? Fault.CutBefore : null;
            }
        }

        // This does more than ask: it presses "receive" whenever the button is there, so each
        // check can also move the game on.
        bool IsSettled()
        {
            if (Screen.Tappable("receive") != null)
            {
                player.Press("receive");
            }

            return isTakenElsewhere
                ? Screen.Shows("Already yours") && Wallet.GetItemCount(ItemId.Fire) == 0
                : player.IsOnMap() && Wallet.GetItemCount(ItemId.Fire) == 2;
        }
    });

    /// <summary>Both claims are late. The list that tells of the first is older than the second, and says nothing of it.</summary>
    [Fact]
    public void OfAGiftThatIsClaimedAgain() => Fresh.Run(host =>
    {
        var player = SendGift(host);
        // The hold is set before the button is pressed, or the claim could slip past it.
        var firstClaim = server.Faults.Hold("/items/ReceiveMultipleItems");
        CloudStartup.OfferItems().Forget();
        player.Press("receive");
        host.UntilReal(() => firstClaim.HasArrived);
        player.SitOutTheTimeOut();
        player.Press("OK", "Settings");
        firstClaim.Release(Fault.CutBefore);
        host.Run(2);
        CloudStartup.OfferItems().Forget();
        host.AwaitReal(Task.Delay(400));
        // Here the answer is held, not the request, so the list is already drawn up when the
        // second claim goes out.
        var list = server.Faults.HoldAnswer("/items/LoadItems");
        Scene.CloseAllPopups();
        host.UntilReal(() => list.HasArrived);
        host.AwaitReal(Task.Delay(400));
        var secondClaim = server.Faults.Hold("/items/ReceiveMultipleItems");
        // If the offer can't be pressed yet, the list must go through first; otherwise it stays
        // held until the second claim has arrived.
        if (Screen.Tappable("receive") == null)
        {
            list.Release();
        }

        player.Press("receive");
        host.UntilReal(() => secondClaim.HasArrived);
        list.Release();
        player.SitOutTheTimeOut();
        secondClaim.Release();
        // A count of 4 would mean that both claims paid, 0 that neither did.
        host.UntilReal(() => player.IsOnMap() && Wallet.GetItemCount(ItemId.Fire) == 2);
    });

    UnheardPlayer SendGift(HeadlessHost host)
    {
        server.Connect(UnheardPlayer.TimeOutSec, "/accounts", "/items");
        host.StartAt(31);
        // The gift is given only after start-up has finished, so start-up can't offer it first;
        // the user id is needed by then too.
        host.UntilReal(() => AurikHelper.IsReady && CloudStartup.Work.IsCompleted);
        Scene.CloseAllPopups();
        server.Get<ItemService>().Give(AurikHelper.UserId!, "inventory", ItemId.Fire, "Fire", 2);
        return new(host, server);
    }
}
