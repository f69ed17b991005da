namespace QuibBloom;

/// <summary>The director's question to the ad manager at each change of screen. Payers are never asked about.</summary>
internal static class AdBreak
{
    /// <summary>Shows the zone's interstitial and gives the wait for its end; null when none is due.</summary>
    public static Func<string, bool, Task?> Show { get; set; } = AskAdManager;

    /// <inheritdoc cref="Show"/>
    public static Task? Start(string zone, bool isEnter)
    {
        try
        {
            return Brimwell.IsRich ? null : Show(zone, isEnter);
        }
        catch (Exception error)
        {
            // No advert is worth a screen that never opens.
            EngineLog.Exception(error);
            return null;
        }
    }

    static Task? AskAdManager(string zone, bool isEnter)
    {
        if (!AdManager.Instance.IsPossibleToShowInterstitial(zone, isEnter))
        {
            return null;
        }

        var closed = new TaskCompletionSource();
        AdManager.Instance.ShowInterstitial(zone, isEnter, _ => closed.TrySetResult());
        return closed.Task;
    }
}
