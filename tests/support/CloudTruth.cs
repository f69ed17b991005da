using System.Text.RegularExpressions;
using StandIn;

namespace Tests;

/// <summary>Holds what the game says of the cloud save against what the server has.</summary>
static partial class CloudTruth
{
    const string Promise = "Your progress is saved online";

    /// <summary>Fails when the game believes or says that all is saved, and the account has something else.</summary>
    /// <param name="server">The stand-in.</param>
    /// <param name="known">What the account held when another device took it over. This one cannot know better yet.</param>
    public static void ExpectNoLie(Server server, Dictionary<string, string>? known = null)
    {
        // A level counts in memory, and saves after each shot. A deletion is under way until its answer comes.
        if (PlaySceneHandler.Current != null
            || server.Get<AccountService>().All().Any(account => account.IsDeleted && account.UserId == AurikHelper.UserId))
        {
            return;
        }

        if (MirrowenHelper.IsEverythingSaved)
        {
            var differences = DifferencesFrom(known ?? server.Get<CloudService>().ObjectsOf(AurikHelper.UserId!));
            Assert.True(differences is [], $"The game takes these for saved:\n{string.Join('\n', differences)}");
        }
        else if (MirrowenHelper.Sending.IsCompleted)
        {
            Assert.DoesNotContain(Screen.Texts, text => text.StartsWith(Promise));
        }
    }

    /// <summary>The device has not changed since the account held that.</summary>
    public static bool IsStillAt(Dictionary<string, string> held) => DifferencesFrom(held) is [];

    // The records in which the device and its account differ.
    static string[] DifferencesFrom(Dictionary<string, string> held) =>
    [
        .. from record in CloudRecords.All()
           let converter = MirrowenHelper.DataConverters.Single(one => one.Key == record.dataConverterKey)
           let here = converter.LoadFromClientWithSetAdditionalInfo(record.index).ToJsonStr()
           let there = held.GetValueOrDefault(record.DataKey, "")
           where Plain(here) != Plain(there)
           select $"{record.DataKey}: {here} here, {there} there",
    ];

    static string Plain(string json) => Trifles().Replace(json, "");

    // The time of the request, and items of which none is held.
    [GeneratedRegex("""
        "lastSync\w+":"[^"]*",|,?\{"id":"[^"]*","count":0\}
        """)]
    private static partial Regex Trifles();
}
