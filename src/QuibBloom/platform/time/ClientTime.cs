namespace QuibBloom;

/// <summary>The server clock with the jump that a developer has set on this device.</summary>
public static class ClientTime
{
    public const string JumpSecKey = "ClientTime_JumpSec";

    static int? jumpSec;

    public static int JumpSec
    {
        get => jumpSec ??= Preferences.GetInt(JumpSecKey);
        set
        {
            jumpSec = value;
            Preferences.SetInt(JumpSecKey, value);
            Preferences.Save();
        }
    }

    /// <returns>A UTC time.</returns>
    public static DateTime GetClientTime(bool ignoreServerJumpSec = false)
    {
        var time = ServerTime.Instance.GetServerTime(ignoreServerJumpSec);
        return ServerTime.Instance.IsCheater ? time.AddSeconds(JumpSec) : time;
    }
}
