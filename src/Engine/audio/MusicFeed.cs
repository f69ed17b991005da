/*
 * A background thread decodes the clip into the ring while TryRead takes frames out. Each side
 * advances its own counter, written or read, and looks at the other's to learn what is ready or
 * free. Close asks the thread to leave; the feed has ended once the thread is finished and the
 * ring is drained.
 */
namespace Engine;

/// <summary>Streams a long clip through a ring that a thread of its own keeps full, so a busy game cannot starve it.</summary>
sealed class MusicFeed : Feed
{
    const int RingFrames = 1 << 16, ChunkFrames = 1 << 12, RestMilliseconds = 40;

    readonly short[] ring = new short[RingFrames * 2];
    long written, read;
    volatile bool finished, closed;

    public MusicFeed(AudioClip clip, bool loop, long firstFrame = 0) : base(loop) =>
        new Thread(() => Stream(clip, firstFrame)) { IsBackground = true, Name = "Music" }.Start();

    public override bool HasEnded => finished && Ready == 0;

    /// <summary>How many frames are decoded and not yet read.</summary>
    public long Ready => Volatile.Read(ref written) - read;

    public override bool TryRead(out Vector2 frame)
    {
        if (read == Volatile.Read(ref written))
        {
            frame = default;
            return false;
        }

        var at = read % RingFrames * 2;
        frame = new Vector2(ring[at], ring[at + 1]) * ToUnit;
        // Advanced after the samples are copied, since this frees their slot for the decoding
        // thread.
        Volatile.Write(ref read, read + 1);
        return true;
    }

    public override void Close() => closed = true;

    void Stream(AudioClip clip, long firstFrame)
    {
        try
        {
            while (StreamOnce(clip, firstFrame) && Loop)
            {
                firstFrame = 0;
            }
        }
        catch (Exception error)
        {
            clip.ReportUnreadable(error);
        }

        finished = true;
    }

    /// <summary>False when there is no point in another pass.</summary>
    bool StreamOnce(AudioClip clip, long firstFrame)
    {
        using var decoder = new ClipDecoder(clip);
        decoder.Skip(firstFrame);
        var start = written;
        while (!closed)
        {
            // Waits for room for a whole chunk, so unread frames are not overwritten: with more
            // than 61440 ready it rests.
            if (written - Volatile.Read(ref read) > RingFrames - ChunkFrames)
            {
                Thread.Sleep(RestMilliseconds);
                continue;
            }

            var at = (int)(written % RingFrames);
            // Cut at the ring's end: from slot 65000 at most 536 frames are read, and the next go
            // to slot 0.
            var frames = decoder.Read(ring.AsSpan(at * 2, Math.Min(ChunkFrames, RingFrames - at) * 2));
            if (frames == 0)
            {
                // A pass that gave no frames answers false, or a looping clip without any would
                // spin forever.
                return written > start;
            }

            Volatile.Write(ref written, written + frames);
        }

        return false;
    }
}
