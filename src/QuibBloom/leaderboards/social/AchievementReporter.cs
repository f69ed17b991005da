/*
 * Compares the achievement rows of the game data with the player's counters and reports the
 * reached ones to the active game service, along with two leaderboard scores. A public check such
 * as UseItemCount hands its own name and a condition to Report, which picks the matching rows not
 * yet confirmed and passes them to Register. The service's answer comes back in a callback, and
 * only an acceptance marks the row and saves it. Signed out, the checks and SyncLeader do nothing.
 */
using QorvPlatform.Social;

namespace QuibBloom;

/// <summary>
/// Tells the game service what the player has achieved. Nothing is queued for one who is signed out: every call judges the
/// stored counters anew, and an achievement is reported until the service has confirmed it.
/// </summary>
public static class AchievementReporter
{
    const double Complete = 100;

    static Data.Root Root => DataContainer<Data.Root>.Data;

    static Data.UserData.Record Counters => Root.userdata.record;

    public static void SyncSocial()
    {
        ClearPackage();
        UseItemCount();
        BubblePopCount();
        Star3Count();
        FirstPlay();
    }

    /// <summary>
    /// The row's successcount plays no part here, and a target that names no package counts as not
    /// reached.
    /// </summary>
    public static void ClearPackage() =>
        Report(nameof(ClearPackage), row => TargetOf(row, Root.packages) is { record.isClear: true });

    /// <summary>
    /// Uses as an item and in combos add up: 3 and 2 Rainbows reach a successcount of 5. An unknown
    /// item gives null, and null &gt;= 5 is false, so such a row is not reported.
    /// </summary>
    public static void UseItemCount() =>
        Report(nameof(UseItemCount), row => UsesOf(Counters, row.successtarget) >= row.successcount);

    public static void BubblePopCount() =>
        Report(nameof(BubblePopCount), row => PopsOf(Counters, row.successtarget) >= row.successcount);

    public static void Star3Count() => Report(nameof(Star3Count), row => Root.PerfectStarCount() >= row.successcount);

    public static void FirstPlay() => Report(nameof(FirstPlay), _ => Counters.isFirstPlay);

    /// <summary>Why the row could never be reached, or be reached at once.</summary>
    public static string? FindFault(Data.Achievement row, Data.Package[] packages)
    {
        // Only null or not null matters here, so an empty record will do: a known item yields 0,
        // an unknown one null.
        var unused = new Data.UserData.Record();
        var isReachable = row.successmethod switch
        {
            nameof(ClearPackage) => TargetOf(row, packages) != null,
            nameof(UseItemCount) => UsesOf(unused, row.successtarget) != null,
            nameof(BubblePopCount) => PopsOf(unused, row.successtarget) != null,
            nameof(Star3Count) or nameof(FirstPlay) => true,
            _ => false,
        };
        // The goal is judged before the count, so a row with both faults gets the first message. A
        // count of 0 is refused because counters that start at 0 would meet it at once.
        return !isReachable ? $"the unknown goal '{row.successmethod}' of '{row.successtarget}'"
            : row.successcount < 1 ? $"a successcount of {row.successcount}"
            : null;
    }

    /// <summary>Reports the stars, and the number of the last level cleared, which is 1 even before any is.</summary>
    public static void SyncLeader()
    {
        if (SocialService.Active.Authenticated)
        {
            var lastCleared = Root.AllLevels.FindLast(level => level.record.isClear);
            ReportScore(".leaderboard.collectstars", Root.StarCount());
            // With level 12 the last cleared one in the list, 13 is reported; with none cleared, 0
            // + 1 gives 1.
            ReportScore(".leaderboard.clearlevels", (lastCleared?.levelNumber ?? 0) + 1);
        }
    }

    public static void Registers(IEnumerable<Data.Achievement> rows) => rows.ForEach(Register);

    public static void Register(Data.Achievement row) =>
        SocialService.Active.ReportProgress(KeyOf(row.achievementkey), Complete, isAccepted =>
        {
            // A refused row stays unmarked, so the next check that finds it reached reports it
            // again.
            if (isAccepted)
            {
                row.record.isRegist = true;
                row.SaveContext();
            }
        });

    static void Report(string method, Func<Data.Achievement, bool> isReached)
    {
        if (SocialService.Active.Authenticated)
        {
            // The method name is matched against successmethod in the data, so renaming one of the
            // public checks cuts it off from its rows.
            Registers([.. Root.achievements.Where(row => row.successmethod == method && !row.record.isRegist && isReached(row))]);
        }
    }

    static void ReportScore(string board, int score) =>
        SocialService.Active.ReportScore(score, KeyOf(Application.Identifier + board), _ => { });

    /// <summary>
    /// Null without an instance or for an unknown id, and it goes to the service as it is.
    /// </summary>
    static string? KeyOf(string id) => SocialPlatformContext.Instance?.GetSocialKey(id);

    static Data.Package? TargetOf(Data.Achievement row, Data.Package[] packages) => Array.Find(
        packages, pack => string.Equals(pack.name, row.successtarget, StringComparison.OrdinalIgnoreCase));

    static int? UsesOf(Data.UserData.Record counters, string item) => item switch
    {
        "Rainbow" => counters.useItemRainbowCount + counters.useComboRainbowCount,
        "Lightning" => counters.useItemLightningCount + counters.useComboLightningCount,
        "Fire" => counters.useItemFireCount + counters.useComboFireCount,
        "Firecracker" => counters.useItemFirecrackerCount + counters.useComboFirecrackerCount,
        "Superguide" => counters.useItemSuperguideCount,
        _ => null,
    };

    static int? PopsOf(Data.UserData.Record counters, string bubble) => bubble switch
    {
        "Wolf" => counters.BubblePopWolfCount,
        "Baby" => counters.BubblePopBabyCount,
        "Carrot" => counters.BubblePopCarrotCount,
        _ => null,
    };
}
