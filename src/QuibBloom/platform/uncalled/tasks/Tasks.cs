/*
 * Collects routines for the derived classes, whose GetEnumerator decides the order in which they
 * are stepped. The Add overloads all end in the one that takes an IEnumerator, so tasks, sequences
 * and nested lists are held alike.
 */
namespace Tasks;

/// <summary>A list of routines that is itself a routine. Running it uses them up.</summary>
public abstract class Tasks : IEnumerable
{
    protected readonly List<IEnumerator> registeredEnumerators = [];

    public bool isRunning { get; protected set; }

    public int registeredTasks => registeredEnumerators.Count;

    public void Add(ITask task)
    {
        ArgumentNullException.ThrowIfNull(task);
        Add(new EnumerableTask(task));
    }

    public void Add(IEnumerable sequence)
    {
        ArgumentNullException.ThrowIfNull(sequence);
        // An empty list is reported but still added.
        if (sequence is Tasks { registeredTasks: 0 })
        {
            EngineLog.Error("Avoid to Register zero size tasks");
        }

        // For an EnumerableTask this does not execute the task yet; that happens at the first
        // step.
        Add(sequence.GetEnumerator());
    }

    public void Add(IEnumerator routine)
    {
        ArgumentNullException.ThrowIfNull(routine);
        registeredEnumerators.Add(routine);
    }

    public abstract IEnumerator GetEnumerator();
}
