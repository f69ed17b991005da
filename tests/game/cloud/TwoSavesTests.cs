/*
 * Checks what TwoSaves.Settle makes of a device's save and an account's, with wallets written as
 * short text. Read parses the text, Side wraps it in a save with fixed stars and levels, and Meet
 * joins two sides at a fixed time, so that a case differs only in what it spells out. One test
 * compares the finished wallets and settles them again; the others add the progress last shared,
 * which tells which side has moved since.
 */
namespace Tests;

/// <summary>What becomes of two saves, by the names of what happened before they met.</summary>
public class TwoSavesTests
{
    static readonly DateTime now = new(2027, 3, 1, 12, 0, 0, DateTimeKind.Utc);

    /// <summary>Each wallet is written as <c>coins, other items, marks</c>; what was paid here but is noted nowhere, as marks too.</summary>
    [Theory]
    [InlineData("nothing happened", "quibcoin 100", "quibcoin 100", "", "quibcoin 100", null)]
    [InlineData("coins won here", "quibcoin 107", "quibcoin 100", "", "quibcoin 107", "quibcoin 100")]
    [InlineData(
        "bought there",
        "quibcoin 100", "quibcoin 150, paid B quibcoin 50", "",
        "quibcoin 150, paid B quibcoin 50", null)]
    [InlineData(
        "bought here, and the wallet was replaced since",
        "quibcoin 100", "quibcoin 100", "paid A quibcoin 50",
        "quibcoin 150, paid A quibcoin 50", null)]
    [InlineData(
        "bought there, and won as many here",
        "quibcoin 150", "quibcoin 150, paid B quibcoin 50", "",
        "quibcoin 200, paid B quibcoin 50", "quibcoin 150, paid B quibcoin 50")]
    [InlineData(
        "bought on both, and spent there",
        "quibcoin 150, paid A quibcoin 50", "quibcoin 3, fire 1, paid B quibcoin 60, paid B fire 1", "paid A quibcoin 50",
        "quibcoin 210, fire 1, paid A quibcoin 50, paid B quibcoin 60, paid B fire 1",
        "quibcoin 53, fire 1, paid A quibcoin 50, paid B quibcoin 60, paid B fire 1")]
    [InlineData(
        "bought for good there, and a claim here",
        "quibcoin 9, SeasonPassGotNormalReward_x 1", "quibcoin 8, payer 1, SeasonPassPremiumBuy_x 1, PiggyBankCoinCount 5", "",
        "quibcoin 9, SeasonPassGotNormalReward_x 1, payer 1, SeasonPassPremiumBuy_x 1",
        "quibcoin 8, payer 1, SeasonPassPremiumBuy_x 1, PiggyBankCoinCount 5")]
    [InlineData(
        "other claims on each, and no difference to the player",
        "quibcoin 9, SeasonPassGotNormalReward_x 1", "quibcoin 9, SeasonPassGotNormalReward_x 2, PiggyBankCoinCount 5", "",
        "quibcoin 9, SeasonPassGotNormalReward_x 2, PiggyBankCoinCount 5", null)]
    public void Both(string what, string device, string account, string paid, string deviceAfter, string? accountAfter)
    {
        var met = Meet(device, account, paid);
        var settled = TwoSaves.Settle(met);
        // The name is on both sides of the comparison so that a failure shows its case. Without
        // accountAfter any outcome but a question will do, and both sides must then end up with
        // deviceAfter.
        Assert.Equal((what, accountAfter != null), (what, settled.Outcome == SavesOutcome.Question));
        // Each side gets the payments it lacks on top of its own coins. Bought on both: the
        // device's 150 gains B's 60 and becomes 210, while the account's 3 gains A's 50 and
        // becomes 53.
        Expect(deviceAfter, settled.Device);
        Expect(accountAfter ?? deviceAfter, settled.Account);

        // Whichever is kept and written to both, nothing more comes of it.
        foreach (var kept in (SaveSide[])[settled.Device, settled.Account])
        {
            // The list of payments is still handed in, so this also shows that a sum already
            // marked in the wallet is not added twice.
            var again = TwoSaves.Settle(met with { Device = kept, Account = kept });
            Assert.Equal(SavesOutcome.Device, again.Outcome);
            Assert.True(again.Device.Wallet.HoldsTheSameAs(kept.Wallet));
        }
    }

