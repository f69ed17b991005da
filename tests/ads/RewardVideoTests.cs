/*
 * Plays reward videos from the offer to the answer and checks who gets paid, how often, and when a
 * video is refused. Each test runs in Fresh.Run with a host whose clock it moves itself, so five
 * seconds or a whole day pass in game time. Tests that need a failing source put a ScriptedVideo
 * into AdManager before they ask for a video. Outcomes are read from the callbacks, from stored
 * values such as REWARD_COUNT, and from what is on the screen.
 */
using System.Globalization;
using Zintra.Promotion;

namespace Tests;

public class RewardVideoTests
{
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void TheCardHoldsTheGameForFiveSecondsAndThenPaysOnce(bool closesByKey) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        var answers = new List<bool>();
        // The object moves by one unit in one second, so its X tells whether game time runs behind
        // the card.
        var behind = World.Add(new SceneObject());
        behind.MoveXTo(1, 1);
        RewardVideoAd.ShowVideo("store", answers.Add);
        host.Run(4.5);
        // This key press comes half a second too early and must do nothing: at 4.7 seconds there
        // is still no close button, no answer and no movement.
        host.Escape();
        host.Run(0.2);
        Assert.Null(Screen.Tappable(VideoCard.CloseName));
        Assert.Equal((0, 0f), (answers.Count, behind.X));

        // Whoever is called away finds it again.
        host.Run(120);
        // Two minutes go by without an answer, so the card does not close by itself and waits for
        // the key or the button.
        Assert.Empty(answers);
        if (closesByKey)
        {
            host.Escape();
        }
        else
        {
            host.Click(VideoCard.CloseName);
        }

