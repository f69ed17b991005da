namespace QorvPlatform;

/// <summary>Not available yet: the check for a newer version in the store. It never finds one.</summary>
public static class StoreUpdateChecker
{
    public static Task<bool> IsNeedUpdateAsync(float timeOutSeconds) => Task.FromResult(false);
}
