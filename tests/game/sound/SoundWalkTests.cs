/*
 * Plays the real game in a headless host and checks what is heard. Music looks for the one music
 * source that is playing now, while Listen records each clip from the moment it is called, with
 * its time. The tests steer through scenes, popups and whole levels, and compare the music, the
 * order of the clips or the gaps between them. Where a recording starts, or is cleared, decides
 * which sounds count.
 */
namespace Tests;

/// <summary>Listens to the real game.</summary>
public class SoundWalkTests
{
    const string Map = "bg_maintheme", Play = "bg_play", Wolf = "bg_play_wolf";

    /// <summary>
    /// Null in silence. SingleOrDefault throws when two pieces of music play at once, so reading
    /// this also checks that they never overlap at that moment.
    /// </summary>
    static AudioSource? Music =>
        World.Root.GetAll<AudioSource>().SingleOrDefault(source => source is { IsPlaying: true, Clip.IsMusic: true });

    [Fact]
    public void EachSceneHasItsMusicWhichStartsFromItsBeginning() => Fresh.Run(host =>
    {
        host.StartAt(nextLevel: 7);
        host.Run(20);
        AssertMusic(Map);

        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(LevelTool.AllLevels[5].Rebuild("r r", moves: 3)));
        // The map's music must fade rather than break off, so it is caught still playing at less
        // than half its volume.
        host.Until(() => Music is { Clip.Name: Map, Volume: < 0.5f }, seconds: 1);
        AssertMusic(Play);
        host.PlayLevel();
        host.UntilPopup("ClearPopup");
        AssertMusic(Map);

        LevelTool.AllLevels[5].Rebuild("g b y", moves: 1);
        host.Click("Replay");
        AssertMusic(Play);
        host.ShootAt(10, 0);
        host.AnswerPopup("ContinuePopup", ContinuePopupHandler.RESULT.STOP);
        AssertMusic(Map);
        // The popup already plays the map's music. Going on to the map must continue it, so the
        // position may not fall back to the start.
        var heard = Music!.Position;

        host.Click("Close");
        AssertMusic(Map);
        Assert.True(Music.Position > heard, "The map goes on with what its player already hears.");
        // A video in between must give the music back at full volume.
        RewardVideoAd.ShowVideo("store", _ => { });
        host.Click(VideoCard.CloseName);
        AssertMusic(Map);

        var wolfLevel = LevelTool.AllLevels.First(level => level.clearCondition.isKillWolf);
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(wolfLevel));
        AssertMusic(Wolf);

        void AssertMusic(string name)
        {
            // Two seconds let a fade finish, after which the volume must be exactly 1. Silence
            // fails too, as both values are then null.
            host.Run(2);
            Assert.Equal((name, 1), (Music?.Clip!.Name, Music?.Volume));
        }
    });

    [Theory]
    [InlineData("Music", false)]
    [InlineData("Effects", true)]
    public void ASwitchSilencesItsKindThroughAWholeLevel(string button, bool isMusicLeft) => Fresh.Run(host =>
    {
        host.StartAt(nextLevel: 7);
        host.Click("Settings");
        host.Click(button);
        // Recording starts after the switch is pressed, so the click on the button itself is not
        // counted.
        var heard = Listen();

        host.EnterLevel(LevelTool.AllLevels[5].Rebuild("r r", moves: 3));
        host.PlayLevel();
        host.AnswerPopup("ClearPopup", ClearType.Close);
        host.Run(3);

        // Distinct leaves one value only if a single kind was heard. An empty recording fails as
        // well, so the other kind is shown to be still working.
        Assert.Equal([isMusicLeft], heard.Select(one => one.Clip.IsMusic).Distinct());
        Assert.Equal(isMusicLeft, Music != null);
    });

    [Fact]
    public void EveryTapIsAnsweredAtOnceAndByOneClick() => Fresh.Run(host =>
    {
        host.StartAt(nextLevel: 33);
        Wallet.Gain(ItemId.Fire, 1);
        HeartSystem.CurrentCount = 1;
        var heard = Listen();
        Tap("Lives", "common_button popup_in");
        Tap("Video", "common_button popup_in");
        Tap("Collect", "common_button popup_out quib_happy");
        Tap("Coins", "common_button popup_in");
        Tap("More offers", "common_button");
        Tap("Close", "common_button popup_out");
        var level = LevelTool.AllLevels[32].Rebuild("g b y", moves: 9);
        // Lists every booster, so that the buttons for Fire and Lightning are both there. One Fire
        // is owned: its first tap loads it and its second swaps it. Lightning was not gained, so
        // its tap opens a popup to buy it.
        level.boardCondition.item = [.. Booster.All.Select(booster => (int)booster.Item)];
        host.EnterLevel(level);
        host.UntilAiming();
        Tap(ItemId.Fire, "booster_load");
        Tap(ItemId.Fire, "bubble_swap");
        Tap(ItemId.Lightning, "common_button popup_in");
        Tap("BuyItem", "common_button common_getcoin");

        // Waits until the button can be tapped, then forgets earlier sounds, so what is compared
        // belongs to this click. The names must match in number and order, which rules out a
        // doubled click sound.
        void Tap(string button, string sounds)
        {
            host.Until(() => Screen.Tappable(button) != null, what: button);
            heard.Clear();
            host.Click(button);
            Assert.Equal($"{button}: {sounds}", $"{button}: {heard.Select(one => one.Clip.Name).Join(' ')}");
        }
    });

    [Fact]
    public void AHugeMatchClimbsTheWholeScaleWithoutBuzzing() => Fresh.Run(host =>
    {
        const string Row = "r r r r r r r r r r";
        host.StartAt(nextLevel: 7);
        host.EnterLevel(LevelTool.AllLevels[5].Rebuild($"{Row} / {Row} / {Row} / {Row}", moves: 3));
        var heard = Listen();

        host.PlayLevel();

        var pops = heard.FindAll(one => one.Clip.Name.StartsWith("bubble_pop_"));
        // The last two characters of the name are the note. Distinct keeps the order of first
        // appearance, so the notes must enter as 1, 2, 3 up to 12, while repeats do not matter.
        Assert.Equal(Enumerable.Range(1, 12), pops.Select(one => int.Parse(one.Clip.Name[^2..])).Distinct());
        // Each pop is paired with the next one. A gap under 0.045 seconds would run together, and
        // one over 0.1 would break the scale.
        Assert.All(pops.Zip(pops.Skip(1)), pair => Assert.InRange(pair.Second.At - pair.First.At, 0.045, 0.1));
    });

    /// <summary>
    /// The list goes on filling after it is returned, so a caller can start it early and read or
    /// clear it later.
    /// </summary>
    static List<(double At, AudioClip Clip)> Listen()
    {
        List<(double, AudioClip)> heard = [];
        Audio.Played += clip => heard.Add((Time.UnscaledNow, clip));
        return heard;
    }
}
