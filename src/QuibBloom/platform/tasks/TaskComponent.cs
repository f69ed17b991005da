/*
 * Steps the managed routines once per Update unless paused, and separately runs actions that other
 * threads hand over. Enqueue posts one RunOldest per action and each RunOldest takes at most one,
 * so actions run in queue order.
 */
using System.Collections.Concurrent;

namespace QorvPlatform;

/// <summary>Hosts the task runner's routines and steps its managed list.</summary>
public sealed class TaskComponent : Component
{
    // Static, and served by the engine's frame: another thread must not create the runner's object.
    static readonly ConcurrentQueue<Action> executeOnMainThreadQueue = [];

    readonly List<IEnumerator> enumerators = [];

    public bool paused { get; set; }

    public void Add(IEnumerator routine) => enumerators.Add(routine);

    internal static void Enqueue(Action act)
    {
        executeOnMainThreadQueue.Enqueue(act);
        Debugger.Verbose($"TaskComponent.ExecuteOnMainThread Registered: {executeOnMainThreadQueue.Count}");
        Frame.Post(RunOldest);
    }

    protected override void Update()
    {
        for (var i = 0; !paused && i < enumerators.Count; i++)
        {
            if (!enumerators[i].MoveNext())
            {
                // Stepping back keeps the next routine from missing this frame: when index 2 is
                // removed, the old index 3 moves to 2 and is visited next.
                enumerators.RemoveAt(i--);
            }
        }
    }

    static void RunOldest()
    {
        Debugger.Verbose($"TaskComponent.Update Trying Action: {executeOnMainThreadQueue.Count}");
        try
        {
            executeOnMainThreadQueue.TryDequeue(out var act);
            act?.Invoke();
        }
        catch (Exception error)
        {
            Debugger.Error($"TaskComponent.Update Exception: {error}");
        }
    }
}
