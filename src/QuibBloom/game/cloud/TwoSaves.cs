using System.Security.Cryptography;
using System.Text;
using static System.FormattableString;

namespace QuibBloom;

/// <summary>One of two saves, in plain values.</summary>
/// <param name="Stars">All that the player has, as the save itself sums them up.</param>
/// <param name="Levels">The stars of each cleared level. An older upload may leave out episodes, which then say nothing.</param>
/// <param name="Wallet">Coins and boosters, and the account's marks.</param>
public sealed record SaveSide(int Stars, IReadOnlyDictionary<(int Episode, int Level), int> Levels, UserWalletData Wallet)
{
    /// <summary>The best scores of all levels together.</summary>
    public long Score { get; init; }

    /// <summary>
    /// The player has won and spent the same in both, whatever else the account notes. What was paid meanwhile is in both sides of a
    /// question, so it makes no other question of it.
    /// </summary>
    public bool HasWonTheSameAs(SaveSide other) => Stars == other.Stars
        && TwoSaves.WonIn(Wallet).SequenceEqual(TwoSaves.WonIn(other.Wallet)) && !Lacks(other) && !other.Lacks(this);

    // Equal stars prove little: one level with three is less progress than three levels with one.
    internal bool Lacks(SaveSide other) =>
        other.Levels.Any(level => Levels.GetValueOrDefault(level.Key, -1) < level.Value);
}

/// <summary>All that one device has ever been paid of an item for one account. It only grows.</summary>
/// <param name="Purse">Names the device's book in every save.</param>
public sealed record PaidSum(string Purse, string ItemId, int Sum)
{
    static readonly string prefix = AccountMark.IdOf("paid ");

    public static bool IsNote(string itemId) => itemId.StartsWith(prefix, StringComparison.Ordinal);

    /// <summary>With this a wallet notes how much of it is among its holdings.</summary>
    public string Note => $"{prefix}{Purse} {ItemId}";

    /// <summary>All that a wallet notes.</summary>
    public static IEnumerable<PaidSum> In(UserWalletData wallet) =>
        from held in wallet.Items
        where IsNote(held.id)
        let name = held.id[prefix.Length..].Split(' ', 2)
        where name.Length == 2 && held.count > 0
        select new PaidSum(name[0], name[1], held.count);
}

/// <summary>What is known when two saves meet.</summary>
/// <param name="Device">What the device holds in this frame.</param>
/// <param name="Account">What was just read from the server.</param>
/// <param name="Paid">What this device has been paid and is due to that account, whether or not a wallet notes it.</param>
/// <param name="OpenClaims">The deliveries that this device has claimed without an answer.</param>
/// <param name="Now">In UTC.</param>
public sealed record SavesMet(
    SaveSide Device, SaveSide Account, IReadOnlyList<PaidSum> Paid, IReadOnlyList<string> OpenClaims, DateTime Now)
{
    /// <summary>The account holds what this device has sent to it, and nobody has written there since.</summary>
    public bool IsOwnOlderSave { get; init; }

    /// <summary>
    /// A name leads to another account than the device's. What the account was paid comes to the device with the name, but what
    /// the device's account was paid stays there, other than <see cref="Paid"/>.
    /// </summary>
    public bool AreTwoAccounts { get; init; }

    /// <summary>What <see cref="TwoSaves.ProgressIn"/> said of both when they last held the same. Empty where that is not known.</summary>
    public string SharedProgress { get; init; } = "";

    /// <summary>The account's save is the one that goes on, so neither takes on more than the player is due anyway.</summary>
    public bool IsDecided { get; init; }
}

/// <summary>Both saves as the player would have them, whichever is kept.</summary>
/// <param name="OpenClaims">Those that nobody is known to have been paid for.</param>
public sealed record SavesSettled(SaveSide Device, SaveSide Account, SavesOutcome Outcome, IReadOnlyList<string> OpenClaims);

/// <summary>Which of two saves goes on.</summary>
public enum SavesOutcome
{
    /// <summary>The player loses nothing by going on with what is here.</summary>
    Device,

