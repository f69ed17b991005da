namespace QuibBloom;

/// <summary>A kind of thing that the player can hold.</summary>
public sealed class InventoryItem
{
    public string id = "";
    public string name = "";

    /// <summary>What one unit is worth in dollars, for the logs.</summary>
    public decimal unitPrice;

    /// <summary>How many a new player starts with.</summary>
    public int startCount;

    /// <summary>Bought once and kept; whoever holds it counts as a payer.</summary>
    public bool isNonConsumable;
}
