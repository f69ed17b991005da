using System.Text.Json;

namespace QuibBloom;

/// <summary>The wallet's text in the preference store.</summary>
internal static class WalletStorage
{
    public const string Key = "wallet_inventory";
    public const string DamagedKey = "wallet_inventory_damaged";

    /// <summary>The stored holdings; those of a new player when there are none that can be read.</summary>
    public static IEnumerable<Holding?> Read()
    {
        string text = Preferences.GetString(Key, "");
        try
        {
            if (text.Length > 0 && JsonSerializer.Deserialize<Holding?[]>(text) is { } stored)
            {
                return stored;
            }
        }
        catch (JsonException error)
        {
            // Support may still rescue paid items from the text, so the next save must not be the end of it.
            Preferences.SetString(DamagedKey, text);
            Debugger.LogError($"Wallet :: the stored wallet does not read and is kept under {DamagedKey}: {error.Message}");
        }

        return BrimwellContext.Instance.inventoryItems
            .Where(item => item.startCount > 0)
            .Select(item => new Holding(item.id, item.startCount));
    }

    public static void Write(Holding[] holdings) => Preferences.SetString(Key, JsonSerializer.Serialize(holdings));
}
