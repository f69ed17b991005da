namespace QorvModule.Network;

/// <summary>A server is reachable when it answers at all, be it with an error status.</summary>
public sealed class HeadCheckRoutine(
    string url, byte maxTryCount, float tryInterval, float reachableInterval, int key, Action<bool>? callback)
    : CheckRoutine(maxTryCount, tryInterval, reachableInterval, key, callback)
{
    protected override async Task<bool> Check() => !(await WebRequestHelper.Head(url, CheckTimeoutSeconds)).error.isNetworkError;
}
