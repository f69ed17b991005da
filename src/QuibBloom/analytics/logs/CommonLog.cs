namespace QorvModule.CommonLog;

/// <summary>The names of the structured logs. Each is an event with a fixed list of texts.</summary>
public static class Constants
{
    public const string ChanceInfoEventName = "Chanceinfo";
    public const string ClearInfoEventName = "Clearinfo";
    public const string ClearInfoNarrownessEventName = "Clearinfo_Narrowness";
    public const string BrimwellInfoEventName = "Brimwell";
    public const string PerformanceInfoEventName = "Performanceinfo";
    public const string LoadingTimeEventName = "Loadingtime";
    public const string BootTimeEventName = "BootTime";
}

/// <summary>The one way out for the structured logs.</summary>
public static class LogHelper
{
    public static IAnalyticsTemplate analyticsTemplate { get; set; } = new AnalyticsHelper();

    /// <summary>Numbers are written the same in every language, and a missing value as an empty text.</summary>
    public static void Log(string logName, params object?[] parameters) =>
        analyticsTemplate.LogEvent(logName, [.. parameters.Select(AnalyticsUtils.TextOf)]);

    public static string TwoDecimals(double value) => FormattableString.Invariant($"{value:0.00}");
}

/// <summary>Whatever takes the structured logs.</summary>
public interface IAnalyticsTemplate
{
    void LogEvent(string logName, string[] parameters);
}

/// <summary>Passes them on as analytics events for the default senders.</summary>
public sealed class AnalyticsHelper : IAnalyticsTemplate
{
    public void LogEvent(string logName, string[] parameters) =>
        QorvPlatform.AnalyticsBase.AnalyticsHelper.LogEvent(logName, [.. parameters]);
}

/// <summary>Keeps the last one and sends nothing.</summary>
public sealed class MockAnalytics : IAnalyticsTemplate
{
    public LastLog lastLog;

    public void LogEvent(string logName, string[] parameters) => lastLog = new(logName, parameters);

    public readonly record struct LastLog(string logName, string[] parameters);
}
