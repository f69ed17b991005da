/*
 * Sends scores and achievement progress to the active social platform and holds undelivered values
 * in the preferences, one entry per board or achievement. Both report methods go through Deliver,
 * which decides between sending and keeping. The two sync methods read the kept entries back and
 * report them again by the same path, so a replay that fails is simply kept once more.
 */
using System.Globalization;
using QorvPlatform.Social;

namespace Zintra;

/// <summary>Reports to the game service, and keeps in the preferences what could not be delivered until it is replayed.</summary>
public static class SocialInfoReporter
{
    const string ScorePrefix = "sync_lb_";
    const string ProgressPrefix = "sync_ac_";

    static ISocialPlatform Service => SocialService.Active;

    public static void ReportScore(long score, string key, Action<bool>? callback)
    {
        Debugger.Assert(!string.IsNullOrEmpty(key), "SocialInfoReporter.ReportScore key not set");

        // As text, since a float loses digits above sixteen million.
        Deliver(
            ScorePrefix + key,
            answer => Service.ReportScore(score, key, answer),
            pendingKey => PreferenceUtil.SetAndSave(pendingKey, score.ToString(CultureInfo.InvariantCulture)),
            callback);
    }

    public static void ReportProgress(float progress, string id, Action<bool>? callback)
    {
        Debugger.Assert(!string.IsNullOrEmpty(id), "SocialInfoReporter.ReportProgress id not set");
        Deliver(
            ProgressPrefix + id,
            answer => Service.ReportProgress(id, progress, answer),
            pendingKey => PreferenceUtil.SetAndSave(pendingKey, progress),
            callback);
    }

    public static void SyncLeaderBoard()
    {
        Debugger.Assert(Service.Authenticated, "SocialInfoReporter.SyncLeaderBoard fail : not authenticated");
        // The boards come from the context's list, so a score kept under a key that is not listed
        // there is not replayed. Without a context the loop has nothing to do.
        foreach (var board in SocialPlatformContext.Instance?.leaderboards ?? [])
        {
            var pendingKey = ScorePrefix + board.id;
            // An entry that does not parse as a whole number is skipped.
            if (long.TryParse(Preferences.GetString(pendingKey), CultureInfo.InvariantCulture, out var score))
            {
                ReportScore(score, board.id, Telling("LeaderBoard Report " + pendingKey));
            }
        }
    }

    public static void SyncAchievements()
    {
        Debugger.Assert(Service.Authenticated, "SocialInfoReporter.SyncAchievements fail : not authenticated");
        foreach (var achievement in SocialPlatformContext.Instance?.achievements ?? [])
        {
            var pendingKey = ProgressPrefix + achievement.id;
            if (Preferences.HasKey(pendingKey))
            {
                // Only whole steps are replayed: a kept 45.7 is reported as 45, and 45 is also
                // what is kept if that fails.
                var progress = MathF.Truncate(Preferences.GetFloat(pendingKey));
                ReportProgress(progress, achievement.id, Telling("Achievement Progress " + pendingKey));
            }
        }
    }

    static Action<bool> Telling(string what) => success => EngineLog.Info(what + (success ? " Success." : " Fail."));

    static void Deliver(string pendingKey, Action<Action<bool>> report, Action<string> keep, Action<bool>? callback)
    {
        if (!Service.Authenticated)
        {
            keep(pendingKey);
            // Put off by a frame, so that the caller has returned before its callback runs.
            TaskManager.DoNextFrame(() => callback?.Invoke(false));
            return;
        }

        // Success deletes the kept entry, which ends its replays; failure writes the value under
        // the same key, replacing what was there.
        report(success =>
        {
            (success ? Preferences.DeleteKey : keep)(pendingKey);
            callback?.Invoke(success);
        });
    }
}
