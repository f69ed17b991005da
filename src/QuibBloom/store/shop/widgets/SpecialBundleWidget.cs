/*
 * Shows a bundle tied to an offer, whose id decides its rank, its visibility and its badge text.
 */
namespace QuibBloom;

/// <summary>A bundle that stands in the store while its offer is open.</summary>
public sealed class SpecialBundleWidget() : BundleCard(priority: 50)
{
    protected override string BadgeText => Offer == WeekendBundle.Id ? WeekendBundle.Deadline : base.BadgeText;

    string Offer => GetItem()?.id ?? "";

    /// <summary>
    /// Higher numbers stand nearer the top: regular bundles have 40, the weekend's falls through to
    /// 50, and the Christmas pass leads with 200.
    /// </summary>
    public override int GetPriority(bool isMoreOffer) => Offer switch
    {
        _ when ChristmasSteps.IsStep(Offer) => 150,
        BeginnerBundle.Id or SpecialBundle.Id or LimitedBundle.Id => 99,
        BlackFridayBundle.Id => 75,
        _ => base.GetPriority(isMoreOffer),
    };

    /// <summary>
    /// Ignores isMoreOffer, so an open offer is in the first selection too. Of the Christmas steps
    /// only the next one shows, and a purchase moves that on before the store rearranges.
    /// </summary>
    public override bool IsEnabled(bool isMoreOffer) => Offer switch
    {
        BeginnerBundle.Id => BeginnerBundle.Instance.IsOnStore,
        SpecialBundle.Id => SpecialBundle.Instance.IsOnStore,
        LimitedBundle.Id => LimitedBundle.Instance.IsOnStore,
        WeekendBundle.Id => WeekendBundle.Instance.IsOnStore,
        BlackFridayBundle.Id => BlackFridayBundle.Instance.IsOnStore,
        _ => Offer == ChristmasSteps.Next && ChristmasBundle.IsAvailable(),
    };

    protected override void Show(ShopItem item)
    {
        base.Show(item);
        card.Image = Row.backgroundSpriteName;
        title.Show(item.name, Row.isRibbon ? SaleRibbon.Red : null);
    }
}
