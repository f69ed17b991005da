using NVorbis;

namespace Engine;

/// <summary>One pass over a clip's file, as 16-bit stereo.</summary>
sealed class ClipDecoder(AudioClip clip) : IDisposable
{
    const int BlockFrames = 2048;

    readonly VorbisReader reader = new(clip.File);
    float[]? block;

    // The decoder delivers a few samples beyond the end, which would make a loop stumble.
    long framesLeft = clip.Frames;

    /// <summary>Decodes its way forward, because the reader's own seek cannot be relied on to return.</summary>
    public void Skip(long frames)
    {
        Span<short> unheard = stackalloc short[BlockFrames * 2];
        while (frames > 0 && Read(unheard[..(2 * (int)Math.Min(frames, BlockFrames))]) is > 0 and var read)
        {
            frames -= read;
        }
    }

    /// <summary>Answers how many frames were filled; fewer than there was room for means the end.</summary>
    public int Read(Span<short> stereo)
    {
        var channels = reader.Channels;
        block ??= new float[BlockFrames * channels];
        var filled = 0;
        while (true)
        {
            var wanted = (int)Math.Min(framesLeft, Math.Min(BlockFrames, stereo.Length / 2 - filled));
            var frames = wanted == 0 ? 0 : reader.ReadSamples(block, 0, wanted * channels) / channels;
            if (frames == 0)
            {
                return filled;
            }

            for (var i = 0; i < frames; i++, filled++)
            {
                stereo[2 * filled] = (short)(block[i * channels] * short.MaxValue);
                stereo[2 * filled + 1] = (short)(block[i * channels + (channels > 1 ? 1 : 0)] * short.MaxValue);
            }

            framesLeft -= frames;
        }
    }

    public void Dispose() => reader.Dispose();
}