    /// <summary>
    /// Nothing was won or spent here since both last held the same, but it was elsewhere. Or the two are equal, and the name is there.
    /// </summary>
    Account,

    /// <summary>Only the player can say.</summary>
    Question,
}

/// <summary>
/// The one place that says what becomes of two saves. It reads no clock, no wallet and no preferences, and changes nothing: whoever
/// writes asks in the frame that writes, and stores what it says of the side that is kept.
/// </summary>
/// <remarks>
/// Its promises, for any two saves of an account:
/// what money or a server has paid, on whichever device, is in both finished sides, and once;
/// a side that is finished again, also with what has become of the other, does not change;
/// without a question nothing is lost that the player has won or spent;
/// a note never comes without its coins, nor coins without their note.
/// </remarks>
public static class TwoSaves
{
    /// <summary>
    /// These only grow and say that something is the player's for good, or done once and for all, so they hold whichever save is
    /// kept. Each may be the beginning of many.
    /// </summary>
    static readonly string[] lasting = ["mark:payer", "mark:SeasonPassPremiumBuy", "mark:claimed "];

    /// <summary>These may go down again. All other notes only grow.</summary>
    static readonly string[] changing =
    [
        "mark:PiggyBankCoinCount", "mark:DailyRewardLastGotDay", "mark:DailyRewardPendingDay", "mark:HeldTeamPrice",
        "mark:InfiniteLivesMinutes", "mark:InfiniteLivesEnd",
    ];

    /// <summary>That mark is the same in both finished sides, so a device's own copy of it gives way.</summary>
    internal static bool IsInBoth(string markId) => IsOneOf(lasting, markId) || InfiniteLives.IsOf(markId);

