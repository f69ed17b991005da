namespace QuibBloom;

public enum CP_State
{
    HIDE,
    SHOW,
}

/// <summary>Not available yet: the promotion of the maker's other games. No manager ever exists.</summary>
public sealed class CrossPromotionManagerV2
{
    public CP_State state;

    public static CrossPromotionManagerV2? Instance => null;

    public void Hide() => state = CP_State.HIDE;
}
