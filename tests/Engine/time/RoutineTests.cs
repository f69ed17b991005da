/*
 * Checks on which frame routines and tasks go on, and what is left of them when they end early.
 * Owner supplies a component in the world to start routines on, the host steps the frames, and the
 * local iterators record what they reach.
 */
namespace Tests;

public class RoutineTests
{
    [Fact]
    public void ARoutineStartsAtOnceAndResumesOnTheFrameItsWaitNames() => Fresh.Run(host =>
    {
        var frames = new List<int>();
        Owner().StartRoutine(Outer());
        host.Run(3);

        // At 60 frames a second: 0 at the start, 1 after the inner null, 1 again as Outer resumes
        // in that same frame, 61 after one second, 61 at the end of that frame, and 91 after half
        // a real second, although scaled time stands still.
        Assert.Equal([0, 1, 1, 61, 61, 91], frames);

        IEnumerator Outer()
        {
            frames.Add(Time.FrameCount);
            yield return Inner();
            frames.Add(Time.FrameCount);
            yield return Wait.Seconds(1);
            frames.Add(Time.FrameCount);
            yield return Wait.EndOfFrame;
            frames.Add(Time.FrameCount);
            Time.Scale = 0;
            yield return Wait.RealSeconds(0.5);
            frames.Add(Time.FrameCount);
        }

        IEnumerator Inner()
        {
            yield return null;
            frames.Add(Time.FrameCount);
        }
    });

    [Theory]
    [InlineData("deactivated")]
    [InlineData("destroys its own object")]
    [InlineData("throws")]
    public void ARoutineThatEndsEarlyRunsItsFinallyAndNothingMore(string end) => Fresh.Run(host =>
    {
        var owner = Owner();
        var released = 0;
        var wentOn = false;
        // The routine runs at once to the first yield in Inner, so the try block is entered before
        // the owner is deactivated.
        var routine = owner.StartRoutine(Locked());
        owner.Object.Active = end != "deactivated";
        // Activating the owner again must not revive the routine: wentOn has to stay false.
        owner.Object.Active = true;
        host.Step(5);

        Assert.Equal((1, false, true), (released, wentOn, routine.IsDone));
        Assert.Equal(end == "throws" ? 1 : 0, host.TakeErrors().Count);

        IEnumerator Locked()
        {
            try
            {
                yield return Inner();
                wentOn = true;
            }
            finally
            {
                released++;
            }
        }

        IEnumerator Inner()
        {
            // A deactivated owner ends the routine here. The other two cases go on for a frame,
            // and the yield after Destroy keeps Inner unfinished, so wentOn would be set only if
            // the routine survived.
            yield return null;
            (end == "throws" ? throw new InvalidOperationException() : owner.Object).Destroy();
            yield return null;
        }
    });

    [Fact]
    public void TasksComeBackToTheMainThreadAndForgottenFailuresAreLogged() => Fresh.Run(host =>
    {
        using var cancel = new CancellationTokenSource();
        var cancelled = Frame.Delay(100, cancel.Token);
        // The single error expected below is that of Work, so a forgotten cancellation has to stay
        // out of the log.
        cancelled.Forget();
        cancel.Cancel();
        var work = Work();
        work.Forget();

        host.UntilReal(() => work.IsCompleted);

        Assert.True(cancelled.IsCanceled);
        Assert.Contains("on main: True True", Assert.Single(host.TakeErrors()));

        static async Task Work()
        {
            await Task.Run(() => Thread.Sleep(20));
            var afterAwait = Frame.IsMainThread;
            // ConfigureAwait(false) gives up the main thread's context, so the second True can be
            // owed to ToMainThread alone.
            await Task.Delay(20).ConfigureAwait(false);
            await Frame.ToMainThread();
            throw new InvalidOperationException($"on main: {afterAwait} {Frame.IsMainThread}");
        }
    });

    static Component Owner() => World.Add(new SceneObject()).AddComponent(new Ticker(() => { }));
}
