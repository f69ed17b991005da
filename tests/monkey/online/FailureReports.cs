using System.Text.RegularExpressions;

namespace Tests;

/// <summary>The error lines by which the game reports a call that has failed. Any other error line is a fault of its own.</summary>
static class FailureReports
{
    static readonly (string Service, string Pattern)[] Known =
    [
        ("/accounts", @"/accounts/\w+::fail deserialize"),
        ("/items", @"/items/\w+::fail deserialize"),
        ("/boards", @"/boards/\S+::fail deserialize"),
        ("/cloud", @"/cloud/\w+::fail deserialize|UpdateDeviceId fail !! response is null"),
        ("/cloud", "UploadClientDataInternal result is null|ReplaceDataIfNotEqual replaceDataResult is null"),
        ("/teams", @"CallRestApi :: apiUrl:\S+, (error\.text|resultString|deserialize fail) :"),
        ("/chat", "QorvChatServerConnector :: (OnError, error|ConnectAsync, error : System.TimeoutException)"),
        ("/chat", @"QorvChatServerConnector :: EmitStringAsJSONAsync eventType:\w+, error:No answer in"),
    ];

    public static string? ServiceOf(string errorLine) =>
        Array.Find(Known, report => Regex.IsMatch(errorLine.Split('\n')[0], report.Pattern)).Service;
}
