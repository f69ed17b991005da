/*
 * Covers text lookup by language, detection of the device language, the CSV string table, and the
 * sprite, font and material caches. Inputs are put in place through Resources or a folder before
 * the code under test loads them, because the helpers keep what they loaded in static state. For
 * the same reason nearly all of these tests run inside Fresh.Run, whose host hands over the logged
 * errors. The language test makes two runs over one folder to show that the choice is stored.
 */
using System.Globalization;
using QorvModule.ResourceCacheSystem;
using QorvModule.RichTextCacheSystem;
using Locale = QorvModule.Utility.Locale;

namespace Tests;

public class LocalizationTests
{
    /// <summary>
    /// The Language entry sets the column order for the values of the other entries. In this raw
    /// string the doubled backslash is JSON escaping, so the loaded text holds a backslash and an
    /// n, which the label later shows as a line break.
    /// </summary>
    const string Strings = """
        [{ "key": "Language", "values": ["English", "Korean"] },
         { "key": "ok", "values": ["All\\nright", "확인"] },
         { "key": "short", "values": ["Short"] },
         { "key": "face", "values": ["Baloo2", "Jua"] }]
        """;

    [Fact]
    public void ATextFallsBackToEnglishAndThenToItsKey() => Fresh.Run(host =>
    {
        var table = new LocalizationString();
        table.LoadStringInfosFromJson(Strings);

        Assert.Equal("확인", table.GetString(AppLanguage.Korean, "ok"));
        Assert.Equal("Short", table.GetString(AppLanguage.Korean, "short"));
        // TryGetString returns false because Korean has no value of its own, yet it still hands
        // out the English text.
        Assert.Equal((false, "short"), (table.TryGetString(AppLanguage.Korean, "short", out var message), message));
        Assert.Equal("gone", table.GetString(AppLanguage.Korean, "gone"));
        // Only the unknown key logs an error; falling back to English for short does not.
        Assert.Contains("Not Found: gone", Assert.Single(host.TakeErrors()));
    });

    [Fact]
    public void SurplusAndRepeatedValuesAreReportedAndTheRestIsLoaded() => Fresh.Run(host =>
    {
        var table = new LocalizationString();

        // There is one language, so the second value of the first a is surplus. The later a is a
        // repeat and loses to the first, giving 1 and not 3. The entry without values does not
        // keep c from loading.
        table.LoadStringInfos(
            [new("Language", ["English"]), new("a", ["1", "2"]), new("a", ["3"]), new("b", null), new("c", ["4"])]);

        Assert.Equal(("1", "4"), (table.GetString(AppLanguage.English, "a"), table.GetString(AppLanguage.English, "c")));
        Assert.Equal(2, host.TakeErrors().Count);
    });

    [Fact]
    public void AnEnabledLabelFollowsTheLanguageWhichIsKeptForTheNextRun()
    {
        using var folder = new TempFolder();
        Directory.CreateDirectory(folder.File("Localization"));
        File.WriteAllText(folder.File("Localization/strings.json"), Strings);
        // The two files name their lists differently, fontAssets and fonts. Jua, the Korean face
        // checked below, stands only in the second one.
        File.WriteAllText(folder.File("Localization/faces.json"), """{ "fontAssets": ["Baloo2"] }""");
        File.WriteAllText(folder.File("Localization/older-faces.json"), """{ "fonts": ["Jua"] }""");
        var path = folder.Path;

        Fresh.Run(_ =>
        {
            // The table has no Japanese column, so the label starts out with the English text.
            CultureInfo.CurrentUICulture = new("ja-JP");
            Resources.Root = path;
            LocalizationHelper.Initialize();
            var label = World.Add(new Label("", new(1, Color.White)) { Name = "ok" });
            // Only the font key is set here; the text is found under ok, the name of the label's
            // object.
            var translation = label.AddComponent(new LocalizationText { fontKey = "face" });
            Assert.Equal("All\nright", label.Text);

            translation.Enabled = false;
            LocalizationHelper.ChangeLanguage(AppLanguage.Korean);
            Assert.Equal("All\nright", label.Text);
            // Korean is already the current language at this point. Going to English and back
            // gives the enabled label a real change to follow.
            translation.Enabled = true;
            LocalizationHelper.ChangeLanguage(AppLanguage.English);
            LocalizationHelper.ChangeLanguage(AppLanguage.Korean);

            Assert.Equal(("확인", "Jua"), (label.Text, label.Style.Font));
            // Once initialized, the helper refuses a new manager, even the very one it already
            // holds.
            Assert.Throws<LocalizationHelperInitializedException>(
                () => LocalizationHelper.SetManager(LocalizationHelper.Manager));
        }, path);
        // This run never sets a language, so Korean has to come from what the first run left in
        // the folder.
        Fresh.Run(_ => Assert.Equal(AppLanguage.Korean, LocalizationHelper.GetLanguage()), path);
    }

