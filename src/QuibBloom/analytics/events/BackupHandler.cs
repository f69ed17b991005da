/*
 * Bridges two runs through one preferences key. A quit request raises a flag; from then on
 * AnalyticsManager, which asks CanOccurCrash for every event it has consent for, hands events to
 * BackupLogEvent instead of the senders. In the next run AfterSceneLoad reads the list, deletes
 * the keys and logs each entry through AnalyticsHelper. BindEvents has to run before the quit
 * request, or the flag stays down.
 */
namespace QorvPlatform.AnalyticsBase;

/// <summary>
/// iOS may end an app that is quitting before its SDKs have sent anything. Events of those last moments are kept in the
/// preferences and logged in the next run.
/// </summary>
public static class BackupHandler
{
    public const string BACKUP_LOGS_OBJECT_KEY = "QorvPlatform_BackupLogs_Objects";
    public const string OLD_BACKUP_LOGS_ARRAY_KEY = "QorvPlatform_BackupLogs_Array";
    public const string OLD_BACKUP_LOGS_DICT_KEY = "QorvPlatform_BackupLogs_Dict";

    /// <summary>
    /// Holds this run's events; those of the run before are in loadedBackupLogs.
    /// </summary>
    static readonly List<LogEventBackup> backupLogs = [];
    static LogEventBackup?[]? loadedBackupLogs;
    static bool isApplicationQuitting;

    public static void BindEvents() => Application.QuitRequested += () => WantsToQuit();

    public static bool WantsToQuit()
    {
        Debugger.Verbose("-------- AnalyticsManager :: WantsToQuit");
        isApplicationQuitting = true;
        return true;
    }

    /// <summary>
    /// On other platforms the flag has no effect, and events go to the senders up to the end.
    /// </summary>
    public static bool CanOccurCrash() => ApplicationUtil.IsRuntimeIOS && isApplicationQuitting;

    public static void BackupLogEvent(string eventName, ANALYTICS_TYPE analyticsType, EventParameters eventParameters)
    {
        var backup = new LogEventBackup();
        backup.Setup(eventName, analyticsType, eventParameters);
        // Events may come from several threads; the lock keeps the list from growing while it is
        // being written.
        lock (backupLogs)
        {
            backupLogs.Add(backup);
            BackupAllLogEvent();
        }
    }

    public static void BackupAllLogEvent()
    {
        try
        {
            // Writes the whole list each time, so the third event stores all three, and saves at
            // once because the process may end at any moment.
            PreferenceUtil.SetObject(BACKUP_LOGS_OBJECT_KEY, backupLogs);
            Preferences.Save();
        }
        catch (Exception error)
        {
            Debugger.Assert(false, $"BackupAllLogEventArray Failed {error}");
        }
    }

    /// <summary>
    /// Null stands for both nothing stored and a failed read.
    /// </summary>
    public static LogEventBackup?[]? LoadBackupLogs()
    {
        if (!Preferences.HasKey(BACKUP_LOGS_OBJECT_KEY))
        {
            Debugger.Verbose("BackupLogs not found");
            return null;
        }

        try
        {
            return PreferenceUtil.GetObject<LogEventBackup?[]>(BACKUP_LOGS_OBJECT_KEY);
        }
        catch (Exception error)
        {
            Debugger.Assert(false, $"LoadBackupLogs Failed {error}");
            return null;
        }
    }

    /// <summary>Load phase: after the first scene.</summary>
    public static void AfterSceneLoad()
    {
        loadedBackupLogs = LoadBackupLogs();
        // Deleted after loading but before sending: an entry that fails is not retried at every
        // start, and a backup made during the sending is not erased. The two old keys are dropped
        // unread.
        DeleteKeys();
        Array.ForEach(loadedBackupLogs ?? [], backup => backup?.Send());
    }

    public static void Clear()
    {
        DeleteKeys();
        // Without this, the next backup would write the cleared events again.
        backupLogs.Clear();
        loadedBackupLogs = null;
    }

    static void DeleteKeys() =>
        Array.ForEach([OLD_BACKUP_LOGS_ARRAY_KEY, OLD_BACKUP_LOGS_DICT_KEY, BACKUP_LOGS_OBJECT_KEY], Preferences.DeleteKey);

    public sealed class LogEventBackup
    {
        public string eventName = "";
        public ANALYTICS_TYPE analyticsType;
        public EventParameters.Data? eventParamData;

        public void Setup(string eventName, ANALYTICS_TYPE analyticsType, EventParameters eventParameters)
        {
            this.eventName = eventName;
            this.analyticsType = analyticsType;
            // Copies the map and the array, because the entry is written again with each later
            // backup and the caller may have changed its object by then.
            eventParamData = eventParameters.Clone().data;
        }

        public void Send()
        {
            if (eventParamData != null)
            {
                AnalyticsHelper.LogEvent(eventName, analyticsType, new EventParameters(eventParamData));
            }
        }
    }
}
