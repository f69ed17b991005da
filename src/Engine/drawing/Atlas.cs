using SkiaSharp;

namespace Engine;

/// <summary>The sheets in use. Pictures that arrive together share a page, so that a screen takes few draw calls.</summary>
sealed class Atlas(GRContext? gpu, int pageSide) : IDisposable
{
    const int LargestOnPage = 400;

    // Filling the gaps of older pages would scatter a screen's small pictures over all of them.
    const int OpenPages = 2;
    const int QuietFrames = 30;

    readonly List<Sheet> pages = [];
    readonly List<Sheet> singles = [];
    Sheet? spare;
    Patch? white;
    int framesSinceAdding;

    /// <summary>A plain white spot, for solid colours.</summary>
    public Patch White => white ??= AddWhite();

    public int PageCount => pages.Count;

    /// <summary>Takes over the image. <paramref name="covers"/> is in the units of whoever asks.</summary>
    public Patch Add(SKImage image, SKRect covers)
    {
        framesSinceAdding = 0;
        var size = new SKSize(image.Width, image.Height);
        if (image.Width * image.Height > LargestOnPage * LargestOnPage || Math.Max(image.Width, image.Height) > pageSide * 3 / 4)
        {
            var own = new Sheet(gpu, image);
            singles.Add(own);
            if (own.Image != image)
            {
                image.Dispose();
            }

            return new Patch(own, SKRect.Create(size), covers);
        }

        using (image)
        {
            for (var i = Math.Max(0, pages.Count - OpenPages); i < pages.Count; i++)
            {
                if (pages[i].TryAdd(image) is { } place)
                {
                    return new Patch(pages[i], SKRect.Create(place, size), covers);
                }
            }

            var page = spare ?? new Sheet(gpu, pageSide);
            spare = null;
            pages.Add(page);
            return new Patch(page, SKRect.Create(page.TryAdd(image)!.Value, size), covers);
        }
    }

    /// <summary>
    /// Once a frame. A new page takes much of a frame's time without a graphics card, and is needed just when a screen opens;
    /// so the next one is made while nothing new is being shown.
    /// </summary>
    public void KeepSparePage()
    {
        if (spare == null && ++framesSinceAdding > QuietFrames)
        {
            spare = new Sheet(gpu, pageSide);
        }
    }

    public void Dispose()
    {
        pages.ForEach(page => page.Dispose());
        singles.ForEach(single => single.Dispose());
        spare?.Dispose();
    }

    Patch AddWhite()
    {
        using var surface = Surfaces.Create(null, 4, 4);
        surface.Canvas.Clear(SKColors.White);
        var patch = Add(surface.Snapshot(), SKRect.Create(1, 1));
        return patch with { Texels = SKRect.Inflate(patch.Texels, -1, -1) };
    }
}
