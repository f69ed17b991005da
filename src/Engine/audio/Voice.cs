namespace Engine;

/// <summary>One sounding of a clip. The game sets the volatile fields; all else belongs to the mixer's thread.</summary>
sealed class Voice(AudioClip clip, bool loop, double from = 0)
{
    // The pops then lie some 6 dB over the music: clear of it, but not alone.
    const float MusicLevel = 0.75f;

    // A gain never jumps, or it would click. These are the seconds that it takes from nothing to full.
    const float Glide = 0.01f, MusicOnset = 0.25f, MidPieceOnset = 1;

    public volatile float Volume = 1;
    public volatile float Pitch = 1;
    public volatile bool Stopped;

    readonly double framesPerOutputFrame = (double)clip.Rate / Mixer.Rate;
    readonly float onset = from > 0 ? MidPieceOnset : MusicOnset;
    Vector2 before, after;
    double between = 2;
    float gain;

    public AudioClip Clip => clip;
    public Feed Feed { get; } = clip.IsMusic ? new MusicFeed(clip, loop, (long)(from * clip.Rate)) : new EffectFeed(clip, loop);
    public bool IsMusic => Feed is MusicFeed;

    /// <summary>Seconds of it that have been mixed.</summary>
    public double Age { get; private set; }

    public bool IsOver => Feed.HasEnded || (Stopped && (gain == 0 || Age == 0));

    /// <summary>Adds itself to the block; <paramref name="duck"/> lowers it if it is music. Held, it keeps its place.</summary>
    public void MixInto(Span<Vector2> block, float duck, bool isHeld = false)
    {
        if (isHeld && gain == 0)
        {
            return;
        }

        var goal = Stopped || isHeld ? 0 : Volume * (IsMusic ? MusicLevel * duck : 1);
        var fall = 1 / (Glide * Mixer.Rate);
        var rise = IsMusic && Age < onset ? MusicLevel / (onset * Mixer.Rate) : fall;
        if (Age == 0 && !IsMusic)
        {
            gain = goal;
        }

        var step = Pitch * framesPerOutputFrame;
        var mixed = 0;
        for (; mixed < block.Length && Advance(); mixed++)
        {
            gain = gain < goal ? Math.Min(goal, gain + rise) : Math.Max(goal, gain - fall);
            block[mixed] += Vector2.Lerp(before, after, (float)between) * gain;
            between += step;
        }

        Age += (double)mixed / Mixer.Rate;
    }

    bool Advance()
    {
        for (; between >= 1; between--)
        {
            if (!Feed.TryRead(out var frame))
            {
                return false;
            }

            (before, after) = (after, frame);
        }

        return true;
    }
}
