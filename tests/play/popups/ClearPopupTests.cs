/*
 * Opens the popups that follow a play without playing one: Open builds the clear popup from a
 * given score, stars and best flag, and ShowPopup starts the ribbons. The tests then let set times
 * pass, since stars, buttons and offers come one after another, and compare sounds, texts and
 * opened popups. BareGame.StartToFirstScene comes first wherever a popup is shown, while the sale
 * test needs no scene.
 */
namespace Tests;

public class ClearPopupTests
{
    [Theory]
    [InlineData(3, 12345, true, "12,345", "clear_star1 clear_star2 clear_star3 clear_highscore")]
    [InlineData(1, 12344, false, "12,344", "clear_star1")]
    [InlineData(0, 0, false, "0", "")]
    public void EachStarSoundsAndOnlyABeatenBestIsStamped(int stars, int score, bool beatsBest, string shown, string sounds) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var level = LevelTool.AllLevels[0];

        // The popup is kept, so a better run before must leave nothing behind.
        Open(host, level, score: 99999, beatsBest: true);
        host.Run(1.7);
        host.AnswerPopup("ClearPopup", null);

        // Listening starts after the first popup is closed, so its three stars and its highscore
        // do not get into the list.
        var played = new List<string>();
        Audio.Played += clip => played.Add(clip.Name);
        Open(host, level, score, stars, beatsBest);
        host.Run(2.5);
        Assert.Equal(sounds, string.Join(' ', played.Where(name => name.StartsWith("clear_"))));
        Assert.Equal(stars, Scene.currentPopup!.GetAll<Sprite>().Count(sprite => sprite.Image == "star"));
        // The expected stamp is read from the sounds: it must show exactly where the highscore
        // clip is the last one.
        Assert.Equal(sounds.EndsWith("highscore"), Screen.Shows("best!"));
        Assert.Contains(shown, Screen.Texts);
    });

    [Theory]
    [InlineData("Next", "Next")]
    [InlineData("Replay", "Replay")]
    [InlineData("Close", "Close")]
    public void TheButtonsWaitForTheCelebration(string button, string result) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var popup = Open(host, LevelTool.AllLevels[0]);
        host.Run(1.8);
        // After 1.8 seconds the button does not react yet, but it must within the next half
        // second.
        Assert.Null(Screen.Tappable(button));
        host.Click(button, seconds: 0.5);
        Assert.Equal(Enum.Parse<ClearType>(result), popup.Result());
    });

    /// <summary>
    /// Offers begin at level 15 and go to the first bundle not yet owned, in the order beginners,
    /// special, limited. With all three owned, none follows.
    /// </summary>
    [Theory]
    [InlineData(14, "", null)]
    [InlineData(15, "", "beginners")]
    [InlineData(15, "beginners", "special")]
    [InlineData(15, "beginners special", "limited")]
    [InlineData(15, "beginners special limited", null)]
    public void AtMostOneOfferFollows(int number, string owned, string? offer) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        Wallet.Use(ItemId.Coin, 1);
        Array.ForEach(owned.Split(' ', StringSplitOptions.RemoveEmptyEntries), bundle => Wallet.Gain(bundle, 1));
        var opened = SpyPopup.StandIn("BundlePopup");
        Open(host, LevelTool.AllLevels[number - 1]);
        host.Run(1.6);
        // The offer must not interrupt the celebration, so nothing may have opened after 1.6
        // seconds.
        Assert.Empty(opened);
        host.Run(5);
        Assert.Equal(offer == null ? [] : [BundlePopupInfoList.Instance[offer]!], opened);
    });

    [Fact]
    public void AnEventLevelIsLeftInPeace() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        Wallet.Use(ItemId.Coin, 1);
        // With this bundle owned, a normal level 15 would offer the next one, so the silence comes
        // from the event level and not from a lack of offers.
        Wallet.Gain(BeginnerBundle.Id, 1);
        SocialLogin.IsAvailable = true;
        Open(host, DataContainer<Data.Root>.Data.eventPacks[0].levels[3]);
        host.Run(4);
        Assert.Equal(["ClearPopup"], Scene.OpenPopups);
        Assert.False(Screen.Shows("Connect"));
    });

    [Theory]
    [InlineData(19, false)]
    [InlineData(20, true)]
    [InlineData(21, false)]
    public void AnEpisodesSaleStartsWithTheWinAndOnlyOnce(int number, bool isDue) => Fresh.Run(host =>
    {
        var level = LevelTool.AllLevels[number - 1];
        // The calls run from left to right. The second has to be refused even for level 20, where
        // the first one starts the sale.
        Assert.Equal((isDue, false), (EpisodeClearBundle.StartSale(level), EpisodeClearBundle.StartSale(level)));
        Assert.Equal(isDue ? LevelTool.GetPack(level).index : -1, EpisodeClearBundle.CurrentEpisodeIndex);
        // A sale runs for 180 minutes. Without one the remaining time may be negative, which Max
        // turns into 0, and the rounding absorbs the moments since the start.
        Assert.Equal(isDue ? 180 : 0, Math.Max(EpisodeClearBundle.GetRemainTime().TotalMinutes, 0), precision: 0);
    });

    [Theory]
    [InlineData("ReadyRibbonPopup", false, 1.6, "play_ready")]
    [InlineData("MoveLeftRibbonPopup", false, 1.6, "play_10move")]
    [InlineData("ClearRibbonPopup", false, 2.75, "1 2 3 1 2 3 1")]
    [InlineData("ClearRibbonPopup", true, 2.75, "")]
    public void ARibbonSoundsAndLeavesByItself(string name, bool isMemoryLow, double seconds, string sounds) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        Director.isMemoryLow = isMemoryLow;
        var played = new List<string>();
        // Cuts the fireworks clips down to their numbers, so clear_fireworks2 is noted as 2.
        Audio.Played += clip => played.Add(clip.Name.Replace("clear_fireworks", ""));
        var start = Time.Now;
        Scene.ShowPopup(name, LevelTool.AllLevels[0]);
        host.Until(() => Scene.currentPopup == null);
        // Low memory silences the fireworks but must not shorten the ribbon, as both rows expect
        // 2.75 seconds.
        Assert.InRange(Time.Now - start, seconds, seconds + 0.25);
        Assert.Equal(sounds, string.Join(' ', played));
    });

    /// <summary>
    /// The defaults suit tests that don't care about the result. The returned popup lets a test
    /// read which answer closed it.
    /// </summary>
    static OpenPopup Open(HeadlessHost host, Data.Level level, int score = 500, int stars = 3, bool beatsBest = false) =>
        new(host, "ClearPopup", new ClearPopupHandler.Param(level, new() { score = score, star = stars }, true, beatsBest));
}
