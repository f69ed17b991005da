/*
 * Writes a won run into the stored progress and returns the Winnings that the clear popups show.
 * Book does the steps in order: the old record is read, then overwritten, then the life, streaks,
 * piggy bank, episode and running events follow, and a final save closes it. Event levels skip the
 * piggy bank, the episode and the quests, and edit plays record nothing here. Book has no guard of
 * its own against a second call, which would give another life back; PlayEnd calls it only while
 * the run's Won is null.
 */
namespace QuibBloom;

/// <summary>
/// Books all that a clear earns, in the frame of the last shot: the level's record, the life, the way on, the events, the
/// piggy bank. It reaches the disk in one save, so closing the window over the flying bubble loses nothing.
/// </summary>
internal static class ClearRecord
{
    public static Winnings Book(PlayRun run, ScoreInfo earned)
    {
        if (run.IsEdit)
        {
            Director.CheckUnlockEpisode();
            return new(earned, IsFirst: false);
        }

        // This and the next line must come before SaveProgress, which sets isClear and raises
        // bestScore: read afterwards, no clear would be a first and no score a new best.
        var isFirst = !run.Level.record.isClear;
        // A stored best of 0 means there is nothing to beat. With 400 stored, 500 beats it, while
        // another 400 does not.
        var beatsBest = run.Level.record.bestScore is > 0 and var best && earned.score > best;
        SaveProgress(run, earned);
        if (run.HasStakedLife)
        {
            HeartSystem.CurrentCount++;
        }

        SeasonChallenge.Settle(isWon: true);
        FreeBooster.Instance.FailCountInStreak = 0;
        ActionEventManager.AddValue("AEO_LEVEL", 1);
        if (isFirst && !run.IsEvent)
        {
            FirebaseEvent.LogEvent($"fb_lv{run.Number:D}");
        }

        var savings = run.IsEvent ? null : PiggyBank.Collect(earned.star, run.Level.isHardLevel);
        if (!run.IsEvent)
        {
            AchievementReporter.Star3Count();
            CloseEpisode(run, isFirst);
            FeedEvents(run, earned, isFirst);
        }

        Director.CheckUnlockEpisode();
        // For event levels and solver plays the condition stops early, so no sale is started.
        var hasStartedSale = run is { IsEvent: false, IsSolver: false } && EpisodeClearBundle.StartSale(run.Level);
        Preferences.Save();
        return new(earned, isFirst, beatsBest, savings, hasStartedSale);
    }

    /// <summary>
    /// Stars and score only ever rise: a replay with one star after a clear with three leaves
    /// three.
    /// </summary>
    static void SaveProgress(PlayRun run, ScoreInfo earned)
    {
        var record = run.Level.record;
        record.isClear = true;
        record.starCount = Math.Max(record.starCount, earned.star);
        record.bestScore = Math.Max(record.bestScore, earned.score);
        run.Level.SaveContext();

        // An episode's first level opens with the episode, which has a price in stars.
        if (run.Package.levels.ElementAtOrDefault(run.Level.num + 1) is { record.locked: true } next)
        {
            // Past the end of the pack the lookup gives null, so the last level unlocks nothing.
            next.record.locked = false;
            next.SaveContext();
        }
    }

    static void CloseEpisode(PlayRun run, bool isFirst)
    {
        if (!LevelTool.IsLastLevelInPack(run.Level))
        {
            return;
        }

        // Or-ing keeps a flag that is already set when the last level is won again.
        run.Level.isRewardAnimation |= isFirst;
        if (!run.Package.record.isClear)
        {
            run.Package.record.isClear = true;
            run.Package.SaveContext();
            AchievementReporter.ClearPackage();
        }
    }

    static void FeedEvents(PlayRun run, ScoreInfo earned, bool isFirst)
    {
        if (SeasonPass.IsGoing())
        {
            SeasonPass.RenewMissionCount(SeasonPass.IsChristmas ? PuzzleCtrl.GotChristmasHatCount : run.Tally.Popped);
        }

        // Only the first clear of a level feeds the quest, so replays add nothing to it.
        if (isFirst && DailyQuestEvent.IsGoing())
        {
            // Babies and carrots are counted from the level's layout, so their number does not
            // depend on what the run popped; the red bubbles come from the tally.
            int InLayout(BubbleType type) => run.Level.bubbles.Count(bubble => bubble.t == (int)type);
            DailyQuestEvent.RenewMissionCount(new DailyQuestEvent.Param
            {
                gain =
                [
                    (DailyQuestEvent.Mission.BabyQuib, InLayout(BubbleType.Baby)),
                    (DailyQuestEvent.Mission.Carrot, InLayout(BubbleType.Carrot)),
                    (DailyQuestEvent.Mission.RedBubble, run.Tally.RedBubbles),
                    (DailyQuestEvent.Mission.ComboItem, run.Tally.ComboItems),
                    (DailyQuestEvent.Mission.RemainMove, run.Round.MovesLeft),
                    (DailyQuestEvent.Mission.ThreeStar, earned.star == LevelTool.MaxStars ? 1 : 0),
                    (DailyQuestEvent.Mission.WinAtFirstTry, run.Level.record.everLoseHeart ? 0 : 1),
                ],
            });
        }
    }
}
