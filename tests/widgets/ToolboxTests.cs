/*
 * Checks the number generators, block outlines, line meshes and picture helpers of ZNTool against
 * results worked out by hand. Small pictures of '#' and '.' describe the blocks, and Blocks turns
 * them into points for the labelling and outline tests. ZNTool.Seed is shared state, so the
 * generator test sets it before drawing.
 */
using SkiaSharp;

namespace Tests;

public class ToolboxTests
{
    /// <summary>
    /// Rows are written from the top but y grows upwards, hence the reversal: "#./.#" gives (1, 0)
    /// and (0, 1).
    /// </summary>
    static Point[] Blocks(string picture) =>
    [
        .. picture.Split('/').Reverse()
            .SelectMany((row, y) => row.Index().Where(cell => cell.Item == '#').Select(cell => new Point(cell.Index, y))),
    ];

    [Fact]
    public void ASeedGivesTheKnownNumbersInBothGenerators() => Fresh.Run(_ =>
    {
        ZNTool.Seed = 0;
        // An empty range returns its bound without using up a number, so the seed stays 0. The
        // next draw is the new seed's upper part: 2531011 / 65536, rounded down, is 38.
        Assert.Equal((5, 0), (ZNTool.Rand(5, 5), ZNTool.Seed));
        Assert.Equal((38, 2531011), (ZNTool.Rand(0, 100), ZNTool.Seed));
        var wide = new MSRandom(ZNTool.Seed);
        Assert.All(Enumerable.Range(0, 100), _ => Assert.Equal(wide.Next(-3, 50), ZNTool.Rand(-3, 50)));
    });

    [Theory]
    [InlineData("#./.#", true, 1)]
    [InlineData("#./.#", false, 2)]
    [InlineData("#.#.#.#/#.#.###/#.###../###....", false, 1)]
    [InlineData("#.#.#/#.#.#/###.#", true, 2)]
    public void LabellingFindsTheRegions(string picture, bool diagonals, int regions)
    {
        var labels = new byte[7, 4];
        ZNTool.ConnectedComponentLabeling(ZNTool.CreateBitMapFromBlocks(Blocks(picture), 1, 0, 7, 4), labels, 7, 4, diagonals);
        Assert.Equal(regions, labels.Cast<byte>().Where(label => label != 0).Distinct().Count());
    }

    [Theory]
    [InlineData("#", 4)]
    [InlineData("#./.#", 8)]
    [InlineData(".#/#.", 8)]
    [InlineData("###/#.#/###", 16)]
    [InlineData("#.#/#.#/###", 16)]
    public void OutlinesRunOnceAlongEveryEdgeOfTheBlocks(string picture, float edgeLength) => Fresh.Run(_ =>
    {
        var mesh = ZNTool.CreateBoundMeshFromBlocks(Blocks(picture), 1, 0, 0, 1, LineOffset.Centered, LineOffset.Centered);
        // Six corners make one quad, and corners 0 and 2 span its length. A hole counts too: the
        // ring has 12 outside and 4 inside, which makes 16.
        Assert.Equal(edgeLength, mesh.Corners.Chunk(6).Sum(quad => Vector2.Distance(quad[0].Position, quad[2].Position)), 0.001f);
    });

    [Theory]
    [InlineData(LineOffset.Outer, 0, 1)]
    [InlineData(LineOffset.Inner, -1, 0)]
    [InlineData(LineOffset.Centered, -0.5f, 0.5f)]
    public void ARibbonLiesOnItsSideOfTheLine(LineOffset offset, float bottom, float top) => Fresh.Run(_ =>
    {
        var mesh = ZNTool.CreateLineMesh([new(0, 0), new(2.6f, 0)], 1, 1, flipY: false, closed: false, offset);
        Assert.Equal(new Rect(0, bottom, 2.6f, top), mesh.Bounds);
        // The texture repeats in whole tiles, so a length of 2.6 is rounded up to 3.
        Assert.Equal(3, mesh.Corners.Max(corner => corner.Uv.X), 0.001f);
    });

    [Fact]
    public void PicturesAreTiledFromTheTopLeft()
    {
        using var red = ZNTool.CreateDummyTexture(1, 1, ZNTool.UIntToColor(0x80ff0000));
        using var whole = ZNTool.CreateDummyTexture(4, 4, Color.White);
        Assert.Throws<ArgumentOutOfRangeException>(() => whole.MergeTexture2D([red, red], 1, 1));
        whole.MergeTexture2D([red, red, red], 2, 2);
        // Pixel (1, 3) belongs to the third picture, at the bottom left. The fourth cell got none
        // and must be cleared, not left white.
        Assert.Equal((new SKColor(0x80ff0000), 0), (whole.GetPixel(1, 3), whole.GetPixel(2, 2).Alpha));
        whole.ConvertToNonTransparent();
        Assert.Equal(SKColors.Red, whole.GetPixel(3, 0));
    }
}
