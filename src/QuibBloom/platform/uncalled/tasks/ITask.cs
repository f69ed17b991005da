namespace Tasks;

/// <summary>Work that is started once and says when it is done, so that it can stand in a list of routines.</summary>
public interface ITask
{
    event Action? onComplete;

    bool isDone { get; }

    void Execute();
}
