/*
 * Tests Mixer and MusicFeed against what the NVorbis decoder reads from the same files. Recording
 * supplies the expected frames, Clip a separate clip to play, and Mix the mixer's output in whole
 * blocks. AssertAlike compares the two frame by frame, while Peak serves where only loudness or
 * silence matters. xUnit creates the class anew for each test case, so no voice in the mixer field
 * outlives its test.
 */
namespace Tests;

public class MixerTests
{
    /// <summary>
    /// In frames. LevelAfter relies on Mix(0.01) yielding exactly one such block.
    /// </summary>
    const int Block = 441;

    readonly Mixer mixer = new();

    [Theory]
    [InlineData(1f, 1f)]
    [InlineData(0.5f, 0.4f)]
    public void AnEffectComesOutAsItWasRecordedFromTheFirstSample(float volume, float master)
    {
        var recorded = Recording("common_button");
        mixer.Volume = master;
        mixer.Add(new Voice(Clip("common_button"), loop: false) { Volume = volume });

        var heard = Mix(1);

        // Without this, a silent recording would match a mixer that plays nothing.
        Assert.True(Peak(recorded) > 0.1);
        AssertAlike(recorded[..^1].Select(frame => frame * volume * master), heard);
        Assert.Equal(0, Peak(heard[recorded.Length..]));
    }

    [Fact]
    public void DoublePitchPlaysEverySecondSample()
    {
        mixer.Add(new Voice(Clip("common_button"), loop: false) { Pitch = 2 });

        // At pitch 2 the frames 0, 2, 4 and so on are expected.
        AssertAlike(Recording("common_button")[..^2].Where((_, i) => i % 2 == 0), Mix(1));
    }

    [Fact]
    public void APileOfLoudEffectsIsBentBelowFullScaleAndNotCutOff()
    {
        for (var i = 0; i < 8; i++)
        {
            // Each voice gets a clip of its own; eight voices on one shared clip, started
            // together, would sound as one.
            mixer.Add(new Voice(Clip("fire_blast"), loop: false));
        }

        var heard = Mix(1);

        // Proves that the plain sum could pass full scale, so that the limit is really put to
        // work.
        Assert.True(8 * Peak(Recording("fire_blast")) > 2);
        Assert.InRange(Peak(heard), 0.9f, 0.995f);
        // Cutting off would pin many frames at the top; no more than 200 may come near it.
        Assert.InRange(heard.Count(frame => Math.Abs(frame.X) > 0.985f), 0, 200);
    }

    [Fact]
    public void OneClipStartedTwiceAtOnceSoundsOnce()
    {
        var clip = Clip("common_button");
        mixer.Add(new Voice(clip, loop: false));
        mixer.Add(new Voice(clip, loop: false));

        AssertAlike(Recording("common_button")[..^1], Mix(1));
    }

    [Fact]
    public void TheOldestEffectGivesWayWhenTooManySound()
    {
        // One voice more than the mixer allows, so exactly one, the first added, has to stop.
        var voices = Enumerable.Range(0, Mixer.MostEffects + 1).Select(_ => new Voice(Clip("aim_tick"), loop: false)).ToList();
        voices.ForEach(mixer.Add);

        Mix(0.01);

        Assert.Equal([voices[0]], voices.Where(voice => voice.Stopped));
    }

    [Fact]
    public void StoppingGlidesToSilence()
    {
        var voice = new Voice(Clip("wolf_howl"), loop: true);
        mixer.Add(voice);
        Mix(0.4);

        voice.Stopped = true;

        // The first 50 frames after the stop must still be audible, since a sudden cut would
        // click. Silence is due from the tenth frame of the next call.
        Assert.True(Peak(Mix(0.01)[..50]) > 0.01);
        Assert.Equal(0, Peak(Mix(0.1)[10..]));
    }

    [Fact]
    public void AHeldMixerIsSilentAndGoesOnFromTheSamePlace()
    {
        var voice = new Voice(Clip("wolf_howl"), loop: false);
        mixer.Add(voice);
        Mix(0.4);

        mixer.IsHeld = true;
        // The hold may fade too: silence is demanded only from frame 2 × 441 + 1 = 883 on.
        Assert.Equal(0, Peak(Mix(5)[(2 * Block + 1)..]));
        mixer.IsHeld = false;
        Mix(0.03);

        // 0.4 + 0.03 seconds were mixed while running, and the fade into the hold may add 0.01 to
        // 0.04. The 5 seconds held must not count.
        Assert.InRange(voice.Age, 0.44, 0.47);
        AssertAlike(Recording("wolf_howl").Skip((int)Math.Round(voice.Age * Mixer.Rate)).Take(Block), Mix(0.01));
    }

