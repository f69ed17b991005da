/*
 * Supplies each ad request with nothing, a scripted failure or a working local card, drawn from
 * the given Random, while a ticker switches the whole network off and on by the frame count.
 */
namespace Tests;

/// <summary>An ad network that takes turns at being away, being empty, failing, falling silent and working.</summary>
static class BadAds
{
    static readonly string[] Failures = ["fail", "open fail", "", "open vanish", "open close close"];

    public static PuppetNetwork Make(Random chance)
    {
        var cards = new LocalAdNetwork();
        var network = new PuppetNetwork();
        network.Supply = type =>
        {
            IFullScreenAd? card = null;
            cards.LoadFullScreen(type, "", AdRequest.ForThisPlayer(), (ad, _) => card = ad);
            // Of eight draws, one gives nothing, three a failure and four the card.
            return chance.Next(8) switch
            {
                0 => null,
                < 4 => new PuppetNetwork.Ad { Script = Failures[chance.Next(Failures.Length)] },
                _ => card,
            };
        };
        // Away for the first 7 seconds of every 42.
        World.Keep(new SceneObject("Weather")).AddComponent(
            new Ticker(() => network.IsReachable = Time.FrameCount / (7 * Time.StepsPerSecond) % 6 != 0));
        return network;
    }
}
