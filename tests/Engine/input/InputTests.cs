namespace Tests;

public class InputTests
{
    [Fact]
    public void TheAreaDrawnLastTakesTheTapAndAMaskCutsItOff() => Fresh.Run(host =>
    {
        var taps = new List<string>();
        TouchArea Area(string name, int order) => new(new(4)) { Order = order, Clicked = () => taps.Add(name) };
        World.Add(new Mask(new(1)) { Order = 5, Children = { Area("masked", 0) } });
        World.Add(Area("front", 2));
        World.Add(Area("back", 1));

        host.Click(new Vector2(0, 0));
        host.Click(new Vector2(1.5f, 0));
        host.Drag(new(1.5f, 0), new(5, 0));

        Assert.Equal(["masked", "front"], taps);
    });

    [Fact]
    public void APressDoesNotClickThroughWhatOpenedMeanwhile() => Fresh.Run(host =>
    {
        var clicks = 0;
        World.Add(new Button(new(2)) { Clicked = () => clicks++ });

        host.Press(Vector2.Zero);
        World.Add(new Backdrop());
        host.Release(Vector2.Zero);

        Assert.Equal(0, clicks);
    });

    [Fact]
    public void ADragThatStartsOnAButtonScrollsFlingsAndComesToRestWithinTheEnds() => Fresh.Run(host =>
    {
        var clicks = 0;
        var list = World.Add(new ScrollView(new(8, 10)) { ContentLength = 18 });
        list.Content.Add(new Button(new(8, 4)) { Y = -5, Clicked = () => clicks++ });

        host.Drag(Vector2.Zero, new(0, 4), steps: 8);
        Assert.InRange(list.Offset, 3, 5);
        host.Run(3);

        Assert.Equal((0, 8), (clicks, list.Offset));
    });

    [Fact]
    public void OnlyWideAreasAreReachedBesideThePlayfield() => Fresh.Run(host =>
    {
        host.Resize(1920, 1080);
        var area = World.Add(new TouchArea(new(40)));

        Assert.Null(Input.AreaAt(new(8, 0)));
        area.Wide = true;
        Assert.Equal(area, Input.AreaAt(new(8, 0)));
    });
}
