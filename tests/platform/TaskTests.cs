/*
 * Exercises the ways to defer and sequence work: delayed actions, hand-over from another thread,
 * action runs with a frame budget, lists of nested routines, managed routines and component
 * singletons made on demand. The tests step the host themselves and record frame numbers or step
 * names, which they compare with an exact expected order. TwoSteps supplies the routines, and what
 * it yields between its steps decides what the runner has to wait for.
 */
namespace Tests;

public class TaskTests
{
    [Fact]
    public void DeferredWorkRunsInItsFrameEvenAcrossASceneChange() => Fresh.Run(host =>
    {
        List<int> frames = [];
        TaskManager.DoNextFrame(() => frames.Add(Time.FrameCount), 0);
        TaskManager.DoNextFrame(() => frames.Add(Time.FrameCount), 2);
        // The delay follows scaled time: at scale 2, a delay of one second is over after half a
        // second of real time, here frame 30.
        Time.Scale = 2;
        TaskManager.DoSecondsAfter(() => frames.Add(Time.FrameCount), 1);
        Templates.Register("Empty", () => new SceneObject());
        // Actions already waiting have to outlive the scene that was current when they were
        // queued.
        World.LoadScene("Empty");
        host.Run(1);
        Assert.Equal([0, 2, 30], frames);
    });

    [Fact]
    public void WorkFromAnotherThreadRunsInOrderOnTheMainOneAndSurvivesAFailure() => Fresh.Run(host =>
    {
        List<string> ran = [];
        var worker = new Thread(() =>
        {
            TaskManager.ExecuteOnMainThread(() => ran.Add($"first {Frame.IsMainThread}"));
            TaskManager.ExecuteOnMainThread(() => throw new InvalidOperationException("broken"));
            TaskManager.ExecuteOnMainThread(() => ran.Add("last"));
        });
        worker.Start();
        // Joining first makes sure the three actions are queued before the main thread adds its
        // own, which runs inside the call without waiting for a step.
        worker.Join();
        TaskManager.ExecuteOnMainThread(() => ran.Add("at once"));
        host.Step();

        Assert.Equal(["at once", "first True", "last"], ran);
        Assert.Contains("broken", Assert.Single(host.TakeErrors()));
    });

    [Theory]
    [InlineData(0.001f, new[] { 1, 1 })]
    [InlineData(1000f, new[] { 0, 0 })]
    public void RunActionsGivesUpTheFrameOnlyOverItsBudget(float budget, int[] framesBetween) => Fresh.Run(host =>
    {
        List<int> frames = [];
        host.Await(AsyncUtility.RunActions("test", 3, _ =>
        {
            frames.Add(Time.FrameCount);
            // Each action costs 5 ms on the host's clock, which is over the small budget and well
            // within the large one.
            host.Clock.Advance(TimeSpan.FromMilliseconds(5));
            return Task.CompletedTask;
        }, budget));
        Assert.Equal(framesBetween, frames.Skip(1).Zip(frames, (next, frame) => next - frame));
    });

    /// <summary>
    /// In series, a1 waits for the whole of c before a2, and b starts only then. Interleaved, the
    /// first round gives a1 b1 f, the second c1 b2, then c2, and a2 once c has ended.
    /// </summary>
    [Theory]
    [InlineData(false, "a1 c1 c2 a2 b1 b2 f done")]
    [InlineData(true, "a1 b1 f c1 b2 c2 a2 done")]
    public void TaskListsFollowNestedRoutines(bool parallel, string expected) => Fresh.Run(_ =>
    {
        List<string> steps = [];
        var serial = new SerialTasks();
        var interleaved = new ParallelTasks();
        serial.onComplete += () => steps.Add("done");
        interleaved.onComplete += () => steps.Add("done");
        Tasks.Tasks tasks = parallel ? interleaved : serial;
        tasks.Add(TwoSteps(steps, "a", TwoSteps(steps, "c")));
        tasks.Add(TwoSteps(steps, "b"));
        tasks.Add(new FuncTask(() => steps.Add("f")));
        TaskRunner.Instance.RunSync(tasks);

        Assert.Equal(expected, string.Join(' ', steps));
        Assert.Equal((0, false), (tasks.registeredTasks, tasks.isRunning));
    });

    [Fact]
    public void AManagedRoutineWaitsForItsRequestAndForThePause() => Fresh.Run(host =>
    {
        List<string> steps = [];
        var request = new TaskCompletionSource();
        TaskRunner.Instance.RunManaged(TwoSteps(steps, "a", request.Task));
        host.Step(5);
        TaskRunner.Instance.PauseManaged();
        // The request completes during the pause, so a2 is due but has to wait for the resume.
        request.SetResult();
        host.Step(5);
        Assert.Equal(["a1"], steps);

        TaskRunner.Instance.ResumeManaged();
        host.Step(5);
        Assert.Equal(["a1", "a2"], steps);
    });

    [Fact]
    public void AComponentSingletonIsMadeOnDemandAndKeepsItsPlace() => Fresh.Run(host =>
    {
        var first = Service.Instance;
        var second = World.Add(new SceneObject()).AddComponent<Service>();
        Assert.Equal(["Destory for SingletonComponent"], host.TakeErrors());
        // The latecomer is destroyed without its Init having run, and the first instance is not
        // initialized again.
        Assert.Equal((1, 0, true), (first.Inits, second.Inits, second.IsDestroyed));
        Assert.Same(first, Service.Instance);

        first.Object.Destroy();
        Assert.NotSame(first, Service.Instance);
    });

    /// <summary>
    /// A null between the steps only gives up one turn, a nested routine runs to its end first, and
    /// a task is waited for.
    /// </summary>
    static IEnumerator TwoSteps(List<string> steps, string name, object? between = null)
    {
        steps.Add($"{name}1");
        yield return between;
        steps.Add($"{name}2");
    }

    sealed class Service : SingletonComponent<Service>
    {
        public int Inits { get; private set; }

        protected override void Init() => Inits++;
    }
}
