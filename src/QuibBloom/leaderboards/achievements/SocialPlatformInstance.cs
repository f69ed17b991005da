namespace QuibBloom;

/// <summary>Not available yet: the device's game service. Signing in always fails.</summary>
public sealed class SocialPlatformInstance : IModuleContext
{
    /// <summary>Whether this device has a game service at all.</summary>
    public bool IsSupported { get; internal set; }

    public bool Authenticated => false;

    public void Initialize()
    {
    }

    public void Authenticate(Action<bool>? callback) => callback?.Invoke(false);

    public void UnAuthenticate()
    {
    }

    public void ShowAchievementsUI()
    {
    }

    public void ShowLeaderboardUI()
    {
    }
}

/// <summary>Holds the one <see cref="SocialPlatformInstance"/>.</summary>
public static class SocialPlatformContext
{
    public static SocialPlatformInstance Instance { get; } = new();
}