    /// <summary>
    /// All that the player has won and spent there, as a word that nothing else changes: neither a payment, which comes to every save,
    /// nor a counter that runs with each shot.
    /// </summary>
    public static string ProgressIn(SaveSide side)
    {
        var levels = side.Levels.OrderBy(level => level.Key)
            .Select(level => Invariant($"{level.Key.Episode}.{level.Key.Level} {level.Value}"));
        var marks = NotesOf(side.Wallet)
            .Where(note => AccountMark.IsMark(note.id) && !IsInBoth(note.id) && !PaidSum.IsNote(note.id))
            .Select(note => Invariant($"{note.id} {note.count}"));
        var won = WonIn(side.Wallet).Select(item => Invariant($"{item.Id} {item.Count}"));
        var text = string.Join('\n', [Invariant($"{side.Score}"), .. levels, .. marks, .. won]);
        return Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(text)));
    }

    /// <summary>What is held of each item beyond what was paid. It falls below nothing where some of that was spent.</summary>
    internal static (string Id, long Count)[] WonIn(UserWalletData wallet)
    {
        var paid = PaidSum.In(wallet).ToLookup(sum => sum.ItemId, sum => (long)sum.Sum);
        return
        [
            .. from id in wallet.Items.Select(item => item.id).Union(paid.Select(sums => sums.Key)).Order(StringComparer.Ordinal)
               where !Catalogue.IsNote(id)
               let count = wallet.GetItemCount(id) - paid[id].Sum()
               where count != 0
               select (id, count),
        ];
    }

    public static SavesSettled Settle(SavesMet met)
    {
        var (here, there) = (met.Device.Wallet, met.Account.Wallet);
        PaidSum[] paidThere = [.. PaidSum.In(there), .. met.Paid];
        PaidSum[] paid = met.AreTwoAccounts ? paidThere : [.. PaidSum.In(here), .. paidThere];
        var (lackingHere, lackingThere) = (Lacking(here, paid), Lacking(there, paid));
        var lives = InfiniteLives.Join(
            here, MinutesIn(lackingHere), there, MinutesIn(Lacking(there, [.. PaidSum.In(here), .. paidThere])), met);
        var device = met.Device with { Wallet = lives.WriteTo(Finish(here, lackingHere, there)) };
        var account = met.Account with { Wallet = lives.WriteTo(Finish(there, lackingThere, here)) };
        string[] claims = [.. met.OpenClaims.Where(id => !IsClaimed(here, id) && !IsClaimed(there, id))];
        if (met.IsOwnOlderSave)
        {
            return new(device, device, SavesOutcome.Device, claims);
        }

        if (met.IsDecided)
        {
            return new(device, account, SavesOutcome.Account, claims);
        }

        // A better score is no reason to ask, but it must not be lost where only the account has gone on.
        var outcome = FindLatest(met);
        if (AreDifferent(device, account) || (outcome == SavesOutcome.Account && device.Score < account.Score))
        {
            return new(device, account, outcome, claims);
        }

        // One is kept whole: a claim that came without the coins it paid would cost the player those. Of two accounts, the other's
        // save may lack what this one's was paid.
        var isAccountWhole = Lacking(account.Wallet, [.. PaidSum.In(here)]).Length == 0;
        device = isAccountWhole && CompareNotes(here, there) < 0 ? device with { Wallet = account.Wallet } : device;

        // Where the name is, the player's other devices are. If it moved here, each of them would fetch it back, and have to ask.
        return met.AreTwoAccounts && isAccountWhole
            ? new(device, account, SavesOutcome.Account, claims)
            : new(device, device, SavesOutcome.Device, claims);
    }

    /// <summary>
    /// Where one has stood still since both last held the same, the other goes on from there. Levels can only be missing when
    /// something else has come between, such as a choice on another device.
    /// </summary>
    static SavesOutcome FindLatest(SavesMet met)
    {
        if (met.AreTwoAccounts || met.SharedProgress.Length == 0)
        {
            return SavesOutcome.Question;
        }

        return ProgressIn(met.Device) == met.SharedProgress && !met.Account.Lacks(met.Device) ? SavesOutcome.Account
            : ProgressIn(met.Account) == met.SharedProgress && !met.Device.Lacks(met.Account) ? SavesOutcome.Device
            : SavesOutcome.Question;
    }

    static bool IsClaimed(UserWalletData wallet, string delivery) => wallet.GetItemCount($"mark:claimed {delivery}") > 0;

    static bool AreDifferent(SaveSide device, SaveSide account) =>
        device.Stars != account.Stars || !device.Wallet.CountsTheSameAs(account.Wallet) || device.Lacks(account);

    /// <summary>For each purse and item the highest sum on any side, and what that side lacks of it.</summary>
    static (PaidSum Total, int Count)[] Lacking(UserWalletData side, PaidSum[] paid) =>
    [
        .. from sums in paid.GroupBy(sum => sum.Note)
           let total = sums.MaxBy(sum => sum.Sum)
           let count = total.Sum - side.GetItemCount(total.Note)
           where count > 0
           select (total, count),
    ];

    static int MinutesIn((PaidSum Total, int Count)[] lacking) =>
        lacking.Where(sum => sum.Total.ItemId == InfiniteLives.GivenId).Aggregate(0, (minutes, sum) => Wallet.Sum(minutes, sum.Count));

    static UserWalletData Finish(UserWalletData side, (PaidSum Total, int Count)[] lacking, UserWalletData other)
    {
        foreach (var (total, count) in lacking)
        {
            side = side.With(total.Note, total.Sum);
            if (total.ItemId != InfiniteLives.GivenId)
            {
                side = side.With(total.ItemId, Wallet.Sum(side.GetItemCount(total.ItemId), count));
            }
        }

        foreach (var mark in other.Items.Where(item => IsOneOf(lasting, item.id) && item.count > side.GetItemCount(item.id)))
        {
            side = side.With(mark.id, mark.count);
        }

        return side;
    }

    /// <summary>
    /// Nearly all notes only grow, so a save that came after another holds more of them. Of two that are both new, all devices have
    /// to prefer the same, or each would write its own over the other's at every start.
    /// </summary>
    static int CompareNotes(UserWalletData one, UserWalletData other)
    {
        var (notes, others) = (NotesOf(one), NotesOf(other));
        var growth = SumOf(notes, isGrowth: true).CompareTo(SumOf(others, isGrowth: true));
        var change = SumOf(notes, isGrowth: false).CompareTo(SumOf(others, isGrowth: false));
        return growth != 0 ? growth : change != 0 ? change
            : string.CompareOrdinal(string.Join(' ', notes.AsEnumerable()), string.Join(' ', others.AsEnumerable()));
    }

    static Holding[] NotesOf(UserWalletData wallet) =>
        [.. wallet.Items.Where(item => item.count > 0 && Catalogue.IsNote(item.id)).OrderBy(item => item.id, StringComparer.Ordinal)];

    static long SumOf(Holding[] notes, bool isGrowth) =>
        notes.Where(note => isGrowth != IsOneOf(changing, note.id)).Sum(note => (long)note.count);

    static bool IsOneOf(string[] beginnings, string id) =>
        Array.Exists(beginnings, beginning => id.StartsWith(beginning, StringComparison.Ordinal));

    /// <summary>The account's infinite lives. No question shows them, so both sides get what is left of those on either.</summary>
    /// <param name="Minutes">How long they had to run when the end was set: the clock that set it may have been ahead.</param>
    /// <param name="End">The minute in UTC.</param>
    /// <param name="Given">All the minutes that the account was ever given, by which the newer of two can be told.</param>
    sealed record InfiniteLives(int Minutes, int End, int Given)
    {
        public const string GivenId = "mark:InfiniteLivesGiven";

        const string MinutesId = "mark:InfiniteLivesMinutes";
        const string EndId = "mark:InfiniteLivesEnd";

        public static bool IsOf(string id) => id is MinutesId or EndId or GivenId;

        /// <param name="lackingHere">The paid minutes that only the account's save has; they have run there since.</param>
        /// <param name="lackingThere">Those that only the device's has.</param>
        public static InfiniteLives Join(UserWalletData device, int lackingHere, UserWalletData account, int lackingThere, SavesMet met)
        {
            var (here, there) = (Of(device), Of(account));
            var (givenHere, givenThere) = (Wallet.Sum(here.Given, lackingHere), Wallet.Sum(there.Given, lackingThere));
            var given = Math.Max(givenHere, givenThere);

            // Where one knows of all that the other was given, what is left there is exact.
            var isKnownHere = !met.AreTwoAccounts && lackingHere == 0 && givenThere <= here.Given;
            var isKnownThere = !met.AreTwoAccounts && lackingThere == 0 && givenHere <= there.Given;
            if (isKnownHere || isKnownThere)
            {
                return !isKnownThere ? here : !isKnownHere ? there
                    : new(Math.Max(here.Minutes, there.Minutes), Math.Max(here.End, there.End), given);
            }

            var now = (int)Math.Clamp(Math.Ceiling((met.Now - DateTime.UnixEpoch).TotalMinutes), 0, int.MaxValue);
            var (leftHere, leftThere) = (here.LeftAt(now), there.LeftAt(now));

            // Either reckoning may take for news what has run on the other side all along. Not all minutes were paid for.
            var newsHere = Math.Max(lackingHere, givenThere - here.Given);
            var newsThere = Math.Max(lackingThere, givenHere - there.Given);
            var left = Math.Min(
                Wallet.Sum(leftHere, Math.Min(newsHere, leftThere)), Wallet.Sum(leftThere, Math.Min(newsThere, leftHere)));
            left = Math.Max(left, Math.Max(leftHere, leftThere));
            return left == leftThere ? there with { Given = given }
                : left == leftHere ? here with { Given = given }
                : new(left, Wallet.Sum(now, left), given);
        }

        public UserWalletData WriteTo(UserWalletData wallet) =>
            this == Of(wallet) ? wallet : wallet.With(MinutesId, Minutes).With(EndId, End).With(GivenId, Given);

        static InfiniteLives Of(UserWalletData wallet) =>
            new(wallet.GetItemCount(MinutesId), wallet.GetItemCount(EndId), wallet.GetItemCount(GivenId));

        int LeftAt(int now) => Math.Clamp(End - now, 0, Minutes);
    }
}
