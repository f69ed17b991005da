namespace QuibBloom;

/// <summary>
/// What an offer is shown on: its name, picture and goods. It ends at <see cref="Bottom"/>, where the price begins.
/// </summary>
public abstract class OfferStand : SceneObject
{
    public const float Bottom = -5.35f;

    public abstract CloseButton CloseButton { get; }

    /// <summary>Where the bought coins fly from.</summary>
    public abstract Sprite Coin { get; }

    /// <summary>Starts afresh with every opening.</summary>
    public abstract void Show(BundlePopupInfo row, ShopItem item, string title);

    /// <summary>The bundle has been bought.</summary>
    public abstract void Cheer();
}
