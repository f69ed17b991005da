namespace Engine;

/// <summary>
/// Plays one clip at a time. Whether it is playing follows unscaled game time and not the device,
/// so the game behaves the same with speakers, without them and in a test.
/// </summary>
public sealed class AudioSource : Component
{
    const float LowestPitch = 0.1f, HighestPitch = 3;
    const float ShortestRest = 2;

    AudioClip? sounding;
    Voice? voice;
    double position;
    double positionAt;

    /// <summary>What the next <see cref="Play"/> starts.</summary>
    public AudioClip? Clip { get; set; }

    public float Volume
    {
        get;
        set
        {
            field = float.IsNaN(value) ? 0 : Math.Clamp(value, 0, 1);
            voice?.Volume = field;
        }
    } = 1;

    /// <summary>A factor of speed: 2 is an octave higher and half as long.</summary>
    public float Pitch
    {
        get;
        set
        {
            CatchUp();
            field = float.IsNaN(value) ? 1 : Math.Clamp(value, LowestPitch, HighestPitch);
            voice?.Pitch = field;
        }
    } = 1;

    public bool Loop
    {
        get;
        set
        {
            CatchUp();
            field = value;
            voice?.Feed.Loop = value;
        }
    }

    public bool IsPlaying
    {
        get
        {
            CatchUp();
            return sounding != null;
        }
    }

    /// <summary>Seconds into the clip; 0 while none plays.</summary>
    public double Position => IsPlaying ? position : 0;

    /// <param name="from">Seconds into a piece of music. An effect, or a piece that is all but over, starts anew.</param>
    public void Play(double from = 0)
    {
        Stop();
        if (Clip is { Length: > 0 })
        {
            sounding = Clip;
            position = Clip.IsMusic && from > 0 && from < Clip.Length - ShortestRest ? from : 0;
            voice = Audio.Start(Clip, Volume, Pitch, Loop, position);
        }
    }

    public void Stop()
    {
        CatchUp();
        voice?.Stopped = true;
        sounding = null;
        voice = null;
    }

    protected override void OnDisable() => Stop();

    void CatchUp()
    {
        position += (Time.UnscaledNow - positionAt) * Pitch;
        positionAt = Time.UnscaledNow;
        if (sounding == null || position < sounding.Length)
        {
            return;
        }

        if (Loop)
        {
            position %= sounding.Length;
        }
        else
        {
            // The voice is left to ring out: the device is a few milliseconds behind.
            sounding = null;
            voice = null;
        }
    }
}
