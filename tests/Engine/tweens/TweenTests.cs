/*
 * Checks single tweens: the easing curves, timing and loops, the ways to end or pause one,
 * awaiting, paths, shakes and memory use. Most tests start a tween on a Thing, let the host run
 * for a set time and compare the value with one worked out by hand. Linear easing is chosen where
 * a value is read midway, so that it follows from the elapsed share alone.
 */
namespace Tests;

public class TweenTests
{
    internal static SceneObject Thing() => World.Root.Add(new SceneObject());

    /// <summary>
    /// InOutCubic gives 4 × 0.25³ = 0.0625. OutBack is read near its peak, where it overshoots to
    /// 1.1. OutBounce is read at its first touch, at 1 / 2.75, then at the lowest points of its
    /// first and last rebounds.
    /// </summary>
    [Theory]
    [InlineData(Ease.InSine, 0.5f, 0.2929f)]
    [InlineData(Ease.OutQuad, 0.5f, 0.75f)]
    [InlineData(Ease.InOutCubic, 0.25f, 0.0625f)]
    [InlineData(Ease.InOutQuint, 0.75f, 0.9844f)]
    [InlineData(Ease.OutCirc, 0.5f, 0.866f)]
    [InlineData(Ease.OutBack, 0.58f, 1.1f)]
    [InlineData(Ease.OutBounce, 1 / 2.75f, 1)]
    [InlineData(Ease.OutBounce, 1.5f / 2.75f, 0.75f)]
    [InlineData(Ease.OutBounce, 2.625f / 2.75f, 0.9844f)]
    public void EasesHaveTheirKnownValues(Ease ease, float t, float expected) => Assert.Equal(expected, ease.At(t), 0.001f);

    [Fact]
    public void NoEaseJumps()
    {
        foreach (var ease in Enum.GetValues<Ease>())
        {
            for (var i = 0; i < 10_000; i++)
            {
                // The limit has to leave room for the steepest honest curve: OutCirc rises by √(1
                // - 0.9999²), about 0.0141, in its first step.
                Assert.True(Math.Abs(ease.At((i + 1) / 10_000f) - ease.At(i / 10_000f)) < 0.02f, $"{ease} at {i}");
            }
        }
    }

    [Fact]
    public void ReadsItsStartAfterTheDelayAndEndsOnTime() => Fresh.Run(host =>
    {
        var thing = Thing();
        List<string> heard = [];
        thing.MoveXTo(10, 0.5f).Ease(Ease.Linear).Delay(1)
            .OnStart(() => heard.Add("start")).Then(() => heard.Add("complete")).OnKill(() => heard.Add("kill"));
        host.Run(0.5);
        // X changes during the delay, so the tween must start from 4. At 1.25 seconds it is
        // halfway from 4 to 10, at 7; a start read too early, at 0, would give 5.
        thing.X = 4;
        Assert.Empty(heard);
        host.Run(0.75);
        Assert.Equal(7, thing.X, 0.001f);
        host.Run(0.25);
        Assert.Equal(10, thing.X);
        Assert.Equal(["start", "complete", "kill"], heard);
    });

    [Theory]
    [InlineData(LoopType.Restart, 2.5f, 10)]
    [InlineData(LoopType.Yoyo, 7.5f, 0)]
    public void LoopsRestartOrTravelBack(LoopType type, float inSecondPass, float atEnd) => Fresh.Run(host =>
    {
        var thing = Thing();
        var tween = thing.MoveXTo(10, 1).Ease(Ease.Linear).Loops(2, type);
        // A quarter into the second pass, Restart is at 2.5 again, while Yoyo is on its way back
        // at 7.5 and ends at 0.
        host.Run(1.25);
        Assert.Equal(inSecondPass, thing.X, 0.001f);
        host.Run(0.75);
        Assert.Equal((atEnd, true), (thing.X, tween.IsComplete));
    });

    [Fact]
    public void ItsUpdateCallbackMayCompleteIt() => Fresh.Run(host =>
    {
        var thing = Thing();
        var completions = 0;
        var tween = thing.MoveXTo(10, 1).Then(() => completions++);
        // The completion comes from inside the tween's own update, and must still be counted once
        // and leave X at its end value.
        tween.OnUpdate(() => tween.Complete());

        host.Step();

        Assert.Equal((10, 1), (thing.X, completions));
    });

    [Fact]
    public void FromJumpsAtOnceAndComesHome() => Fresh.Run(host =>
    {
        var thing = Thing();
        thing.X = 3;
        // From makes 3 + 5 = 8 the start and the present value the end. The jump to 8 doesn't wait
        // for the delay; the way home takes from 1 to 2 seconds.
        thing.MoveXTo(5, 1).From().Relative().Delay(1);
        Assert.Equal(8, thing.X);
        host.Run(2);
        Assert.Equal(3, thing.X);
    });

    [Fact]
    public void KillingLeavesTheValueAndDropsTheCompletion() => Fresh.Run(host =>
    {
        var named = Thing();
        var doomed = Thing();
        int completed = 0, killed = 0;
        named.MoveXTo(10, 1).Ease(Ease.Linear).Id("a").Then(() => completed++).OnKill(() => killed++);
        doomed.MoveXTo(10, 1).Ease(Ease.Linear).Id("b").Then(() => completed++).OnKill(() => killed++);
        host.Run(0.5);
        Tweens.Kill("a");
        doomed.Destroy();
        // The object of "b" is already destroyed, so completing it must neither move X on from 5
        // nor run its completion.
        Tweens.Complete("b");
        host.Run(1);
        Assert.Equal((0, 2), (completed, killed));
        Assert.Equal(5, named.X, 0.001f);
        Assert.Equal(5, doomed.X, 0.001f);
    });

