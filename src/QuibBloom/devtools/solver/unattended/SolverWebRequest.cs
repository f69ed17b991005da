/*
 * Reports a solver result to a log server as one GET request whose query string carries the whole
 * row. A caller fills an ISolverWebRequestParameter and awaits SendLog, which puts the app's id
 * and version in front of its fields, sends them to Url and returns false if the transfer ends
 * with an error.
 */
using static System.FormattableString;

namespace QorvModule.CheatPad;

public interface ISolverWebRequestParameter
{
    string RunGroup { get; }
    int LevelIndex { get; }
    TimeSpan ExecutionTime { get; }
    string? EndResult { get; }
    int InitialMoveCount { get; }
    int UsedMoveCount { get; }
    /// <summary>
    /// The place of a cell decides its name in the query: ["a", "b"] is sent as v1=a&amp;v2=b. Null
    /// sends no such fields.
    /// </summary>
    string[]? Values { get; }
}

public sealed class DefaultSolverWebRequestParameter : ISolverWebRequestParameter
{
    public string RunGroup { get; set; } = "";
    public int LevelIndex { get; set; }
    public TimeSpan ExecutionTime { get; set; }
    public string? EndResult { get; set; }
    public int InitialMoveCount { get; set; }
    public int UsedMoveCount { get; set; }
    public string[]? Values { get; set; }
}

/// <summary>Tells the solver log of a play or of a whole run.</summary>
public static class SolverWebRequest
{
    public const string HostSetting = "SolverLogHost";

    public static string? Url => Servers.Url(HostSetting, "/log.xlg", scheme: "http");

    /// <returns>Whether the log has taken the row; never without a host.</returns>
    public static async Task<bool> SendLog(ISolverWebRequestParameter parameter)
    {
        // Without a host no request is made and nothing is logged, unlike a failed transfer, which
        // leaves an error line.
        if (Url is not { } url)
        {
            return false;
        }

        (string Name, object? Value)[] fields =
        [
            ("AppId", PlatformContext.AppID),
            ("AppVersion", Application.Version),
            ("RunGroup", parameter.RunGroup),
            ("LevelIndex", parameter.LevelIndex),
            ("ExecutionTime", parameter.ExecutionTime),
            ("EndResult", parameter.EndResult),
            ("InitialMoveCount", parameter.InitialMoveCount),
            ("UsedMoveCount", parameter.UsedMoveCount),
            .. (parameter.Values ?? []).Select((cell, index) => (Invariant($"v{index + 1}"), (object?)cell)),
        ];
        // Invariant formatting keeps numbers and the time the same under any culture, and escaping
        // keeps an & or = within a value from splitting the query. A null EndResult is sent as an
        // empty value.
        var query = fields.Select(field => $"{field.Name}={Uri.EscapeDataString(Invariant($"{field.Value}"))}");
        var transfer = new HttpTransfer(HttpMethod.Get, $"{url}?{string.Join('&', query)}");
        await transfer.SendAsync();
        if (transfer.Error.IsFailure)
        {
            EngineLog.Error($"The solver log missed a row: {transfer.Error.text}");
        }

        return !transfer.Error.IsFailure;
    }
}
