namespace Engine;

/// <summary>
/// Plays one clip at a time. Whether it is playing follows unscaled game time and not the device,
/// so the game behaves the same with speakers, without them and in a test.
/// </summary>
public sealed class AudioSource : Component
{
    const float LowestPitch = 0.1f, HighestPitch = 3;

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

    public void Play()
    {
        Stop();
        if (Clip is { Length: > 0 })
        {
            (sounding, position) = (Clip, 0);
            voice = Audio.Start(Clip, Volume, Pitch, Loop);
        }
    }

    public void Stop()
    {
        CatchUp();
        voice?.Stopped = true;
        (sounding, voice) = (null, null);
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
            (sounding, voice) = (null, null);
        }
    }
}