    [Fact]
    public void MusicLeavesRoomForEffectsAndMoreForAFanfare()
    {
        var music = new Voice(Clip("bg_play_wolf"), loop: true);
        var fanfare = Clip("play_ready");
        // Longer than the default 10 seconds, because LevelAfter looks up the music's age in this
        // recording.
        var recorded = Recording("bg_play_wolf", seconds: 15);
        fanfare.DucksMusic = true;
        mixer.Add(music);

        Assert.Equal(0.75, LevelAfter(0.5), 0.01);
        // Nearly mute, so that the fanfare lowers the music without adding to the measured peak.
        mixer.Add(new Voice(fanfare, loop: false) { Volume = 1e-5f });
        Assert.Equal(0.375, LevelAfter(0.2), 0.01);
        Assert.Equal(0.75, LevelAfter(fanfare.Length + 0.5), 0.01);
        mixer.Close();

        // Blocks for which the decoder was late are silent and do not count.
        double LevelAfter(double seconds)
        {
            for (var end = music.Age + seconds; ; Thread.Sleep(1))
            {
                var from = (int)Math.Round(music.Age * Mixer.Rate);
                var heard = Mix(0.01);
                // Counts a block only if the music advanced by its full length; otherwise the
                // recorded stretch would not match what was heard.
                if (music.Age > end && Math.Round(music.Age * Mixer.Rate) == from + Block)
                {
                    return Peak(heard) / Peak(recorded[from..(from + Block)]);
                }
            }
        }
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(54321)]
    public void AStreamedLoopJoinsOnTheExactSampleWhereverItBegan(int firstFrame)
    {
        // The whole clip must fit into Recording's 10 seconds, or the joint would be sought at the
        // wrong frame.
        var recorded = Recording("daily_wheel");
        var feed = new MusicFeed(Clip("daily_wheel"), loop: true, firstFrame);
        List<Vector2> heard = [];
        while (heard.Count < 3 * recorded.Length && !feed.HasEnded)
        {
            // A false result only means that no frame was ready, so the loop asks again until it
            // has enough or the feed ends.
            if (feed.TryRead(out var frame))
            {
                heard.Add(frame);
            }
        }

        feed.Close();
        // The rest of the first round, then two full ones. With 100 frames and a start at 1, that
        // is 299 expected of 300 heard.
        AssertAlike([.. recorded[firstFrame..], .. recorded, .. recorded], [.. heard]);
    }

    [Fact]
    public void EveryShippedSoundHasTheLengthThatItsDecoderFinds()
    {
        Assert.All(AudioClip.All, clip =>
        {
            using var reader = new NVorbis.VorbisReader(clip.File);
            Assert.Equal((reader.SampleRate, reader.TotalSamples), (clip.Rate, clip.Frames));
            Assert.Equal(clip.Name.StartsWith("bg_"), clip.IsMusic);
        });
    }

    static AudioClip Clip(string name)
    {
        // A new clip on the same file, so that decoding it or setting DucksMusic leaves the one
        // from Find untouched.
        var clip = new AudioClip(AudioClip.Find(name)!.File);
        if (!clip.IsMusic)
        {
            clip.Decode();
        }

        return clip;
    }

    static Vector2[] Recording(string name, int seconds = 10)
    {
        using var reader = new NVorbis.VorbisReader(AudioClip.Find(name)!.File);
        // Two floats to a frame, left and right. A clip shorter than the limit keeps its own
        // length.
        var samples = new float[Math.Min(reader.TotalSamples, seconds * Mixer.Rate) * 2];
        reader.ReadSamples(samples, 0, samples.Length);
        return [.. samples.Chunk(2).Select(pair => new Vector2(pair))];
    }

    static float Peak(Vector2[] frames) => frames.Max(frame => Math.Max(Math.Abs(frame.X), Math.Abs(frame.Y)));

    /// <summary>
    /// Frames heard beyond the expected ones are ignored, but too few of them make the index throw.
    /// </summary>
    static void AssertAlike(IEnumerable<Vector2> expected, Vector2[] heard) =>
        Assert.InRange(expected.Select((frame, i) => Vector2.Distance(frame, heard[i])).Max(), 0, 1e-4);

    Vector2[] Mix(double seconds)
    {
        // Rounded to whole blocks, so the time mixed can differ slightly from the time asked for.
        var heard = new Vector2[(int)Math.Round(seconds * Mixer.Rate / Block) * Block];
        for (var at = 0; at < heard.Length; at += Block)
        {
            mixer.Mix(heard.AsSpan(at, Block));
        }

        return heard;
    }
}
