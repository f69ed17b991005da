/*
 * Buys from the shop through the test purchase dialog and checks the answer, the wallet, the ads
 * and the scene. Both tests start at the first scene with 100 coins, call Brimwell.Purchase, press
 * a button or the back key, and let the host run on before they compare the answers.
 */
namespace Tests;

public class PurchaseTests
{
    [Fact]
    public void ATestPurchaseIsGrantedOnceBeforeItAnswersAndEndsTheAds() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        Assert.True(AdManager.Instance.Running);
        List<(bool Obtained, int Coins)> answers = [];
        // Reads the wallet inside the callback, so 220 shows that the coins were there before the
        // answer. The false at 100 comes first, as the second request is refused while the first
        // is open.
        void Note(bool obtained) => answers.Add((obtained, Wallet.GetItemCount(ItemId.Coin)));

        Brimwell.Purchase("beginners", Note);
        Brimwell.Purchase("beginners", Note);
        host.Until(() => Screen.Shows("Test purchase: nothing is charged"));
        host.Click("Buy");
        host.Run(1);

        Assert.Equal([(false, 100), (true, 220)], answers);
        Assert.False(SystemDialog.IsAnyOpen);
        Assert.True(Brimwell.IsRich);
        Assert.False(AdManager.Instance.Running);
    });

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void ACancelledPurchaseChangesNothingAndTheSceneNeverHearsTheBackKey(bool byBackKey) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        List<bool> answers = [];
        Brimwell.Purchase("coin1", answers.Add);
        host.Run(0.5);
        if (byBackKey)
        {
            host.Escape();
        }
        else
        {
            host.Click("Cancel");
        }

        host.Run(0.5);
        Assert.Equal([false], answers);
        Assert.Equal(100, Wallet.GetItemCount(ItemId.Coin));
        Assert.False(Brimwell.IsRich || Brimwell.IsPurchasing || SystemDialog.IsAnyOpen);
        Assert.Equal(0, Scene.currentScene!.Get<BareGame.EmptyScene>()!.Escapes);
    });
}
