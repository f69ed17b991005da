/*
 * Renders small scenes in a headless host and compares single pixels, and judges text by its
 * measured bounds. A scene test adds objects to World, takes host.Picture() and reads colours
 * through Pixel, which maps world units to pixels of the current view. The art pack test instead
 * compiles and reads files in a temporary folder.
 */
using SkiaSharp;

namespace Tests;

public class DrawingTests
{
    static readonly TextStyle Plain = new(0.5f, Color.White);

    [Fact]
    public void OrderMasksAndThePlayfieldDecideWhatShows() => Fresh.Run(host =>
    {
        host.Resize(400, 200);
        World.Add(new Mask(new(2)) { Order = 2, Children = { new Box(new(50), Color.Hex(0x0000ff)) } });
        World.Add(new Box(new(50), Color.Hex(0x00ff00)) { Order = 1 });
        World.Add(new Box(new(50), Color.Hex(0xff0000)) { Wide = true });
        using var picture = host.Picture();

        // The mask reaches from -1 to 1, so x 0 shows its blue child. At 3 green wins by its Order
        // although red was added later, and at 8, beside the playfield, only the Wide box is left.
        Assert.Equal([SKColors.Blue, SKColors.Lime, SKColors.Red], new[] { 0f, 3, 8 }.Select(x => Pixel(picture, new(x, 0))));
    });

    [Fact]
    public void ASlicedPictureKeepsItsBorderWhenStretched() => Fresh.Run(host =>
    {
        var framed = Art.Define("framed", new(2), inset: 0.6f, paint: canvas =>
        {
            canvas.Clear(SKColors.Red);
            canvas.DrawRect(-0.5f, -0.5f, 1, 1, new SKPaint { Color = SKColors.Lime });
        });
        // At a width of 10 the unstretched border turns red from 4.5 on, between the two probes.
        // Plain scaling by 5 would start the red at 2.5 and fail at 4.3.
        World.Add(new Sprite(framed) { Size = new(10, 6) });
        using var picture = host.Picture();

        Assert.Equal([SKColors.Red, SKColors.Lime], new[] { 4.7f, 4.3f }.Select(x => Pixel(picture, new(x, 0))));
    });

    [Fact]
    public void APanoramaShowsInPlaceAndToTheEdgeHoweverFarItIsShifted() => Fresh.Run(host =>
    {
        var land = World.Add(new Sprite(Art.Define("land", new(40, 20), canvas =>
        {
            canvas.Clear(SKColors.Red);
            canvas.DrawRect(1, -10, 1, 20, new SKPaint { Color = SKColors.Lime });
        })));
        foreach (var shift in new[] { 0, 0.5f, 3 })
        {
            land.X = shift;
            using var picture = host.Picture();

            // The green stripe spans 1 to 2 in the picture, so the last two probes fall just
            // inside and just past it. The first stays put while the picture moves.
            SKColor[] seen = [.. new[] { -5.4f, shift + 1.1f, shift + 2.1f }.Select(x => Pixel(picture, new(x, 0)))];
            Assert.Equal([SKColors.Red, SKColors.Lime, SKColors.Red], seen);
        }
    });

    [Fact]
    public void TwoPicturesOnTrianglesMeetWithoutALine() => Fresh.Run(host =>
    {
        var water = Art.Define("water", new(2), canvas => canvas.Clear(SKColors.Blue));
        // An offset of 0.4 pixels puts the shared edge inside a pixel, where two smoothed edges
        // would let the background through.
        var river = World.Add(new Mesh { Art = water, X = 0.4f / View.PixelsPerUnit });
        foreach (var (end, u) in new[] { (-2, 0), (2, 1) })
        {
            // The triangles share the edge at x 0, but one maps it to u 0 and the other to u 1.
            river.Corners.AddRange(new(new(0, -1), new(u, 0)), new(new(0, 1), new(u, 1)), new(new(end, 0), new(1 - u, 0.5f)));
        }

        using var picture = host.Picture();

        Assert.All(Enumerable.Range(-3, 7), x => Assert.Equal(SKColors.Blue, Pixel(picture, new(x / View.PixelsPerUnit, 0))));
    });

