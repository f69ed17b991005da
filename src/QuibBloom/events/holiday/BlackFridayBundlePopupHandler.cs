namespace QuibBloom;

/// <summary>The Black Friday offer, in night blue and gold.</summary>
[Template(Name)]
public sealed class BlackFridayBundlePopupHandler() : OfferPopup(new BlackFridayTimer(), Dress)
{
    public const string Name = "BlackFridayBundlePopup";

    static readonly Skin Dress =
        Skin.Normal with { Frame = "bg_popup_blackfriday-out", Banner = "bg_title-blackfriday", Outline = Palette.Mulberry };

    public override void OnEnterPopup(object param)
    {
        BlackFridayBundle.Instance.HadSeenPopup = true;
        Show(BundlePopupInfoList.Instance.Find(BlackFridayBundle.Id));
    }
}
