/*
 * Offers the premium track and tells its opener how it ended. The base class builds the board and
 * dresses it, and this class adds the price and the purchase. A purchase closes it with
 * Result.Buy, while the close button, escape and the timer running out share OnClickClose and give
 * Result.Close.
 */
namespace QuibBloom;

/// <summary>The offer of the Christmas pass's premium track.</summary>
[Template(Name)]
public sealed class ChristmasPassBuyPopupHandler() : ChristmasPassNotice(
    "BuyPremium",
    ("gift", "A premium gift every step"),
    ("img_heart", $"{Director.ChristmasPassHearts} more lives all season"),
    ("heart-post", "All lives filled right now"))
{
    public const string Name = "ChristmasPassBuyPopup";

    public enum Result
    {
        Buy,
        Close,
    }

    public static void Show(Action<Result?>? onClose = null, PopupOpening? via = null) => Open(Name, null, onClose, via);

    public override void OnEnterPopup(object param)
    {
        base.OnEnterPopup(param);
        // OnEnterPopup can run more than once on the same caption, so the price component is added
        // the first time and found again later.
        var price = button.Caption.GetOrAdd<ServerPriceSetter>();
        price.Init(BrimwellContext.Instance.GetShopItemByID(SeasonPass.Christmas?.shopItemId));
    }

    public void OnClickBuy()
    {
        if (SeasonPass.Christmas is { } season)
        {
            PremiumPurchase.Request(season, WhileOpen(() => Close(Result.Buy)));
        }
    }

    public override void OnClickClose() => Close(Result.Close);

    protected override void Build()
    {
        // The button is made in the base constructor, and its click is set here.
        base.Build();
        button.Clicked = OnClickBuy;
    }
}
