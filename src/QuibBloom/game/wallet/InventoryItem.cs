namespace QuibBloom;

/// <summary>A kind of thing that the player can hold.</summary>
public sealed class InventoryItem
{
    public string id = "";

    /// <summary>In a sentence, after a number.</summary>
    public string name = "";

    /// <summary>Over its picture, where that is not the name.</summary>
    public string title = "";

    /// <summary>Small, beside a count and in flight.</summary>
    public string iconSpriteName = "";

    /// <summary>Large, where it is given or sold. Empty for what is no prize.</summary>
    public string pictureSpriteName = "";

    /// <summary>What one unit is worth in dollars, for the logs.</summary>
    public decimal unitPrice;

    /// <summary>How many a new player starts with.</summary>
    public int startCount;

    /// <summary>Bought once and kept; whoever holds it counts as a payer.</summary>
    public bool isNonConsumable;
}
