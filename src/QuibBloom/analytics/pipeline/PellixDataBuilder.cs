/*
 * Builds an event's record in two steps. TryCreateVarrowLogSavingData runs when the event is
 * logged: it stamps the event with the device's clock and escapes each value for a URL.
 * TryCreateVarrowLogLoadingData runs just before sending and rewrites only the date, moved by the
 * difference between the server's clock and the device's. The instance also follows the state of
 * ServerTime from its constructor until Dispose, and PellixDispatcher starts no pass until
 * IsValidServerTime is true.
 */
using static QorvPlatform.AnalyticsBase.AnalyticsUtils;

namespace QorvPlatform.AnalyticsVarrow;

/// <summary>Makes the flat record that the collector gets for each event: who, on what, from where, and then the event.</summary>
public sealed class PellixDataBuilder : IDisposable
{
    public const string DATE_FORMAT = "yyyy-MM-dd HH:mm:ss";
    public const string AurikId_Key = "AurikId";

    const string LogDateField = "logdate";

    /// <summary>
    /// Held by reference, so a property that its owner changes later shows up in the next record.
    /// </summary>
    readonly IReadOnlyDictionary<string, string> userProperties;
    /// <summary>
    /// False until a state is reported. The event only tells of changes, so PellixDispatcher also
    /// passes the current state to OnTimeStateChanged once by hand.
    /// </summary>
    bool isTimeValid;

    public PellixDataBuilder(IReadOnlyDictionary<string, string> userProperties)
    {
        this.userProperties = userProperties;
        ServerTime.onServerTimeStateChangedHandler += OnTimeStateChanged;
    }

    public static bool HasFinishedInit => PlatformContext.IsReady;

    public bool IsValidServerTime => isTimeValid && !ServerTime.Instance.IsInDoubt;

    /// <summary>
    /// A Mac counts as "IOS"; a system without a case of its own goes by its enum name.
    /// </summary>
    static string PlatformName => ApplicationUtil.Runtime switch
    {
        ApplicationUtil.RuntimeSystem.IOS or ApplicationUtil.RuntimeSystem.OSX => "IOS",
        ApplicationUtil.RuntimeSystem.Android => "ANDROID",
        var other => other.ToString(),
    };

    /// <summary>The record with its date as the server's clock would have stamped it.</summary>
    public static bool TryCreateVarrowLogLoadingData(LogSchema queriedLog, out OrderedDictionary<string, string> logData)
    {
        // A copy, so the new date below does not touch queriedLog. Unreadable fields give an empty
        // record, never null, along with the false at the end.
        logData = new(queriedLog.Log ?? []);
        if (logData.ContainsKey(LogDateField))
        {
            // With the server at 12:05 and the device at 12:00 the offset is five minutes, so an
            // event stamped 11:58 is sent as 12:03. The date is escaped again because it replaces
            // a value that was.
            var offset = ServerTime.Instance.GetServerTime(withoutJump: true) - WallClock.UtcNow;
            logData[LogDateField] = Uri.EscapeDataString(DateText(queriedLog.TimeStamp + offset));
        }

        return queriedLog.Log != null;
    }

    public void OnTimeStateChanged(ServerTimeState state) => isTimeValid = state == ServerTimeState.Valid;

    /// <returns>False when a parameter has the name of one of the record's own fields.</returns>
    public bool TryCreateVarrowLogSavingData(
        string eventName, IEnumerable<KeyValuePair<string, string>> eventParam, out LogSchema logSchema)
    {
        logSchema = new LogSchema(Guid.NewGuid(), WallClock.UtcNow, eventName, []);
        // The record's own fields go in first, so a clash shows up at the parameter: one named "v"
        // fails, and so does a second parameter with a name already used. The id and time come
        // from logSchema itself, which keeps "log_guid" and the date equal to what is stored
        // beside them.
        foreach (var (name, value) in CreateVarrowLogData(logSchema).Concat(eventParam.Select(p => (p.Key, (object?)p.Value))))
        {
            if (!logSchema.Log!.TryAdd(name, Uri.EscapeDataString(TextOf(value))))
            {
                // logSchema is only partly filled here, so the caller must not store or send it.
                return false;
            }
        }

        return true;
    }

    /// <summary>
    /// The handler list is static and would otherwise keep this instance alive and called.
    /// </summary>
    public void Dispose() => ServerTime.onServerTimeStateChangedHandler -= OnTimeStateChanged;

    static string DateText(DateTime utc) => $"{SafeConvertUtil.DateTimeToString(utc, DATE_FORMAT)} GMT";

    (string Name, object? Value)[] CreateVarrowLogData(LogSchema log) =>
    [
        ("event", log.EventName),
        (LogDateField, DateText(log.TimeStamp)),
        ("a", PlatformContext.AppID),
        ("b", NativeInterface.GetBundleIdentifier()),
        ("vid", Profile.VID),
        ("v", Profile.CurrentVersion),
        ("dv", Profile.CurrentVersion + Profile.Prefix),
        ("o", DeviceInfo.OperatingSystemName),
        ("d", DeviceInfo.Model),
        ("it", Uri.UnescapeDataString(Profile.InstallTimeStr)),
        ("iv", Profile.InstallVersion + Profile.InstallPrefix),
        ("aurik_id", userProperties.GetValueOrDefault(AurikId_Key)),
        ("tpc", Platform.TotalPurchaseCount),
        ("tpa", Platform.TotalPurchaseAmount),
        ("ltv", Platform.LTV),
        ("iaa_revenue", Platform.IAARevenue),
        ("iaa_reward_revenue", Platform.IAARewardRevenue),
        ("iaa_reward_imp", Platform.IAARewardImp),
        ("af_id", AppsFlyerManager.Sdk.DeviceId),
        ("c", Profile.Campaign),
        ("af_siteid", Profile.AFSiteID),
        ("media_source", Profile.MediaSource),
        ("af_keywords", Profile.AFKeywords),
        ("agreed_ad_targeting", Platform.IsTargetingAdsAgreed),
        ("agreed_tos", Platform.IsTOSAgreed),
        ("log_guid", log.LogSchemaId),
        ("platform", PlatformName),
    ];
}
