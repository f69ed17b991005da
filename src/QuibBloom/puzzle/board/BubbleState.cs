namespace QuibBloom;

/// <summary>How a bubble came to look as it does.</summary>
public enum BubbleState
{
    Stay,
    WoodCracked,
    IceCracked,
}
