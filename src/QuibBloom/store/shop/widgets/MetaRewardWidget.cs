/*
 * Offers the video rewards as a row that opens another popup instead of the checkout, so its texts
 * are set in the constructor and not in Show.
 */
using System.Globalization;

namespace QuibBloom;

/// <summary>Leads to the day's videos for as long as the next one pays coins.</summary>
public sealed class MetaRewardWidget : RowWidget
{
    public MetaRewardWidget() : base(priority: 21, ButtonColor.Blue)
    {
        picture.Image = "video-ticket";
        note.Text = "Coins for a video";
        headline.Text = MetaReward.Instance.GetRewardInProgress().count.ToString(CultureInfo.InvariantCulture);
        button.Name = "FreeCoins";
        button.Text = "Free";
        button.Icon = "icon-video";
    }

    /// <summary>
    /// The last step is left out: if MaxProgress were 5, progress 3 would still show and 4 would
    /// not.
    /// </summary>
    public override bool IsEnabled(bool isMoreOffer) =>
        MetaReward.Instance is { HadSeenPopup: true, ProgressToday: < MetaReward.MaxProgress - 1 } offer && offer.IsAvailable();

    /// <summary>
    /// Reports no item, so the store only rearranges and refreshes its coins.
    /// </summary>
    protected override void OnClick() =>
        MetaRewardPopupHandler.Show("ShopCoinButton", _ => Receiver?.OnClick(null, true, null));
}
