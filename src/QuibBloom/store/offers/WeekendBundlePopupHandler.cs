namespace QuibBloom;

/// <summary>The weekend's offer, with the time that is left of it.</summary>
[Template(Name)]
public sealed class WeekendBundlePopupHandler() : OfferPopup(new OfferPanel())
{
    public const string Name = "WeekendBundlePopup";

    public override void OnEnterPopup(object param)
    {
        WeekendBundle.Instance.HadSeenPopup = true;
        Show(BundlePopupInfoList.Instance[WeekendBundle.Id]);
    }
}
