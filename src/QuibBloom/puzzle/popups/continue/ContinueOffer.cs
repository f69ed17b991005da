using static QuibBloom.ContinuePopupHandler;

namespace QuibBloom;

/// <summary>What five more moves cost, and the boosters that come with them.</summary>
/// <param name="Place">Where the economy log says the coins went.</param>
internal sealed record ContinueOffer(int Price, string Place, string Message, params string[] Extras)
{
    public static ContinueOffer? For(TryKind tryKind) => tryKind switch
    {
        TryKind.TRY_FIRST => new(0, "", "Take 5 more moves.\nThe first time is on us!"),
        TryKind.TRY_1 => new(35, "continue_1", "Get 5 more moves\nand finish the level!"),
        TryKind.TRY_2 => new(70, "continue_2", "Get 5 more moves\nand a booster!", ItemId.Fire),
        TryKind.TRY_3_OR_MORE => new(100, "continue_3", "Get 5 more moves\nand two boosters!", ItemId.Fire, ItemId.Lightning),
        _ => null,
    };
}
