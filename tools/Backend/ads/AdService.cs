/*
 * Serves a list of promoted games, the icons that list points to, and a cap on ad revenue.
 * Configure sends the game to this service and gives it the cipher key of ControlService, which
 * RevenueCap later asks to decipher the call. Promotions builds its answer from MadeUpGames unless
 * List has been set.
 */
using System.Globalization;
using System.Security.Cryptography;
using Microsoft.AspNetCore.WebUtilities;

namespace StandIn;

/// <summary>The maker's ad backend: the list of its other games with their pictures, and the cap on ad revenue.</summary>
public sealed class AdService(Server server) : Service(server, "/ads")
{
    public const double Cap = 2.5;

    /// <summary>Replaces the list of the made-up games.</summary>
    public object? List { get; set; }

    public override void Map(Routes routes)
    {
        routes.Get("/api/v1/data", Promotions);
        routes.Get("/api/v1/ecpm_cap", RevenueCap);
        foreach (var game in MadeUpGames.All)
        {
            // Strip.Value paints the icon at the first request for it; later requests send the
            // same bytes.
            routes.Get($"/assets/{game.Id}.png", _ => new Reply(game.Strip.Value, "image/png"));
        }
    }

    public override void Configure(GameConfiguration game)
    {
        game.Switches["CrossPromotionHost"] = Url;
        game.Switches["AdRevenueCapHost"] = Url;
        game.Switches["RequestCipherKey"] = Server.Get<ControlService>().CipherKey;
    }

    public object EntryOf(MadeUpGame game) => new
    {
        repo_id = game.Id,
        asset_url = $"{Url}/assets/{game.Id}.png",
        store_url = $"https://store.example/details?id=com.example.{game.Id}&from=quibbloom",
        cpi = 0.4,
        cpm = 1.5,
        desc = game.Title,
    };

    /// <summary>
    /// The query is checked before List is looked at, so a replaced list is also refused to a call
    /// without fv=2 or an appid.
    /// </summary>
    object Promotions(Call call) => call.Query.GetValueOrDefault("fv") != "2" || !call.Query.ContainsKey("appid")
        ? Reply.Text("Invalid input", 400)
        : List ?? new { video = MadeUpGames.All.Select(EntryOf), banner = MadeUpGames.All.Select(EntryOf) };

    object RevenueCap(Call call)
    {
        try
        {
            var query = QueryHelpers.ParseQuery(Server.Get<ControlService>().Decipher(call));
            // A missing adtype turns into an empty string and so ends in the 400.
            return query.GetValueOrDefault("adtype").ToString() is "banner" or "interstitial" or "video"
                ? Reply.Text(Cap.ToString(CultureInfo.InvariantCulture))
                : Reply.Text("Invalid input", 400);
        }
        catch (Exception error) when (error is FormatException or CryptographicException)
        {
            return Reply.Text("Wrong key", 400);
        }
    }
}
