namespace QuibBloom;

/// <summary>What every buy button does: one request at a time, with the screen locked until it is answered.</summary>
public static class Checkout
{
    /// <param name="where">The place's name in the economy log.</param>
    /// <param name="onAnswer">
    /// Runs when all that was obtained is paid out, infinite lives too. A press while another request runs gets no answer,
    /// since a "no" would be taken for the answer to the first.
    /// </param>
    /// <param name="beforeLog">Books what else an obtained item brings about, ahead of the log that reports it.</param>
    public static void Request(ShopItem item, string where, Action<bool> onAnswer, Action? beforeLog = null)
    {
        if (Brimwell.IsPurchasing)
        {
            return;
        }

        var hold = ScreenLock.Hold();
        Brimwell.Purchase(item.id, isObtained =>
        {
            hold.Dispose();
            if (isObtained)
            {
                beforeLog?.Invoke();
                BrimwellLogger.SendIapLog(where, item.id);
                Spoils.Show(item.rewards);
            }

            onAnswer(isObtained);
            if (!isObtained && !SeasonPass.IsWorthBuying(item))
            {
                // Its offer goes with the season, perhaps while the store still asks.
                AlertPopupHandler.Show("SeasonOver");
            }
        });
    }
}