    /// <summary>
    /// In zh-Hans-HK the script decides and not the region. zh-TW names no script and still gives
    /// Traditional, and a language outside the mapping, such as Hindi, gives Unknown.
    /// </summary>
    [Theory]
    [InlineData("", AppLanguage.English)]
    [InlineData("th-TH", AppLanguage.Thai)]
    [InlineData("vi-VN", AppLanguage.Vietnamese)]
    [InlineData("nb-NO", AppLanguage.Norwegian)]
    [InlineData("zh-TW", AppLanguage.ChineseTraditional)]
    [InlineData("zh-Hans-HK", AppLanguage.ChineseSimplified)]
    [InlineData("hi-IN", AppLanguage.Unknown)]
    public void TheDeviceLanguageComesFromTheCulture(string culture, AppLanguage language) =>
        Assert.Equal(language, DeviceLanguage.Of(new CultureInfo(culture)));

    [Fact]
    public void ACsvTableGivesTheLineOfTheDeviceLanguage() => Fresh.Run(host =>
    {
        CultureInfo.CurrentUICulture = new("de-DE");
        // The first row holds the keys and each further row one language. The German row has a
        // quoted cell with a comma and doubled quotes, a written-out \n that must become a line
        // break, and no third cell.
        Resources.Replace("StringTable", "-,hi,bye,last\r\nEN,Hi,Bye,Last\r\nDE,\"Na, \"\"du\"\"\",Bis\\nbald\r\nSE,Hej,,");

        // The missing German cell yields the key last, not the English Last, and logs one error.
        Assert.Equal(["Na, \"du\"", "Bis\nbald", "last"], new[] { "hi", "bye", "last" }.Select(Locale.GetString));
        Assert.EndsWith("last", Assert.Single(host.TakeErrors()));
    });

    [Fact]
    public void ASpriteTakenFromAnAtlasGoesWithIt() => Fresh.Run(host =>
    {
        var art = Art.Define("badge_1", Vector2.One, _ => { });
        var badges = new SpriteCacheScriptable { atlases = [new("badge_")] };
        // A null entry in the list is tolerated: the lookup that follows gives null, and one error
        // is logged in all.
        SpriteCacheHelper.InitializeManually([null]);
        Assert.Null(SpriteCacheHelper.Get("badge_1"));
        Assert.Single(host.TakeErrors());

        SpriteCacheHelper.InitializeManually(badges);
        Assert.Same(art, SpriteCacheHelper.Get("badge_1"));
        Assert.Null(SpriteCacheHelper.Get("badge_2"));
        // The art itself stays defined, but the cache must no longer hand it out once the settings
        // object that brought it in is removed.
        SpriteCacheHelper.RemoveSpriteCacheScriptable(badges);

        Assert.Null(SpriteCacheHelper.Get("badge_1"));
    });

    [Fact]
    public void TheCachesFillFromTheirSettingsAndMaterialsAreReplacedWhole() => Fresh.Run(host =>
    {
        // The fill leaves out green and blue, which count as 0, so it equals the colour (1, 0, 0)
        // expected below.
        Resources.Replace("MaterialCacheScriptable", """
            { "materials": [{ "name": "red", "style": { "size": 2, "fill": { "r": 1, "a": 1 }, "outline": 0.1 } }] }
            """);
        FontAssetCacheHelper.InitializeOnLoad();

        // The task is not awaited: loading must already be complete when the call returns.
        Assert.True(ResourcesCacheHelper.InitializeAsync().IsCompletedSuccessfully);

        Assert.All(Fonts.Names, name => Assert.NotNull(FontAssetCacheHelper.Get(name)));
        Assert.NotNull(SpriteCacheHelper.Get(Art.Names.First()));
        Assert.Equal(new TextStyle(2, new(1, 0, 0)) { Outline = 0.1f }, MaterialCacheHelper.Get("red"));
        // An empty set takes the place of the old one and is not merged into it, so red is gone
        // afterwards.
        MaterialCacheHelper.InitializeManually(new MaterialCacheScriptable());
        Assert.Null(MaterialCacheHelper.Get("red"));
        Assert.Contains("CANNOT FIND MATERIAL: red", Assert.Single(host.TakeErrors()));
    });
}
