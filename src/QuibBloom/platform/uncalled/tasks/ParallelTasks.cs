/*
 * Interleaves the registered routines: it takes a stack from a queue, steps it once, puts it back
 * at the end and yields. Routines A and B thus go A, B, A, B until one runs out, and onComplete
 * fires when the queue is empty.
 */
namespace Tasks;

/// <summary>Advances its routines in turn, one step of one routine at a time.</summary>
public sealed class ParallelTasks : Tasks
{
    public event Action? onComplete;

    public override IEnumerator GetEnumerator()
    {
        isRunning = true;
        var stacks = new Queue<RoutineStack>(registeredEnumerators.Select(r => new RoutineStack(r, waitsForRequests: false)));
        // The queue already holds them, so routines added from here on wait for the next run.
        registeredEnumerators.Clear();
        EngineLog.Info($"Parallel Tasks Started, number of tasks: {stacks.Count}");
        while (stacks.TryDequeue(out var stack))
        {
            if (!stack.IsEmpty)
            {
                stack.Step();
                stacks.Enqueue(stack);
                yield return null;
            }
        }

        EngineLog.Info("All Parallel Tasks Ended");
        isRunning = false;
        onComplete?.Invoke();
    }
}
