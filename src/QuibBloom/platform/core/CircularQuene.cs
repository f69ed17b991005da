namespace QorvPlatform;

/// <summary>A stack at its new end that forgets from its old end once it is full.</summary>
public class CircularQuene<T>(int maxCount) : List<T>
{
    public int MaxCount { get; set; } = maxCount;

    public new void Add(T item)
    {
        base.Add(item);
        if (Count > MaxCount)
        {
            RemoveAt(0);
        }
    }

    /// <summary>Takes the newest item. The list must not be empty.</summary>
    public T Pop()
    {
        var item = this[^1];
        RemoveAt(Count - 1);
        return item;
    }
}
