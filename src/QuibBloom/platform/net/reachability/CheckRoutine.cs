namespace QorvModule.Network;

/// <summary>Keeps asking whether a target answers, and tells its listener when that changes.</summary>
public abstract class CheckRoutine
{
    protected const float CheckTimeoutSeconds = 15;

    readonly byte maxTryCount;
    readonly float tryInterval;
    readonly float reachableInterval;
    readonly Action<bool>? callback;
    readonly CancellationTokenSource cancelTokenSrc = new();
    ClockDrift sinceCheck = new();
    int currTryCount;
    float intervalAcc;

    /// <param name="maxTryCount">The failed checks in a row after which the target counts as gone.</param>
    /// <param name="tryInterval">Seconds from a failed check to the next.</param>
    /// <param name="reachableInterval">Seconds from a good check to the next.</param>
    protected CheckRoutine(byte maxTryCount, float tryInterval, float reachableInterval, int key, Action<bool>? callback)
    {
        this.maxTryCount = maxTryCount;
        this.tryInterval = tryInterval;
        this.reachableInterval = reachableInterval;
        this.key = key;
        this.callback = callback;
        UpdateLoop(cancelTokenSrc.Token).Forget();
    }

    /// <summary>A good check that was no news.</summary>
    public event Action? Confirmed;

    public enum Status
    {
        None,
        Reachable,
        NotReachable,
    }

    public int key { get; }

    public Status status { get; private set; }

    public bool isStopped => cancelTokenSrc.IsCancellationRequested;

    public void StopUpdateLoop() => cancelTokenSrc.Cancel();

    internal void CheckWithin(float seconds) => intervalAcc = Math.Min(intervalAcc, seconds);

    protected abstract Task<bool> Check();

    async Task UpdateLoop(CancellationToken stop)
    {
        while (true)
        {
            await Frame.Until(IsCheckDue, stop);
            sinceCheck = new ClockDrift();
            var isReachable = await TryCheck().WaitAsync(stop);
            stop.ThrowIfCancellationRequested();
            currTryCount = isReachable ? 0 : currTryCount + 1;
            intervalAcc = isReachable ? reachableInterval : tryInterval;
            if (isReachable || currTryCount >= maxTryCount)
            {
                Report(isReachable);
            }
        }
    }

    bool IsCheckDue()
    {
        if (!DeviceInfo.IsNetworkReachable)
        {
            intervalAcc = 0;
            Report(false);
            return false;
        }

        // A machine that has slept may wake up in another network.
        intervalAcc -= Time.RealDelta;
        return intervalAcc <= 0 || sinceCheck.HasHappened;
    }

    // A check that breaks is one more that failed; ending here would freeze the answer for the rest of the run.
    async Task<bool> TryCheck()
    {
        try
        {
            return await Check();
        }
        catch (Exception error)
        {
            Debugger.Warning($"{GetType().Name} could not check: {error.Message}");
            return false;
        }
    }

    void Report(bool isReachable)
    {
        var next = isReachable ? Status.Reachable : Status.NotReachable;
        if (status != next)
        {
            status = next;
            EngineLog.Guard(callback, isReachable);
        }
        else if (isReachable)
        {
            EngineLog.Guard(Confirmed);
        }
    }
}
