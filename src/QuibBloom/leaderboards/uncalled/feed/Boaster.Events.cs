/*
 * Turns SDK events into log lines and outcome flags. Most handlers go through Note, which logs and
 * then raises the one flag it is given. Handlers only ever set flags to true; the Facebook ones
 * are cleared by the coroutines before an operation, and LogIn reads fbCancel to recognise a
 * failed login.
 */
namespace Zintra.SocialAPI;

// Handlers for the events by which older SDKs tell an outcome.
public static partial class Boaster
{
    /// <summary>The microblog's flags.</summary>
    public static bool twInit, twCancel, twDone;

    public static void facebookLoginFailed(string error) => Note("Facebook login failed: " + error, out fbCancel);

    public static void facebookReauthorizationFailed(string error) =>
        Note("facebookReauthorizationFailed : " + error, out fbCancel);

    public static void facebookDialogFailed(string error) => Note("facebookDialogFailed: " + error, out fbCancel);

    /// <summary>
    /// The conditional picks the variable itself, not its value: true raises fbDone and leaves
    /// fbCancel as it was, false does the reverse.
    /// </summary>
    public static void facebookComposerCompleted(bool didSucceed) =>
        Note($"facebookComposerCompletedEvent did succeed: {didSucceed}", out didSucceed ? ref fbDone : ref fbCancel);

    public static void facebookDialogCompletedWithUrl(string url) => Note("facebookDialogCompletedWithUrl: " + url, out fbDone);

    public static void facebookGraphRequestCompleted(object? json) =>
        Note($"facebookGraphRequestCompleted succeed: {json}", out fbDone);

    public static void facebookGraphRequestFailed(string error) =>
        Note("facebookGraphRequestFailed failed : " + error, out fbCancel);

    public static void twitterLoginFailed(string err) => Note("twitterLoginFailed : " + err, out twCancel);

    public static void twitterPostFailed(string err) => Note("twitterPostFailed : " + err, out twCancel);

    public static void twitterRequestSucceeded(object? obj) => twDone = true;

    public static void twitterPostSucceeded() => twDone = true;

    public static void twitterSheetCompleted(bool success) => (success ? ref twDone : ref twCancel) = true;

    /// <summary>
    /// An out parameter lets each caller name the flag to raise.
    /// </summary>
    static void Note(string line, out bool flag)
    {
        EngineLog.Info(line);
        flag = true;
    }
}
