namespace Zintra;

/// <summary>Walks a collection whose type is only known at run time.</summary>
public static class AotSafe
{
    public static void ForEach<T>(object? enumerable, Action<T> action)
    {
        if (enumerable == null)
        {
            return;
        }

        var elements = enumerable as IEnumerable
            ?? throw new ArgumentException("Object does not implement IEnumerable interface");
        foreach (T element in elements)
        {
            action(element);
        }
    }
}
