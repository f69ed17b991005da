namespace QuibBloom;

/// <summary>The Black Friday offer, sold from a stall at the night market.</summary>
[Template(Name)]
public sealed class BlackFridayBundlePopupHandler() : OfferPopup(new NightStall())
{
    public const string Name = "BlackFridayBundlePopup";

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        BlackFridayBundle.Instance.HadSeenPopup = true;
        Offer(BundlePopupInfoList.Instance[BlackFridayBundle.Id]);
    }
}
