namespace QuibBloom;

/// <summary>Not available yet: gives the economy log the game's item values and first stage name.</summary>
public static class BrimwellLoggerInitiator
{
    public static void Init()
    {
    }
}
