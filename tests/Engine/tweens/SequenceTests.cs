/*
 * Checks how a Sequence lays out its steps in time and what becomes of it when it is completed,
 * looped, killed or loses its objects. Tests build one from tweens on a Thing, let the host run
 * for a set time, then compare the object's values and the callbacks heard.
 */
using static Tests.TweenTests;

namespace Tests;

public class SequenceTests
{
    [Fact]
    public void StepsFollowOnFromEachOther() => Fresh.Run(host =>
    {
        var thing = Thing();
        List<float> seen = [];
        // The move takes 0 to 1, the wait ends at 1.5, and the relative move runs from 1.5 to 2.5.
        // The joined fade starts with that move, but its delay puts it at 2 to 3, hence the
        // duration. At 2.25 X is 4 + 2 × 0.75 = 5.5 and Alpha 1 - 0.25 = 0.75.
        var sequence = new Sequence()
            .Append(thing.MoveXTo(4, 1))
            .Call(() => seen.Add(thing.X))
            .Wait(0.5f)
            .Append(thing.MoveXTo(2, 1).Relative().Ease(Ease.Linear))
            .Join(thing.FadeTo(0, 1).Delay(0.5f).Ease(Ease.Linear))
            .CallAt(0, () => seen.Add(-1));
        Assert.Equal(3, sequence.Duration);
        host.Run(2.25);
        Assert.Equal([-1, 4], seen);
        Assert.Equal(5.5f, thing.X, 0.001f);
        Assert.Equal(0.75f, thing.Alpha, 0.001f);
    });

    [Theory]
    [InlineData(false, "end")]
    [InlineData(true, "step inner end")]
    public void CompletingRunsInnerCallbacksOnlyWhenAsked(bool inner, string expected) => Fresh.Run(host =>
    {
        var thing = Thing();
        List<string> heard = [];
        new Sequence()
            .Append(thing.MoveXTo(4, 1).Then(() => heard.Add("step")))
            .Call(() => heard.Add("inner"))
            .Append(thing.MoveXTo(1, 1).Relative())
            .Id("fade").Then(() => heard.Add("end"));
        Tweens.Complete("fade", inner);
        host.Run(3);
        // X ends at 4 + 1 = 5 either way: the steps take effect even when their callbacks are
        // skipped.
        Assert.Equal((5, expected), (thing.X, string.Join(' ', heard)));
    });

    [Theory]
    [InlineData(LoopType.Restart, 1, 3)]
    [InlineData(LoopType.Yoyo, 5.5f, 2)]
    public void LoopsReplayTheSameWay(LoopType type, float inSecondPass, int calls) => Fresh.Run(host =>
    {
        var thing = Thing();
        var heard = 0;
        new Sequence()
            .Call(() => heard++)
            .Append(thing.MoveXTo(4, 1).Ease(Ease.Linear))
            .Append(thing.MoveXTo(2, 1).Relative().Ease(Ease.Linear))
            .Loops(3, type);
        // A pass lasts 2 seconds, so this is 0.25 into the second: Restart is at 4 × 0.25 = 1,
        // Yoyo on its way back at 6 - 2 × 0.25 = 5.5. The third pass runs forward in both, so both
        // end at 6.
        host.Run(2.25);
        Assert.Equal(inSecondPass, thing.X, 0.001f);
        host.Run(5);
        Assert.Equal((6, calls), (thing.X, heard));
    });

    [Fact]
    public void ACallbackMayKillCompleteOrExtendItsOwnSequence() => Fresh.Run(host =>
    {
        List<string> heard = [];
        Sequence killed = new(), completed = new(), extended = new();
        killed.Call(killed.Kill).Call(() => heard.Add("after the kill")).Then(() => heard.Add("killed"));
        // Completing from within runs the remaining inner callback and the completion at once,
        // without the wait of 5 seconds.
        completed.Call(() => completed.Complete(true)).Wait(5).Call(() => heard.Add("inner")).Then(() => heard.Add("completed"));
        // The sequence grows while its last step runs, so its completion has to wait for the added
        // steps.
        extended.Wait(0.1f).Call(() => extended.Wait(0.1f).Call(() => heard.Add("added"))).Then(() => heard.Add("extended"));
        host.Run(6);
        Assert.Equal(["inner", "completed", "added", "extended"], heard);
    });

    [Fact]
    public void ItOutlivesOneOfItsObjectsButNotAll() => Fresh.Run(host =>
    {
        var doomed = Thing();
        var other = Thing();
        var called = false;
        var partly = new Sequence().Append(doomed.MoveXTo(1, 1)).Append(other.MoveXTo(1, 1));
        var wholly = new Sequence().Append(doomed.FadeTo(0, 1)).Call(() => called = true);
        // This destroys doomed at 0.5, halfway through the first steps of the other two. Its own
        // tween is finished by then, so it still completes; partly goes on with other, while
        // wholly has no object left and ends without completing.
        var tidy = new Sequence().Append(doomed.ScaleTo(0, 0.5f)).Call(doomed.Destroy).Wait(1);
        host.Run(3);
        Assert.True(partly.IsComplete && tidy.IsComplete && other.X == 1);
        Assert.True(wholly.IsDone && !wholly.IsComplete && !called && doomed.X < 1);
    });

    [Fact]
    public void KillingAnObjectsTweensReachesIntoSequences() => Fresh.Run(host =>
    {
        var thing = Thing();
        // The sequence would run forever, so IsDone shows that killing the object's tweens ended
        // the whole of it.
        var loop = new Sequence().Append(thing.MoveXTo(1, 1)).Append(thing.MoveXTo(0, 1)).Forever();
        host.Run(0.5);
        thing.KillTweens();
        var stoppedAt = thing.X;
        host.Run(1);
        Assert.Equal((stoppedAt, true), (thing.X, loop.IsDone));
    });
}
