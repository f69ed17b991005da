/*
 * Packs random rectangles into a square page and checks each accepted one against the page and all
 * earlier ones.
 */
using SkiaSharp;

namespace Tests;

public class SkylineTests
{
    const int Side = 256;

    [Theory]
    [InlineData(8)]
    [InlineData(40)]
    [InlineData(90)]
    public void PicturesNeverOverlapNorLeaveThePageAndFillMostOfIt(int largest)
    {
        // A fixed seed makes a failure repeatable.
        var chance = new Random(largest);
        var room = new Skyline(Side);
        List<SKRectI> placed = [];
        for (var tries = 0; tries < 5000; tries++)
        {
            var size = new SKSizeI(chance.Next(2, largest), chance.Next(2, largest));
            // A refused size is skipped, and later, smaller ones may still fill the gaps.
            if (room.Place(size.Width, size.Height) is { } corner)
            {
                var area = SKRectI.Create(corner, size);
                Assert.True(SKRectI.Create(Side, Side).Contains(area), $"{area} leaves the page");
                Assert.DoesNotContain(placed, area.IntersectsWith);
                placed.Add(area);
            }
        }

        // Without overlaps the summed areas are the covered area, here at least 45,875 of 65,536
        // pixels.
        Assert.InRange(placed.Sum(area => area.Width * area.Height), Side * Side * 0.7, Side * Side);
    }
}
