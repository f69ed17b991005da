/*
 * Tests what the save holds after the window is closed at awkward moments, one sitting for each
 * start of the program. Play reads the number of the sitting from a note in the data folder, runs
 * that entry of Sittings and then writes the next number. Each sitting first checks what the one
 * before it left, then plays on and returns in the middle of something, whereupon the program
 * quits the game. The sittings therefore only make sense in order and on the same folder.
 */
using Tests;

namespace Playtest;

/// <summary>
/// Progress over closed windows: a gap in it, replays, and the season challenge won, lost, left and replayed. Each run on the
/// same folder is one sitting: it holds the game against what the last one left, plays on, and closes the window at once.
/// </summary>
static class ProgressScript
{
    /// <summary>
    /// Level numbers as the player sees them, counted from 1, with both ends inside the gap.
    /// </summary>
    const int GapStart = 15;
    const int GapEnd = 20;
    const int NextLevel = 62;
    /// <summary>
    /// Extra moves, given on entering or replaying a level so that it does not run out of them
    /// early.
    /// </summary>
    const int Plenty = 99;

    /// <summary>
    /// The note stores an index into this array, so a new or moved entry changes what a
    /// half-finished folder runs next.
    /// </summary>
    static readonly Func<Player, Task>[] Sittings =
        [WinInTheGap, ReplayAnOldLevel, EnterTheChallenge, WinAndReplay, LeaveAReplay, LoseTheChain, LookAtTheEnd];

    static string NoteFile => Path.Combine(Application.DataPath, "sitting.txt");

    /// <summary>
    /// The index counts from 0 and the level buttons from 1, so index 14 is level 15.
    /// </summary>
    static int Marker => WorldSceneHandler.Instance.CurrentLevelIndex + 1;

    public static async Task Play(Player player)
    {
        // Repeated at each start, because the dates are set relative to today.
        SeasonScript.MoveDates("SeasonChallengeInfoList", fromToday: -1);
        var sitting = File.Exists(NoteFile) ? int.Parse(File.ReadAllText(NoteFile)) : 0;
        if (sitting == 0)
        {
            LeaveAGap();
            await Scripts.StartAt(player, NextLevel);
            // StartAt marks the levels before NextLevel as cleared, which would fill the gap, so
            // it is cut after that call as well.
            LeaveAGap();
        }
        else
        {
            await player.UntilLoaded();
        }

        AdManager.Instance.SkipInterstitial(float.MaxValue);
        Console.WriteLine($"Sitting {sitting + 1}: {Sittings[sitting].Method.Name}");
        await Sittings[sitting](player);
        // Written only once the sitting has returned, so one that throws is run again at the next
        // start. After the seventh, (6 + 1) % 7 gives 0 and the round begins anew.
        File.WriteAllText(NoteFile, $"{(sitting + 1) % Sittings.Length}");
    }

    // As the account's shorter save leaves it in a longer one.
    static void LeaveAGap()
    {
        // Skip(14) and Take(6) pick the indexes 14 to 19, which are levels 15 to 20.
        foreach (var level in LevelTool.AllLevels.Skip(GapStart - 1).Take(GapEnd - GapStart + 1))
        {
            level.record = new();
            level.SaveContext();
        }
    }

    /// <summary>
    /// Returns as soon as the level is over, without waiting for ClearPopup, so that the next
    /// sitting can tell whether the win was saved by then.
    /// </summary>
    static async Task WinInTheGap(Player player)
    {
        Scene.ChangeTo(WorldSceneHandler.SceneName, new WorldSceneHandler.Param());
        await player.See("WorldScene");
        Scripts.Expect(Marker == GapStart, "the marker stands at the gap");
        PiggyBank.HasSeenTutorial = true;
        // Emptied so that any coins found in the next sitting must come from this win.
        PiggyBank.SavedCoinCount = 0;
        await Enter(player, GapStart);
        await player.PlayLevel(well: true);
    }

    static async Task ReplayAnOldLevel(Player player)
    {
        await player.See("WorldScene");
        Scripts.Expect(Marker == GapStart + 1, "the win was booked before the window closed");
        Scripts.Expect(PiggyBank.SavedCoinCount > 0, "the pig has its coins");
        WorldSceneHandler.Instance.ScrollTo(5);
        await Enter(player, 6);
        await player.PlayLevel(well: true);
        await SeeClear(player);
        await Replay(player);
        await player.PlayLevel(well: true);
        await SeeClear(player);
        await player.Tap("Next");
        await player.See("ReadyPopup");
        Scripts.Expect(Screen.Shows("Level 7"), "Next offers the level after the replayed one");
    }

