/*
 * Passes time-outs and stack requests to the Android plugin, turning seconds into milliseconds and
 * keeping the seconds for reading back.
 */
namespace Vessik.Implementations;

/// <summary>The Android class "com.vessik.anrwatchdog.Watchdog", under its Java names.</summary>
public interface IWatchdogPlugin
{
    /// <summary>Gives it the current activity.</summary>
    void setContext();

    void startWatchdog(long milliseconds);

    void setTimeout(long milliseconds);

    string? getStacktrace();
}

/// <summary>Leaves the watching to the Android side.</summary>
public sealed class AndroidWatchdog(IWatchdogPlugin plugin) : IWatchdog
{
    float timeout;
    bool isStarted;

    public float Timeout
    {
        get => timeout;
        set
        {
            // A value set before StartWatchdog is dropped.
            if (isStarted)
            {
                // The plugin comes first, so if it throws, the old value stays.
                plugin.setTimeout(Milliseconds(value));
                timeout = value;
            }
        }
    }

    public void StartWatchdog(float timeout)
    {
        this.timeout = timeout;
        isStarted = true;
        plugin.setContext();
        plugin.startWatchdog(Milliseconds(timeout));
    }

    public string? GetStacktrace() => plugin.getStacktrace();

    /// <summary>
    /// Nine seconds become 9000; fractions of a millisecond are cut off.
    /// </summary>
    static long Milliseconds(float seconds) => (long)(seconds * 1000f);
}
