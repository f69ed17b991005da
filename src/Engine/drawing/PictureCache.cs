using System.Collections.Concurrent;
using System.Diagnostics;
using System.Runtime.InteropServices;
using SkiaSharp;

namespace Engine;

/// <summary>
/// Art as pixels, at the window's density times a power of two. A sprite that is shown much larger or smaller than before
/// is drawn from the size at hand until the better one has been made on another core.
/// </summary>
sealed class PictureCache(Atlas atlas, float pixelsPerUnit, bool mayWait) : IDisposable
{
    const int SmallestLevel = -2;
    const int LargestLevel = 2;
    const int LargestSide = 4096;
    const double UploadSecondsPerFrame = 0.003;

    static readonly SKPaint Greying = new()
    {
        ColorFilter =
            SKColorFilter.CreateColorMatrix([.3f, .59f, .11f, 0, 0, .3f, .59f, .11f, 0, 0, .3f, .59f, .11f, 0, 0, 0, 0, 0, 1, 0]),
    };

    readonly Dictionary<Key, Patch> patches = [];
    readonly HashSet<Key> ordered = [];

    // Whoever needs a picture first makes it; whoever comes second waits for it.
    readonly ConcurrentDictionary<Key, Lazy<(SKImage? Image, SKRect Covers)>> orders = [];
    readonly ConcurrentQueue<Key> finished = [];
    volatile bool isDisposed;

    /// <summary>Made for a window that shows only the middle of a panorama.</summary>
    public bool IsUpright { get; } = IsViewUpright;

    public bool FitsView => pixelsPerUnit == View.PixelsPerUnit && IsUpright == IsViewUpright;

    /// <summary>Everything that was asked for ahead of its use; a cache for a new window size starts with the same.</summary>
    public HashSet<Art> Preloaded { get; } = [];

    static bool IsViewUpright => View.Window.Width <= Art.MiddleWidth;

    /// <summary>The patch covers a part of the unit square, y down.</summary>
    public Patch Get(Art art, float shownPixelsPerUnit, bool grey)
    {
        // Enlarging by up to 15 % goes unnoticed, and keeps a pulsing button on its one picture.
        var level =
            Math.Clamp((int)MathF.Ceiling(MathF.Log2(shownPixelsPerUnit / pixelsPerUnit) - 0.2f), SmallestLevel, LargestLevel);
        while (level > 0 && !mayWait && PixelsOf(art, level) > View.PixelWidth * View.PixelHeight)
        {
            // So much would stall the frame that takes it in, and what is enlarged that far is glow or background.
            level--;
        }

        var key = new Key(art, level, grey);
        if (patches.TryGetValue(key, out var patch))
        {
            return patch;
        }

        for (var other = LargestLevel; other >= SmallestLevel && !mayWait; other--)
        {
            if (patches.TryGetValue(key with { Level = other }, out patch))
            {
                Order(key);
                return patch;
            }
        }

        var (image, covers) = orders.TryRemove(key, out var order) ? order.Value : Render(key);
        return Store(key, image, covers);
    }

    /// <summary>Has another core make a picture that is about to be drawn.</summary>
    public void Expect(Art art) => Order(PlainKey(art));

    public async Task Preload(List<Art> wanted, Action<float>? progress)
    {
        Preloaded.UnionWith(wanted);
        var keys = wanted.ConvertAll(PlainKey);
        var missing = keys.Where(key => !patches.ContainsKey(key) && IsNew(key)).ToList();
        var cores = new ParallelOptions { MaxDegreeOfParallelism = Math.Max(1, Environment.ProcessorCount / 2) };

        // One by one, so that they come onto the pages in the order given.
        var turns = Partitioner.Create(missing, EnumerablePartitionerOptions.NoBuffering);
        Task.Run(() => Parallel.ForEach(turns, cores, Make)).Forget();

        // After a resize another cache takes over, and nothing more arrives in this one.
        while (keys.Count > 0 && !isDisposed)
        {
            await Frame.Next();
            keys.RemoveAll(patches.ContainsKey);
            progress?.Invoke(1 - (float)keys.Count / wanted.Count);
        }

        progress?.Invoke(1);
    }

