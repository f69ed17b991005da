/*
 * Makes sure that the player is logged in and has granted the publish permission. The posting
 * coroutines yield to coFacebookReadyForPublish first and then read fbInit. LogIn does the actual
 * login and afterwards fetches the granted permissions, on which the decision rests.
 */
using System.Text.Json.Nodes;

namespace Zintra.SocialAPI;

// The login with the permission to publish.
public static partial class Boaster
{
    const string PublishPermission = "publish_actions";
    const string PermissionsPath = "/me/permissions";

    /// <summary>The permission has been established in this run.</summary>
    static bool fbInit;

    /// <summary>
    /// Null until a login here has fetched the list, and null counts as not having the permission.
    /// </summary>
    static List<string>? permissions;

    public static void FacebookReadyToPublish(Action<bool>? callback) =>
        TaskManager.StartRoutine(coFacebookReadyForPublish(callback));

    static bool isPermissionExist(string perm) => permissions?.Contains(perm) == true;

    static IEnumerator coFacebookReadyForPublish(Action<bool>? callback)
    {
        if (!fbInit)
        {
            // LogIn treats a raised fbCancel as failure, so one left over from an earlier
            // operation would spoil this login.
            fbCancel = fbDone = false;
            yield return coFacebookLogin();
            if (Sdk.IsLoggedIn && !isPermissionExist(PublishPermission))
            {
                // The network asks the player again only for what the app does not hold yet.
                Platform.SetRecoverPoint(RecoverPoint);
                // The reply is not examined: the second login follows even if this request fails
                // or times out.
                yield return Ask(PermissionsPath, HttpMethod.Delete);
                yield return LogIn("FB.Login2 result:");
            }

            // Stays false after a failure, so the next call tries again; once true, later calls
            // skip the login.
            fbInit = Sdk.IsLoggedIn && isPermissionExist(PublishPermission);
        }

        callback?.Invoke(fbInit);
    }

    static IEnumerator coFacebookLogin()
    {
        if (!Sdk.IsLoggedIn)
        {
            yield return LogIn("FB.Login result:");
        }
    }

    static IEnumerator LogIn(string logLine)
    {
        var login = new Reply(DialogSeconds);
        Sdk.LogInWithPublishPermissions([PublishPermission], login.Take);
        // Resumes with the answer or when DialogSeconds have passed; in the latter case IsGood is
        // false and the login counts as failed.
        yield return login;

        // Only the outcome: the reply holds the access token.
        var hasFailed = !login.IsGood || login["is_logged_in"] is false || fbCancel;
        EngineLog.Info(logLine + (hasFailed ? "failed" : "logged in"));
        if (hasFailed)
        {
            yield break;
        }

        // The SDK may show the login only some time after its reply. When the time is up the
        // routine goes on regardless.
        var patience = Wait.Seconds(ReplySeconds);
        yield return Wait.Until(() => Sdk.IsLoggedIn || patience.IsDone);
        yield return buildPermissionList();
    }

    static IEnumerator buildPermissionList()
    {
        var reply = Ask(PermissionsPath, HttpMethod.Get);
        yield return reply;
        EngineLog.Info($"Boaster.buildPermissionList response : {reply.RawResult}");
        // Null when the request failed, and then the previous list stays in place.
        var data = reply["data"] as JsonArray;
        Debugger.Assert(data != null, "Boaster.buildPermissionList : no data");
        if (data != null)
        {
            // The list also names what the player has declined.
            var granted = data.OfType<JsonObject>().Where(entry => entry["status"]?.ToString() is null or "granted");
            // An entry without a status counts as granted.
            permissions = [.. granted.Select(entry => $"{entry["permission"]}")];
            EngineLog.Info($"permissionList : {string.Join(", ", permissions)}");
        }
    }
}
