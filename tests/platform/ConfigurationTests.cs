/*
 * Checks how the platform, service and module configuration texts are read, and what callers get
 * when one is broken, absent or spelled differently. A body swaps a text by name with
 * Resources.Replace before reading it, then asks PlatformContext, ConfigManager or Configuration
 * for values. The host's error count is asserted as well, so a fallback that logs too often fails
 * like a wrong value does.
 */
using QorvPlatform.TovarnConfig;

namespace Tests;

public class ConfigurationTests
{
    [Fact]
    public void TheShippedTextsLoadAndHoldNoSecret() => Fresh.Run(host =>
    {
        // Holds only where the tests run as a Linux or Windows desktop program.
        Assert.True(ApplicationUtil.IsLinuxStandAlone || ApplicationUtil.IsWindowsStandAlone);
        Assert.Equal(new QuibBloomGame().Identifier, PlatformContext.ConfigurationTable.bundle);
        Assert.Equal(("quibbloom", ""), (PlatformContext.AppID, PlatformContext.ConfigurationTable.facebook_secret));
        Assert.Contains(ConfigKey.Tessar, ConfigManager.TargetServices!);
        Assert.True(Configuration.Get("autoLoadFontAsset", false));
        Assert.Empty(host.Complaints());
    });

    /// <summary>
    /// The last column is what the single complaint must mention; a broken platform text is
    /// reported under ConfigurationTable, an absent one under its resource name.
    /// </summary>
    [Theory]
    [InlineData("qorvplatform.configuration", "{broken", "ConfigurationTable")]
    [InlineData("qorvplatform.configuration", null, "qorvplatform.configuration")]
    [InlineData("tovarn.configuration", "{broken", "tovarn.configuration")]
    [InlineData("tovarn.configuration", null, "tovarn.configuration")]
    [InlineData("qorvmodule.configuration", "{broken", "qorvmodule.configuration")]
    public void ABrokenTextCostsOneLineAndTheStartUpCompletes(string name, string? text, string named) => Fresh.Run(host =>
    {
        Resources.Replace(name, text);
        host.StartPlatform();
        ConfigManager.GetConfig<Section>(ConfigKey.Aurik);
        // A second section is requested so that an error logged per request, instead of per text,
        // would break the single-complaint check.
        ConfigManager.GetConfig<Section>(ConfigKey.Tessar);

        Assert.Equal((7, "x"), (Configuration.Get("number", 7), Configuration.Get("text", "x")));
        Assert.Contains(named, Assert.Single(host.Complaints()));
        Assert.True(Platform.IsInitialized);
    });

    [Theory]
    [InlineData("2")]
    [InlineData("\"GoogleStore\"")]
    public void TheStoreIsWrittenAsNumberOrName(string store) => Fresh.Run(_ =>
    {
        Boot.UseCulture("tr-TR");
        Resources.Replace("qorvplatform.configuration", $$"""{"storeType":{{store}}}""");
        Assert.Equal(StoreTypeExtensions.FromLabel("ANDROID"), PlatformContext.storeType);
        Assert.Equal("go", PlatformContext.storeType.ToAbbr());
    });

    /// <summary>
    /// Environment names match by exact case: "Production" finds no section and ends up with the
    /// staging one.
    /// </summary>
    [Theory]
    [InlineData("production", "live")]
    [InlineData("Production", "test")]
    public void AServiceGetsItsSectionOfTheTargetEnvironment(string target, string host) => Fresh.Run(run =>
    {
        Resources.Replace("tovarn.configuration", $$"""
            {"TargetEnv":"{{target}}", "configs": {
                "staging": {"aurik": {"host":"test"}, "tessar": 5 },
                "production": {"aurik": {"host":"live"}, "tessar": 5 } } }
            """);
        Assert.Equal(host, ConfigManager.GetConfig<Section>(ConfigKey.Aurik)!.host);
        // Tessar's section is the number 5, which cannot become a Section, and Halvern has none.
        // Both give null.
        Assert.Null(ConfigManager.GetConfig<Section>(ConfigKey.Tessar));
        Assert.Null(ConfigManager.GetConfig<Section>(ConfigKey.Halvern));
        Assert.Equal(2, run.TakeErrors().Count);
    });

    [Fact]
    public void SwitchesConvertAlikeInEveryCultureAndFallBackToTheFirstDefault() => Fresh.Run(host =>
    {
        // German uses the dot for grouping, so a culture-bound parse could turn "1.5" into 15.
        Boot.UseCulture("de-DE");
        Resources.Replace("qorvmodule.configuration", """{"text":"1.5", "half":2.5, "whole":3, "none":null}""");
        Assert.Equal(1.5f, host.Await(Configuration.GetAsync("text", 0f)));
        Assert.Equal((2, 3f), (Configuration.Get("half", 0), Configuration.Get("whole", 0f)));
        Assert.Equal("2.5", Configuration.Get("half", ""));
        // A stored null yields the default for a bool, but null itself for a string.
        Assert.Equal((true, null), (Configuration.Get("none", true), Configuration.Get<string?>("none", "x")));
        // The first default asked for sticks to the key, so the second call returns true despite
        // passing false.
        Assert.True(Configuration.Get("missing", true) && Configuration.Get("missing", false));
        // The key holds 2.5, yet a request for a double gets its default back.
        Assert.Equal(9.0, Configuration.Get("half", 9.0));
        Assert.Single(host.TakeErrors());
    });

    sealed class Section
    {
        public string host = "";
    }
}
