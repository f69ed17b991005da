/*
 * Adds a tap-to-start hint and a coin counter to the ready popup. BuildHiddenAreas hangs them on
 * the board at the end of Build, and SetForm hides both on each entry.
 */
namespace QuibBloom;

// The hint and the coin area. Every opening starts with both hidden.
public sealed partial class ReadyPopupHandler
{
    const float CoinCountSeconds = 0.5f;

    readonly GameButton tutorial = new(new(5, 1.6f)) { Name = "ReadyHint", Y = 4.6f };
    readonly TopCounter coinRoot = new() { Position = new(-3.2f, 2.2f) };

    public void SetForm() => tutorial.Active = coinRoot.Active = false;

    public void SetText() => coinRoot.Refresh(isAnim: false);

    /// <summary>
    /// Counts up to the wallet's coins over half a second, where SetText sets the figure at once.
    /// Without a TextLabelEx instance it does nothing.
    /// </summary>
    public void UpdateSetText() =>
        TextLabelEx.instance?.IncreaseNumberWithAnimation(coinRoot.counter, Wallet.GetItemCount(ItemId.Coin), CoinCountSeconds);

    public void OnClickStore() => StorePopupHandler.Show(_ => SetText());

    public void OnClickCloseTutorial() => tutorial.Active = false;

    void BuildHiddenAreas()
    {
        tutorial.Clicked = OnClickCloseTutorial;
        tutorial.Add(new Sprite("speech") { Size = tutorial.Size }).Add(new Label("Tap Play to start!", Lettering.Body));
        tutorial.Add(new Sprite("tutorial-arrow") { Y = -1.6f, Components = { new AnimateUpDown() } });
        coinRoot.OnPlus = OnClickStore;
        board.Foot.Add(tutorial);
        board.Head.Add(coinRoot);
    }
}
