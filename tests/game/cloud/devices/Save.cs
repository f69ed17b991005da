/*
 * Pairs what the game stores with the set of deeds that led to it, so that each can be checked
 * against the other. With(Deed) books a deed on both sides at once, while With(UserWalletData)
 * changes the wallet alone. FindFault works out from the deeds what the wallet and the levels
 * should hold, and Check throws an Untrue if they differ.
 */
using System.Collections.Immutable;

namespace Tests.SharedAccount;

/// <summary>What the game stores, and beside it all that has really happened in it.</summary>
sealed record Save(SaveSide Side, ImmutableHashSet<Deed> Deeds)
{
    static readonly string claims = AccountMark.IdOf("SeasonPassGotNormalReward_x");

    public static Save First { get; } = new(
        new(0, ImmutableDictionary<(int, int), int>.Empty, new([new(ItemId.Coin, Worth.FirstCoins)])), []);

    /// <summary>
    /// Worked out once in the constructor. A with expression copies it as it is, so changed deeds
    /// have to go through the constructor.
    /// </summary>
    public Worth Worth { get; } = Worth.Of(Deeds);

    public UserWalletData Wallet => Side.Wallet;

    public IEnumerable<Deed> Paid => Deeds.Where(deed => deed.IsPaid);

    public Save With(Deed deed)
    {
        var wallet = Wallet
            .With(ItemId.Coin, Wallet.GetItemCount(ItemId.Coin) + deed.Coins)
            .With(ItemId.Fire, Wallet.GetItemCount(ItemId.Fire) + deed.Fires);
        if (deed.Claim > 0)
        {
            // One bit for each claim: claims 1 and 3 give binary 1010. Claiming again leaves the
            // number as it is.
            wallet = wallet.With(claims, wallet.GetItemCount(claims) | 1 << deed.Claim);
        }

        var levels = Side.Levels.ToImmutableDictionary();
        if (deed.Level > 0)
        {
            // The best result stays: one star after three still leaves three.
            levels = levels.SetItem((0, deed.Level), Math.Max(levels.GetValueOrDefault((0, deed.Level)), deed.Stars));
        }

        return new(new(levels.Values.Sum(), levels, wallet), Deeds.Add(deed));
    }

    public Save With(UserWalletData wallet) => this with { Side = Side with { Wallet = wallet } };

    public bool HoldsTheSameAs(Save other) => Side.Stars == other.Side.Stars && Worth.Equals(other.Worth)
        && Wallet.HoldsTheSameAs(other.Wallet);

    public void Check(string whose) => Truth.Demand(FindFault() is not { } fault, $"{whose} {FindFault()}");

    /// <summary>Each coin and each note has to be there for a deed, and each deed must have left its own.</summary>
    public string? FindFault()
    {
        var held = new Worth(
            Wallet.GetItemCount(ItemId.Coin), Wallet.GetItemCount(ItemId.Fire),
            Side.Levels.ToImmutableSortedDictionary(level => level.Key.Level, level => level.Value));
        var claimed = Deeds.Aggregate(0, (bits, deed) => deed.Claim > 0 ? bits | 1 << deed.Claim : bits);
        var noted = PaidSum.In(Wallet).Where(sum => sum.ItemId == ItemId.Coin).Sum(sum => sum.Sum);
        // The first difference found is the one told, and null means that there is none.
        return !held.Equals(Worth) ? $"holds {held}, but {Worth} came of {string.Join(", ", Deeds)}"
            : Wallet.GetItemCount(claims) != claimed ? $"notes the claims {Wallet.GetItemCount(claims):b} instead of {claimed:b}"
            : noted != Paid.Sum(deed => deed.Coins) ? $"notes {noted} coins as paid, which were {Paid.Sum(deed => deed.Coins)}"
            : null;
    }
}
