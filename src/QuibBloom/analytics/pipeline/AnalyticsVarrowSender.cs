/*
 * Turns named events into log records, stores them through LogDatabase and has a PellixDispatcher
 * send them. SendLog checks its input, then DispatchLog builds the record, queues it for storing
 * and creates the dispatcher at the first event that finds a network. Without a collector address
 * database stays null, and SendLog ends after its checks. Dispose, called directly or by
 * Application.Ended, closes the parts.
 */
using Constants = QorvPlatform.AnalyticsBase.Constants;

namespace QorvPlatform.AnalyticsVarrow;

/// <summary>
/// The sender for our own collector: stores each event at once, and has it sent when there is a network. Without an address
/// for the collector it has no file and no thread, and keeps nothing.
/// </summary>
public sealed class AnalyticsVarrowSender : IAnalyticsSender, IAnalyticsRequestableSender, IDisposable
{
    public const string HostKey = "VarrowLogHost";
    public const string FileName = "analyticsvarrowsender.db";
    public const string DatabaseCollectionName = "pellix";

    const string LogPrefix = "AnalyticsVarrowSender.";

    static readonly TimeSpan Lifetime = TimeSpan.FromDays(3);
    static readonly TimeSpan PurgePeriod = TimeSpan.FromHours(1);

    readonly string? VarrowLogUrl = Servers.Url(HostKey, "/");
    readonly Dictionary<string, string> userProperties = [];
    readonly LogDatabase? database;
    readonly PellixDataBuilder dataBuilder;
    /// <summary>
    /// Null until an event finds a network. The setters of Interval and RequestCountAtOnce
    /// therefore keep their values in fields as well, for the dispatcher that is made later.
    /// </summary>
    PellixDispatcher? dispatcher;
    int interval = 1000;
    int requestCountAtOnce = 10;
    DateTime nextPurge;

    public AnalyticsVarrowSender()
    {
        database = CreateDatabase();
        dataBuilder = new PellixDataBuilder(userProperties);
        Application.Ended += Dispose;
    }

    public static string LogDatabasePath => Path.Combine(Application.DataPath, FileName);

    public ANALYTICS_TYPE AnalyticsType => ANALYTICS_TYPE.VARROW;

    public int Interval
    {
        set
        {
            interval = value;
            dispatcher?.Interval = value;
        }
    }

    public int RequestCountAtOnce
    {
        set
        {
            requestCountAtOnce = value;
            dispatcher?.RequestCountAtOnce = value;
        }
    }

    public string GetUserProperty(string key)
    {
        if (!Demand(!string.IsNullOrEmpty(key), "GetUserProperty key is null or empty and return empty string"))
        {
            return "";
        }

        if (!userProperties.TryGetValue(key, out var value))
        {
            Debugger.Warning($"{LogPrefix}GetUserProperty::{key} is empty");
            return "";
        }

        Debugger.Verbose($"{LogPrefix}GetUserProperty::{key}-{value}");
        return value;
    }

    public void SetUserProperty(string key, string value)
    {
        if (Demand(!string.IsNullOrEmpty(key), "SetUserProperty key is null or empty"))
        {
            // The result is ignored on purpose: unlike an empty key, a null value brings only a
            // complaint, and the property is still stored with a replacement that is not null.
            Demand(value != null, "SetUserProperty value is null");
            Debugger.Verbose($"{LogPrefix}SetUserProperty::{key}-{value}");
            userProperties[key] = value ?? "";
        }
    }

    public EventParameters MakeParamsFromValues(object?[] paramValues) => EventParameters.CreateDictFromValues(paramValues);

    public void SendLog(string eventName, EventParameters eventParameters)
    {
        // The database is tested last, so that wrong arguments are complained of even where
        // nothing is kept.
        if (Demand(!string.IsNullOrEmpty(eventName), "SendLog eventName is null or empty")
            && Demand(eventParameters != null, "SendLog eventParameters is null")
            && database != null)
        {
            DispatchLog(database, eventName, eventParameters!.ToStringDictionary());
        }
    }

    public void Dispose()
    {
        // The static event would otherwise hold on to this sender and call Dispose again at the
        // end of the run.
        Application.Ended -= Dispose;
        dispatcher?.Dispose();
        dataBuilder.Dispose();
        // Last, because the dispatcher was given this store. It takes no more jobs, waits up to
        // two seconds for those queued, and saves events still waiting to a file for the next run.
        database?.Dispose();
    }

    LogDatabase? CreateDatabase() => VarrowLogUrl == null ? null : new LogDatabase(LogDatabasePath);

    /// <summary>
    /// Returns the condition it asserts, so that a caller can complain and decide in one
    /// expression.
    /// </summary>
    static bool Demand(bool holds, string complaint)
    {
        Debugger.Assert(holds, holds ? "" : LogPrefix + complaint);
        return holds;
    }

    void DispatchLog(LogDatabase store, string eventName, OrderedDictionary<string, string> ps)
    {
        // An event that the builder refuses is dropped here, before it reaches the store or the
        // dispatcher.
        if (!dataBuilder.TryCreateVarrowLogSavingData(eventName, ps, out var log))
        {
            Debugger.Error($"{LogPrefix}CreateVarrowLogData:: Error - logdata is null: {eventName} uses a name of the record");
            return;
        }

        // This and Keep only queue work; the database's own thread does it in the same order, so
        // old rows go before the new one is added.
        ClearExpiredData(store, log.TimeStamp);
        store.Keep(log);
        Debugger.Verbose(
            $"{LogPrefix}QueueLog::LogData -{eventName} [{log.TimeStamp}] {log.LogSchemaId}| {log.Log!.Count} params");
        if (dispatcher == null && DeviceInfo.IsNetworkReachable)
        {
            Debugger.Verbose($"{LogPrefix}QueueLog::dispatcher initialized - start to dispatching");
            // The address cannot be null here: CreateDatabase makes a store only when there is
            // one, and SendLog comes this far only with a store.
            dispatcher = new PellixDispatcher(VarrowLogUrl!, store, dataBuilder, interval, requestCountAtOnce);
        }

        if (eventName == Constants.SESSION_EVENT)
        {
            // In addition to the storing above, so without a dispatcher the session event waits in
            // the store like the others.
            dispatcher?.SendLogImmediately(log);
        }
    }

    // With the storing and not with the sending: the file must not grow for ever on a machine that is never online.
    void ClearExpiredData(LogDatabase store, DateTime now)
    {
        // nextPurge starts at the smallest DateTime, so the first event of a run purges.
        if (now < nextPurge)
        {
            return;
        }

        // Counted from the event's time stamp: an event at 12:00 deletes what is more than three
        // days older, and the next purge comes with the first event from 13:00 on. It is set
        // before the job runs, so a purge that cannot be done is also tried again only then.
        nextPurge = now + PurgePeriod;
        store.Post(table =>
        {
            if (table.DeleteOlderThan(now - Lifetime) is > 0 and var count)
            {
                Debugger.Verbose($"{LogPrefix}ClearExpiredData:: Deleted Log Count {count}");
            }
        });
    }
}
