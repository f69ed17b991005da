/*
 * Checks where things are placed and how large they are drawn: progress bars, fitters that follow
 * the window, a sprite with fixed borders, a page grid, and a label bound to a value. Most
 * expected numbers follow from the sizes given in the same test, so the two must be changed
 * together. Tests that tween or resize use the host, while the others read the result straight
 * after building it.
 */
namespace Tests;

public class LayoutTests
{
    [Theory]
    [InlineData(50, true, 0, 2)]
    [InlineData(50, false, 0, 0)]
    [InlineData(150, false, 2, 2)]
    public void AFillBarGrowsFromTheLeft(float percent, bool leftDraw, float cutAt, float pictureEnd) => Fresh.Run(_ =>
    {
        // The bar is 4 wide and reaches from -2 to 2, so 50 percent cuts it at 0. With IsLeftDraw
        // the picture keeps its full width behind the cut; without it the picture itself ends
        // there. At 150 the fill stops at 2, but Percent keeps 150.
        var bar = new FillBarProgress("bar-fill", new(4, 1)) { Percent = percent, IsLeftDraw = leftDraw };
        Assert.Equal((-2, cutAt, percent), (bar.Shown.Left, bar.Shown.Right, bar.Percent));
        Assert.Equal(pictureEnd, bar.GetInChildren<Sprite>()!.WorldBounds.Right);
    });

    [Fact]
    public void BarsTweenToAClampedValueAndReport() => Fresh.Run(host =>
    {
        var bar = World.Add(new MaskBarProgress(6) { Percent = 0.25f });
        var ring = World.Add(new CircularProgress { Percent = -1 });
        var sliced = World.Add(new SlicedBarProgress("bar-fill", 2, 22));
        var reports = 0;
        bar.SetProgress(3, () => reports++);
        ring.Animate(0.5f, () => reports++, 0.5f);
        sliced.Set(0.5f, 0.5f, () => reports++);
        host.Run(0.25);
        Assert.InRange(bar.Percent, 0.5f, 0.99f);
        // The start of -1 counts as 0, so half the time to 0.5 gives 0.25.
        Assert.Equal(0.25f, ring.Percent, 0.001f);
        host.Run(0.25);
        // The target of 3 is held to 1, and the sliced bar stands halfway between 2 and 22, at 12.
        Assert.Equal((1, 0.5f, 12, 3), (bar.Percent, ring.Percent, sliced.Width, reports));
    });

    [Fact]
    public void FittersFollowTheWindow() => Fresh.Run(host =>
    {
        var floater = World.Add(new SceneObject { Components = { new UIFloaterByAspectRatio() } });
        var back = World.Add(new Box(new(2, 1), Color.White) { Components = { new BGStretch() } });
        Assert.Equal(0, floater.Y);
        host.Resize(1000, 1900);
        Assert.Equal(0.75f, floater.Y);
        Assert.Equal(View.Height, back.WorldBounds.Height, 0.001f);

        View.CoveredPixels = (100, 0);
        Assert.Equal(-1.1f, World.Add(new SceneObject { Components = { new SafeAreaController() } }).Y, 0.001f);
    });

    [Fact]
    public void APlayerWithoutAdvertsKeepsAMarginUnderTheBoard() => Fresh.Run(_ =>
    {
        Wallet.Load();
        Wallet.Gain(ItemId.AdFree, 1);
        Assert.Equal(View.Height - 1, QuibBannerAnchor.GetScreenSize().Y, 0.001f);
    });

    [Fact]
    public void AnExpandedSpriteKeepsItsBordersWhenScaled() => Fresh.Run(host =>
    {
        var sprite = World.Add(new SpriteExpand("coin") { Scale = new(-2, 1) });
        host.Step();
        var columns = sprite.Corners
            .Select(corner => (Math.Round(corner.Position.X / sprite.Art!.Size.X + 0.5, 3), Math.Round(corner.Uv.X, 3)))
            .Distinct();
        // Each pair is a place across the sprite and the place in its picture. Twice as wide, a
        // border of 0.1 has to take only 0.05 of the sprite to keep its size, and the mirroring
        // minus must not upset that.
        Assert.Equal([(0, 0), (0.05, 0.1), (0.95, 0.9), (1, 1)], columns.Order());
    });

    [Fact]
    public void APageCentresItsGrid() => Fresh.Run(_ =>
    {
        var page = new PackagePage();
        Assert.Null(page[0]);
        page.Reset(new UIScrollPage(3, 2, Vector2.One, new(0.5f), Vector2.Zero, () => new SceneObject()));
        // Three columns and two rows of size 1 with gaps of 0.5 lie 1.5 apart around the centre,
        // so slots 0 and 5 are opposite corners.
        Assert.Equal((new Vector2(-1.5f, 0.75f), new Vector2(1.5f, -0.75f)), (page[0]!.Position, page[5]!.Position));
    });

    [Fact]
    public void ABoundTextIsWrittenForItsFirstValueAndThenOnlyOnChange() => Fresh.Run(_ =>
    {
        var label = new Label("", Lettering.Body);
        var score = new TextWrap<int>(label, 0);
        score.SetCustomConverter(points => $"{points} points");
        score.Value = 0;
        // The bare "0" was written before the converter was set. Neither setting the converter nor
        // assigning an equal value writes again, or "0 points" would stand here.
        Assert.Equal("0", label.Text);
        score.Value = 2;
        Assert.Equal("2 points", label.Text);
    });
}
