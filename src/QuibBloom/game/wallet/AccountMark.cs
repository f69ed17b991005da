namespace QuibBloom;

/// <summary>Something that the account keeps besides what is counted in the wallet, as a number of its own there.</summary>
/// <param name="name">Stored for good: other versions read it.</param>
/// <param name="read">The device's copy; 0 without one.</param>
/// <param name="write">Changes that copy, and nothing else.</param>
public sealed class AccountMark(string name, Func<int> read, Action<int> write)
{
    const string Prefix = "mark:";

    /// <summary>It was paid for, so it stays whichever of two saves the player keeps. The larger number holds.</summary>
    public bool IsBought { get; init; }

    /// <summary>Each bit of the number is a mark.</summary>
    public bool IsSet { get; init; }

    /// <summary>Grows whenever this mark is written, so that the newer of two saves can be told by it.</summary>
    public AccountMark? Growth { get; init; }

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

    /// <summary>Brings two saves together without a loss to either.</summary>
    public int With(UserWalletData save)
    {
        var there = save.GetItemCount(Id);
        var grown = Growth == null ? 0 : save.GetItemCount(Growth.Id) - Growth.Count;
        return grown > 0 ? there : grown < 0 ? Count : IsSet ? Count | there : Math.Max(Count, there);
    }
}
