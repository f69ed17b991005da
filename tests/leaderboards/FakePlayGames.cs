/*
 * Calls that take a callback answer it before they return, so a test needs no waiting on this
 * side, and reports of progress and of scores end up in the one list, Reports.
 */
using QorvPlatform.Social;

namespace Tests.Leaderboards;

/// <summary>A phone's game service that says yes or no as it is told, and writes down what is reported.</summary>
sealed class FakePlayGames : IPlayGamesClient
{
    public bool Accepts { get; set; } = true;
    public int StatsStatus { get; set; }
    public List<string> Reports { get; } = [];
    public bool Authenticated { get; private set; }
    public string LocalUserId => "player";
    public bool DebugLogEnabled { get; set; }
    public IRealTimeClient? RealTime { get; init; }

    /// <summary>
    /// The assignment is worked out first, so the callback already sees the new Authenticated.
    /// </summary>
    public void Authenticate(Action<bool> callback) => callback(Authenticated = Accepts);

    public void SignOut() => Authenticated = false;

    public void GetStats(Action<int, PlayerStats?> callback) => callback(StatsStatus, new(true, 1, 2, 3, 4, 5, 6, 7));

    /// <summary>
    /// The cast cuts the fraction off: 99.7 is noted as 99.
    /// </summary>
    public void ReportProgress(string? achievementId, double progress, Action<bool> callback) =>
        ReportScore((long)progress, achievementId, callback);

    public void ReportScore(long score, string? boardId, Action<bool> callback)
    {
        // Noted before the answer, so refused reports are listed too.
        Reports.Add($"{boardId} {score}");
        callback(Accepts);
    }

    public void Initialize(PlayGamesConfiguration configuration) { }

    public void ShowAchievementsUI() { }

    public void ShowLeaderboardUI() { }
}
