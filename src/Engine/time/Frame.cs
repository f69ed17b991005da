using System.Collections.Concurrent;

namespace Engine;

/// <summary>
/// One step of the game, and the ways for async code to wait for later ones. Every await resumes on the main thread.
/// </summary>
public static class Frame
{
    static readonly ConcurrentQueue<Action> posted = [];
    static readonly List<(IWait Wait, CancellationToken Cancel, TaskCompletionSource Source)> waiting = [];
    static int mainThread = Environment.CurrentManagedThreadId;

    public static bool IsMainThread => Environment.CurrentManagedThreadId == mainThread;

    /// <summary>Runs the action on the main thread in the next step. Any thread may call this.</summary>
    public static void Post(Action action) => posted.Enqueue(action);

    public static Task Next(CancellationToken cancel = default) => Until(static () => true, cancel);

    public static Task Delay(double seconds, CancellationToken cancel = default) => For(Wait.Seconds(seconds), cancel);

    public static Task DelayReal(double seconds, CancellationToken cancel = default) => For(Wait.RealSeconds(seconds), cancel);

    public static Task Until(Func<bool> condition, CancellationToken cancel = default) => For(Wait.Until(condition), cancel);

    /// <summary>Ends in the first later step in which the wait is done.</summary>
    public static Task For(IWait wait, CancellationToken cancel = default)
    {
        var source = new TaskCompletionSource();
        var frame = Time.FrameCount;
        var later = Wait.Until(() => Time.FrameCount > frame && wait.IsDone);
        if (IsMainThread)
        {
            waiting.Add((later, cancel, source));
        }
        else
        {
            Post(() => waiting.Add((later, cancel, source)));
        }

        return source.Task;
    }

    /// <summary>Await this on any thread to go on in the main one.</summary>
    public static MainThreadAwaiter ToMainThread() => default;

    /// <summary>Work for another core. A headless run does it on the spot, so that virtual time does not race it.</summary>
    public static Task<T> InBackground<T>(Func<T> work)
    {
        if (!Application.IsHeadless)
        {
            return Task.Run(work);
        }

        var task = new Task<T>(work);
        task.RunSynchronously(TaskScheduler.Default);
        return task;
    }

    public static Task InBackground(Action work) => InBackground(() =>
    {
        work();
        return true;
    });

    /// <summary>The answer of a thread that works on its own. A headless run waits for it on the spot, for the same reason.</summary>
    public static Task<T> FromElsewhere<T>(Task<T> answer)
    {
        if (Application.IsHeadless)
        {
            answer.Wait();
        }

        return answer;
    }

    /// <summary>Lets a task run on with nobody waiting for it; a failure is logged, a cancellation is not.</summary>
    public static async void Forget(this Task task)
    {
        try
        {
            await task;
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception error)
        {
            EngineLog.Exception(error);
        }
    }

    internal static void ClaimThread()
    {
        mainThread = Environment.CurrentManagedThreadId;
        SynchronizationContext.SetSynchronizationContext(new MainThreadContext());
    }

    /// <summary>What a step leaves in its <see cref="ExecutionContext"/> belongs to the work begun there, and not to the next step.</summary>
    internal static void Step() => ExecutionContext.Run(ExecutionContext.Capture()!, static _ => Advance(), null);

    static void Advance()
    {
        Time.Advance();
        Input.Dispatch();
        World.Update();
        Routine.ResumeAll();
        ResumeTasks();
        Tweens.Update();
        World.LateUpdate();
        Routine.ResumeAtEndOfFrame();
        World.DestroyDoomed();
    }

    static void ResumeTasks()
    {
        for (var left = posted.Count; left > 0 && posted.TryDequeue(out var action); left--)
        {
            EngineLog.Guard(action);
        }

        for (int i = 0, count = waiting.Count; i < count; i++)
        {
            var (wait, cancel, source) = waiting[i];
            try
            {
                _ = cancel.IsCancellationRequested ? source.TrySetCanceled(cancel) : wait.IsDone && source.TrySetResult();
            }
            catch (Exception error)
            {
                source.TrySetException(error);
            }
        }

        waiting.RemoveAll(static entry => entry.Source.Task.IsCompleted);
    }

    public readonly struct MainThreadAwaiter : System.Runtime.CompilerServices.INotifyCompletion
    {
        public bool IsCompleted => IsMainThread;

        public MainThreadAwaiter GetAwaiter() => this;

        public void OnCompleted(Action continuation) => Post(continuation);

        public void GetResult() { }
    }

    sealed class MainThreadContext : SynchronizationContext
    {
        public override void Post(SendOrPostCallback callback, object? state) => Frame.Post(() => callback(state));

        public override SynchronizationContext CreateCopy() => this;
    }
}
