namespace QuibBloom;

/// <summary>The store inside a level. It sells; what was bought is put to use here.</summary>
internal static class ItemShop
{
    public static void Offer(string shopItemId, Action bought)
    {
        // Behind a ribbon or a hint it would open late, once for every impatient tap.
        if (Scene.IsBlockedByPopup)
        {
            return;
        }

        MoveLeftRibbonPopupHandler.MakeWay();

        ItemStorePopupHandler.Show(ItemStoreInfoList.Instance[shopItemId], result =>
        {
            if (result is ItemStorePopupHandler.RESULT.PURCHASE)
            {
                bought();
            }
        }, via: Scene.QueuePopup);
    }
}
