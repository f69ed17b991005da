namespace QuibBloom;

/// <summary>Real time as the structured logs measure and write it.</summary>
public sealed class ChanceClock
{
    readonly ClockWatch chanceWatch = new();

    public bool IsTicking => chanceWatch.IsRunning;

    public void WorkOn() => chanceWatch.Start();

    public void Stop() => chanceWatch.Stop();

    public void ResetAll() => chanceWatch.Reset();

    public double GetSeconds() => chanceWatch.Elapsed.TotalSeconds;

    public string CalcTime() => QorvModule.CommonLog.LogHelper.TwoDecimals(GetSeconds());
}
