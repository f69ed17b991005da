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

    public static void ClearPackage() => Report(nameof(ClearPackage), row => Root.packages
        .FirstOrDefault(pack => string.Equals(pack.name, row.successtarget, StringComparison.OrdinalIgnoreCase))
        is { record.isClear: true });

    public static void UseItemCount() => Report(nameof(UseItemCount), row => UsesOf(row.successtarget) >= row.successcount);

    public static void BubblePopCount() => Report(nameof(BubblePopCount), row => PopsOf(row.successtarget) >= row.successcount);

    public static void Star3Count() => Report(nameof(Star3Count), row => Root.PerfectStarCount() >= row.successcount);

    public static void FirstPlay() => Report(nameof(FirstPlay), _ => Counters.isFirstPlay);

    /// <summary>Reports the stars, and the number of the last level cleared, which is 1 even before any is.</summary>
    public static void SyncLeader()
    {
        if (SocialService.Active.Authenticated)
        {
            var lastCleared = Root.AllLevels.FindLast(level => level.record.isClear);
            ReportScore(".leaderboard.collectstars", Root.StarCount());
            ReportScore(".leaderboard.clearlevels", (lastCleared?.levelNumber ?? 0) + 1);
        }
    }

    public static void Registers(IEnumerable<Data.Achievement> rows) => rows.ForEach(Register);

    public static void Register(Data.Achievement row) =>
        SocialService.Active.ReportProgress(KeyOf(row.achievementkey), Complete, isAccepted =>
        {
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
            Registers([.. Root.achievements.Where(row => row.successmethod == method && !row.record.isRegist && isReached(row))]);
        }
    }

    static void ReportScore(string board, int score) =>
        SocialService.Active.ReportScore(score, KeyOf(Application.Identifier + board), _ => { });

    static string? KeyOf(string id) => SocialPlatformContext.Instance?.GetSocialKey(id);

    static int? UsesOf(string item) => item switch
    {
        "Rainbow" => Counters.useItemRainbowCount + Counters.useComboRainbowCount,
        "Lightning" => Counters.useItemLightningCount + Counters.useComboLightningCount,
        "Fire" => Counters.useItemFireCount + Counters.useComboFireCount,
        "Firecracker" => Counters.useItemFirecrackerCount + Counters.useComboFirecrackerCount,
        "Superguide" => Counters.useItemSuperguideCount,
        _ => null,
    };

    static int? PopsOf(string bubble) => bubble switch
    {
        "Wolf" => Counters.BubblePopWolfCount,
        "Baby" => Counters.BubblePopBabyCount,
        "Carrot" => Counters.BubblePopCarrotCount,
        _ => null,
    };
}
