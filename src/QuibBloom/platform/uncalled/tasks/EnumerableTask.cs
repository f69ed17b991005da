namespace Tasks;

/// <summary>A task as a routine: starts it and waits until it is done.</summary>
public sealed class EnumerableTask(ITask task) : IEnumerable
{
    public IEnumerator GetEnumerator()
    {
        task.Execute();
        while (!task.isDone)
        {
            yield return null;
        }
    }

    public override string? ToString() => task.ToString();
}
