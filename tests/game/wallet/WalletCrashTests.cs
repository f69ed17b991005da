namespace Tests;

/// <summary>A player who buys numbered amounts of coins and boosters for them, and whose game is killed again and again.</summary>
public class WalletCrashTests
{
    const string FileName = "preferences.db";
    const string StepKey = "step";

    [Fact]
    public Task AKillNeverLosesOrDoublesACoin() => SuddenDeath.Repeat(64, PlayForEver, (folder, lastLine) =>
    {
        using var store = new PreferenceStore(Path.Combine(folder, FileName));
        var steps = store.Get(StepKey) as int? ?? 0;
        Assert.InRange(steps, int.Parse(lastLine ?? "0"), int.MaxValue);
        if (steps == 0)
        {
            Assert.Null(store.Get("wallet_inventory"));
            return;
        }

        var (coins, paid) = (100, 0);
        for (var step = 1; step <= steps; step++)
        {
            var amount = AmountOf(step);
            coins += coins + amount >= 0 ? amount : 0;
            paid += Math.Max(amount, 0);
        }

        // What was bought is in the wallet, noted there and booked on the device, or none of it.
        var wallet = System.Text.Json.JsonSerializer.Deserialize<Holding[]>((string)store.Get("wallet_inventory")!)!;
        Assert.Equal(coins, wallet.Single(holding => holding.id == ItemId.Coin).count);
        Assert.Equal(paid, wallet.Single(holding => holding.id.StartsWith("mark:paid ")).count);
        Assert.Contains($"\"count\":{paid}}}", (string)store.Get("Payments")!);
    });

    static void PlayForEver(string folder)
    {
        EngineLog.Output = null;
        Preferences.Open(Path.Combine(folder, FileName));
        Wallet.Load();
        for (var step = Preferences.GetInt(StepKey) + 1; ; step++)
        {
            var amount = AmountOf(step);
            if (amount >= 0)
            {
                Payments.Make(() => Wallet.Gain(ItemId.Coin, amount, Wallet.Purchase));
            }
            else if (Wallet.GetItemCount(ItemId.Coin) >= -amount)
            {
                Wallet.Use(ItemId.Coin, -amount, "booster");
            }

            // Mostly it is somebody else's save, or none, that follows a change.
            Preferences.SetInt(StepKey, step);
            var luck = Random.Shared.Next(6);
            var saved = luck == 0 ? Preferences.SaveAsync() : null;
            if (luck == 1)
            {
                Wallet.Save();
            }

            Preferences.EndFrame();
            if (saved?.Result == true)
            {
                Console.WriteLine(step);
            }
        }
    }

    static int AmountOf(int step) => step == 1 ? 1 : new Random(step).Next(-70, 70);
}
