namespace QuibBloom;

/// <summary>Makes the label that carries it show a shop item's price.</summary>
public sealed class ServerPriceSetter : Component
{
    public const int NoScaling = -1;

    /// <summary>The item of a label that nobody binds.</summary>
    public string itemIdByManual = "";

    /// <summary>Unless this is <see cref="NoScaling"/>, a short price grows until it is as wide as the longest.</summary>
    public int maxLength;

    ShopItem? shopItem;
    bool isInitialized;

    public static int MaxServerPriceLength =>
        field > 0 ? field : field = BrimwellContext.Instance.shopItems.Max(item => PriceOf(item).Length);

    public static string PriceOf(ShopItem item) => item.GetPriceString().Trim();

    public void Init(ShopItem? item)
    {
        shopItem = item;
        isInitialized = true;
        SetPriceText();
    }

    public void SetPriceText()
    {
        if (shopItem == null)
        {
            return;
        }

        var price = ((Label)Object).Text = PriceOf(shopItem);
        if (maxLength != NoScaling)
        {
            maxLength = price.Length;
            Debugger.Assert(maxLength > 0, "Server price setter maxLength is 0!");
            Object.Zoom = maxLength > 0 ? (float)MaxServerPriceLength / maxLength : Object.Zoom;
        }
    }

    protected override void OnEnable() => StartRoutine(FindItemUnlessBound());

    IEnumerator FindItemUnlessBound()
    {
        // A screen binds its labels when it is entered, which is after they have woken.
        yield return null;
        if (!isInitialized)
        {
            Debugger.Assert(shopItem != null || itemIdByManual.Length > 0, "Invalid ShopItem!");
            shopItem ??= BrimwellContext.Instance.GetShopItemByID(itemIdByManual);
            SetPriceText();
        }
    }
}

/// <summary>Writes a price once, into a label of any kind.</summary>
public static class PriceTextHandler
{
    public static void SetUpText(Label label, string shopID) => label.Text = ServerPrice.GetItemPrice(shopID).Trim();
}
