/*
 * Translates the server's refusal text into a value that callers can branch on.
 */
namespace QorvPlatform.Mirrowen;

/// <summary>Why the server refused an upload.</summary>
public enum UploadFailReason
{
    SessionExpired,
    ServerUpdateFail,
    NeedUpdateClient,
    NeedHelpContact,
    Unknown,
}

/// <summary>
/// The match is exact and case-sensitive: null, "invalid input" or a known text with one blank more
/// or less all give Unknown.
/// </summary>
public static class Constants
{
    // The server's own spelling, last blank included.
    public static UploadFailReason ReasonStrToUploadFailReason(string? reason) => reason switch
    {
        "Unauthorized device" => UploadFailReason.SessionExpired,
        "Error occured in update server data " => UploadFailReason.ServerUpdateFail,
        "Invalid input" => UploadFailReason.NeedUpdateClient,
        "Error occured in update data" => UploadFailReason.NeedHelpContact,
        _ => UploadFailReason.Unknown,
    };
}