    /// <summary>Both held 100 coins when they last met, and seven were won elsewhere since.</summary>
    [Theory]
    [InlineData("quibcoin 100", 0, SavesOutcome.Account)]
    [InlineData("quibcoin 150, paid A quibcoin 50, payer 1, InfiniteLivesGiven 60", 0, SavesOutcome.Account)]
    [InlineData("quibcoin 149, paid A quibcoin 50", 0, SavesOutcome.Question)]
    [InlineData("quibcoin 100, SeasonPassMissionCount_x 5", 0, SavesOutcome.Question)]
    [InlineData("quibcoin 100", 1, SavesOutcome.Question)]
    public void OnlyWhatWasWonOrSpentHereIsAReasonToAsk(string device, long score, SavesOutcome expected)
    {
        var shared = TwoSaves.ProgressIn(Side("quibcoin 100"));
        // The account has moved from 100 to 107, so a question depends on the device alone. Its
        // 150 coins with 50 paid still count as the shared 100, but 149 means that one was spent.
        var met = Meet(device, "quibcoin 107", "") with { Device = Side(device) with { Score = score }, SharedProgress = shared };
        Assert.Equal(expected, TwoSaves.Settle(met).Outcome);
        // Shared progress settles nothing between two accounts, so even the rows that took the
        // account's save without asking become questions here.
        Assert.Equal(SavesOutcome.Question, TwoSaves.Settle(met with { AreTwoAccounts = true }).Outcome);

        // The account has stood still instead, whatever was won here.
        Assert.Equal(SavesOutcome.Device, TwoSaves.Settle(met with { Account = Side("quibcoin 100") }).Outcome);
    }

    [Fact]
    public void ABetterScoreElsewhereIsNotLost()
    {
        var met = Meet("quibcoin 100", "quibcoin 100", "");
        // The wallets are equal and the device stands where both last met, so the score alone has
        // to make the account's save win.
        met = met with { Account = met.Account with { Score = 1 }, SharedProgress = TwoSaves.ProgressIn(met.Device) };
        Assert.Equal(SavesOutcome.Account, TwoSaves.Settle(met).Outcome);
    }

    static SavesMet Meet(string device, string account, string paid) =>
        new(Side(device), Side(account), [.. PaidSum.In(Read(paid))], [], now);

    /// <summary>
    /// Stars and levels are the same for every side, which leaves the wallet, and the score where a
    /// test sets it, as the only difference.
    /// </summary>
    static SaveSide Side(string wallet) => new(3, new Dictionary<(int, int), int> { [(0, 0)] = 3 }, Read(wallet));

    static void Expect(string wallet, SaveSide side) =>
        Assert.True(Read(wallet).HoldsTheSameAs(side.Wallet), $"{side.Wallet.ToJsonStr()} instead of {wallet}");

    /// <summary>
    /// The count follows the last space, so "paid B quibcoin 50" gives the id "paid B quibcoin" and
    /// 50. Ids other than coins and fire become account marks. Empty text gives an empty wallet,
    /// because empty entries are dropped before the space is looked for.
    /// </summary>
    static UserWalletData Read(string text) => new(
    [
        .. from held in text.Split(", ", StringSplitOptions.RemoveEmptyEntries)
           let gap = held.LastIndexOf(' ')
           let id = held[..gap]
           select new Holding(id is ItemId.Coin or ItemId.Fire ? id : AccountMark.IdOf(id), int.Parse(held[(gap + 1)..])),
    ]);
}
