/*
 * Gives access to the loaded settings and translates between the game's ids and those of the
 * service. The properties read and write the current scriptable directly, and Keys joins its
 * achievements and boards into pairs for look-ups in both directions. The description lists are
 * built from the same settings on demand and then kept, so they don't follow a later change of the
 * arrays.
 */
using static QuibBloom.SocialPlatformContext;
using PlatformID = QuibBloom.SocialPlatformContext.PlatformID;

namespace QorvPlatform.Social;

/// <summary>
/// Here the achieved text comes before the unachieved one, the reverse of SeAchievementDescription.
/// Both are strings, so swapped arguments would still compile.
/// </summary>
public sealed record AchievementDescription(
    string id, string title, string image, string achievedDescription, string unachievedDescription, bool hidden, int points);

public sealed record LeaderboardDescription(string id, string title);

// The settings, and the look-ups between the game's ids and the service's.
public sealed partial class SocialPlatformInstance
{
    List<LeaderboardDescription>? boardDescriptions;
    List<AchievementDescription>? achievementDescriptions;

    public PlatformID platform { get => scriptable.platform; set => scriptable.platform = value; }
    public bool GpgsEnableSavedGames { get => scriptable.GpgsEnableSavedGames; set => scriptable.GpgsEnableSavedGames = value; }
    public SeAchievementDescription[] achievements { get => scriptable.achievements; set => scriptable.achievements = value; }
    public SeLeaderboard[] leaderboards { get => scriptable.leaderboards; set => scriptable.leaderboards = value; }

    public bool GpgsRequireGooglePlus
    {
        get => scriptable.GpgsRequireGooglePlus;
        set => scriptable.GpgsRequireGooglePlus = value;
    }

    /// <summary>
    /// Built anew at each read, so it follows the current arrays. Where an id or key occurs twice,
    /// the first pair wins.
    /// </summary>
    IEnumerable<(string? Id, string? Key)> Keys =>
    [
        .. achievements.Select(entry => (entry.id, entry.googleKey)),
        .. leaderboards.Select(entry => (entry.id, entry.googleKey)),
    ];

    /// <summary>The service's id for one of the game's, achievements before boards; null for an unknown one.</summary>
    public string? GetSocialKey(string key) => ToGooglePlayGamesKey(key);

    /// <summary>
    /// Without a match FirstOrDefault gives the pair (null, null), so the result is null rather
    /// than an exception.
    /// </summary>
    public string? ToGooglePlayGamesKey(string ID) => Keys.FirstOrDefault(pair => pair.Id == ID).Key;

    public string? ToGooglePlayGamesID(string key) => Keys.FirstOrDefault(pair => pair.Key == key).Id;

    public IReadOnlyList<AchievementDescription> GetAchievementDescription() => achievementDescriptions ??=
    [
        .. achievements.Select(entry => new AchievementDescription(
            entry.id, entry.title, entry.icon, entry.achievedDesc, entry.unAchievedDesc, entry.hidden, entry.points)),
    ];

    public AchievementDescription? GetAchievementDescription(string id) =>
        GetAchievementDescription().FirstOrDefault(description => description.id == id);

    /// <summary>The look-ups of boards find nothing until this has been called.</summary>
    public IReadOnlyList<LeaderboardDescription> GetLeaderboards() =>
        boardDescriptions ??= [.. leaderboards.Select(entry => new LeaderboardDescription(entry.id, entry.title))];

    /// <summary>
    /// Null means either an unknown id or that GetLeaderboards has not run yet.
    /// </summary>
    public LeaderboardDescription? GetBoardByID(string lbid) => boardDescriptions?.Find(board => board.id == lbid);

    /// <summary>0 for an unknown id too.</summary>
    public int GetBoardIndexByID(string lbid) => Math.Max(0, boardDescriptions?.FindIndex(board => board.id == lbid) ?? 0);

    /// <summary>
    /// A negative index or one past the end gives null. Because GetBoardIndexByID turns an unknown
    /// id into 0, passing its result on here yields the first board.
    /// </summary>
    public LeaderboardDescription? GetBoardByIndex(int index) => boardDescriptions?.ElementAtOrDefault(index);
}
