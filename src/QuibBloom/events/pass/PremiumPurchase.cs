namespace QuibBloom;

/// <summary>Buying a season's premium track from its popups.</summary>
static class PremiumPurchase
{
    /// <param name="onObtained">Runs when the track is the player's, and saved.</param>
    public static void Request(SeasonPassInfo season, Action onObtained)
    {
        if (BrimwellContext.Instance.GetShopItemByID(season.shopItemId) is not { } item)
        {
            Debugger.Assert(false, $"The catalogue has no shop item '{season.shopItemId}' for the premium track.");
            return;
        }

        Checkout.Request(item, "IAP_" + item.id, isObtained =>
        {
            if (isObtained)
            {
                SeasonPass.TakePremium();
                onObtained();
            }
        });
    }
}
