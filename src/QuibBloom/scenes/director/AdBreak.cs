namespace QuibBloom;

/// <summary>The director's question at each change of screen: is there an advert to wait for?</summary>
internal static class AdBreak
{
    /// <summary>Given the zone and whether it is entered, starts what is due and gives the wait for its end, or null.</summary>
    public static Func<string, bool, Task?>? Show { get; set; }

    /// <inheritdoc cref="Show"/>
    public static Task? Start(string zone, bool isEnter)
    {
        try
        {
            return Show?.Invoke(zone, isEnter);
        }
        catch (Exception error)
        {
            // No advert is worth a screen that never opens.
            EngineLog.Exception(error);
            return null;
        }
    }
}
