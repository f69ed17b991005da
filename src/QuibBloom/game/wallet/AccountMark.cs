namespace QuibBloom;

/// <summary>Something that the account keeps besides what is counted in the wallet, as a number of its own there.</summary>
/// <param name="name">Stored for good: other versions read it.</param>
/// <param name="read">The device's copy; 0 without one.</param>
/// <param name="write">Changes that copy, and nothing else.</param>
public sealed class AccountMark(string name, Func<int> read, Action<int> write)
{
    const string Prefix = "mark:";

    public string Id { get; } = IdOf(name);

    /// <summary>The device's copy.</summary>
    public int Count
    {
        get => read();
        set
        {
            if (value != read())
            {
                write(value);
            }
        }
    }

    public static string IdOf(string name) => Prefix + name;

    /// <summary>Also true of the marks of another season or version, which the wallet carries along.</summary>
    public static bool IsMark(string itemId) => itemId.StartsWith(Prefix, StringComparison.Ordinal);
}
