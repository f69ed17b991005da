/*
 * Keeps running reachability checks in a dictionary under their keys. Each adding method builds a
 * routine with the next key, and the routine's constructor starts its loop, so Add only has to
 * store it. RemoveChecker must be called to end a check, as the loop otherwise goes on.
 */
namespace QorvModule.Network;

/// <summary>Reachability checks that each have their own target and listener. Adding one gives the key that removes it.</summary>
public static class NetworkChecker
{
    /// <summary>
    /// Lies outside the keys given out here, which count up from 1. GlobalNetworkChecker uses it
    /// for its routine, which is not stored here.
    /// </summary>
    public const int NoKey = -1;

    static readonly Dictionary<int, CheckRoutine> routines = [];
    static int nextKey;

    public static int AddCheckerWithPing(
        string targetDomain, byte maxTryCount, float tryInterval, float reachableInterval, Action<bool>? callback) =>
        Add(new PingCheckRoutine(targetDomain, maxTryCount, tryInterval, reachableInterval, ++nextKey, callback));

    public static int AddCheckerWithHttpHead(
        string targetUrl, byte maxTryCount, float tryInterval, float reachableInterval, Action<bool>? callback) =>
        Add(new HeadCheckRoutine(targetUrl, maxTryCount, tryInterval, reachableInterval, ++nextKey, callback));

    public static int AddCheckerWithEngineDefault(
        byte maxTryCount, float tryInterval, float reachableInterval, Action<bool>? callback) =>
        Add(new EngineDefaultCheckRoutine(maxTryCount, tryInterval, reachableInterval, ++nextKey, callback));

    public static void RemoveChecker(int key)
    {
        // An unknown or already removed key does nothing.
        if (routines.Remove(key, out var routine))
        {
            routine.StopUpdateLoop();
        }
    }

    internal static CheckRoutine? Find(int key) => routines.GetValueOrDefault(key);

    static int Add(CheckRoutine routine)
    {
        routines.Add(routine.key, routine);
        return routine.key;
    }
}