    [Fact]
    public void PicturesAreMadeAnewOnlyWhenTheWindowHasComeToRest() => Fresh.Run(host =>
    {
        using var painter = new Painter(null, mayWait: false);
        using var surface = Surfaces.Create(null, 1, 1);
        HashSet<PictureCache> caches = [painter.Pictures];
        for (var frame = 0; frame < 100; frame++)
        {
            // The width grows until frame 60 and then rests for 39 frames. The set may gain one
            // cache in all that time, not one for each new width.
            host.Resize(300 + Math.Min(frame, 60), 960);
            painter.Paint(surface, World.Root);
            caches.Add(painter.Pictures);
        }

        Assert.Equal(2, caches.Count);
        Assert.True(painter.Pictures.FitsView);
    });

    [Theory]
    [InlineData("Save all the baby quibs before the wolf comes back for them")]
    [InlineData("オオカミが戻ってくる前に、赤ちゃんをみんな助けましょう。")]
    [InlineData("늑대가 돌아오기 전에 아기들을 모두 구하세요")]
    [InlineData("ช่วยเด็กทุกตัวก่อนที่หมาป่าจะกลับมาอีกครั้งหนึ่ง")]
    [InlineData("在狼回来之前救出所有的宝宝，不要让它们等太久。")]
    public void TextInEveryScriptHasItsLettersAndWrapsIntoItsBox(string text) => Fresh.Run(_ =>
    {
        var label = new Label(text, Plain) { MaxWidth = 3, MaxHeight = 2, Wraps = true };
        var layout = new TextLayout();
        layout.Shape(text, null, rich: false);

        // Glyph 0 is what a font gives for a character it lacks.
        Assert.DoesNotContain(layout.Letters.ToArray(), letter => letter.Glyph == 0);
        Assert.InRange(label.Bounds.Width, 2, 3.001f);
        Assert.InRange(label.Bounds.Height, 1, 2.001f);
    });

    [Theory]
    [InlineData("If you leave now, you lose a life.", "If you leave now,\nyou lose a life.")]
    [InlineData("Yes!\nIf you leave now, you lose a life.", "Yes!\nIf you leave now,\nyou lose a life.")]
    public void ACentredParagraphIsBrokenIntoEvenLines(string text, string even) => Fresh.Run(_ =>
    {
        // At this width, filling lines greedily would leave "a life." alone on the last one, which
        // gives other bounds than the even break.
        var wide = new Label("If you leave now, you lose", Plain).Bounds.Width;

        Assert.Equal(new Label(even, Plain).Bounds, new Label(text, Plain) { MaxWidth = wide, Wraps = true }.Bounds);
    });

    [Fact]
    public void TagsTakeNoRoomAndALinkIsFoundWhereItStands() => Fresh.Run(_ =>
    {
        // The bare < must stay text while the real tags vanish from the measured width.
        var tagged = new Label("1 < 2 and <link=\"terms\"><u>Terms</u></link>", Plain);

        Assert.Equal(new Label("1 < 2 and Terms", Plain).Bounds, tagged.Bounds);
        Assert.Equal("terms", tagged.LinkAt(new(tagged.Bounds.Right - 0.3f, 0)));
        Assert.Null(tagged.LinkAt(new(tagged.Bounds.Left + 0.3f, 0)));
    });

    [Fact]
    public void TheArtPackKeepsSizeAndSlicingAndRefusesABrokenFile()
    {
        using var folder = new TempFolder();
        File.WriteAllText(Path.Combine(folder.Path, "plate.svg"), """
            <svg xmlns="http://www.w3.org/2000/svg" width="120" height="80"><!-- nine-slice inset 24 --><circle r="9"/></svg>
            """);

        Assert.Equal(0, ArtPack.Compile(folder.Path, folder.Path));
        var plate = ArtPack.Read(Path.Combine(folder.Path, ArtPack.FileName))["plate"];
        Assert.Equal((new Vector2(120, 80), 24), (plate.Size, plate.Inset));

        File.WriteAllText(Path.Combine(folder.Path, "broken.svg"), "<svg");
        Assert.Equal(1, ArtPack.Compile(folder.Path, folder.Path));
    }

    static SKColor Pixel(SKBitmap picture, Vector2 world) =>
        picture.GetPixel((int)View.ToPixels(world).X, (int)View.ToPixels(world).Y);
}
