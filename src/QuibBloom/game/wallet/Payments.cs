using System.Text.Json;

namespace QuibBloom;

/// <summary>
/// The sums of what money has bought and servers have sent on this device. That is no progress: it comes along whichever save the
/// player keeps, in full and once. A save notes the sums that it holds, so one that notes less lacks the difference, whatever
/// became of an upload or of its answer: <see cref="TwoSaves"/> makes up for it.
/// </summary>
public static class Payments
{
    const string Key = "Payments";
    const string DeliveryPrefix = "delivery:";

    /// <summary>Every payment goes through here. It is booked in the transaction that stores it.</summary>
    /// <param name="delivery">
    /// The id of what a server sent to the account. Two devices may both believe that they got it, so all book it under that name.
    /// </param>
    public static void Make(Action pay, string? delivery = null)
    {
        var before = new UserWalletData(Wallet.GetHoldings());
        pay();
        var gains = Wallet.GetHoldings()
            .Where(item => IsBooked(item.id))
            .Select(item => item with { count = item.count - before.GetItemCount(item.id) })
            .Where(gain => gain.count > 0)
            .ToArray();
        if (gains.Length > 0)
        {
            Book(gains, delivery);
        }
    }

    /// <summary>The two saves, and what is known here of them.</summary>
    internal static SavesMet Meet(SaveSide device, SaveSide account)
    {
        var areTwoAccounts = AurikHelper.CurrentState == LoginState.DuplicateLogin;
        var userId = areTwoAccounts ? AurikHelper.ServerInfo?.userId : AurikHelper.UserId;
        var due = from purse in Read()
                  where purse.account == null || purse.account == userId
                  from sum in purse.sums
                  select new PaidSum(purse.id, sum.id, sum.count);
        return new(device, account, [.. due], OpenClaim.Deliveries, WallClock.UtcNow)
        {
            AreTwoAccounts = areTwoAccounts,
            SharedProgress = MirrowenHelper.SharedProgress,
        };
    }

    /// <summary>
    /// The player signs out. What was paid until then waits here for that account: the next to sign in may be somebody else. An
    /// account that never had a name is left for good, so what was paid in it goes along.
    /// </summary>
    internal static void SetAside() =>
        Write([.. Read().Select(purse => purse with { account = purse.account ?? AurikHelper.UserId })]);

    /// <summary>The player has signed in to the account again.</summary>
    internal static void TakeUp() =>
        Write([.. Read().Select(purse => purse.account == AurikHelper.UserId ? purse with { account = null } : purse)]);

    // Lives lie in the post, which no save replaces. Other notes only tell of what they came with.
    static bool IsBooked(string itemId) => itemId == HeartSystem.GivenId || !Catalogue.IsNote(itemId)
        || BrimwellContext.Instance.GetInventoryItemByID(itemId) is { isNonConsumable: true };

    static void Book(Holding[] gains, string? delivery)
    {
        var purses = Read();
        var purse = delivery != null ? new(DeliveryPrefix + Uri.EscapeDataString(delivery), null, [])
            : Array.Find(purses, one => one.account == null && !one.id.StartsWith(DeliveryPrefix, StringComparison.Ordinal))
            ?? new(Guid.NewGuid().ToString("N")[..8], null, []);
        var sums = new UserWalletData(purse.sums);
        foreach (var gain in gains)
        {
            // After damage the device may have gone back to an older copy, and then knows of less than the save.
            var note = new PaidSum(purse.id, gain.id, 0).Note;
            var before = Math.Max(sums.GetItemCount(gain.id), Wallet.GetItemCount(note));
            sums = sums.With(gain.id, Wallet.Sum(before, gain.count));
            Wallet.Note(note, sums.GetItemCount(gain.id));
        }

        Write([.. purses.Where(one => one.id != purse.id), purse with { sums = [.. sums.Items] }]);
    }

    static Purse[] Read()
    {
        try
        {
            return PreferenceUtil.GetObject<Purse[]>(Key) ?? [];
        }
        catch (JsonException error)
        {
            Debugger.LogWarning($"Payments :: the stored sums do not read: {error.Message}");
            return [];
        }
    }

    // Whoever pays, signs out or signs in saves in the same frame.
    static void Write(Purse[] purses)
    {
        if (purses.Length > 0)
        {
            PreferenceUtil.SetObject(Key, purses);
        }
    }

    /// <param name="id">Names the purse in every save, those of other devices included.</param>
    /// <param name="account">Null for whoever plays here.</param>
    sealed record Purse(string id, string? account, Holding[] sums);
}
