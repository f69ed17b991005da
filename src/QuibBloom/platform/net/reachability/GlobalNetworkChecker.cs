namespace QorvModule.Network;

/// <summary>Whether the game as a whole is online, by the one check that was set last.</summary>
public static class GlobalNetworkChecker
{
    static CheckRoutine? routine;
    static bool isReceived;
    static Action<bool>? onNetworkStateChanged;

    /// <summary>A handler that comes after the first report hears the current answer at once.</summary>
    public static event Action<bool> OnNetworkStateChanged
    {
        add
        {
            onNetworkStateChanged += value;
            if (isReceived)
            {
                value(IsReachable);
            }
        }
        remove => onNetworkStateChanged -= value;
    }

    public static bool IsReachable { get; private set; }

    public static void SetCheckerWithHttpHead(string targetUrl, byte maxTryCount, float tryInterval, float reachableInterval) =>
        Use(new HeadCheckRoutine(targetUrl, maxTryCount, tryInterval, reachableInterval, NetworkChecker.NoKey, StateChanged));

    public static void SetCheckerWithEngineDefault(byte maxTryCount, float tryInterval, float reachableInterval) =>
        Use(new EngineDefaultCheckRoutine(maxTryCount, tryInterval, reachableInterval, NetworkChecker.NoKey, StateChanged));

    static void Use(CheckRoutine next)
    {
        routine?.StopUpdateLoop();
        routine = next;
    }

    static void StateChanged(bool isReachable)
    {
        IsReachable = isReachable;
        isReceived = true;
        EngineLog.Guard(onNetworkStateChanged, isReachable);
    }
}
