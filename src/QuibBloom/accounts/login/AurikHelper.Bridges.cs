namespace QorvPlatform.Aurik;

// The social networks that the game has plugged in.
public static partial class AurikHelper
{
    static readonly Dictionary<LoginBridge.TYPE, LoginBridge> loginBridges = [];

    /// <exception cref="ArgumentException">There is a bridge of that type already.</exception>
    public static void AddLoginBridge(LoginBridge? loginBridge)
    {
        Debugger.Assert(loginBridge != null, "AurikHelper.AddLoginBridge loginBridge is null");
        if (loginBridge != null)
        {
            loginBridges.Add(loginBridge.Type, loginBridge);
        }
    }

    public static LoginBridge? GetLoginBridge(LoginBridge.TYPE type) => loginBridges.GetValueOrDefault(type);

    public static bool IsCurrentPlatformSupported(LoginBridge.TYPE type)
    {
        try
        {
            return GetLoginBridge(type) is { IsCurrentPlatformSupported: true };
        }
        catch (Exception error)
        {
            Debugger.Verbose($"LoginHelper::{error.Message}");
            return false;
        }
    }

    public static async Task<List<string>> GetFriends()
    {
        if (!IsSocialLoggedIn)
        {
            return [];
        }

        try
        {
            var friends = new TaskCompletionSource<List<string>>();
            loginBridges[LoggedInType].GetFriends(ids => friends.TrySetResult(ids));
            return await friends.Task;
        }
        catch (Exception error)
        {
            Debugger.Verbose($"LoginHelper::{error.Message}");
            return [];
        }
    }

    // Goes on in a later frame, so that the bridge has closed its own books before anything is asked of it again.
    static Task<bool> LogInThrough(LoginBridge bridge)
    {
        var answer = new TaskCompletionSource<bool>(TaskCreationOptions.RunContinuationsAsynchronously);
        bridge.Login(isLoginSuccess => answer.TrySetResult(isLoginSuccess));
        return answer.Task;
    }

    static async Task LogOutOf(LoginBridge? bridge)
    {
        if (bridge is { IsReady: false })
        {
            await Frame.Until(() => bridge.IsReady);
        }

        bridge?.Logout();
        LoggedInType = LoginBridge.TYPE.NONE;
    }
}
