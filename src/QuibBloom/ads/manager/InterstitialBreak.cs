namespace QuibBloom;

/// <summary>The ad manager's answer to the scene director's <see cref="AdBreak"/>. Payers are never asked about.</summary>
internal static class InterstitialBreak
{
    public static Task? Show(string zone, bool isEnter)
    {
        if (Brimwell.IsRich || SolverManager.Instance.IsActive || !AdManager.Instance.IsPossibleToShowInterstitial(zone, isEnter))
        {
            return null;
        }

        var closed = new TaskCompletionSource();
        AdManager.Instance.ShowInterstitial(zone, isEnter, _ => closed.TrySetResult());
        return closed.Task;
    }
}
