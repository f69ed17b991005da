using System.Collections.Concurrent;

namespace Engine;

/// <summary>Sums the voices into stereo frames. <see cref="Mix"/> runs on the device's thread and takes no lock.</summary>
sealed class Mixer
{
    public const int Rate = 44100;
    public const int MostEffects = 16;

    // Closer than this, two soundings of one clip only add up to a louder, hollow one.
    const double ClosestRepeat = 0.025;
    const float DuckedLevel = 0.5f, DuckSeconds = 0.08f, RecoverSeconds = 0.4f;

    // Below the knee nothing is touched; above it peaks bend towards full scale and never reach it.
    const float Knee = 0.8f, Headroom = 0.19f, ReleaseSeconds = 0.1f;
    const float Release = 1 - 1 / (ReleaseSeconds * Rate);

    // Falling silent and coming back take a moment, or they would click.
    const float HoldSeconds = 0.02f;

    public volatile float Volume = 1;
    public volatile bool IsHeld;
    public volatile bool IsMusicHeld;

    readonly ConcurrentQueue<Voice> arriving = [];
    readonly List<Voice> voices = [];
    float duck = 1;
    float presence = 1;
    float peak = Knee;

    public void Add(Voice voice) => arriving.Enqueue(voice);

    public void Mix(Span<Vector2> block)
    {
        while (arriving.TryDequeue(out var voice))
        {
            Admit(voice);
        }

        block.Clear();
        if (IsHeld && presence == 0)
        {
            return;
        }

        var ducking = false;
        for (var i = 0; i < voices.Count; i++)
        {
            var voice = voices[i];
            voice.MixInto(block, duck, isHeld: IsMusicHeld && voice.IsMusic);
            ducking |= voice.Clip.DucksMusic && voice.Volume > 0;
            if (voice.IsOver)
            {
                voice.Feed.Close();
                voices.RemoveAt(i--);
            }
        }

        var travel = (1 - DuckedLevel) * block.Length / Rate;
        duck = Math.Clamp(duck + travel / (ducking ? -DuckSeconds : RecoverSeconds), DuckedLevel, 1);
        Limit(block);
    }

    /// <summary>Lets go of every voice. The device must have stopped calling <see cref="Mix"/>.</summary>
    public void Close()
    {
        foreach (var voice in voices.Concat(arriving))
        {
            voice.Feed.Close();
        }

        voices.Clear();
        arriving.Clear();
    }

    void Admit(Voice voice)
    {
        Voice? oldest = null;
        var effects = 0;
        foreach (var other in voices)
        {
            if (voice.IsMusic || other.IsMusic || other.Stopped)
            {
                continue;
            }

            if (other.Clip == voice.Clip && other.Age < ClosestRepeat && !voice.Feed.Loop)
            {
                return;
            }

            oldest ??= other.Feed.Loop ? null : other;
            effects++;
        }

        if (effects >= MostEffects)
        {
            oldest?.Stopped = true;
        }

        voices.Add(voice);
    }

    void Limit(Span<Vector2> block)
    {
        var volume = Volume;
        var glide = (IsHeld ? -1 : 1) / (HoldSeconds * Rate);
        foreach (ref var frame in block)
        {
            presence = Math.Clamp(presence + glide, 0, 1);
            frame *= volume * presence;
            peak = Math.Max(Math.Max(Knee, peak * Release), Math.Max(Math.Abs(frame.X), Math.Abs(frame.Y)));
            if (peak > Knee)
            {
                frame *= (Knee + Headroom * MathF.Tanh((peak - Knee) / Headroom)) / peak;
            }
        }
    }
}
