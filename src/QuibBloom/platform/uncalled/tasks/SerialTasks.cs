/*
 * Steps the first registered routine until its stack is empty, removes it and goes on with the
 * next, yielding after each step.
 */
namespace Tasks;

/// <summary>Runs its routines one after another.</summary>
public sealed class SerialTasks : Tasks
{
    public event Action? onComplete;

    public override IEnumerator GetEnumerator()
    {
        isRunning = true;
        EngineLog.Info($"Serialized Tasks Started, number of tasks: {registeredTasks}");
        // The count is read anew each time, so a routine added during the run still gets its turn
        // in it.
        while (registeredTasks > 0)
        {
            var stack = new RoutineStack(registeredEnumerators[0], waitsForRequests: true);
            while (!stack.IsEmpty)
            {
                stack.Step();
                yield return null;
            }

            registeredEnumerators.RemoveAt(0);
        }

        isRunning = false;
        EngineLog.Info("All Serialized Tasks Ended");
        onComplete?.Invoke();
    }
}
