/*
 * Sells whichever bundle the row given to Show describes. The row reaches OnEnterPopup, where
 * Offer of the base class sets up the sale, and a bundle of the chain is then marked as
 * introduced, which IsOnStore requires. ResultOf names the ending for the caller's onClose, while
 * WhereOf and OnObtained only shape what is logged about a purchase.
 */
namespace QuibBloom;

/// <summary>Offers the bundle of a <see cref="BundlePopupInfo"/>: the chain, help for a hard level, or after failures.</summary>
[Template(Name)]
public sealed class BundlePopupHandler() : OfferPopup(new OfferPanel())
{
    public const string Name = "BundlePopup";

    public enum Result
    {
        BUY,
        CLOSE,
    }

    public static void Show(BundlePopupInfo? row, Action<Result?>? onClose = null, PopupOpening? via = null) =>
        Open(Name, row, onClose, via);

    public override void OnEnterPopup(object param)
    {
        var row = param as BundlePopupInfo;
        Offer(row);
        // Each bundle of the chain keeps its own seen key. A null row or any other id marks
        // nothing here.
        switch (row?.shopItemId)
        {
            case BeginnerBundle.Id:
                BeginnerBundle.Instance.HadSeenPopup = true;
                break;
            case SpecialBundle.Id:
                SpecialBundle.Instance.HadSeenPopup = true;
                break;
            case LimitedBundle.Id:
                LimitedBundle.Instance.HadSeenPopup = true;
                break;
        }
    }

    public override void OnEscape() => OnClickClose();

    protected override object ResultOf(bool isBought) => isBought ? Result.BUY : Result.CLOSE;

    /// <summary>
    /// The base class puts "IAP_" before the id, so "weekend" is logged as "IAP_WEEKEND". The id
    /// "beginners" needs its own case, because the logged name has no final S.
    /// </summary>
    protected override string WhereOf(ShopItem item) => item.id switch
    {
        BeginnerBundle.Id => "IAP_BEGINNER",
        WeekendBundle.Id or "dontgiveup1" or "dontgiveup2" => base.WhereOf(item).ToUpperInvariant(),
        _ => base.WhereOf(item),
    };

    protected override void OnObtained(ShopItem item)
    {
        if (item.id == "hardlevel")
        {
            // Level numbers count from 0, so level 19 is logged as 20.
            AnalyticsHelper.LogEvent("purchaseHardLevelBundle", LevelTool.GetFirstUnClearedLevel().levelNumber + 1);
        }
    }
}
