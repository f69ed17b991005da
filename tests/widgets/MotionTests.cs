/*
 * Checks movement over time: looping effects, springs, a scrolling picture, the ribbon, tween
 * shortcuts, a bounded wait and paths along a spline. Each test starts a motion, lets the host run
 * for a chosen time and compares the pose. Several then stop or repeat the motion, because leaving
 * an object at rest and starting again alike are part of what is checked. The run times are tied
 * to the durations, so one can't be changed without the other.
 */
namespace Tests;

public class MotionTests
{
    [Fact]
    public void EveryLoopMovesStopsCleanAndComesBackAlike() => Fresh.Run(host =>
    {
        LoopAnimation[] loops =
        [
            new HeartBeatLoop(), new BboingAnimationForSprite(), new FingerAnimation(), new AnimateFadeScale(),
            new AnimateUpDown(),
            new SlightMoveLoop(), new JumpLoop { targetPos = new(0, 1) }, new AnimateShine(), new BabyUpAndDown(),
        ];
        foreach (var loop in loops)
        {
            var thing = World.Add(new SceneObject { Position = new(2, 3), Zoom = 0.5f });
            // Taken before the loop is added, since this is the pose that switching the object off
            // must bring back.
            var rest = (thing.LocalMatrix, thing.Alpha);
            thing.AddComponent(loop);
            host.Run(8.55);
            var moved = (thing.LocalMatrix, thing.Alpha);
            thing.Active = false;
            host.Run(1);
            Assert.True(moved != rest && (thing.LocalMatrix, thing.Alpha) == rest, loop.ToString());
            thing.Active = true;
            host.Run(8.55);
            // Exact equality after the same 8.55 seconds means the loop began again from its start
            // and did not go on from where it was stopped.
            Assert.Equal(moved, (thing.LocalMatrix, thing.Alpha));
        }
    });

    [Fact]
    public void AJellyButtonSpringsBackWhenThePointerSlidesOff() => Fresh.Run(host =>
    {
        var area = World.Add(new TouchArea(new(2)) { Components = { new JellyButtonTween { isDownScale = true } } });
        host.Press(Vector2.Zero);
        host.Run(1.4);
        Assert.Equal(0.9f, area.Zoom, 0.001f);
        // The pointer leaves while still pressed and is never released; leaving alone must bring
        // the zoom back from 0.9 to 1.
        host.Move(new(4, 0));
        host.Run(1.4);
        Assert.Equal(1, area.Zoom, 0.001f);
    });

    [Fact]
    public void AStreamRunsRestsAndStartsOver() => Fresh.Run(host =>
    {
        var stream = World.Add(new Mask(new(2))).AddComponent(new UVStreamController("coin"));
        host.Run(2.5);
        Assert.Equal(-1, stream.Offset.X, 0.02f);
        host.Run(1);
        Assert.Equal(0.5f, stream.Offset.Y, 0.05f);
    });

    [Fact]
    public void TheRibbonHoldsInTheMiddleAndEndsOnTimeEveryTime() => Fresh.Run(host =>
    {
        var ribbon = World.Add(new Ribbon("Ready!"));
        // Playing the same ribbon twice shows that Play sets everything back. It is still running
        // after 0.75 + 0.83 = 1.58 seconds and done one frame later.
        for (var i = 0; i < 2; i++)
        {
            var playing = ribbon.Play();
            host.Run(0.75);
            Assert.Equal((0, 0, 1), (ribbon.bg.X, ribbon.ready.X, ribbon.ready.Zoom));
            Assert.Contains(ribbon.lineParticle.particleList, streak => streak.X < ribbon.lineParticle.rightX);
            host.Run(0.83);
            Assert.False(playing.IsDone);
            host.Step();
            Assert.True(playing.IsComplete && ribbon.bg.Alpha == 0);
        }
    });

    [Fact]
    public void ShortcutsWorkInsideASequenceAndLeaveTheObjectAtRest() => Fresh.Run(host =>
    {
        var box = World.Add(new SceneObject { Y = 2 });
        var faded = 0;
        new Sequence()
            .Append(box.Bounce(1, 2, 0.5f))
            .Append(box.ShakeRot(0.5f, 20))
            .Append(box.FadeOut(0.5f, true, () => faded++));
        host.Run(0.6);
        // Still above its rest at 2 after 0.6 seconds, so 0.5 is the time of one bounce and not of
        // both. The whole sequence takes 1 + 0.5 + 0.5 = 2 seconds and is over at the next check.
        Assert.InRange(box.Y, 2.1f, 3);
        host.Run(2);
        Assert.Equal((2, 0, false, 1), (box.Y, box.Rotation, box.Active, faded));

        box.Blink2(-1, 0.8f, 0.5f);
        box.Round(2, 1, clockwise: true);
        host.Run(2);
        // FadeOut had switched the box off, and blinking switches it on again. Two clockwise
        // rounds add up to -720 and are not folded back to 0.
        Assert.Equal((true, -720), (box.Active, box.Rotation));
        Assert.Equal(0.5f, box.Alpha, 0.001f);

        var sign = World.Add(new SceneObject { Alpha = 0.7f });
        sign.Deactivate(autoDestruct: false);
        // With autoDestruct off the sign is only made invisible and stays active. Activate then
        // brings back its own 0.7, not full strength.
        Assert.Equal((true, 0), (sign.Active, sign.Alpha));
        sign.Activate();
        Assert.Equal(0.7f, sign.Alpha);
    });

    [Theory]
    [InlineData(0.2, 0.2, 0)]
    [InlineData(10, 3, 1)]
    public void ABoundedWaitEndsWithTheTaskOrTheLimit(double taskSeconds, double waited, int timeOuts) => Fresh.Run(host =>
    {
        var calls = 0;
        host.Await(Frame.Delay(taskSeconds).SetMaxTime(3, () => calls++));
        Assert.Equal(waited, Time.Now, 0.05);
        // Goes past whichever end came second, the limit at 3 seconds or the task at 10, to show
        // that it causes no further call.
        host.Run(10);
        Assert.Equal(timeOuts, calls);
    });

    [Fact]
    public void ASplineIsDecoratedAtEvenDistancesAndWalkedThereAndBack() => Fresh.Run(host =>
    {
        var path = World.Add(new SceneObject { X = 1 });
        // The points are bunched at the start: X is 3t² + 6t³, only about 0.56 at a third of the
        // way in t. Items at 0, 3, 6 and 9 are therefore spaced by distance and not by t.
        var spline = path.AddComponent(new BezierSpline { points = [new(0, 0), new(0, 0), new(1, 0), new(9, 0)] });
        path.AddComponent(new SplineDecorator(spline) { frequency = 2, items = [() => new("a"), () => new("b")] }).Build();
        Assert.Equal(["a_0", "b_1", "a_2", "b_3"], path.Children.Select(item => item.Name));
        Assert.Equal([0, 3, 6, 9], path.Children.Select(item => Math.Round(item.X, 1)));

        var walker = World.Add(new SceneObject());
        walker.AddComponent(new SplineWalker(spline) { mode = SplineWalkerMode.PingPong });
        host.Run(1);
        // The path stands at X 1, so its far end is at 1 + 9 = 10 in the world, and the walker is
        // back at 1 after another second.
        Assert.Equal(10, walker.X, 0.5f);
        host.Run(1);
        Assert.Equal(1, walker.X, 0.1f);
    });
}
