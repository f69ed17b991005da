namespace QorvModule.TimeUtility;

/// <summary>Keeps the timers of <see cref="TimerManager"/>, each under its type's number.</summary>
public interface ITimerDataSource
{
    bool GetTimer(int key, out DateTime startTime, out DateTime endTime);

    void SaveTimer(int key, DateTime startTime, DateTime endTime);

    void ClearTimer(int key);
}
