using QorvPlatform.Social;

namespace QuibBloom;

/// <summary>The screens' way to the game service, and the shape of its settings.</summary>
public sealed class SocialPlatformContext : Component
{
    public PlatformID platform;
    public bool GpgsEnableSavedGames;
    public bool GpgsRequireGooglePlus;
    public SeAchievementDescription[] achievements = [];
    public SeLeaderboard[] leaderboards = [];

    public enum PlatformID
    {
        Preference,
        AppleGameCenter,
        Facebook,
        GooglePlayGames,
        Mock,
    }

    /// <summary>Null until the platform's start-up has reached it.</summary>
    public static SocialPlatformInstance? Instance => SocialPlatformInstance.Instance;

    /// <summary>The id is the key in the level data, the icon a sprite's name, and googleKey the service's own id.</summary>
    public sealed record SeAchievementDescription(
        string id, string title, string unAchievedDesc, string achievedDesc,
        bool hidden, int points, string icon, string googleKey);

    public sealed record SeLeaderboard(
        string id, string icon, string title, string scoreSuffix_single, string scoreSuffix_plural, string googleKey);
}
