/*
 * Plays the part of the Google Play Games client with a question, the preferences and a list on
 * the screen. Authenticate asks for consent or finds it stored, and only then are reports accepted
 * and screens shown. Reports are checked against the keys in the game's settings and saved only if
 * they improve on the stored value; the two screens read the same preferences back through
 * IsUnlocked and BestOf. Progress and scores are stored under the service's key, not the game's
 * id.
 */
using System.Globalization;
using static QuibBloom.SocialPlatformContext;

namespace QorvPlatform.Social;

/// <summary>
/// What a desktop has in place of a game service. It asks once, needs no server, and keeps achievements and best scores in
/// the preferences. It has neither statistics nor rooms.
/// </summary>
public sealed class TestGameService : IPlayGamesClient
{
    const string AgreedKey = "TestGameService.Agreed";
    const string ProgressPrefix = "TestGameService.Progress.";
    const string BestPrefix = "TestGameService.Best.";
    const float Complete = 100;
    /// <summary>
    /// Above 0, so that the receiver of the statistics takes it for a failure.
    /// </summary>
    const int NotSupported = 1;

    public bool Authenticated { get; private set; }

    public string LocalUserId => Authenticated ? "test-player" : "";

    public bool DebugLogEnabled { get; set; }

    public IRealTimeClient? RealTime => null;

    /// <summary>
    /// Instance comes from SocialPlatformContext. Before start-up it is null, and the empty list
    /// makes every report unknown.
    /// </summary>
    static SeAchievementDescription[] Achievements => Instance?.achievements ?? [];

    static SeLeaderboard[] Boards => Instance?.leaderboards ?? [];

    public void Initialize(PlayGamesConfiguration configuration) => Log($"{configuration}");

    public void Authenticate(Action<bool> callback)
    {
        // Consent given earlier signs the player in without a question, and the callback then runs
        // before Authenticate returns.
        if (PreferenceUtil.GetBool(AgreedKey))
        {
            StayInGame();
            SignIn(true);
            return;
        }

        const string Question = "No real account is used. Your achievements and best scores are kept on this device.";
        Platform.SystemAlert("Test game service", Question, "Sign in", "Not now", SignIn);

        // A refusal is stored as false, so the next attempt asks again.
        void SignIn(bool agrees)
        {
            PreferenceUtil.SetBool(AgreedKey, agrees);
            Authenticated = agrees;
            callback(agrees);
        }
    }

    /// <summary>
    /// The stored consent stays, so a later Authenticate signs in without asking.
    /// </summary>
    public void SignOut() => Authenticated = false;

    public void GetStats(Action<int, PlayerStats?> callback) => callback(NotSupported, null);

    public void ReportProgress(string? achievementId, double progress, Action<bool> callback)
    {
        var isAccepted = Authenticated && Achievements.Any(entry => entry.googleKey == achievementId);
        // Only higher progress is written. A second report of 100 changes nothing, since 100 > 100
        // is false, but it is still accepted.
        if (isAccepted && progress > Preferences.GetFloat(ProgressPrefix + achievementId))
        {
            PreferenceUtil.SetAndSave(ProgressPrefix + achievementId, (float)progress);
        }

        Log($"{achievementId} at {progress} % : {isAccepted}");
        callback(isAccepted);
    }

    public void ReportScore(long score, string? boardId, Action<bool> callback)
    {
        var isAccepted = Authenticated && Boards.Any(entry => entry.googleKey == boardId);
        // With no best score yet, the comparison is against the smallest long, so even a first
        // score of 0 is stored. After a 40, a 35 is accepted but not saved.
        if (isAccepted && score > (BestOf(boardId) ?? long.MinValue))
        {
            PreferenceUtil.SetAndSave(BestPrefix + boardId, score.ToString(CultureInfo.InvariantCulture));
        }

        Log($"{score} on {boardId} : {isAccepted}");
        callback(isAccepted);
    }

    public void ShowAchievementsUI()
    {
        // Unlocked entries come first, otherwise in the order of the settings. A hidden one is
        // left out until it is unlocked, though the summary's total includes it.
        var shown = Achievements.Where(entry => IsUnlocked(entry) || !entry.hidden).OrderByDescending(IsUnlocked);
        var summary = $"{Achievements.Count(IsUnlocked)} of {Achievements.Length} unlocked";
        Show("Achievements", summary, shown.Select(entry => new TestServiceList.Line(
            entry.icon, entry.title, IsUnlocked(entry) ? entry.achievedDesc : entry.unAchievedDesc, IsUnlocked(entry))));
    }

    public void ShowLeaderboardUI() => Show("Best scores", "On this device", Boards.Select(LineOf));

    static bool IsUnlocked(SeAchievementDescription entry) => Preferences.GetFloat(ProgressPrefix + entry.googleKey) >= Complete;

    /// <summary>
    /// Null for text that is missing or not a number, which keeps "no score" apart from a score of
    /// 0.
    /// </summary>
    static long? BestOf(string? boardId) =>
        long.TryParse(Preferences.GetString(BestPrefix + boardId), CultureInfo.InvariantCulture, out var best) ? best : null;

    /// <summary>
    /// A best of 1 takes the single suffix; 0 and 2 take the plural.
    /// </summary>
    static TestServiceList.Line LineOf(SeLeaderboard board) => BestOf(board.googleKey) is { } best
        ? new(board.icon, board.title, $"{best} {(best == 1 ? board.scoreSuffix_single : board.scoreSuffix_plural)}", true)
        : new(board.icon, board.title, "No score yet", false);

    // Nothing here pauses the game, so a recover point would swallow the player's next real return.
    static void StayInGame() => Platform.SetRecoverPoint("");

    void Show(string title, string summary, IEnumerable<TestServiceList.Line> lines)
    {
        // Comes before the check, because SocialPlatformInstance has already set a recover point,
        // which must be cleared even if no list appears.
        StayInGame();
        if (Authenticated)
        {
            TestServiceList.Show(title, summary, [.. lines]);
        }
    }

    void Log(string text)
    {
        if (DebugLogEnabled)
        {
            EngineLog.Info($"Test game service: {text}");
        }
    }
}
