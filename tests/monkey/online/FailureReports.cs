using System.Text.RegularExpressions;

namespace Tests;

/// <summary>The error lines by which the game reports a failed call. Any other is a fault of its own.</summary>
static class FailureReports
{
    const string TransportError = @"^M\|\d+\|(HTTP/1\.1 [45]\d\d|HttpIOException: The response ended prematurely|(?i)time ?out)";

    static readonly (string Service, string Pattern)[] Known =
    [
        ("/accounts", @"/accounts/\w+ ?::fail deserialize"),
        ("/items", @"/items/\w+::fail deserialize"),
        ("/boards", @"/boards/\S+::fail deserialize"),
        ("/cloud", @"/cloud/\w+::fail deserialize|UpdateDeviceId fail !! response is null"),
        ("/cloud", "UploadClientDataInternal result is null|ReplaceDataIfNotEqual replaceDataResult is null"),
        ("/teams", @"CallRestApi :: apiUrl:\S+, (error\.text|deserialize fail) :"),
        ("/chat", "QorvChatServerConnector :: (OnError, error|ConnectAsync, error : System.TimeoutException)"),
        ("/chat", @"QorvChatServerConnector :: EmitStringAsJSONAsync eventType:\w+, error:No answer in"),
        ("/control", @"ZintraRequest\.decrypt Fail|ParseControlCenterInfo - json is NullOrEmpty"),
        ("/control", TransportError),
        ("/update", "json 파싱에 실패했습니다|Json(Reader)?Exception: '<' is an invalid start"),
        ("/update", TransportError),
        ("/time", TransportError),
        ("/ads", TransportError),
    ];

    /// <summary>The stand-in also sends an item that no version of the game knows.</summary>
    public static bool IsOfUnknownItem(string errorLine) => errorLine.Contains("no_item_'unicorn'");

    /// <summary>A game that has ended over a request leaves it to the next start to wait for that.</summary>
    public static bool IsOfBusyLine(string errorLine) => errorLine.Contains("an earlier request is still under way");

    /// <summary>The services that the line may speak of. An assertion is written with underscores for its spaces.</summary>
    public static IEnumerable<string> ServicesOf(string errorLine) => Known
        .Where(report => Regex.IsMatch(errorLine.Split('\n')[0].Replace('_', ' '), report.Pattern))
        .Select(report => report.Service);
}
