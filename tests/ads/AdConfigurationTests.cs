/*
 * Checks that the shipped advert configuration validates for each of three systems, and that an
 * unusable zone list, whether stored in the preferences or passed in as text, is turned down
 * without harm to the zones in use.
 */
using static Tests.Ads;
using Configuration = Zintra.Promotion.Configuration;

namespace Tests;

public class AdConfigurationTests
{
    [Theory]
    [InlineData("Linux")]
    [InlineData("Windows")]
    [InlineData("OSX")]
    public void TheStoreOfEverySystemHasItsAdUnits(string system) => Fresh.Run(_ =>
    {
        ApplicationUtil.Runtime = Enum.Parse<ApplicationUtil.RuntimeSystem>(system);
        Assert.Equal("success", Configuration.GetConfig()!.Validate());
    });

    [Fact]
    public void AUselessCopyOfTheZonesGivesWayToTheShippedOnes() => Fresh.Run(host =>
    {
        var config = new Configuration();
        // Each text is refused by UpdateZoneListByPrefs, and UpdateZoneList must then fall back
        // without logging an error.
        foreach (var useless in (string[])["[{", "[]", "null", ""])
        {
            Preferences.SetString("InterstitialZone", useless);
            Assert.False(config.UpdateZoneListByPrefs());
            config.UpdateZoneList();
        }

        Assert.Empty(host.TakeErrors());
        Assert.Equal(1800, config.GetZoneByCondition(Zone, isEnter: true)!.Interval);
        // The same call that returned false in the loop now succeeds, so UpdateZoneList has also
        // replaced the stored text with a usable one.
        Assert.True(config.UpdateZoneListByPrefs());
        Assert.Equal("success", Configuration.GetConfig()!.Validate());

        string[] senseless =
        [
            "[]",
            """{"order":[]}""",
            """{"order":[],"mediation":"m","networks":0,"bannerSize":"banner"}""",
            """{"order":[{"adNetwork":"m","adType":"Video","placementID":[],"primaryKey":"k"}],"mediation":"m"}""",
        ];
        Assert.All(senseless, text => Assert.Null(Configuration.LoadFromJson(text)));
        Assert.NotEmpty(host.TakeErrors());
    });
}