    static async Task EnterTheChallenge(Player player)
    {
        await player.See("WorldScene");
        Scripts.Expect(Marker == GapStart + 1, "a replay moves no marker");
        SeasonChallenge.GotReward = false;
        SeasonChallenge.FailLevel();
        // Clears levels 1 to 8, so level 9 is the next one. This comes after FailLevel, so that
        // the eight records end up cleared whatever that call does to them.
        foreach (var level in SeasonChallenge.CurrentPack!.levels[..8])
        {
            level.record.isClear = true;
            level.SaveContext();
        }

        SeasonChallenge.ShownTutorial = true;
        // The sitting ends inside level 9 before any shot, and the next one expects the chain to
        // be unharmed.
        await EnterChallengeLevel(player, 9);
    }

    static async Task WinAndReplay(Player player)
    {
        await player.See("WorldScene");
        Scripts.Expect(SeasonChallenge.CurrentLevelIndex == 8, "a level without a shot risks nothing");
        await EnterChallengeLevel(player, 9);
        await player.PlayLevel(well: true);
        await SeeClear(player);
        await Replay(player);
        // One bad shot in the replay of a level already won, then the window closes; the next
        // sitting expects level 9 to be still won.
        await player.Shoot(well: false);
    }

    static async Task LeaveAReplay(Player player)
    {
        await player.See("WorldScene");
        Scripts.Expect(SeasonChallenge.CurrentLevelIndex == 9, "a won level risks nothing");
        await EnterChallengeLevel(player, 10);
        await player.Shoot(well: false);
        await player.UntilAiming();
        await player.PressEscape();
        await player.See("ExitPopup");
        Scripts.Expect(Screen.Shows("all 9 levels"), "the warning names what is at stake");
        await player.Tap("Stay");
        await player.UntilAiming();
        await player.PlayLevel(well: true);
        await SeeClear(player);
        await Replay(player);
        await player.Shoot(well: false);
        await player.UntilAiming();
        // Read before Escape, while the play is still there to ask. Only a staked life brings up
        // ExitPopup, and waiting for it otherwise would end in a timeout.
        var asks = PlaySceneHandler.Current!.puzzleCtrl.HasStakedLife;
        await player.PressEscape();
        if (asks)
        {
            await player.See("ExitPopup");
            await player.Tap("Leave");
        }

        await player.See("MultipleRewardBoxPopup");
    }

    static async Task LoseTheChain(Player player)
    {
        await player.See("WorldScene");
        // The last sitting saw the reward box but did not claim it, so all levels are cleared and
        // the reward is still open.
        Scripts.Expect(SeasonChallenge.IsAllCleared() && !SeasonChallenge.GotReward, "the reward is owed");
        await player.Tap("SeasonChallengeBadge");
        await player.Tap("Claim");
        await player.See("ChristmasChallengeCompletePopup");
        await player.Tap("OK");
        await player.See("WorldScene");
        // Puts the chain back to nine cleared levels with no reward taken, so that level 10 can be
        // entered again and lost by closing the window after a shot.
        SeasonChallenge.GotReward = false;
        SeasonChallenge.CurrentPack!.levels[^1].record.isClear = false;
        SeasonChallenge.CurrentPack.levels[^1].SaveContext();
        await player.Tap("Settings", "Close");
        await EnterChallengeLevel(player, 10);
        await player.Shoot(well: false);
    }

    static async Task LookAtTheEnd(Player player)
    {
        await player.See("WorldScene");
        Scripts.Expect(SeasonChallenge.CurrentLevelIndex == 0, "closing the window after a shot loses the chain");
    }

    static async Task EnterChallengeLevel(Player player, int number)
    {
        Scene.ChangeTo(SeasonChallengeSceneHandler.SceneName, new SeasonChallengeSceneHandler.Param());
        await player.See("SeasonChallengeScene", glance: 1.5);
        await Enter(player, number);
    }

    // An offer may open over it.
    static async Task SeeClear(Player player)
    {
        await player.See("ClearPopup", glance: 2.5);
        // While it waits, Until closes whatever has opened on top, and Next becomes tappable again
        // only when that is gone.
        await player.Until(() => Player.Sees("ClearPopup") && Screen.Tappable("Next") != null, "the next level");
    }

    static async Task Replay(Player player)
    {
        await player.Tap("Replay");
        // The tap returns before the new play is ready, and Current may be null in between; the
        // pattern is then simply false. Moves added too early would miss the new play.
        await player.Until(() => PlaySceneHandler.Current is { puzzleCtrl.IsIdle: true }, "the new play");
        PlaySceneHandler.Current!.puzzleCtrl.AddMove(Plenty);
    }

    /// <summary>
    /// Needs a map on screen where the button of that level can be tapped, and returns with the
    /// shooter ready and the extra moves added.
    /// </summary>
    static async Task Enter(Player player, int number)
    {
        await player.Tap($"Level {number}");
        await player.See("ReadyPopup");
        await player.Tap("Play");
        await player.UntilAiming();
        PlaySceneHandler.Current!.puzzleCtrl.AddMove(Plenty);
    }
}