        // Slightly more than the second the move needs, so X reaches 1 only if the game runs on
        // once the card is gone.
        host.Run(1.1);
        Assert.Equal([true], answers);
        Assert.Equal((1f, false, 1), (behind.X, ScreenLock.IsLock, Preferences.GetInt("REWARD_COUNT")));
        // Neither key press may get through to the scene under the card.
        Assert.Equal(0, Scene.currentScene!.Get<BareGame.EmptyScene>()!.Escapes);
    });

    [Theory]
    [InlineData(null, null)]
    [InlineData("LOAD_TIMEOUT", null)]
    [InlineData("USER_CANCELED", null)]
    [InlineData(null, "LoadFail")]
    [InlineData("LOAD_TIMEOUT", "LoadFail")]
    [InlineData("SHOW_FAILED", "ShowFail")]
    public void EveryFailureUnlocksAnswersOnceAndThenExplains(string? result, string? alertInPlay) => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        // Null makes a source that has no video loaded. With any other result, the source reports
        // that result after a second and then a false COMPLETE_SHOW.
        ScriptedVideo.Use(result == null ? null : Enum.Parse<Video.Result>(result));
        var answers = new List<(bool isWatched, bool isLocked, bool isExplained)>();
        Action<string, Action<bool>> show = alertInPlay == null ? RewardVideoAd.ShowVideo : RewardVideoAd.ShowVideoInPlay;
        // The lock and the popup are read at the moment of the answer, which pins the order:
        // unlock first, then answer, then explain.
        show("zone", isWatched => answers.Add((isWatched, ScreenLock.IsLock, Scene.currentPopup != null)));
        // Long enough for both reports of the source. A single answer of false shows that the late
        // COMPLETE_SHOW pays nothing.
        host.Run(2);
        Assert.Equal([(false, false, false)], answers);
        Assert.True(Screen.Shows(alertInPlay == null ? "15 minutes" : AlertPopupInfoList.Instance[alertInPlay]!.title));

        host.Click("Close");
        host.Run(0.5);
        // Outside play a failure is made up for with 15 minutes of infinite hearts. In play there
        // is only the alert, so nothing remains to count.
        Assert.Equal(alertInPlay == null ? 15 : 0, Math.Round(HeartSystem.GetRemainInfiniteTime.TotalMinutes));
        Assert.Equal(0, Preferences.GetInt("REWARD_COUNT"));
    });

    [Fact]
    public void TheCapHoldsForADayInAnyCultureAndIsNotUndoneByTheClock() => Fresh.Run(host =>
    {
        // The Thai culture counts years by the Buddhist calendar, 543 ahead, so a date written in
        // one calendar and read in another would be centuries off.
        CultureInfo.CurrentCulture = new("th-TH");
        Preferences.SetInt("FIRB_REMOTE_CONFIG_reward_cap", 1);
        Ads.Start();
        RewardVideoAd.Init();
        Assert.True(RewardVideoAd.IsPossibleToShowVideo());
        RewardVideoAd.SetRewardCount();
        Assert.False(RewardVideoAd.IsPossibleToShowVideo());

        // Turning the clock back must not free a used-up cap of 1.
        host.Clock.Now -= TimeSpan.FromDays(3);
        Assert.False(RewardVideoAd.IsPossibleToShowVideo());
        // An unreadable date does not lift the cap either. One day later it is free again, though
        // the clock is still two days short of the time of the video, so the day runs from when
        // the damage was met.
        Preferences.SetString("REWARD_DATE", "soon");
        RewardVideoAd.Init();
        Assert.False(RewardVideoAd.IsPossibleToShowVideo());

        host.Clock.Now += TimeSpan.FromDays(1);
        Assert.True(RewardVideoAd.IsPossibleToShowVideo());
        Assert.Equal(0, Preferences.GetInt("REWARD_COUNT"));
    });

    // p: a play begins and runs out of moves, n: the same on the next level, v: a video, c: coins, w: six minutes pass,
    // d: the time of the last video is damaged, f: it lies in the future.
    [Theory]
    [InlineData(18, "p", "BeforeUnlockLevel")]
    [InlineData(19, "pv", "CanShow")]
    [InlineData(19, "pvv", "ContinuedWithVideo")]
    [InlineData(19, "pvvp", "LastContinuedIn5Minute")]
    [InlineData(19, "pvvwp", "CanShow")]
    [InlineData(19, "pvvdp", "CanShow")]
    [InlineData(19, "pvvfp", "CanShow")]
    [InlineData(19, "pcp", "ContinuedWithCoin")]
    [InlineData(19, "pcn", "CanShow")]
    [InlineData(19, "ppppp", "PassThisTry")]
    [InlineData(19, "ppppn", "CanShow")]
    public void TheContinueVideoIsRationed(int firstLevel, string story, string status) => Fresh.Run(host =>
    {
        Ads.Start();
        var level = firstLevel;
        foreach (var step in story)
        {
            switch (step)
            {
                case 'p' or 'n':
                    // The level goes up before the call for 'n', so the guide sees a new level,
                    // while 'p' reports another try at the same one.
                    ContinueVideoGuide.OnLevelStartWithoutContinue(step == 'n' ? ++level : level);
                    ContinueVideoGuide.OnEnterContinuePopup();
                    break;
                case 'v':
                    ContinueVideoGuide.OnContinueWithVideo();
                    // The answer enters the continue popup again, as if the moves had run out once
                    // more. It comes only when the card is closed by the click below.
                    RewardVideoAd.ShowVideoInPlay("zone", _ => ContinueVideoGuide.OnEnterContinuePopup());
                    host.Click(VideoCard.CloseName);
                    break;
                case 'c':
                    ContinueVideoGuide.OnContinueWithCoin();
                    break;
                case 'd' or 'f':
                    Preferences.SetString(ContinueVideoGuide.LastTimeShownVideoKey, step == 'd' ? "soon" : "2031-01-01 00:00:00");
                    break;
                default:
                    // Six minutes are just over the five that LastContinuedIn5Minute waits for, so
                    // "pvvp" is refused and "pvvwp" is not.
                    host.Clock.Advance(TimeSpan.FromMinutes(6));
                    break;
            }
        }

        // A play allows two videos: after "pv" another can be shown, after "pvv" it is
        // ContinuedWithVideo. Paying with coins blocks the same level, but not the next.
        Assert.Equal(status, ContinueVideoGuide.CanShowVideo().ToString());
    });

    [Fact]
    public void RepeatedFailuresInPlayAreMadeUpForOnceADay() => Fresh.Run(host =>
    {
        BareGame.StartToFirstScene(host);
        ScriptedVideo.Use(Video.Result.SHOW_FAILED);
        VideoShowFailHandleGuide.RecordVideoShowResult(Video.Result.SHOW_FAILED, "zone");
        // A cancelled video after one failure is not enough to make a reward due.
        VideoShowFailHandleGuide.RecordVideoShowResult(Video.Result.USER_CANCELED, "zone");
        Assert.False(VideoShowFailHandleGuide.IsRewardNeed());
        VideoShowFailHandleGuide.RecordVideoShowResult(Video.Result.LOAD_TIMEOUT, "zone");

        RewardVideoAd.ShowVideoInPlay("zone", _ => { });
        // One more failed show, after the recorded time-out, brings up the popup with the
        // compensation.
        host.Until(() => Scene.IsPopupOpen("RewardADFailPopup"));
        Assert.False(VideoShowFailHandleGuide.IsRewardNeed());
        // The need is gone once the popup has opened, and returns a day later without any new
        // failure.
        host.Clock.Advance(TimeSpan.FromDays(1));
        Assert.True(VideoShowFailHandleGuide.IsRewardNeed());
    });
}
