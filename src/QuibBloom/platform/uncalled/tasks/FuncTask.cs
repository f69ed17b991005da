namespace Tasks;

/// <summary>A plain action as a task: done as soon as it has run.</summary>
public sealed class FuncTask(Action func) : ITask
{
    public event Action? onComplete;

    public bool isDone { get; private set; }

    public void Execute()
    {
        func();
        isDone = true;
        onComplete?.Invoke();
    }
}
