/*
 * Writes economy records under an id made once per instance, so one instance stands for one
 * transaction and must not be reused for the next. SendInventoryLog and SendBuyLog work out price
 * and holding, and SendLog puts them into the shared record layout.
 */
using System.Globalization;
using static QorvModule.CommonLog.Constants;
using static QorvModule.CommonLog.LogHelper;

namespace QuibBloom;

/// <summary>The economy records that belong together, such as a purchase and what it brought.</summary>
public sealed class BrimwellTransactionLogger
{
    readonly Guid transactionId = Guid.NewGuid();

    public void SendInventoryLog(BrimwellStatus status, string where, string itemId, int count) =>
        SendLog(status, where, itemId, count, BrimwellLogger.GetTotalPrice(itemId, count), Wallet.GetItemCount(itemId));

    public void SendBuyLog(string where, string shopItemId, string shopItemPriceString)
    {
        // Parsed the same way whatever the device's language: "4.99" is read as 4.99, while a
        // price with a currency sign or a decimal comma fails. On failure there is an error line
        // and no purchase record.
        if (float.TryParse(shopItemPriceString, NumberStyles.Float, CultureInfo.InvariantCulture, out var price))
        {
            SendLog(BrimwellStatus.BUY, where, shopItemId, 1, price, 0);
        }
        else
        {
            Debugger.Error($"Cannot Parse shopItemPriceString: {where}, {shopItemId}, {shopItemPriceString}");
        }
    }

    /// <param name="totalCount">What the player holds now.</param>
    public void SendLog(BrimwellStatus status, string where, string itemId, int count, double totalPrice, int totalCount) => Log(
        BrimwellInfoEventName,
        transactionId,
        status,
        where.ToLowerInvariant(),
        BrimwellStage.StageName,
        BrimwellLogger.GetAlias(itemId),
        count,
        TwoDecimals(totalPrice),
        Math.Max(totalCount, 0),
        status == BrimwellStatus.EARN_IAP || status == BrimwellStatus.BUY ? BrimwellLogger.PurchasingCount : 0);
}
