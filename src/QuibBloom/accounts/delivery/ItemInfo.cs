namespace QorvPlatform.Yorvick;

/// <summary>One delivery that waits for the player.</summary>
/// <param name="_id">What a claim names it by.</param>
/// <param name="type">Where the catalogue lists it: "shop" or "inventory".</param>
/// <param name="itemId">Its id there.</param>
/// <param name="itemName">What the player is shown.</param>
/// <param name="itemCount">How many; of a shop item, how many times all that it holds.</param>
public sealed record ItemInfo(string? _id, string? type, string? itemId, string? itemName, int itemCount)
{
    const string Where = "yorvick";

    SentGift? Gift => string.IsNullOrEmpty(type) ? null : SentGift.Find(type, itemId, itemCount);

    /// <summary>What this version cannot grant is logged, and must stay on the server for a later one.</summary>
    public bool CheckGrantable()
    {
        if (Gift == null)
        {
            Debugger.Error($"Cannot grant the delivery {this}");
        }

        return Gift != null && !string.IsNullOrEmpty(_id);
    }

    public void Gain()
    {
        Debugger.Verbose($"------- ItemInfo.Gain : type : {type}");
        if (CheckGrantable())
        {
            Gift!.Pay(Where, Where, _id);
        }
    }

    public override string ToString() => $"{_id} / {type} / {itemId} / {itemCount}";
}
