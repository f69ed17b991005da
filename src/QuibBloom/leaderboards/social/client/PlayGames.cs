namespace QorvPlatform.Social;

/// <summary>What the Google Play Games client does beyond any game service.</summary>
public interface IPlayGamesClient : ISocialPlatform
{
    bool DebugLogEnabled { get; set; }

    /// <summary>Null where the service has no rooms.</summary>
    IRealTimeClient? RealTime { get; }

    void Initialize(PlayGamesConfiguration configuration);

    void SignOut();

    /// <param name="callback">With a status that is above 0 for a failure; -1 is an answer from the client's cache.</param>
    void GetStats(Action<int, PlayerStats?> callback);
}

public sealed record PlayGamesConfiguration(bool EnableSavedGames);

public sealed record PlayerStats(
    bool Valid,
    float AvgSessionLength,
    float ChurnProbability,
    int DaysSinceLastPlayed,
    int NumberOfPurchases,
    int NumberOfSessions,
    float SessionPercentile,
    float SpendPercentile);

public static class PlayGames
{
    /// <summary>A phone's launcher replaces the test service.</summary>
    public static IPlayGamesClient Client { get; set; } = new TestGameService();
}

/// <summary>Makes the client's own debug log follow the profile's flag for the local log.</summary>
public static class InitializeGooglePlayGames
{
    /// <summary>Load phase: before the first scene.</summary>
    public static void OnRuntimeMethodLoad() =>
        Profile.OnCompleteSetUserLv += () => PlayGames.Client.DebugLogEnabled = Profile.IsLogLocal;
}
