/*
 * Kills a running game at random moments and checks its saved files for lost or double payments.
 * SuddenDeath.Repeat runs ClaimForEver on a folder until the kill, then hands the folder to the
 * check, which reads the preference store directly. ClaimForEver continues from the stored day,
 * claims what is still due and starts the next day. The day count is the common measure: a
 * finished day adds one of each prize and one full pig.
 */
using System.Security.Cryptography;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace Tests;

/// <summary>
/// The real game claims calendar, wheel, quest and pig day after day until it is killed. Each pays an item of its own here,
/// so that the wallet tells how often each was paid.
/// </summary>
public class DailyCrashTests
{
    const string DayKey = "daysDone";
    const int InPig = 200;

    static readonly DateTime FirstDay = new(2027, 3, 10);

    [Fact]
    public Task AKillNeverLosesOrDoublesAClaim() => SuddenDeath.Repeat(48, ClaimForEver, (folder, lastLine) =>
    {
        using var store = new PreferenceStore(Path.Combine(folder, "preferences.db"));
        // A game killed before its first day was stored has nothing to check, but then it cannot
        // have printed a line either.
        if (store.Get(DayKey) is not int days)
        {
            Assert.Null(lastLine);
            return;
        }

        var today = $"{FirstDay.AddDays(days):yyyy-MM-dd}";
        var wallet = JsonSerializer.Deserialize<Holding[]>((string)store.Get("wallet_inventory")!)!;
        int Held(string itemId) => wallet.SingleOrDefault(holding => holding.id == itemId)?.count ?? 0;
        int IsToday(string key) => (store.Get(key) as string)?.StartsWith(today) == true ? 1 : 0;
        // A pending day is a gift already marked as taken that still waits in its box.
        var pending = store.Get("DailyRewardPendingDay") == null ? 0 : 1;

        // With three days done, today's gift marked and its box unpaid, 3 + 1 must equal 3 held +
        // 1 pending.
        Assert.Equal(days + IsToday("DailyRewardLastGotDate"), Held(ItemId.Fire) + pending);
        Assert.Equal(days + IsToday("DailySpinRewardDate"), Held(ItemId.Lightning));
        Assert.Equal(days + (store.Get($"DailyQuestGotReward_{today}") as int? ?? 0), Held(ItemId.Rainbow));
        // Each day brings a pig of 200 coins that is either still full or paid out: after two
        // finished days wallet and pig hold 600 together.
        Assert.Equal((days + 1) * InPig, Held(ItemId.Coin) + (int)store.Get("PiggyBankCoinCount")!);
    });

    static void ClaimForEver(string folder)
    {
        using var host = new HeadlessHost(folder);
        // The engine's log is silenced so that the line from InviteTheKill is the first one
        // printed.
        EngineLog.Output = null;
        Templates.RegisterAll(typeof(QuibBloomGame).Assembly);
        PayOnly("DailyRewardSetting", "itemId", "count", ItemId.Fire);
        PayOnly("DailySpinInfoList", "itemId", "itemCount", ItemId.Lightning);
        PayOnly("DailyQuestList", "rewardItem", "rewardCount", ItemId.Rainbow);
        host.Clock.Now = new(FirstDay.AddDays(Preferences.GetInt(DayKey)), TimeSpan.Zero);
        host.StartAt(5);
        Scene.CloseAllPopups();
        // Only a new folder gets the empty wallet. It is saved before the day key exists, so once
        // the check finds a day, the prizes have been counted from zero.
        if (!Preferences.HasKey(DayKey))
        {
            Wallet.Load([]);
            Wallet.Save();
            BeginDay(host, 0);
        }

        InviteTheKill();
        while (true)
        {
            // Each claim asks the saved state whether it is due, so a game that restarts in the
            // middle of a day does just what is left.
            Claim(host, DailyReward.LastGotDate != DailyReward.Today, "DailyPopup", "Claim", "OK");
            Claim(host, Preferences.GetString("DailySpinRewardDate") != $"{DailyReward.Today:yyyy-MM-dd}", "DailySpinPopup",
                "Stop", "Claim", "Close", "Leave");
            Claim(host, !DailyQuestEvent.HasGotRewardToday, "DailyQuestPopup", "Claim");
            Claim(host, PiggyBank.IsBuyable(), "PiggyBankPopup", "Open for", "Buy");
            BeginDay(host, Preferences.GetInt(DayKey) + 1);
        }
    }

    // The kill follows the first line within moments. So that line comes with a payment or with the calendar's unpaid box,
    // in the second round, when all screens are warm; from there the game slows to spread the kills over the animation.
    static void InviteTheKill()
    {
        // A round has five moments, four payments and one opened box, so a count of 6 to 10 runs
        // out in the second round.
        var momentsLeft = 6 + RandomNumberGenerator.GetInt32(5);
        var wasOwed = false;
        Wallet.itemChangedCallback += (_, _) => momentsLeft--;
        World.Add(new SceneObject()).Components.Add(new Ticker(() =>
        {
            var isOwed = Scene.IsPopupOpen("RewardBoxPopup");
            // Only the frame in which the box appears counts, not those in which it stays open.
            momentsLeft -= isOwed && !wasOwed ? 1 : 0;
            wasOwed = isOwed;
            if (momentsLeft <= 0 && Time.FrameCount % 4 == 0)
            {
                Console.WriteLine("now");
                Thread.Sleep(1);
            }
        }));
    }

    /// <summary>
    /// Rewrites every prize in the table to one piece of the given item, whichever day or wheel
    /// segment comes up.
    /// </summary>
    static void PayOnly(string table, string itemField, string countField, string itemId) =>
        Resources.Replace(table, Regex.Replace(
            Resources.LoadText(table)!, $@"""{itemField}"": ""\w+"", ""{countField}"": \d+",
            $@"""{itemField}"": ""{itemId}"", ""{countField}"": 1"));

    static void BeginDay(HeadlessHost host, int day)
    {
        host.Clock.Now = new(FirstDay.AddDays(day), TimeSpan.Zero);
        Preferences.SetInt(DayKey, day);
        // Gift 1 taken yesterday makes gift 2 due on each day, so the week never runs out.
        Days.TookGift(1, daysAgo: 1);
        DailyQuestEvent.MissionCount = int.MaxValue;
        PiggyBank.SavedCoinCount = InPig;
        // The day number and the refilled pig have to be stored together, since a day counted
        // without its pig would break the coin sum.
        Preferences.Save();
    }

    static void Claim(HeadlessHost host, bool isDue, string popup, params string[] clicks)
    {
        if (isDue)
        {
            Scene.ShowPopup(popup);
            Array.ForEach(clicks, click => host.Click(click));
            host.Until(() => Scene.currentPopup == null);
        }
    }
}
