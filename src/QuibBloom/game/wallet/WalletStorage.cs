using System.Globalization;
using System.Text.Json;
using System.Text.RegularExpressions;

namespace QuibBloom;

/// <summary>The wallet's text in the preference store.</summary>
internal static partial class WalletStorage
{
    public const string Key = "wallet_inventory";
    public const string DamagedKey = "wallet_inventory_damaged";

    /// <summary>The stored holdings; a new player's count of each item whose own cannot be read.</summary>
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

        var newPlayers = BrimwellContext.Instance.inventoryItems
            .Where(item => item.startCount > 0)
            .Select(item => new Holding(item.id, item.startCount));
        return Line().Matches(text).Select(Salvage).UnionBy(newPlayers, holding => holding.id);
    }

    public static void Write(Holding[] holdings) => Preferences.SetString(Key, JsonSerializer.Serialize(holdings));

    static Holding Salvage(Match line)
    {
        var count = double.Parse(line.Groups["count"].Value, CultureInfo.InvariantCulture);
        return new(line.Groups["id"].Value, (int)Math.Clamp(count, 0, Wallet.Infinite));
    }

    [GeneratedRegex("""
        "id"\s*:\s*"(?<id>[^"]+)"\s*,\s*"count"\s*:\s*"?(?<count>-?[0-9]+(\.[0-9]+)?)"?\s*[,}]
        """)]
    private static partial Regex Line();
}
