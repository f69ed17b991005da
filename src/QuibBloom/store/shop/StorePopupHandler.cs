namespace QuibBloom;

public sealed class StorePopupHandler
{
    public const string Name = "StorePopup";

    public enum Result
    {
        CLOSE,
        BUY_SOMETHING,
    }
}
