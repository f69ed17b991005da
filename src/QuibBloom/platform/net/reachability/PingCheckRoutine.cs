namespace QorvModule.Network;

/// <summary>A host is reachable when it returns an echo.</summary>
public sealed class PingCheckRoutine(
    string hostName, byte maxTryCount, float tryInterval, float reachableInterval, int key, Action<bool>? callback)
    : CheckRoutine(maxTryCount, tryInterval, reachableInterval, key, callback)
{
    protected override async Task<bool> Check() =>
        await WebRequestHelper.CheckPing(hostName, CheckTimeoutSeconds) != WebRequestHelper.NoEcho;
}
