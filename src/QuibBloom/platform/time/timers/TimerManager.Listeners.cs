/*
 * Runs the pass that tells listeners about their timers, and holds the listener tables it works
 * on. A pass in Loop applies removals, visits the listeners of each timer with one reading of the
 * clock, applies additions and then waits. AnnounceNewRun does not wait for a pass: setting a
 * timer calls it at once, and it reaches just the listeners already in listenersDict.
 */
namespace QorvModule.TimeUtility;

// Listeners come and go through queues that only the loop applies, so a callback may add and remove them freely.
public sealed partial class TimerManager
{
    const double PassSeconds = 0.333;

    readonly OrderedDictionary<int, List<TimerListener>> listenersDict = [];
    readonly List<(int Timer, TimerListener Listener)> willAddListeners = [];
    readonly Queue<(int Timer, int Key)> willRemoveListeners = [];
    int listenerKey;

    /// <returns>The key that removes the listener. It is first called two passes from now at the latest.</returns>
    public int AddListener(TimerType type, TimerEventType eventType, Action<DateTime, DateTime> callback)
    {
        willAddListeners.Add((type, new TimerListener(++listenerKey, eventType, callback)));
        return listenerKey;
    }

    public void RemoveListener(TimerType type, int key) => willRemoveListeners.Enqueue((type, key));

    async Task Loop()
    {
        while (true)
        {
            ApplyRemovals();
            var now = Now;
            foreach (var (timer, listeners) in listenersDict)
            {
                EngineLog.Guard(() => Visit(timer, listeners, now));
            }

            // Done after the visits, so a listener added by a callback cannot change a list while
            // it is being enumerated.
            ApplyAdditions();
            await Frame.Delay(PassSeconds);
        }
    }

    void Visit(int timer, List<TimerListener> listeners, DateTime now)
    {
        if (!Source.GetTimer(timer, out var start, out var end))
        {
            return;
        }

        foreach (var listener in listeners)
        {
            if (listener.eventType == TimerEventType.TimerRunning && IsWithin(now, start, end))
            {
                listener.Notify(start, end);
            }
            else if (listener is { eventType: TimerEventType.TimerEnd, isEventInvoked: false } && end < now)
            {
                // Set before the callback: if that callback restarts the timer, AnnounceNewRun
                // clears the flag again, and setting it afterwards would silence the end of the
                // new run.
                listener.isEventInvoked = true;
                listener.Notify(start, end);
            }
        }
    }

    void AnnounceNewRun(int timer, DateTime start, DateTime end)
    {
        foreach (var listener in listenersDict.GetValueOrDefault(timer) ?? [])
        {
            // Lets TimerEnd listeners hear the end of this run even if they were told of an
            // earlier one.
            listener.isEventInvoked = false;
            if (listener.eventType == TimerEventType.TimerAdded)
            {
                listener.Notify(start, end);
            }
        }
    }

    void ApplyRemovals()
    {
        while (willRemoveListeners.TryDequeue(out var gone))
        {
            listenersDict.GetValueOrDefault(gone.Timer)?.RemoveAll(listener => listener.key == gone.Key);
            // A listener removed before it was applied is still waiting here, and would otherwise
            // be added after its removal.
            willAddListeners.RemoveAll(coming => coming.Timer == gone.Timer && coming.Listener.key == gone.Key);
        }
    }

    void ApplyAdditions()
    {
        foreach (var (timer, listener) in willAddListeners)
        {
            listenersDict.TryAdd(timer, []);
            listenersDict[timer].Add(listener);
        }

        willAddListeners.Clear();
    }
}
