namespace Tasks;

/// <summary>Runs one routine, following the routines and requests it yields, and reports its end.</summary>
public sealed class SingleTask(IEnumerator routine) : IEnumerable
{
    IEnumerator? enumerator = routine;

    public event Action? onComplete;

    public IEnumerator GetEnumerator()
    {
        if (enumerator != null)
        {
            var stack = new RoutineStack(enumerator, waitsForRequests: true);
            while (!stack.IsEmpty)
            {
                stack.Step();
                yield return null;
            }
        }

        enumerator = null;
        onComplete?.Invoke();
    }
}
