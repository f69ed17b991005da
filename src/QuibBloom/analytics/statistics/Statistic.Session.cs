/*
 * Counts what happens during a run and keeps it as one line of text in Preferences. SendSessionLog
 * writes that line, at the latest when the application quits, and InitSessionStats of the next run
 * logs and removes it. InitSessionStats also attaches the handlers that do the counting, so it has
 * to run before the first level is entered.
 */
namespace QuibBloom;

// The "SessionInfo" event. A run stores its summary, and the next run sends it.
public sealed partial class Statistic
{
    const string SavedSessionLogKey = "SavedSessionLog";
    const char Separator = '|';
    /// <summary>
    /// Must match the number of fields that SendSessionLog joins; a stored line with another count
    /// is dropped.
    /// </summary>
    const int SessionFields = 6;

    SessionStats sessionStats = new();
    bool isInitSessionStats;

    public SessionStats GetSessionStats() => sessionStats;

    /// <summary>
    /// Puts a new object in place, so a reference taken earlier from GetSessionStats no longer
    /// follows the counts.
    /// </summary>
    public void ResetSessionStats() => sessionStats = new();

    public void InitSessionStats()
    {
        if (Preferences.GetString(SavedSessionLogKey, null)?.Split(Separator) is { } fields)
        {
            // Deleted before it is checked or logged, so a line that is malformed or fails to go
            // out does not return at each start.
            Preferences.DeleteKey(SavedSessionLogKey);
            Debugger.Assert(fields.Length == SessionFields);
            if (fields.Length == SessionFields)
            {
                AnalyticsHelper.LogEvent("SessionInfo", [.. fields]);
            }
        }

        // A repeated call may still send a stored line, but must not attach the handlers twice, or
        // each level would count double.
        if (isInitSessionStats)
        {
            return;
        }

        isInitSessionStats = true;
        WorldSceneHandler.onEnterLevel += OnEnterLevel;
        DailySpinPopupHandler.onShowMoreSpin += OnShowMoreSpin;
        Wallet.itemChangedCallback += OnChangedItem;

        // Most players close the window and never see the map's exit alert.
        Application.Quitting += () =>
        {
            if (Director.IsReadyToPlay)
            {
                SendSessionLog();
            }
        };
    }

    /// <summary>Only stores the summary of the run so far.</summary>
    public void SendSessionLog()
    {
        var root = DataContainer<Data.Root>.Data;
        var stats = sessionStats;
        // With every pack cleared there is no uncleared level to ask for, so the highest number
        // stands for having reached them all.
        var levelReached = root.packages.All(pack => pack.record.isClear)
            ? int.MaxValue
            : LevelTool.GetFirstUnClearedLevel().levelNumber;
        // No field may contain the separator, or the split at the next start finds too many. The
        // highest level is sent from one, so a run that entered none also reports 1.
        string[] fields =
        [
            string.Join(
                '/',
                AnalyticsUtils.TextOf(Director.SessionTime),
                stats.playedLevelCountInSession, stats.clearedLevelCountInSession, stats.starCountInSession),
            $"{stats.maxLevelNumberInSession + 1}/{root.StarCount()}",
            $"{DescribeBoosters(stats.itemInfos, levelReached)}@{stats.itemInfos.Values.Sum(info => info.buyCount)}",
            GetItemStatus(stats.itemInfos, PurchasableItem.COIN),
            $"{(stats.didGetMoreSpin ? 1 : 0)}/{stats.rewardContinueCount}",
            $"{HeartSystem.CurrentCount}",
        ];
        Print("########## SessionInfo ###########", fields);
        // Overwrites the line of an earlier call in this run, so only the latest summary is sent.
        Preferences.SetString(SavedSessionLogKey, string.Join(Separator, fields));
    }

    void OnEnterLevel(Data.Level level)
    {
        sessionStats.playedLevelCountInSession++;
        // Replaying an older level does not lower it: level 5 and then 3 leaves 5.
        sessionStats.maxLevelNumberInSession = Math.Max(sessionStats.maxLevelNumberInSession, level.levelNumber);
    }

    void OnShowMoreSpin() => sessionStats.didGetMoreSpin = true;
}
