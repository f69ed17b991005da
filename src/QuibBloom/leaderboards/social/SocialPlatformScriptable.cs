using static QuibBloom.SocialPlatformContext;
using PlatformID = QuibBloom.SocialPlatformContext.PlatformID;

namespace QorvPlatform.Social;

/// <summary>The game's achievements and boards as the game service knows them.</summary>
public sealed class SocialPlatformScriptable
{
    /// <summary>Follows from the store at every start.</summary>
    public PlatformID platform;

    public bool GpgsEnableSavedGames;
    public bool GpgsRequireGooglePlus;
    public SeAchievementDescription[] achievements = [];
    public SeLeaderboard[] leaderboards = [];
}
