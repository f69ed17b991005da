namespace QuibBloom;

/// <summary>The weekend's offer, with the time that is left of it.</summary>
[Template(Name)]
public sealed class WeekendBundlePopupHandler() : OfferPopup(new OfferPanel())
{
    public const string Name = "WeekendBundlePopup";

    public static void Show(Action? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        WeekendBundle.Instance.HadSeenPopup = true;
        Offer(BundlePopupInfoList.Instance[WeekendBundle.Id]);
    }
}
