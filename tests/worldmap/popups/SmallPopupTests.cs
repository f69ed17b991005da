/*
 * Takes the small dialogs through their exits and checks the result, the sounds and the saved
 * records that follow. A case starts a bare game where it needs one, opens the popup by name
 * through OpenPopup, presses buttons by label and reads the outcome from Result. Press lets the
 * theories list the back key beside ordinary buttons. Tests of lasting effects start a second game
 * on the same folder.
 */
using System.Globalization;

namespace Tests;

public class SmallPopupTests
{
    /// <summary>
    /// No button has this label; Press compares against it and sends Escape instead of a click.
    /// </summary>
    const string Back = "the back key";

    /// <summary>
    /// The back key does not mean the same everywhere: on the Exit alert it equals Close, but on
    /// ExitPopup it quits, while the Close button there stays. The results are compared as text, so
    /// false reads "False" and null would read as empty text.
    /// </summary>
    [Theory]
    [InlineData("AlertPopup", "Exit", "Quit", "OK")]
    [InlineData("AlertPopup", "Exit", "Stay", "NO")]
    [InlineData("AlertPopup", "Exit", "Close", "CLOSE")]
    [InlineData("AlertPopup", "Exit", Back, "CLOSE")]
    [InlineData("AlertPopup", "RequestFail", "OK", "OK")]
    [InlineData("AlertPopup", "LoadFail", "OK", "OK")]
    [InlineData("AlertPopup", "ShowFail", "OK", "OK")]
    [InlineData("AlertPopup", "NotSeason", "OK", "OK")]
    [InlineData("ExitPopup", null, "Stay", "STAY")]
    [InlineData("ExitPopup", null, "Close", "STAY")]
    [InlineData("ExitPopup", null, "Leave", "QUIT")]
    [InlineData("ExitPopup", null, Back, "QUIT")]
    [InlineData("HavingFunCompletePopup", null, "OK", "")]
    [InlineData("GooglePlayPopup", null, Back, "False")]
    public void EachWayOutGivesItsResultAndItsSounds(string name, string? row, string way, string result) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var played = new List<string>();
        // Has to be subscribed before the popup opens, or "popup_in" would be missing from the
        // list.
        Audio.Played += clip => played.Add(clip.Name);
        var popup = new OpenPopup(host, name, row == null ? null : AlertPopupInfoList.Instance[row]);
        // Texts from the table may hold line breaks as a backslash and an "n", and none may reach
        // the screen in that form.
        Assert.False(Screen.Shows("\\n"));
        Press(host, way);
        Assert.Equal(result, $"{popup.Result()}");
        // The back key presses no button, so the click sound is absent between the two popup
        // sounds.
        Assert.Equal(way == Back ? ["popup_in", "popup_out"] : ["popup_in", "common_button", "popup_out"], played);
    });

    [Theory]
    [InlineData("BUY", true)]
    [InlineData("CLOSE", false)]
    public void ARetryWithoutLivesNeedsARefill(string answer, bool retries) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        HeartSystem.CurrentCount = 0;
        var popup = new OpenPopup(host, "ExitPopup");
        // Calls the handler by message, not through a button on screen. With no lives left it must
        // lead to the HeartPopup, which is answered next.
        Scene.currentPopup!.Send("OnClickRetry");
        host.AnswerPopup("HeartPopup", Enum.Parse<HeartPopupHandler.Result>(answer));
        if (!retries)
        {
            // A refused refill leaves the exit popup open without a result, so it takes another
            // answer to end it, and that one is then reported.
            host.Click("Stay");
        }

        Assert.Equal(retries ? "RETRY" : "STAY", $"{popup.Result()}");
    });

    [Theory]
    [InlineData("Yes!", "Rate us", true, false)]
    [InlineData("Yes!", "Close", false, false)]
    [InlineData("Not really", "Write to us", false, true)]
    [InlineData(Back, "Write to us", false, true)]
    public void TheFunAnswerPicksTheNextForm(string answer, string action, bool isReviewed, bool isMailed) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        // Preset to the opposite of what the answer should set, so the right form can appear only
        // if the answer itself was recorded.
        HavingFunPopupHandler.IsRate = answer != "Yes!";
        _ = new OpenPopup(host, "HavingFunPopup");
        object? result = null;
        // Queued before the question is answered, so the form has to take its variant from the
        // answer when it opens, not when it is queued.
        Scene.QueuePopup("FeedBackPopup", onClose: closed => result = closed);
        Press(host, answer);
        host.UntilPopup("FeedBackPopup");
        host.Click(action);
        host.Run(0.3);
        var record = DataContainer<Data.Root>.Data.tutorialdata.record;
        // A result that was never delivered would still be null and not equal false, so Close has
        // to report as well.
        Assert.Equal((isReviewed, isMailed, isReviewed || isMailed), (record.isOpendReview, record.isOpendReviewMail, result));
    });

    /// <summary>
    /// A visit adds 40 to the 100 coins of the start. "No thanks" is remembered as a refusal,
    /// whereas Close leaves both flags unset.
    /// </summary>
    [Theory]
    [InlineData("Visit", 140, true, false)]
    [InlineData("No thanks", 100, false, true)]
    [InlineData("Close", 100, false, false)]
    public void OnlyAVisitToTheSocialPagePays(string button, int coins, bool isOpened, bool isDeclined)
    {
        using var folder = new TempFolder();
        Fresh.Run(host =>
        {
            BareGame.StartToFirstScene(host);
            var links = new List<string>();
            // Collects the last argument of what the desktop shell is about to start, which for a
            // visit has to be the page's address.
            DesktopShell.Starting += (_, arguments) => links.Add(arguments[^1]);
            var popup = new OpenPopup(host, "FacebookLikePopup");
            host.Click(button);
            popup.Result();
            Assert.Equal(isOpened ? [SocialPageSetting.Instance.address] : [], links);
        }, folder.Path);
        // Reads coins and flags in a new game on the same folder, so they must have been saved and
        // not merely held in memory.
        Fresh.Run(host =>
        {
            BareGame.StartToFirstScene(host);
            var record = DataContainer<Data.Root>.Data.tutorialdata.record;
            Assert.Equal(coins, Wallet.GetItemCount(ItemId.Coin));
            Assert.Equal((isOpened, isDeclined), (record.isOpendFacebookLike, record.isClosedFacebookLike));
        }, folder.Path);
    }

    [Fact]
    public void AFailedSignInLeavesTheGameServicesUsable() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        DeviceInfo.NetworkProbe = () => true;
        var popup = new OpenPopup(host, "GooglePlayPopup");
        Array.ForEach(
            ["Sign in", "Not now", "Achievements", "Not now", "Leaderboards", "Not now"], button => host.Click(button));
        // Up to here the buttons led to a sign-in that "Not now" declined. Without a network the
        // same button must bring an alert, after which the popup still has to close normally.
        DeviceInfo.NetworkProbe = () => false;
        host.Click("Sign in");
        host.UntilPopup("AlertPopup");
        host.Click("OK");
        host.Click("Close");
        Assert.Equal(false, popup.Result());
    });

    [Theory]
    [InlineData("PlayScene", "en-US", "Music Effects Leave")]
    [InlineData("PlayScene", "de-DE", "Music Effects Leave")]
    [InlineData("WorldScene", "en-US", "Music Effects Notice Leave")]
    [InlineData("Elsewhere", "en-US", "Music Effects")]
    public void TheMenuFoldsOutTheEntriesOfItsScene(string scene, string culture, string entries) => Fresh.Run(host =>
    {
        CultureInfo.CurrentCulture = new CultureInfo(culture);
        var popup = new OpenPopup(host, "MenuPopup", scene);
        host.Run(0.1);
        // Only buttons to the right of the centre belong to the row, and sorting by X makes the
        // order of the names checkable.
        var row = Screen.TappableAreas.OfType<IconButton>().Where(button => button.X > 0).OrderBy(button => button.X).ToList();
        Assert.Equal(entries, string.Join(' ', row.Select(button => button.Name)));
        // Entries stand 1.7 apart, so the last of four lies at 6.8 and the last of two at 3.4.
        Assert.Equal(1.7 * row.Count, row[^1].X, precision: 3);
        Assert.Equal(culture == "de-DE", Screen.Tappable("AdConsent") != null);
        host.Escape();
        Assert.Null(popup.Result());
    });

    [Fact]
    public void TheMenuSwitchesSoundsAndLeavesALevelOnlyAfterAsking() => Fresh.Run(host =>
    {
        Wallet.Load();
        HeartSystem.Init(null);
        host.EnterLevel(LevelTool.AllLevels[3]);
        Assert.True(host.UntilAiming());
        // Plays one shot, so that the count of 1 at the end can show that the round survived the
        // menu.
        BestShot.Clicks(Playing.Ctrl).ForEach(host.Click);
        Assert.True(host.UntilAiming());
        host.Click("Menu");
        host.UntilPopup("MenuPopup");
        host.Click("Music");
        var clicks = 0;
        Audio.Played += clip => clicks += clip.Name == "common_button" ? 1 : 0;
        host.Run(0.1);
        host.Click("Effects");
        // Switching the effects off must silence that very click, hence 0; switching them on again
        // is already heard, hence 1.
        Assert.Equal((false, false, 0), (ZNSoundHelper.EnableBGM, ZNSoundHelper.EnableSFX, clicks));
        host.Click("Effects");
        Assert.Equal(1, clicks);

        host.Click("Leave");
        // "Leave" only asks. After "Stay" the player must be able to aim in the same round, with
        // its shot still counted.
        host.Click("Stay");
        Assert.True(host.UntilAiming());
        Assert.Equal(1, Playing.Ctrl.Round.ShotCount);
    });

    static void Press(HeadlessHost host, string way)
    {
        if (way == Back)
        {
            host.Escape();
        }
        else
        {
            host.Click(way);
        }
    }
}
