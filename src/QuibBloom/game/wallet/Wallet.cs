namespace QuibBloom;

/// <summary>
/// What the player holds. A change is noted in the preference store at once without saving it, so whichever save comes next
/// takes a reward and its "claimed" mark to the disk together.
/// </summary>
public static class Wallet
{
    /// <summary>The count of a holding that never runs out.</summary>
    public const int Infinite = int.MaxValue;

    /// <summary>The "where" of items that were paid for.</summary>
    public const string Purchase = "iap";

    static readonly OrderedDictionary<string, int> counts = [];

    /// <summary>The item and the signed amount. Loading reports 0, so that nobody takes an old holding for a new gain.</summary>
    public static event Action<InventoryItem, int>? itemChangedCallback;

    public static bool IsValid { get; private set; }

    public static int GetItemCount(string itemId)
    {
        EnsureLoaded();
        return counts.GetValueOrDefault(itemId);
    }

    public static Holding[] GetHoldings()
    {
        EnsureLoaded();
        return [.. counts.Select(entry => new Holding(entry.Key, entry.Value))];
    }

    /// <summary>Adds to a holding; a negative count takes away. It stops at 0 and one short of <see cref="Infinite"/>.</summary>
    public static void Gain(string itemId, int count, string? where = null)
    {
        if (string.IsNullOrEmpty(itemId))
        {
            Debugger.Assert(false, "Wallet.Gain itemId is null or empty");
            return;
        }

        if (!IsValid)
        {
            EngineLog.Warning("Accessing Unloaded Wallet");
        }

        var item = Describe(itemId);
        WalletAnalytics.Gained(item, count, Change(itemId, count, where), where);
        Announce(item, count);
    }

    public static void Gain(ShopItem shopItem, string? where = null)
    {
        foreach (var reward in shopItem.rewards)
        {
            Gain(reward.itemId, reward.count, where);
        }
    }

    /// <summary>Spends down to 0 at most: whoever charges a price compares it with the holding first.</summary>
    /// <returns>False, with nothing changed, when none is held or the count is negative.</returns>
    public static bool Use(string itemId, int count, string? where = null)
    {
        if (count < 0 || string.IsNullOrEmpty(itemId) || GetItemCount(itemId) <= 0)
        {
            return false;
        }

        var item = Describe(itemId);
        WalletAnalytics.Used(item, count, Change(itemId, -count, where), where);
        Announce(item, -count);
        return true;
    }

    /// <summary>Sets a number that nobody earns or spends, so nobody is told. None leaves no line behind.</summary>
    internal static void Note(string itemId, int count)
    {
        if (GetItemCount(itemId) != count)
        {
            counts[itemId] = count;
            if (count == 0)
            {
                counts.Remove(itemId);
            }

            Store();
        }
    }

    /// <summary>What a holding comes to: never less than nothing, and without end only if it was.</summary>
    internal static int Sum(int held, int amount) =>
        held == Infinite ? held : (int)Math.Clamp((long)held + amount, 0, Infinite - 1);

    public static bool Save()
    {
        if (!IsValid)
        {
            EngineLog.Error("Can't Save non initialized Wallet");
            return false;
        }

        Store();
        Preferences.Save();
        return true;
    }

    public static void Load() => Load(WalletStorage.Read());

    /// <summary>Replaces everything held.</summary>
    public static void Load(IEnumerable<Holding?> holdings, bool suppressEvents = false)
    {
        string[] before = [.. counts.Keys];
        counts.Clear();
        foreach (var holding in holdings)
        {
            if (holding is { id.Length: > 0 })
            {
                counts.TryAdd(holding.id, Math.Max(holding.count, 0));
            }
        }

        IsValid = true;
        if (!suppressEvents)
        {
            foreach (string id in counts.Keys.Union(before).ToArray())
            {
                Announce(Describe(id), 0);
            }
        }
    }

    // An early caller gets the real wallet: a change made to an empty stand-in would be lost when the real one loads.
    static void EnsureLoaded()
    {
        if (!IsValid)
        {
            Load(WalletStorage.Read(), suppressEvents: true);
        }
    }

    static int Change(string itemId, int amount, string? where)
    {
        int held = GetItemCount(itemId);
        int total = Sum(held, amount);
        counts[itemId] = total;
        Store();
        Debugger.Log(FormattableString.Invariant($"Wallet :: {itemId} {held} -> {total} ({where})"));
        return total;
    }

    static void Store()
    {
        WalletStorage.Write(GetHoldings());
        CloudRecords.Mark(CloudRecords.Wallet);
    }

    static InventoryItem Describe(string itemId) =>
        BrimwellContext.Instance.GetInventoryItemByID(itemId) ?? new InventoryItem { id = itemId };

    // A screen that fails to redraw must not cost the player the rest of a bundle.
    static void Announce(InventoryItem item, int amount)
    {
        foreach (var listener in Delegate.EnumerateInvocationList(itemChangedCallback))
        {
            try
            {
                listener(item, amount);
            }
            catch (Exception error)
            {
                Debugger.LogError($"Wallet :: a listener failed on {item.id}: {error}");
            }
        }
    }
}