    [Fact]
    public void PausingAllSparesLaterTweensAndOwnPauses() => Fresh.Run(host =>
    {
        var held = Thing().MoveXTo(1, 0.5f);
        var paused = Thing().MoveXTo(1, 0.5f).Id("own");
        Tweens.Pause("own");
        // PauseAll reaches the tweens that exist now, so later runs on. ResumeAll lifts this pause
        // but not the one set by id, which is why paused is still not done at the end.
        Tweens.PauseAll();
        var later = Thing().MoveXTo(1, 0.5f);
        host.Run(1);
        Assert.Equal((false, false, true), (held.IsDone, paused.IsDone, later.IsDone));
        Tweens.ResumeAll();
        host.Run(1);
        Assert.Equal((true, false), (held.IsDone, paused.IsDone));
    });

    [Fact]
    public void OnlyUnscaledTweensRunWhileTimeStandsStill() => Fresh.Run(host =>
    {
        Time.Scale = 0;
        var scaled = Thing().FadeTo(0, 0.5f);
        // Scaled time stands still for the whole second, so a tween can finish here only on
        // unscaled time.
        var unscaled = Thing().FadeTo(0, 0.5f).Unscaled();
        host.Run(1);
        Time.Scale = 1;
        Assert.Equal((false, true), (scaled.IsDone, unscaled.IsDone));
    });

    [Fact]
    public void WhatThrowsIsLoggedOnceAndStopsNothingElse() => Fresh.Run(host =>
    {
        var released = false;
        // This setter would throw on each update for a second, so two errors in total mean that
        // its tween is stopped after the first.
        Tween.Value(0, 1, 1, _ => throw new InvalidOperationException("setter"));
        // OnKill must run even though the callback threw.
        Tween.After(0.1f, () => throw new InvalidOperationException("callback")).OnKill(() => released = true);
        var other = Thing().FadeTo(0, 0.5f);
        host.Run(1);
        Assert.Equal(2, host.TakeErrors().Count);
        Assert.True(released && other.IsComplete);
    });

    [Fact]
    public void AnAwaitTellsCompletedFromKilled() => Fresh.Run(host =>
    {
        List<bool> answers = [];
        Watch(Thing().FadeTo(0, 0.2f)).Forget();
        Watch(Thing().FadeTo(0, 5).Id("cut")).Forget();
        host.Run(0.5);
        Tweens.Kill("cut");
        // The extra frames let the awaiting method go on after the kill.
        host.Run(0.1);
        Assert.Equal([true, false], answers);

        async Task Watch(Tween tween) => answers.Add(await tween);
    });

    [Fact]
    public void APathPassesItsPointsAtAnEvenSpeed()
    {
        Vector2[] points = [new(0, 0), new(2, 1), new(4, 0), new(9, 3)];
        var path = new Spline(points);
        var places = Enumerable.Range(0, 101).Select(i => path.At(i / 100f)).ToList();
        // The path is at least as long as the straight lines between its points, about 10.3, so
        // samples lie some 0.1 apart and a point on the curve is about half that from the nearest
        // one.
        Assert.All(points, point => Assert.Contains(places, place => Vector2.Distance(place, point) < 0.08f));
        // The points are unevenly spaced, so equal shares of time per segment would fail here:
        // each step has to be a hundredth of the length.
        Assert.All(places.Zip(places.Skip(1), Vector2.Distance), step => Assert.Equal(path.Length / 100, step, 0.01f));
    }

    [Fact]
    public void PunchesAndShakesEndWhereTheyBegan() => Fresh.Run(host =>
    {
        var thing = Thing();
        thing.Position = new(2, 3);
        thing.Shake(0.5f, 0.5f);
        thing.PunchScale(0.2f, 0.5f);
        host.Run(0.1);
        Assert.True(thing.Position != new Vector2(2, 3) && thing.Zoom > 1.1f);
        host.Run(0.4);
        // The comparison is exact, so the start values must be restored and not merely approached.
        Assert.Equal((new Vector2(2, 3), Vector2.One), (thing.Position, thing.Scale));
    });

    [Fact]
    public void RunningTweensAllocateNothing() => Fresh.Run(host =>
    {
        var thing = Thing();
        thing.TintTo(Color.Black, 0.1f).Forever(LoopType.Yoyo).OnUpdate(() => { });
        new Sequence()
            .Append(thing.MoveAlong([new(1, 1), new(2, 0)], 0.1f))
            .Join(thing.ScaleTo(2, 0.1f))
            .Call(() => { })
            .Forever();
        // A second of looping comes first, so that what is allocated once, on first use or first
        // wrap, isn't counted.
        host.Run(1);
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++)
        {
            // Update is called directly, which keeps the host's own work for a frame out of the
            // count.
            Tweens.Update();
        }

        Assert.Equal(before, GC.GetAllocatedBytesForCurrentThread());
    });
}
