namespace Tests;

/// <summary>Holds the wallet against the economy log: the records of coins and boosters have to add up to what is there.</summary>
sealed class EconomyWatch
{
    const int Patience = 20 * Time.StepsPerSecond;
    const int ShownRecords = 5;

    readonly EventSpy events = new();
    readonly Queue<string> lastRecords = [];
    readonly Dictionary<string, int> logged = [];
    int overdueSteps;

    public EconomyWatch() => Wallet.itemChangedCallback += (item, amount) =>
    {
        // The whole wallet has been loaded, or replaced by the account's.
        if (amount == 0)
        {
            logged.Remove(item.id);
        }
    };

    public void Check()
    {
        foreach (var (_, fields) in events.Events.Where(e => e.Name == "Brimwell"))
        {
            Add(fields["v2"], fields["v3"], fields["v5"] == "coin" ? ItemId.Coin : fields["v5"], int.Parse(fields["v6"]));
        }

        events.Events.Clear();
        var isWhole = true;
        foreach (var id in GoodsWatch.Boosters.Append(ItemId.Coin))
        {
            var held = Wallet.GetItemCount(id);
            logged[id] = AnalyticsManager.LacksConsent ? held : logged.GetValueOrDefault(id, held);
            isWhole &= logged[id] == held;
            Assert.True(
                isWhole || overdueSteps < Patience,
                $"The wallet holds {held} {id}, the economy log adds up to {logged[id]}. It ends: {string.Join("; ", lastRecords)}.");
        }

        overdueSteps = isWhole ? 0 : overdueSteps + 1;
    }

    void Add(string status, string place, string id, int count)
    {
        // The guide that a video brings for one play is never in the wallet.
        if (logged.ContainsKey(id) && (status, id, place) is not ("Earn_ad", ItemId.SuperGuide, "ready" or "fail"))
        {
            logged[id] += status == "Use" ? -count : count;
        }

        lastRecords.Enqueue($"{status} {count} {id} {place}");
        if (lastRecords.Count > ShownRecords)
        {
            lastRecords.Dequeue();
        }
    }
}
