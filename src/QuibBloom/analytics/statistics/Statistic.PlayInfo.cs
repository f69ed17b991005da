/*
 * Writes the finished play as seven text fields and logs them as one event. Within a field '@'
 * parts the groups and '/' the values of a group, and the order of both is the format, so a value
 * moved or added changes what a reader gets. The figures come from playStats, and the starting
 * state of the board from the level's own data.
 */
namespace QuibBloom;

// The "PlayInfo" event.
public sealed partial class Statistic
{
    public void SendPlayInfoLog()
    {
        if (!isInitPlayStats || playStats.level is not { } level || LevelTool.IsEventLevel(level))
        {
            return;
        }

        var end = playStats.clearInfo;
        var byVideo = playStats.currentRewardContinueCount;
        // Numbers are stored from zero and sent from one: levelNumber 41, package index 2 and num
        // 1 give "42/3/2", and without a package "42//2". Continues go as those by reward and then
        // the total, so two by reward and one other give "2@3".
        string[] fields =
        [
            $"{level.levelNumber + 1}/{playStats.package?.index + 1}/{level.num + 1}",
            $"{(end.isClear ? 1 : 0)}@{end.playTime}@{end.score}@{end.starCount}",
            DescribeMoves(level),
            DescribeBoard(level, end),
            DescribeBoosters(playStats.itemInfos, level.levelNumber + 1),
            $"{byVideo}@{playStats.currentContinueCount + byVideo}",
            GetItemStatus(playStats.itemInfos, PurchasableItem.COIN),
        ];
        Print("########### PlayInfo ############", fields);
        AnalyticsHelper.LogEvent("PlayInfo", [.. fields]);
    }

    static string DescribeBoard(Data.Level level, PlayStats.ClearInfo end)
    {
        // The first match wins, so a level with several goals reports one. A wolf is always 1; the
        // other goals count bubbles on the starting board.
        var mission = level.clearCondition switch
        {
            { isGetBaby: true } => $"Baby/{Count(type => type == BubbleType.Baby)}",
            { isGetCarrot: true } => $"Carrot/{Count(type => type == BubbleType.Carrot)}",
            { isKillWolf: true } => "Wolf/1",
            _ => $"isAllBurst/{Count(BubbleKinds.IsBreakable)}",
        };
        // DefaultIfEmpty keeps Max from throwing on a level without bubbles.
        return string.Join(
            '@',
            mission,
            end.remainMissionCount,
            level.boardCondition.color?.Length ?? 0,
            $"{level.bubbles.Select(bubble => bubble.y).DefaultIfEmpty().Max()}/{end.remainLineCount}",
            $"{Count(BubbleKinds.IsBreakable)}/{end.remainNormalBubbleCount}",
            $"{Count(BubbleKinds.IsBlocker)}/{end.remainBlockerCount}");

        int Count(Func<BubbleType, bool> counts) => level.bubbles.Count(bubble => counts((BubbleType)bubble.t));
    }

    string DescribeMoves(Data.Level level)
    {
        var info = playStats.playInfo;
        // Each of these needs an entry in itemInfos, as the indexer below throws for a missing
        // key.
        PurchasableItem[] ofCombos = [PurchasableItem.LIGHTNING, PurchasableItem.FIRE, PurchasableItem.RAINBOW];
        // Slot 0 is written after the others because it holds lengths 6, 12 and so on, which makes
        // the counts read from 1 to 6. The longest combo follows them.
        return string.Join(
            '@',
            $"{level.clearCondition.moveCount}/{info.getMoveCount}/{info.useMoveCount}/{playStats.clearInfo.remainMoveCount}",
            $"{string.Join('/', info.comboCount[1..])}/{info.comboCount[0]}/{info.maxComboCount}",
            string.Join('/', ofCombos.Select(item => playStats.itemInfos[item].getByComboCount)));
    }
}
