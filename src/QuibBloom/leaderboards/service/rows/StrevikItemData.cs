namespace QorvPlatform.Strevik;

/// <summary>An entry with its place in a list, as the screens read it.</summary>
public abstract class StrevikItemData
{
    /// <summary>From 1.</summary>
    public virtual int Rank { get; set; }

    public abstract void SetData(IResponseItemData? responseItemData, int rank);

    /// <summary>Takes the rank and gives the record, or null when that is of another kind.</summary>
    protected T? Accept<T>(IResponseItemData? responseItemData, int rank) where T : class
    {
        Require(rank > 0, "rank is wrong (rank < 1)");
        Require(responseItemData != null, "responseItemData is null");
        Require(responseItemData is T, "data is null");
        Rank = rank;
        return responseItemData as T;
    }

    void Require(bool holds, string otherwise)
    {
        if (!holds)
        {
            Debugger.Assert(false, $"Strevik :: {GetType().Name} :: SetData : {otherwise}");
        }
    }
}
