/*
 * Drives clicks, presses and drags through a headless host and checks which object hears them. The
 * tests cover stacking, masks and scrolling, and above all the guard against second clicks: a tap
 * must not hit something that has only just appeared, yet quick, deliberate tapping must lose
 * nothing. Handlers write to local counters or lists, so the order of taps is checked as well as
 * their number.
 */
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
        // The areas reach from -2 to 2, so this drag lets go outside and must not count as a
        // click.
        host.Drag(new(1.5f, 0), new(5, 0));

        Assert.Equal(["masked", "front"], taps);
    });

    [Fact]
    public void APressDoesNotClickThroughWhatOpenedMeanwhile() => Fresh.Run(host =>
    {
        var clicks = 0;
        World.Add(new Button(new(2)) { Clicked = () => clicks++ });

        host.Press(Vector2.Zero);
        // The backdrop arrives between press and release, so the button pressed is no longer the
        // one on top.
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

        // The content is 18 long in a view of 10, so 8 is the furthest offset. The drag covers
        // about 4 and the fling has to bring the rest without overshooting.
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

    [Theory]
    [InlineData("opens over it")]
    [InlineData("lay under it")]
    [InlineData("took no taps yet")]
    [InlineData("is the same button for another thing")]
    [InlineData("has come by itself")]
    public void ASecondClickDoesNotHitWhatHasOnlyJustCome(string next) => Fresh.Run(host =>
    {
        var taps = 0;
        var first = World.Add(new Button(new(2)) { Subject = "Ann" });
        // The text picks how the second button comes into reach: shown on top, uncovered from
        // below, unlocked, or the first button given another Subject.
        var second = next == "is the same button for another thing" ? first : World.Add(new Button(new(2))
        {
            Order = next == "lay under it" ? -1 : 1,
            Active = next is "lay under it" or "took no taps yet",
            Interactable = next != "took no taps yet",
        });

        host.Click(Vector2.Zero);
        if (next == "has come by itself")
        {
            host.Run(1);
            SecondClick.Expect();
        }

        // The order matters where both names hold the same button: this line switches it off and
        // the next switches it on again.
        first.Active = next == "opens over it";
        second.Active = second.Interactable = true;
        second.Subject = "Ben";
        second.Clicked = () => taps++;

        // Whoever hammers on gets through once there was time to see it.
        for (var click = 1; click <= 3; click++)
        {
            // Checked before each click, so the first two must be swallowed and the third, about
            // 0.45 seconds after the change, must count. Tappable has to agree that nothing can be
            // tapped yet.
            Assert.Equal((0, null), (taps, Screen.Tappable(nameof(Button))));
            host.Run(0.15);
            host.Click(new Vector2(0.1f * click, 0));
        }

        Assert.Equal(1, taps);
    });

    [Fact]
    public void AQuickHandLosesNoTap() => Fresh.Run(host =>
    {
        var taps = "";
        Button Add(float x, string name, object? row = null) => World.Add(new Button(new(1))
        {
            X = x,
            Name = name,
            Subject = row,
            Clicked = () => taps += name,
        });

        // One button many times, its neighbour, and one that sways.
        var swaying = Add(0, "a");
        Add(1, "b");
        host.Click(Vector2.Zero);
        host.Click(Vector2.Zero);
        host.Click(new Vector2(0.4f, 0));
        // The buttons meet at 0.5, so 0.4 still hits "a" and 0.6 hits "b". After the sway "a" ends
        // at 0.3, which keeps 0.25 on it.
        host.Click(new Vector2(0.6f, 0));
        swaying.X = -0.2f;
        host.Click(new Vector2(0.25f, 0));
        Assert.Equal("aaaba", taps);

        // A row that is built anew at every tap, and a button that opens far from the last one.
        taps = "";
        var row = Add(3, "c", "row");
        for (var tap = 0; tap < 3; tap++)
        {
            host.Click(new Vector2(3, 0));
            row.Destroy();
            // The new button is another object but has the same Name, Subject and place, so the
            // next tap must count at once.
            row = Add(3, "c", "row");
        }

        Add(-3, "d");
        host.Click(new Vector2(-3, 0));
        Assert.Equal("cccd", taps);

        // A button that has been locked for a while, under a player who taps on.
        taps = "";
        Add(0, "e").Y = 3;
        host.Click(new Vector2(0, 3));
        // Order 9 puts the cover on top, and not being Interactable it swallows the middle tap.
        // Once it is gone the button must answer immediately, giving two taps out of three.
        var cover = World.Add(new TouchArea(new(20)) { Order = 9, Interactable = false });
        host.Run(0.5);
        host.Click(new Vector2(0, 3));
        cover.Active = false;
        host.Click(new Vector2(0, 3));
        Assert.Equal("ee", taps);
    });

    [Fact]
    public void AFingerCatchesAFlungListThoughAnotherRowLiesUnderIt() => Fresh.Run(host =>
    {
        var list = World.Add(new ScrollView(new(8, 10)) { ContentLength = 90 });
        list.Content.Children.Add([.. Enumerable.Range(0, 30).Select(row => new Button(new(8, 3)) { Y = -3 * row })]);
        for (var fling = 1; fling <= 3; fling++)
        {
            // No time is run between the drags, so the next press lands on a list just flung, with
            // another row under the finger. Each drag must still add more than 3.5.
            host.Drag(Vector2.Zero, new(0, 4), steps: 4);
            Assert.True(list.Offset > 3.5f * fling);
        }
    });

    [Theory]
    [InlineData(2, "pressed, let go")]
    [InlineData(0.1f, "")]
    public void APressThatGoesOnAsADragIsNoSecondClick(float way, string heard) => Fresh.Run(host =>
    {
        var told = new List<string>();
        var field = World.Add(new TouchArea(new(9))
        {
            Pressed = _ => told.Add("pressed"),
            Dragged = _ => { },
            Released = _ => told.Add("let go"),
        });
        World.Add(new Button(new(2)) { Clicked = () => field.Order = 1 });

        host.Click(Vector2.Zero);
        // The click has just brought the field over the button. A drag of 2 must reach the field
        // with its press included, while a move of 0.1 still counts as a second click and stays
        // unheard.
        host.Drag(Vector2.Zero, new(way, 0), steps: 4);

        Assert.Equal(heard, string.Join(", ", told));
    });
}
