namespace QuibBloom;

/// <summary>The Black Friday offer, sold from a stall at the night market.</summary>
[Template(Name)]
public sealed class BlackFridayBundlePopupHandler() : OfferPopup(new NightStall())
{
    public const string Name = "BlackFridayBundlePopup";

    public override void OnEnterPopup(object param)
    {
        BlackFridayBundle.Instance.HadSeenPopup = true;
        Show(BundlePopupInfoList.Instance.Find(BlackFridayBundle.Id));
    }
}
