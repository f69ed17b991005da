namespace QuibBloom;

public sealed class ItemStorePopupHandler
{
    public const string Name = "ItemStorePopup";

    public enum RESULT
    {
        CANCEL,
        PURCHASE,
    }
}
