namespace Vessik;

/// <summary>Notices a main thread that has stopped answering and keeps its stack for the next run. Times are seconds.</summary>
public interface IWatchdog
{
    float Timeout { get; set; }

    void StartWatchdog(float timeout);

    /// <summary>The stack of the last recorded hang; null or empty when there is none.</summary>
    string? GetStacktrace();
}
