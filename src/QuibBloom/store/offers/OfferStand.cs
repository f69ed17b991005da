namespace QuibBloom;

/// <summary>
/// What an offer is shown on: its name, picture and goods. It ends at <see cref="Bottom"/>, where the price begins.
/// </summary>
public abstract class OfferStand : SceneObject
{
    public const float Bottom = -5.35f;

    public abstract CloseButton CloseButton { get; }

    public abstract OfferCoins Coins { get; }

    protected abstract Label Title { get; }

    protected abstract BundleContents Contents { get; }

    public void Show(BundlePopupInfo row, ShopItem item, string title)
    {
        Title.Text = title;
        Coins.Show(row, item);
        Contents.Show(item);
        Contents.Reveal();
        Open(row);
    }

    /// <summary>The bundle has been bought.</summary>
    public abstract void Cheer();

    /// <summary>Dresses the stand for that offer and starts its motion afresh.</summary>
    protected abstract void Open(BundlePopupInfo row);
}