    public void TakeFinished()
    {
        var start = Stopwatch.GetTimestamp();
        while (Stopwatch.GetElapsedTime(start).TotalSeconds < UploadSecondsPerFrame && finished.TryDequeue(out var key))
        {
            if (!orders.TryRemove(key, out var order))
            {
                continue;
            }

            var (image, covers) = order.Value;
            if (patches.ContainsKey(key))
            {
                image?.Dispose();
            }
            else
            {
                Store(key, image, covers);
            }
        }
    }

    /// <summary>Calls off what is on order. The collector does not see pixels, and would leave them lying for long.</summary>
    public void Dispose()
    {
        isDisposed = true;
        foreach (var (key, order) in orders)
        {
            // One that is being made is left to its maker, who comes by here afterwards.
            if (order.IsValueCreated && orders.TryRemove(key, out _))
            {
                order.Value.Image?.Dispose();
            }
        }
    }

    Key PlainKey(Art art) => new(IsUpright ? art.Middle ?? art : art, 0, false);

    float PixelsOf(Art art, int level) => MathF.ScaleB(art.Size.X * art.Size.Y * pixelsPerUnit * pixelsPerUnit, 2 * level);

    void Order(Key key)
    {
        if (IsNew(key))
        {
            ThreadPool.QueueUserWorkItem(Make, key, preferLocal: false);
        }
    }

    bool IsNew(Key key)
    {
        if (!ordered.Add(key))
        {
            return false;
        }

        orders[key] = new(() => Render(key));
        return true;
    }

    void Make(Key key)
    {
        if (isDisposed || !orders.TryGetValue(key, out var order))
        {
            return;
        }

        _ = order.Value;
        finished.Enqueue(key);
        if (isDisposed)
        {
            Dispose();
        }
    }

    Patch Store(Key key, SKImage? image, SKRect covers) => patches[key] = image == null ? default : atlas.Add(image, covers);

    (SKImage?, SKRect) Render(Key key)
    {
        try
        {
            return Render(key.Art.Picture, key);
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, key.Art.Name);
            return default;
        }
    }

    (SKImage?, SKRect) Render(SKPicture picture, Key key)
    {
        var size = key.Art.Size;
        var density = Math.Min(MathF.ScaleB(pixelsPerUnit, key.Level), LargestSide / Math.Max(size.X, size.Y));
        int width = Math.Max(1, (int)MathF.Round(size.X * density)), height = Math.Max(1, (int)MathF.Round(size.Y * density));
        using var surface = Surfaces.Create(null, width, height);
        surface.Canvas.Scale(width / (size.X * Art.PixelsPerUnit), height / (size.Y * Art.PixelsPerUnit));
        surface.Canvas.DrawPicture(picture, key.Grey ? Greying : null);
        using var pixels = surface.PeekPixels();
        var inked = InkedPart(MemoryMarshal.Cast<byte, uint>(pixels.GetPixelSpan()), width);
        if (inked.Width <= 0)
        {
            return default;
        }

        float across = width, down = height;
        return (surface.Snapshot(inked),
            new SKRect(inked.Left / across, inked.Top / down, inked.Right / across, inked.Bottom / down));
    }

    // With a clear pixel all round where there is room, so that turned edges stay smooth.
    static SKRectI InkedPart(ReadOnlySpan<uint> pixels, int width)
    {
        int first = pixels.IndexOfAnyExcept(0u), left = width, right = 0;
        if (first < 0)
        {
            return default;
        }

        int top = first / width, bottom = pixels.LastIndexOfAnyExcept(0u) / width + 1;
        for (var y = top; y < bottom; y++)
        {
            var row = pixels.Slice(y * width, width);
            if (row.IndexOfAnyExcept(0u) is >= 0 and var start)
            {
                left = Math.Min(left, start);
                right = Math.Max(right, row.LastIndexOfAnyExcept(0u) + 1);
            }
        }

        return SKRectI.Intersect(
            new SKRectI(left - 1, top - 1, right + 1, bottom + 1), SKRectI.Create(width, pixels.Length / width));
    }

    readonly record struct Key(Art Art, int Level, bool Grey);
}
