using System.Globalization;

namespace QuibBloom;

/// <summary>Tells the statistics and the logs about a play. The automatic player's plays are left out.</summary>
internal sealed class PlayLog(PlayRun run)
{
    const int MovesPerContinue = 5;

    bool hasStarted;

    public string StageName => StageNameOf(run.Package, run.Level);

    /// <summary>The share of the allowed moves that is left, in whole hundredths: none for a lost level.</summary>
    public float Narrowness => ClearInfoLogHelper.NarrownessOf(run.Round.MovesLeft, Allowance);

    string Author => AuthorOf(run.Level);

    int Allowance => run.Level.clearCondition.moveCount + MovesPerContinue * run.Continues;

    /// <summary>The episode, the level and its author, as the logs name a stage.</summary>
    public static string StageNameOf(Data.Package episode, Data.Level level) => string.Create(
            CultureInfo.InvariantCulture,
            $"000_NORMAL/{episode.index:D3}_{episode.name}/{level.levelNumber + 1}@{AuthorOf(level)}")
        .Replace(" ", "");

    static string AuthorOf(Data.Level level) => string.IsNullOrEmpty(level.author) ? "unknown" : level.author;

    public void Start()
    {
        hasStarted = true;
        AnalyticsHelper.StartStageEvent(StageName);
        ClearInfoLogHelper.OnStartGame(StageName, run.Level.clearCondition.moveCount, PlayTally.User.record.isFirstPlay);
    }

    public void End(Statistic.PlayStats.ClearInfo info)
    {
        if (hasStarted)
        {
            AnalyticsHelper.EndStageEvent(info.isClear ? 1 : 0, info.starCount, Narrowness);
            ClearInfoLogHelper.OnEndGame(info.isClear, info.starCount, run.Round.MovesLeft, Allowance);
        }

        Statistic.Instance.SendPlayInfoLog();
    }

    public void Pause()
    {
        var round = run.Round;
        ClearMissionInfo[] missions = [new($"{round.Mission}", round.MissionLeft)];
        ClearInfoLogHelper.OnLeaveGame(round.StarsReached, round.MovesLeft, Allowance, missions, round.Score);
    }

    public void Quit()
    {
        if (run.HasEnded)
        {
            new ClearInfoLogger().SendNarrowness(WinInfo.CANCEL, Narrowness);
        }
        else
        {
            // A window closes without the pause that saves a play on a phone.
            Pause();
        }
    }

    /// <param name="earned">Null unless the level was cleared.</param>
    public Statistic.PlayStats.ClearInfo Describe(ScoreInfo? earned)
    {
        var round = run.Round;
        var board = run.Round.Board;
        return earned != null
            ? new()
            {
                isClear = true,
                playTime = run.Seconds,
                score = earned.score,
                starCount = earned.star,
                remainMoveCount = round.MovesLeft,
            }
            : new()
            {
                playTime = run.Seconds,
                remainNormalBubbleCount = board.Count(type => type == BubbleType.Normal),
                remainLineCount = Math.Max(0, board.LowestRow),
                remainBlockerCount = board.Count(type => type.IsBlocker()),
                remainMissionCount = round.MissionLeft,
            };
    }
}
