/*
 * Plays from the clip's sample array, starting a pool task to decode it if absent; until the array
 * appears, TryRead answers false without the feed having ended.
 */
namespace Engine;

/// <summary>Reads a clip that is decoded whole.</summary>
sealed class EffectFeed : Feed
{
    readonly AudioClip clip;
    short[]? samples;
    int next;

    public EffectFeed(AudioClip clip, bool loop) : base(loop)
    {
        this.clip = clip;
        if (clip.Samples == null)
        {
            Task.Run(clip.Decode);
        }
    }

    /// <summary>
    /// False while samples is null. An empty clip ends even when looping, since it has no frame to
    /// wrap to.
    /// </summary>
    public override bool HasEnded => next == samples?.Length && (!Loop || next == 0);

    public override bool TryRead(out Vector2 frame)
    {
        samples ??= clip.Samples;
        if (samples == null || HasEnded)
        {
            frame = default;
            return false;
        }

        if (next == samples.Length)
        {
            next = 0;
        }

        frame = new Vector2(samples[next], samples[next + 1]) * ToUnit;
        next += 2;
        return true;
    }
}
