namespace Tasks;

/// <summary>A routine together with the routines it has yielded and now waits for.</summary>
internal sealed class RoutineStack(IEnumerator root, bool waitsForRequests)
{
    readonly Stack<IEnumerator> routines = new([root]);

    public bool IsEmpty => routines.Count == 0;

    public void Step()
    {
        var top = routines.Peek();
        if (!top.MoveNext())
        {
            routines.Pop();
            return;
        }

        var nested = top.Current switch
        {
            var value when ReferenceEquals(value, top) => null,
            IEnumerable sequence => sequence.GetEnumerator(),
            IEnumerator routine => routine,
            Task request when waitsForRequests => WebRequestEnumerator(request),
            _ => null,
        };
        if (nested != null)
        {
            routines.Push(nested);
        }
    }

    // Web requests are tasks here. Yielding the request again would push another wait for it.
    static IEnumerator WebRequestEnumerator(Task request)
    {
        while (!request.IsCompleted)
        {
            yield return null;
        }
    }
}
