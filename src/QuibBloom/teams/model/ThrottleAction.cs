namespace QorvPlatform.Tessar;

/// <summary>Gathers a burst of changes into one notification with the latest data, a short real time after the first.</summary>
public abstract class ThrottleAction(float delayDuration)
{
    /// <summary>What each further report leaves of the wait, so that a busy source is heard sooner.</summary>
    const float Hurry = 0.8f;

    float currDuration;
    Task? currentTask;

    protected void ThrottleInvoke()
    {
        if (currentTask == null)
        {
            currentTask = Throttle();
        }
        else
        {
            currDuration *= Hurry;
        }
    }

    protected abstract void CallEventAction();

    async Task Throttle()
    {
        currDuration = delayDuration;
        do
        {
            var before = Time.RealSinceStart;
            await Frame.Next();
            currDuration -= (float)(Time.RealSinceStart - before);
        }
        while (currDuration > 0);

        // First, so that a change which a listener makes starts a wait of its own.
        currentTask = null;
        CallEventAction();
    }
}

/// <inheritdoc/>
public sealed class ThrottleAction<T>(float duration) : ThrottleAction(duration)
{
    T data = default!;

    event Action<T>? onEventAction;

    public void AddListener(Action<T> listener) => onEventAction += listener;

    public void RemoveListener(Action<T> listener) => onEventAction -= listener;

    public void ThrottleInvoke(T data)
    {
        this.data = data;
        ThrottleInvoke();
    }

    /// <summary>A wait that is running still ends with its own notification.</summary>
    public void InvokeImmediately(T data)
    {
        this.data = data;
        CallEventAction();
    }

    protected override void CallEventAction() => EngineLog.Guard(onEventAction, data);
}

/// <inheritdoc/>
public sealed class ThrottleAction<T1, T2>(float duration) : ThrottleAction(duration)
{
    T1 data1 = default!;
    T2 data2 = default!;

    event Action<T1, T2>? onEventAction;

    public void AddListener(Action<T1, T2> listener) => onEventAction += listener;

    public void RemoveListener(Action<T1, T2> listener) => onEventAction -= listener;

    public void ThrottleInvoke(T1 data1, T2 data2)
    {
        Store(data1, data2);
        ThrottleInvoke();
    }

    /// <inheritdoc cref="ThrottleAction{T}.InvokeImmediately"/>
    public void InvokeImmediately(T1 data1, T2 data2)
    {
        Store(data1, data2);
        CallEventAction();
    }

    protected override void CallEventAction()
    {
        foreach (var listener in Delegate.EnumerateInvocationList(onEventAction))
        {
            EngineLog.Guard(() => listener(data1, data2));
        }
    }

    void Store(T1 first, T2 second)
    {
        data1 = first;
        data2 = second;
    }
}
