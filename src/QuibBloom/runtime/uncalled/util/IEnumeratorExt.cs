namespace QorvModule;

/// <summary>Routines one after another.</summary>
public static class IEnumeratorExt
{
    public static IEnumerator Append(this IEnumerator iEnum, IEnumerator next)
    {
        foreach (var routine in new[] { iEnum, next })
        {
            // Stopping the chain must run the finally blocks of the link that it was in.
            using (routine as IDisposable)
            {
                while (routine.MoveNext())
                {
                    yield return routine.Current;
                }
            }
        }
    }
}
