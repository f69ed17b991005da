/*
 * Checks ZNSoundHelper: players for overlapping effects, stored switches and volumes, the change
 * from one piece of music to the next, and vibration. The helper is static, so tests that use it
 * run inside Fresh.Run, and host.Run lets a number of seconds pass. Results are mostly read from
 * the scene through Running, which collects the sources that are playing. A change of music goes
 * through a fade-out, a silent pause and the start of the next piece, and several tests cut in at
 * chosen moments of it.
 */
namespace Tests;

public class SoundTests
{
    const string Map = "bg_maintheme", Play = "bg_play", Wolf = "bg_play_wolf";

    [Fact]
    public void OverlappingEffectsGetTheirOwnPlayersWhichAreReused() => Fresh.Run(host =>
    {
        ZNSoundHelper.VolumeSFX = 0.8f;
        ZNSoundHelper.VolumeMaster = 0.3f;
        ZNSoundHelper.Play("popup_in", 0.5f);
        ZNSoundHelper.Play("popup_in", 0.5f);
        ZNSoundHelper.PlayOnce("popup_in");
        // Each source gets 0.8 * 0.5 = 0.4; the master volume is applied to Audio as a whole and
        // not multiplied in here. PlayOnce adds no third player while the clip is already running.
        Assert.Equal([("popup_in_0", 0.4f), ("popup_in_1", 0.4f)], Running().Select(one => (one.Object.Name, one.Volume)));
        Assert.Equal(0.3f, Audio.Volume);

        host.Run(2);
        ZNSoundHelper.Play("popup_in");

        // After two seconds both players are idle, and the first is used again instead of a new
        // one being made.
        Assert.Equal("popup_in_0", Assert.Single(Running()).Object.Name);
    });

    [Fact]
    public void APlayBeyondAFixedNumberOfPlayersIsSkippedWithAWarning() => Fresh.Run(host =>
    {
        ZNSoundHelper.SetMaxChannelForClip("popup_in", 2);
        for (var i = 0; i < 3; i++)
        {
            ZNSoundHelper.Play("popup_in");
        }

        Assert.Equal(2, Running().Count);
        Assert.Single(host.Log, line => line.Text.Contains("ChannelCount(2) for clip[popup_in] exceeded"));
    });

    [Fact]
    public void SwitchesAndVolumesSurviveARestart()
    {
        using var folder = new TempFolder();
        // Only the folder carries these two settings into the next run, where the effect stays
        // silent and the music starts at 0.25.
        Fresh.Run(_ => (ZNSoundHelper.EnableSFX, ZNSoundHelper.VolumeBGM) = (false, 0.25f), folder.Path);
        Fresh.Run(_ =>
        {
            ZNSoundHelper.Play("popup_in");
            ZNSoundHelper.PlayBGM(Map);
            Assert.Equal([(Map, 0.25f)], Running().Select(one => (one.Clip!.Name, one.Volume)));
        }, folder.Path);
    }

    [Fact]
    public void AChangeOfMusicFadesOutPausesAndStartsTheNextPiece() => Fresh.Run(host =>
    {
        ZNSoundHelper.PlayBGM(Map);
        host.Run(100);
        ZNSoundHelper.PlayBGM(Play);

        host.Run(0.25);
        // A single source is running, partway down: the next piece does not start until the old
        // one has faded out.
        Assert.InRange(Assert.Single(Running()).Volume, 0.1f, 0.9f);
        host.Run(0.4);
        // At 0.65 seconds the old piece has ended and the new one has not begun; by 0.85 the new
        // one plays at full volume.
        Assert.Empty(Running());
        host.Run(0.2);
        Assert.Equal([(Play, 1f)], Running().Select(one => (one.Clip!.Name, one.Volume)));
    });

