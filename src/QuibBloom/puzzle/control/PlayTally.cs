/*
 * Turns the events of each shot into two sets of numbers: the totals of one run, which start at
 * zero with its PlayRun, and the lifetime counters in the user's record. PuzzleCtrl calls Count
 * once per turn, as soon as the rules have decided the shot and before it is shown. The run's
 * totals are read back through Towards while the play goes on, and directly by ClearRecord when it
 * is won.
 */
namespace QuibBloom;

/// <summary>Counts what a run has gained, for the quests, and adds it to the player's lifetime counters.</summary>
internal sealed class PlayTally
{
    public int Popped { get; private set; }
    public int RedBubbles { get; private set; }
    public int Babies { get; private set; }
    public int Carrots { get; private set; }
    public int ComboItems { get; private set; }

    public static Data.UserData User => DataContainer<Data.Root>.Data.userdata;

    public void Count(Turn turn, bool isReward)
    {
        var lifetime = User.record;
        CountSpecial(lifetime, turn.Shot.Type, isReward);
        foreach (var happened in turn.Events)
        {
            // A pop and a gain are separate tests, so one event can raise several totals: a popped
            // red bubble that is also a gain adds to both Popped and RedBubbles.
            Popped += happened.IsPop ? 1 : 0;
            ComboItems += happened.What == Happening.Rewarded ? 1 : 0;
            RedBubbles += happened.IsGain && happened.Piece.Colors.HasFlag(ColorSet.Red) ? 1 : 0;
            // An event that is no gain is passed off as Normal, which matches no case, so it
            // counts for nothing here.
            switch (happened.IsGain ? happened.Piece.Type : BubbleType.Normal)
            {
                case BubbleType.Baby:
                    Babies++;
                    lifetime.BubblePopBabyCount++;
                    break;
                case BubbleType.Carrot:
                    Carrots++;
                    lifetime.BubblePopCarrotCount++;
                    break;
                case BubbleType.Wolf:
                    lifetime.BubblePopWolfCount++;
                    break;
            }
        }

        // Here and not when the board has come to rest: what a booster costs is stored, and sent along with the counters, before.
        User.SaveContext();
    }

    /// <summary>What the run has done so far for one kind of quest.</summary>
    public int Towards(DailyQuestEvent.Mission mission, PlayRun run) => mission switch
    {
        DailyQuestEvent.Mission.BabyQuib => Babies,
        DailyQuestEvent.Mission.RedBubble => RedBubbles,
        DailyQuestEvent.Mission.WinAtFirstTry => run.Level.record.everLoseHeart ? 0 : 1,
        DailyQuestEvent.Mission.RemainMove => run.Round.MovesLeft,
        DailyQuestEvent.Mission.Carrot => Carrots,
        DailyQuestEvent.Mission.ThreeStar => run.Round.StarsReached == LevelTool.MaxStars ? 1 : 0,
        DailyQuestEvent.Mission.ComboItem => ComboItems,
        _ => 0,
    };

    /// <summary>
    /// The arms work by their increments. The discard only lets a switch expression stand as a
    /// statement, and an ordinary shot falls through to the last arm.
    /// </summary>
    static void CountSpecial(Data.UserData.Record user, BubbleType shot, bool isReward) => _ = (shot, isReward) switch
    {
        (BubbleType.Rainbow, false) => user.useItemRainbowCount++,
        (BubbleType.Rainbow, true) => user.useComboRainbowCount++,
        (BubbleType.Lightning, false) => user.useItemLightningCount++,
        (BubbleType.Lightning, true) => user.useComboLightningCount++,
        (BubbleType.Fire, false) => user.useItemFireCount++,
        (BubbleType.Fire, true) => user.useComboFireCount++,
        (BubbleType.Firecracker, false) => user.useItemFirecrackerCount++,
        (BubbleType.Firecracker, true) => user.useComboFirecrackerCount++,
        _ => 0,
    };
}
