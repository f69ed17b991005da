/*
 * Ties a store entry to its catalogue item, its buy button and the receiver of the outcome. Init
 * hands over item and receiver and lets the subclass fill its looks through Show. A click goes to
 * Checkout, then to OnObtained on success, and in either case to the receiver. Sorting relies on
 * GetPriority, GetHeight and IsEnabled.
 */
namespace QuibBloom;

/// <summary>An entry of the store's column with the button that asks for its item.</summary>
public abstract class StoreWidget : SceneObject, IStoreItem
{
    public const float Width = 9.1f;

    protected const float ButtonWidth = 2.9f;
    /// <summary>
    /// Comes to 2.78, which leaves 0.32 between the button and the right edge of the entry.
    /// </summary>
    protected const float ButtonX = (Width - ButtonWidth) / 2 - 0.32f;

    const string Where = "shop";

    protected readonly TextButton button;

    readonly float height;
    readonly int priority;
    ShopItem? shopItem;

    protected StoreWidget(int priority, float height, ButtonColor color = ButtonColor.Green)
    {
        this.priority = priority;
        this.height = height;
        button = Add(new TextButton("", color, ButtonWidth) { X = ButtonX, Order = 1, Clicked = OnClick });
    }

    protected IStoreItemCallbackReceiver? Receiver { get; private set; }

    public virtual int GetPriority(bool isMoreOffer) => priority;

    public float GetHeight() => height;

    public abstract bool IsEnabled(bool isMoreOffer);

    public ShopItem? GetItem() => shopItem;

    public SceneObject GetSceneObject() => this;

    public void Init(ShopItem? shopItem, IStoreItemCallbackReceiver callbackReceiver)
    {
        // Set before Show runs, because subclasses read GetItem from there. With a null item Show
        // is skipped and the base OnClick does nothing.
        this.shopItem = shopItem;
        Receiver = callbackReceiver;
        if (shopItem != null)
        {
            Name = shopItem.id;
            button.Name = $"Buy {shopItem.id}";

            // Prices that stand in one column read best at one size.
            button.Caption.AddComponent(new ServerPriceSetter { maxLength = ServerPriceSetter.NoScaling }).Init(shopItem);
            Show(shopItem);
        }
    }

    protected virtual void Show(ShopItem item)
    {
    }

    protected virtual void OnObtained()
    {
    }

    protected virtual void OnClick()
    {
        if (shopItem is not { } item)
        {
            return;
        }

        Checkout.Request(item, Where, isObtained =>
        {
            if (isObtained)
            {
                // Runs before the receiver hears of it, so that the rearranging already sees the
                // new state, such as an owned pass.
                OnObtained();
            }

            // The caption is where coins fly from; null tells the receiver that there are none to
            // fly. It is passed on failure too, so the receiver has to check isObtained.
            Receiver?.OnClick(item, isObtained, item.GetRewardCount(ItemId.Coin) > 0 ? button.Caption : null);
        });
    }
}
