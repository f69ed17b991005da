/*
 * Registers a single listener with the Android plugin and logs its memory reports.
 */
namespace Zintra;

/// <summary>Logs Android's low-memory reports.</summary>
public sealed class MemoryReporter
{
    static MemoryReporter? mr;

    public static void StartReporting()
    {
        if (mr != null)
        {
            EngineLog.Warning("MemoryReporter aleady running...");
            return;
        }

        // Needs AndroidHost.Current set beforehand: mr is filled even without a host, and later
        // calls return early.
        mr = new MemoryReporter();
        AndroidHost.Current?.Plugin.SetListener(mr);
    }

    public void onTrimMemory(int level, string pss) =>
        EngineLog.Info($"MemoryReporter.OnTrimMemory({level}) : {pss}/{DeviceInfo.SystemMemoryMegabytes}mb");
}
