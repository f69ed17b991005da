namespace QuibBloom;

public sealed class BundlePopupHandler
{
    public const string Name = "BundlePopup";

    public enum Result
    {
        BUY,
        CLOSE,
    }
}
