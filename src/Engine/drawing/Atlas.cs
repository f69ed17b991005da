using SkiaSharp;

namespace Engine;

/// <summary>The sheets in use. Sprites and letters share pages, so that most of a frame is one draw call.</summary>
sealed class Atlas(GRContext? gpu, Batch batch, int pageSide) : IDisposable
{
    const int LargestOnPage = 400;

    readonly List<Sheet> sheets = [];
    Patch? white;

    /// <summary>A plain white spot, for solid colours.</summary>
    public Patch White => white ??= AddWhite();

    public int PageCount { get; private set; }

    /// <summary>Takes over the image. <paramref name="covers"/> is in the units of whoever asks.</summary>
    public Patch Add(SKImage image, SKRect covers)
    {
        var size = new SKSize(image.Width, image.Height);
        if (image.Width * image.Height > LargestOnPage * LargestOnPage || Math.Max(image.Width, image.Height) > pageSide / 2)
        {
            var own = new Sheet(gpu, image);
            sheets.Add(own);
            if (own.Image != image)
            {
                image.Dispose();
            }

            return new Patch(own, SKRect.Create(size), covers);
        }

        batch.ReleaseSheet();
        using (image)
        {
            foreach (var sheet in sheets)
            {
                if (sheet.IsPage && sheet.TryAdd(image) is { } place)
                {
                    return new Patch(sheet, SKRect.Create(place, size), covers);
                }
            }

            var page = AddPage();
            return new Patch(page, SKRect.Create(page.TryAdd(image)!.Value, size), covers);
        }
    }

    /// <summary>A new page takes several frames' time without a graphics card, so it is best made ahead of need.</summary>
    public Sheet AddPage()
    {
        var page = new Sheet(gpu, pageSide);
        sheets.Add(page);
        PageCount++;
        return page;
    }

    public void Dispose()
    {
        batch.ReleaseSheet();
        sheets.ForEach(sheet => sheet.Dispose());
    }

    Patch AddWhite()
    {
        using var surface = Surfaces.Create(null, 4, 4);
        surface.Canvas.Clear(SKColors.White);
        var patch = Add(surface.Snapshot(), SKRect.Create(1, 1));
        return patch with { Texels = SKRect.Inflate(patch.Texels, -1, -1) };
    }
}
