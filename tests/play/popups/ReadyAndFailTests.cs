/*
 * Opens ReadyPopup and FailPopup directly on the data of a level and checks their words, their
 * frame and their answer. Each test starts the game to its first scene and prepares the level, the
 * video or the sign-in before it opens the popup. What both popups have in common, such as the
 * guide earned by a video, is tested by theories that take the popup's name; the best result, the
 * bundle and the sign-in are tested on ReadyPopup alone.
 */
using Zintra.Promotion;

namespace Tests;

public class ReadyAndFailTests
{
    /// <summary>
    /// The rows with two flags show which one wins: the wolf over the carrots, the babies over the
    /// wolf, and the hard frame over the boss frame. Without a flag the goal is the bubbles.
    /// </summary>
    [Theory]
    [InlineData("", "bubbles!", "collect all the bubbles.", "bg_popup_normal-out")]
    [InlineData("carrot", "carrots!", "collect all the carrots.", "bg_popup_normal-out")]
    [InlineData("wolf carrot", "Defeat the wolf", "defeat the wolf…", "bg_popup_boss-out")]
    [InlineData("baby wolf", "Save all the", "save all the baby quibs.", "bg_popup_boss-out")]
    [InlineData("wolf hard", "Defeat the wolf", "defeat the wolf…", "bg_popup_hard-out")]
    public void MissionAndSkinFollowTheLevel(string flags, string goal, string lost, string frame) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var level = LevelTool.AllLevels[4];
        level.isHardLevel = flags.Contains("hard");
        level.clearCondition = new()
        {
            isGetBaby = flags.Contains("baby"),
            isKillWolf = flags.Contains("wolf"),
            isGetCarrot = flags.Contains("carrot"),
        };
        HardLevel.SetOpened(level.levelNumber);
        foreach (var (name, sentence) in new[] { ("ReadyPopup", goal), ("FailPopup", lost) })
        {
            var popup = new OpenPopup(host, name, level);
            Assert.True(Screen.Shows("Level 5") && Screen.Shows(sentence));
            Assert.Equal(frame, Scene.currentPopup!.GetInChildren<Panel>()!.Frame.Image);
            Assert.Equal(level.isHardLevel, Screen.Shows("Hard level"));
            host.Escape();
            // Comparing the answer as text lets one check serve both popups, whatever the type of
            // their results.
            Assert.Equal("CLOSE", $"{popup.Result()}");
        }
    });

    [Fact]
    public void ReadyShowsTheBestResultAndPlaysOnlyOnceItStands() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var level = LevelTool.AllLevels[0];
        level.record.bestScore = 12345;
        level.record.starCount = 2;
        object? result = null;
        Scene.ShowPopup("ReadyPopup", level, answer => result = answer);
        host.Step(3);
        // After three steps the popup is still on its way in, so this Play must be ignored. If it
        // counted, the popup would be answered before the checks below.
        Scene.currentPopup!.Send("OnClickPlay");
        host.Run(1);
        Assert.Contains("12,345", Screen.Texts);
        Assert.Equal(2, Scene.currentPopup!.GetAll<Sprite>().Count(sprite => sprite.Image == "star"));
        host.Click("Play");
        host.Run(0.3);
        Assert.Equal(ReadyPopupHandler.Result.PLAY, result);
    });

    /// <summary>
    /// Level 8 is just too early and level 9 just late enough. The other two rows keep number 9 and
    /// take away either the video or the normal level list.
    /// </summary>
    [Theory]
    [InlineData("ReadyPopup", 8, "", false)]
    [InlineData("ReadyPopup", 9, "", true)]
    [InlineData("ReadyPopup", 9, "no video", false)]
    [InlineData("ReadyPopup", 9, "event", false)]
    [InlineData("FailPopup", 8, "", false)]
    [InlineData("FailPopup", 9, "", true)]
    public void TheGuideIsOfferedFromLevelNine(string name, int number, string obstacle, bool isOffered) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        ScriptedVideo.Use(obstacle == "no video" ? null : Video.Result.COMPLETE_SHOW);
        var levels = obstacle == "event" ? DataContainer<Data.Root>.Data.eventPacks[0].levels : LevelTool.AllLevels;
        _ = new OpenPopup(host, name, levels[number - 1]);
        Assert.Equal(isOffered, Screen.Shows("Super guide"));
    });

    [Theory]
    [InlineData("ReadyPopup")]
    [InlineData("FailPopup")]
    public void OnlyAWatchedVideoEarnsTheGuide(string name) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var popup = new OpenPopup(host, name, LevelTool.AllLevels[8]);
        // The video first cannot be reached and then is cancelled. Each failure has its own
        // explanation and leaves the popup open, so the third attempt can still earn the guide.
        foreach (var (isReachable, explanation) in new[] { (false, "AlertPopup"), (true, "RewardADFailPopup") })
        {
            ScriptedVideo.Use(Video.Result.USER_CANCELED, isReachable);
            host.Click("GuideVideo");
            host.AnswerPopup(explanation, null);
            Assert.True(popup.IsOpen);
        }

        ScriptedVideo.Use(Video.Result.COMPLETE_SHOW);
        host.Click("GuideVideo");
        Assert.Equal("GUIDE_FREEBOOSTER", $"{popup.Result()}");
    });

    [Fact]
    public void AHardLevelsBundleComesOnceAndNeverAfterThePopupHasGone() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var level = LevelTool.AllLevels.First(level => level.isHardLevel);
        var left = new OpenPopup(host, "ReadyPopup", level);
        // Play is missing as long as the bundle is still to come. Leaving now must also call the
        // bundle off, or it would open over nothing.
        Assert.Null(Screen.Tappable("Play"));
        host.Escape();
        left.Result();
        Assert.Empty(Scene.OpenPopups);

        var offered = new OpenPopup(host, "ReadyPopup", level);
        // This time the popup stays, so the bundle appears and is turned down.
        host.AnswerPopup("BundlePopup", null);
        host.Click("Close");
        offered.Result();

        // An hour later the same level offers Play at once, and the extra second below shows that
        // no bundle follows late.
        host.Clock.Advance(TimeSpan.FromHours(1));
        _ = new OpenPopup(host, "ReadyPopup", level);
        Assert.NotNull(Screen.Tappable("Play"));
        host.Run(1);
        Assert.Equal(["ReadyPopup"], Scene.OpenPopups);
    });

    [Fact]
    public void AfterTheSignInPopupThePlayerPicksTheLevelAgain() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        SocialLogin.IsAvailable = true;
        var popup = new OpenPopup(host, "ReadyPopup", LevelTool.AllLevels[0]);
        host.Click("Connect");
        host.AnswerPopup("FacebookDatasyncPopup", null);
        // The answer is CLOSE and not PLAY, so signing in never starts the level by itself.
        Assert.Equal(ReadyPopupHandler.Result.CLOSE, popup.Result());
    });
}
