namespace QorvPlatform.Aurik;

/// <summary>The way to a social network's own login.</summary>
public abstract class LoginBridge
{
    /// <summary>The names go to the server and the numbers into the preferences.</summary>
    public enum TYPE
    {
        NONE,
        FACEBOOK,
        APPLE,
        GOOGLE,
    }

    public abstract string BridgeName { get; set; }

    /// <summary>Must become true: a logout waits for it without a limit.</summary>
    public abstract bool IsReady { get; }

    public abstract bool IsCurrentPlatformSupported { get; }

    public abstract TYPE Type { get; }

    /// <summary>The player's id on the network, once logged in.</summary>
    public abstract string? UniqueId { get; }

    /// <param name="callback">Called exactly once; false on a failure or when the player cancels.</param>
    public abstract void Login(Action<bool>? callback);

    public abstract void Logout();

    /// <summary>Forgets the login on this device without telling the network.</summary>
    public abstract void Reset();

    public virtual string GetDisplayName() => "Unknown";

    public virtual void GetFriends(Action<List<string>>? callback) => callback?.Invoke([]);

    public virtual string GetAccessToken() => "";

    public void SetCustomBridgeName(string name) => BridgeName = name;
}