    /// <summary>
    /// Going by the timings of the test above, 0.2 falls into the fade-out, 0.7 close to the silent
    /// pause and 1.0 after the next piece has begun. Asking for the piece that is fading out must
    /// bring it back.
    /// </summary>
    [Theory]
    [InlineData(0.2, "switch off", "")]
    [InlineData(0.7, "switch off", "")]
    [InlineData(1.0, "switch off", "")]
    [InlineData(0.7, "stop all", "")]
    [InlineData(0.2, Wolf, Wolf)]
    [InlineData(0.7, Wolf, Wolf)]
    [InlineData(1.0, Wolf, Wolf)]
    [InlineData(0.2, Map, Map)]
    [InlineData(1.0, Play, Play)]
    public void CuttingIntoAChangeOfMusicLeavesNothingBehind(double after, string request, string left) => Fresh.Run(host =>
    {
        ZNSoundHelper.PlayBGM(Map);
        ZNSoundHelper.PlayBGM(Play);
        host.Run(after);

        Action cutIn = request switch
        {
            "switch off" => () => ZNSoundHelper.EnableBGM = false,
            "stop all" => ZNSoundHelper.StopAll,
            _ => () => ZNSoundHelper.PlayBGM(request),
        };
        cutIn();
        // Changing the effects volume in the middle must not touch the music, which has to end at
        // volume 1.
        ZNSoundHelper.VolumeSFX = 0.5f;
        host.Run(2);

        Assert.Equal(left, Running().Select(one => one.Clip!.Name).Join(','));
        Assert.All(Running(), one => Assert.Equal(1, one.Volume));
    });

    [Fact]
    public void MusicThatIsFadingToItsStopCanBeAskedForAgain() => Fresh.Run(host =>
    {
        ZNSoundHelper.PlayBGM(Map);
        ZNSoundHelper.EnableBGM = false;
        host.Run(0.1);
        // Switching music on again does not bring the fading piece back, and IsPlaying already
        // reports false for it. A new request is needed, and the old fade must not silence it
        // later.
        ZNSoundHelper.EnableBGM = true;

        Assert.False(ZNSoundHelper.IsPlaying(Map));
        ZNSoundHelper.PlayBGM(Map);
        host.Run(2);
        Assert.Equal(1, Assert.Single(Running()).Volume);
    });

    [Fact]
    public void AnUnknownNameIsReportedAndLeavesTheMusicAlone() => Fresh.Run(host =>
    {
        ZNSoundHelper.PlayBGM(Map);
        // The name has to be resolved before the current piece is faded out, or a wrong one would
        // end the music.
        ZNSoundHelper.PlayBGM("bg_nothing");
        host.Run(2);

        Assert.True(ZNSoundHelper.IsPlaying(Map));
        Assert.Contains(host.TakeErrors(), line => line.Contains("clip not found bg_nothing"));
    });

    [Theory]
    [InlineData(true, true, 1)]
    [InlineData(true, false, 0)]
    [InlineData(false, true, 0)]
    public void APhoneVibratesWhenItCanAndThePlayerWantsIt(bool can, bool wanted, int times) => Fresh.Run(_ =>
    {
        var phone = new Phone().System;
        phone.Answers["get_HasVibrator"] = can;
        ZNSoundHelper.EnableHaptic = wanted;

        ZNSoundHelper.Vibrate(40, Vibration.IOSVibrationType.LIGHT);

        // One row expects a single call with the 40 milliseconds; with a count of 0 the expected
        // list is empty, so no call may reach the phone.
        Assert.Equal(Enumerable.Repeat("40", times), phone.To("Vibrate"));
    });

    [Fact]
    public void TheSettingsNameOnlySoundsThatExist()
    {
        var named = System.Text.Json.Nodes.JsonNode.Parse(Resources.LoadText("ZNSoundSettings")!)!["ducksMusic"]!.AsArray();

        // Find gives null for a name without a clip, so a misspelt entry in the shipped settings
        // fails here.
        Assert.All(named, name => Assert.NotNull(AudioClip.Find((string)name!)));
    }

    /// <summary>
    /// Copies the matches into a list at once, so a result does not change as time goes on. A
    /// source that is still fading counts as playing.
    /// </summary>
    static List<AudioSource> Running() => [.. World.Root.GetAll<AudioSource>().Where(source => source.IsPlaying)];
}
