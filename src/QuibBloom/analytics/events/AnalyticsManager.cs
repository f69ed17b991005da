/*
 * Runs each event through one path: LogEvent asks Accepts, repairs the names, then builds a copy
 * for each sender that the type mask lets through. Hand sends that copy at once on the main thread
 * and queues it on any other, where it waits until a resume or a quit calls DeliverQueued. User
 * properties skip the queue and go straight to the senders. The sender list and the queue are
 * static, so all managers share them.
 */
using System.Collections.Concurrent;

namespace QorvPlatform.AnalyticsBase;

/// <summary>Behind <see cref="AnalyticsHelper"/>: checks consent and names, and hands each event to its senders.</summary>
public sealed partial class AnalyticsManager
{
    static readonly AnalyticsSenderComparer sameType = new();
    /// <summary>
    /// Filled from any thread that logs, and emptied by DeliverQueued.
    /// </summary>
    static readonly ConcurrentQueue<AnalyticsInfo> analyticsInfos = [];

    public AnalyticsManager() => ApplicationEventHelper.AddListener(this);

    /// <summary>In the order of their registration. Replaced rather than changed, because other threads walk it.</summary>
    public static IReadOnlyList<IAnalyticsSender> Senders { get; private set; } = [];

    /// <summary>The player lives where the terms have to be accepted first, and has not accepted them.</summary>
    public static bool LacksConsent => Platform.IsNeedTargetingAdsAgree() && !Platform.IsTOSAgreed;

    /// <summary>
    /// Union keeps the sender that came first: a second one of a registered type is dropped and the
    /// result is false.
    /// </summary>
    public static bool AddSender(IAnalyticsSender sender) => ChangeSenders(Senders.Union([sender], sameType));

    /// <summary>
    /// Matches by type, so another instance of the same type also removes the registered one.
    /// </summary>
    public static bool RemoveSender(IAnalyticsSender sender) => ChangeSenders(Senders.Except([sender], sameType));

    /// <summary>
    /// True means that the event passed the checks. It is also true when the copy is still queued,
    /// a sender failed, or no sender matched the mask.
    /// </summary>
    public bool LogEvent(string eventName, ANALYTICS_TYPE analyticsType, EventParameters? eventParameters)
    {
        if (eventParameters == null)
        {
            Debugger.Assert(false, $"AnalyticsManager.LogEvent:: eventParameters is null {eventName}");
            return false;
        }

        try
        {
            if (!Accepts(eventName, analyticsType, eventParameters))
            {
                return false;
            }

            Debugger.Verbose($"AnalyticsManager.LogEvent: START {eventName}, {analyticsType}");
            var name = Repair(eventName, "eventName must contain only alphanumeric or underscore, eventName : ");
            // Changes the caller's own object. It stands before the loop, so two names that
            // collide after repair end the call before any sender has received the event.
            eventParameters.CheckAndConvert();
            foreach (var sender in Within(analyticsType))
            {
                // Build runs inside the guard and on the calling thread: a sender that fails to
                // name the values does not stop the others, and only the sending itself can wait.
                Guard(() => Hand(new(sender, name, eventParameters.Build(sender, name))));
            }

            return true;
        }
        catch (Exception error)
        {
            Debugger.Error($"LogEvent::{error.Message}, {error.StackTrace}");
            return false;
        }
    }

    public void SetUserProperty(string key, string? value)
    {
        if (LacksConsent)
        {
            Debugger.Verbose("AnalyticsManager.SetUserProperty:: EU/US users who don't consent can not use SetUserProperty");
            return;
        }

        try
        {
            var name = Repair(key, "UserPropertyKey must contain only alphanumeric or underscore, key : ");
            Debugger.Assert(value != null, "UserProperty value should not be null");
            // Reaches senders of every type, on the caller's thread.
            foreach (var sender in Senders)
            {
                sender.SetUserProperty(name, value ?? "");
            }
        }
        catch (Exception error)
        {
            Debugger.Error(error.Message);
        }
    }

    public string GetUserProperty(string key, ANALYTICS_TYPE analyticsType)
    {
        // The first registered match answers. The key is passed on unrepaired, so a property set
        // as "ad-group" has to be read as "ad_group".
        if (Within(analyticsType).FirstOrDefault() is { } sender)
        {
            return sender.GetUserProperty(key);
        }

        Debugger.Verbose($"AnalyticsManager.GetUserProperty::No sender - {key}, analyticsType : {analyticsType}");
        return "";
    }

    static bool ChangeSenders(IEnumerable<IAnalyticsSender> senders)
    {
        // Comparing counts is enough, since a call adds or removes one type at most.
        var before = Senders.Count;
        Senders = [.. senders];
        return Senders.Count != before;
    }

    /// <summary>
    /// A sender passes when all bits of its type are in the mask; DEFAULT_ANALYTICS_TYPE lets
    /// VARROW, FACEBOOK and FIREBASE through.
    /// </summary>
    static IEnumerable<IAnalyticsSender> Within(ANALYTICS_TYPE mask) =>
        Senders.Where(sender => mask.HasFlag(sender.AnalyticsType));

    static bool Accepts(string eventName, ANALYTICS_TYPE analyticsType, EventParameters eventParameters)
    {
        // Asked before the backup, so an event refused for lack of consent is not stored either.
        if (LacksConsent)
        {
            Debugger.Verbose($"AnalyticsManager.LogEvent:: {eventName} is refused: the terms are not accepted");
            return false;
        }

        // The event is stored under its unrepaired name, and LogEvent returns false although the
        // next run will log it.
        if (BackupHandler.CanOccurCrash())
        {
            Debugger.Verbose(
                "AnalyticsManager.LogEvent::Stop to send a log due to a crash and backup log for Retry SendLog when restart app");
            BackupHandler.BackupLogEvent(eventName, analyticsType, eventParameters);
            return false;
        }

        return true;
    }

    static string Repair(string name, string complaint)
    {
        Debugger.Assert(AnalyticsUtils.IsAlphanumericOrUnderscore(name), complaint + name);
        return AnalyticsUtils.Convert2AlphanumericOrUnderscore(name);
    }

    static void Hand(AnalyticsInfo info)
    {
        if (Frame.IsMainThread)
        {
            info.sender.SendLog(info.eventName, info.eventParameters);
        }
        else
        {
            analyticsInfos.Enqueue(info);
        }
    }

    /// <summary>
    /// Call it on the main thread only: elsewhere Hand would put each item back into the queue and
    /// the loop would not end.
    /// </summary>
    static void DeliverQueued()
    {
        while (analyticsInfos.TryDequeue(out var info))
        {
            Guard(() => Hand(info));
        }
    }

    // A sender that fails loses its own copy only.
    static void Guard(Action delivery)
    {
        try
        {
            delivery();
        }
        catch (Exception error)
        {
            Debugger.Assert(false, $"LogEvent:: sender.AnalyticsType failed. {error.Message}, {error.StackTrace}");
        }
    }

    sealed record AnalyticsInfo(IAnalyticsSender sender, string eventName, EventParameters eventParameters);
}
