namespace Tests;

/// <summary>Holds the coins in the wallet against the economy log: its records have to add up to them.</summary>
sealed class EconomyWatch
{
    const int Patience = 20 * Time.StepsPerSecond;

    readonly EventSpy events = new();
    readonly Queue<string> lastRecords = [];
    int? logged;
    int overdueSteps;

    public EconomyWatch() => Wallet.itemChangedCallback += (item, amount) =>
    {
        // The whole wallet has been loaded, or replaced by the account's.
        if (item.id == ItemId.Coin && amount == 0)
        {
            logged = null;
        }
    };

    public void Check()
    {
        foreach (var (_, fields) in events.Events.Where(e => e.Name == "Brimwell" && e.Fields["v5"] == "coin"))
        {
            logged += int.Parse(fields["v6"]) * (fields["v2"] == "Use" ? -1 : 1);
            lastRecords.Enqueue($"{fields["v2"]} {fields["v6"]} {fields["v3"]} = {fields["v8"]}");
            if (lastRecords.Count > 5)
            {
                lastRecords.Dequeue();
            }
        }

        events.Events.Clear();
        var held = Wallet.GetItemCount(ItemId.Coin);
        logged = AnalyticsManager.LacksConsent ? held : logged ?? held;
        overdueSteps = logged == held ? 0 : overdueSteps + 1;
        Assert.True(
            overdueSteps < Patience,
            $"The wallet holds {held} coins, the economy log adds up to {logged}. Its last records: {string.Join("; ", lastRecords)}.");
    }
}
