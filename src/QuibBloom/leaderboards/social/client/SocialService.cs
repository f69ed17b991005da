namespace QorvPlatform.Social;

/// <summary>A device's game service. Each callback comes once, on the main thread.</summary>
public interface ISocialPlatform
{
    bool Authenticated { get; }

    string LocalUserId { get; }

    void Authenticate(Action<bool> callback);

    /// <summary>The id is the service's own, and the progress is in percent.</summary>
    void ReportProgress(string? achievementId, double progress, Action<bool> callback);

    void ReportScore(long score, string? boardId, Action<bool> callback);

    void ShowAchievementsUI();

    void ShowLeaderboardUI();
}

/// <summary>The game service that has been activated. Until one is, nobody is signed in and everything is refused.</summary>
public static class SocialService
{
    public static ISocialPlatform Active { get; set; } = new NoService();

    sealed class NoService : ISocialPlatform
    {
        public bool Authenticated => false;

        public string LocalUserId => "";

        public void Authenticate(Action<bool> callback) => callback(false);

        public void ReportProgress(string? achievementId, double progress, Action<bool> callback) => callback(false);

        public void ReportScore(long score, string? boardId, Action<bool> callback) => callback(false);

        public void ShowAchievementsUI() { }

        public void ShowLeaderboardUI() { }
    }
}
