/*
 * Holds the scripts for a new player's first minutes and the return afterwards, along with steps
 * that other scripts borrow. StartAt or AgreeToTerms brings the player into the game, Clear plays
 * a level to its end and moves on, and Expect turns a broken expectation into an exception that
 * fails the run. FirstMinutes leaves a note of the player's standing, and ComeBack, in a later run
 * on the same folder, compares the game with it.
 */
using Tests;

namespace Playtest;

/// <summary>What the player does. A script throws when the game does not answer as a player would expect.</summary>
static class Scripts
{
    const int LevelsToClear = 5;

    public static string Progress =>
        $"{LevelTool.AllLevels.Count(level => level.record.isClear)} levels, "
        + $"{LevelTool.AllLevels.Sum(level => level.record.starCount)} stars";

    static string NoteFile => Path.Combine(Application.DataPath, "where-i-was.txt");

    /// <summary>
    /// Written to a file and later compared as a whole, so a change to the wording also makes notes
    /// from earlier runs fail.
    /// </summary>
    static string Standing =>
        $"{Progress}, {Wallet.GetItemCount(ItemId.Coin)} coins, "
        + $"{HeartSystem.CurrentCount} lives, music {ZNSoundHelper.EnableBGM}";

    public static async Task FirstLevel(Player player)
    {
        await AgreeToTerms(player);
        await Clear(player);
        await player.See("ReadyPopup");
        Expect(LevelTool.AllLevels[0].record.isClear, "level 1 is cleared");
        await player.Tap("Close");
        await player.See("WorldScene");
        await player.Resize(1280, 720);
    }

    public static async Task FirstMinutes(Player player)
    {
        await AgreeToTerms(player);
        for (var level = 1; level <= LevelsToClear; level++)
        {
            await Clear(player);
            await player.See("ReadyPopup");
            // Play opens the next level each time, so after five rounds the player stands in level
            // 6, the one that Fail then loses.
            await player.Tap("Play");
        }

        await Fail(player);
        await RunOutOfLives(player);
        await player.Tap("Refill");
        await player.Until(() => HeartSystem.CurrentCount > 0);
        await player.Picture("refilled", after: 0.5);
        // After the refill the game may be in a level or on the map, and both must end on the map.
        await LeaveLevelIfIn(player);

        await player.Tap("Settings");
        await player.See("SettingPopup");
        await player.Tap("Music");
        await player.Tap("Close");
        await player.See("WorldScene");
        // Has to come before the tap that quits, and after the music was switched, so that the
        // changed setting is part of what must survive.
        File.WriteAllText(NoteFile, Standing);
        await player.PressEscape();
        await player.See("AlertPopup");

        // The game ends within this tap; nothing after it runs.
        player.ExpectsQuit = true;
        await player.Tap("OK");
        await Frame.Delay(5);
        // Reached only if the game is still running five seconds after the tap, and then fails on
        // purpose.
        Expect(false, "the game has quit");
    }

    public static async Task ComeBack(Player player)
    {
        await player.UntilLoaded();
        await player.See("WorldScene", glance: 2);
        Console.WriteLine($"Left with {File.ReadAllText(NoteFile)}\nCame back to {Standing}");
        Expect(Standing == File.ReadAllText(NoteFile), "everything is as it was left");
    }

    public static async Task AgreeToTerms(Player player)
    {
        await player.Picture("terms", after: 1);
        await player.Tap("TermsAgree");
        await player.Tap("StartPlaying");
        await player.Picture("loading", after: 2);
        await player.UntilLoaded();
    }

    /// <summary>As a player who has cleared all levels before that one, and whom the daily events leave alone.</summary>
    public static Task StartAt(Player player, int nextLevel)
    {
        // Counts from 1: for 27 it passes index 26, so levels 1 to 26 count as cleared. It is set
        // before the terms are accepted, because AgreeToTerms waits until loading is over.
        LevelTool.SetClearedUntil(LevelTool.AllLevels[nextLevel - 1]);
        Days.Quieten();
        return AgreeToTerms(player);
    }

    /// <summary>
    /// Starts in a level and ends with the tap on Next; the caller waits for whatever opens after
    /// it.
    /// </summary>
    public static async Task Clear(Player player)
    {
        await player.PlayLevel(well: true);
        await player.See("ClearPopup", glance: 2.5);
        await player.Tap("Next");
    }

    // The first continue is free, so it is taken; the second is declined.
    static async Task Fail(Player player)
    {
        await player.PlayLevel(well: false);
        await player.See("ContinuePopup");
        await player.Tap("Play on");
        // PlayLevel returns at once while the controller still reports that the moves are out, so
        // the popup must be gone and the play back first.
        await player.Until(() => Player.Sees("PlayScene"));
        await player.PlayLevel(well: false);
        await player.See("ContinuePopup");
        await player.Tap("Close");
        await player.Picture("giving-up", after: 1.2);
        await player.Tap("Close");
        await player.See("FailPopup");
        await player.Tap("Close");
    }

    /// <summary>
    /// Each round enters level 6, fires one shot and leaves, which costs a life. The loop ends when
    /// Play brings up HeartPopup because none is left.
    /// </summary>
    static async Task RunOutOfLives(Player player)
    {
        while (true)
        {
            await player.See("WorldScene", glance: 1.5);
            await player.Tap($"Level {LevelsToClear + 1}");
            await player.See("ReadyPopup");
            await player.Tap("Play");
            if (HeartSystem.CurrentCount == 0)
            {
                await player.See("HeartPopup");
                return;
            }

            await player.UntilAiming();
            await player.Shoot(well: false);
            await LeaveLevel(player);
            await player.See("ExitPopup");
            await player.Tap("Leave");
        }
    }

    static async Task LeaveLevelIfIn(Player player)
    {
        // Gives a level that is just opening time to appear; checked at once, Current could still
        // be null.
        await Frame.Delay(3);
        if (PlaySceneHandler.Current != null)
        {
            await LeaveLevel(player);
        }

        await player.See("WorldScene");
    }

    static async Task LeaveLevel(Player player)
    {
        await player.UntilAiming();
        await player.Tap("Menu");
        await player.See("MenuPopup");
        await player.Tap("Leave");
    }

    /// <summary>
    /// The text completes the sentence "Expected that ...", so it states what should be true, not
    /// what went wrong.
    /// </summary>
    public static void Expect(bool holds, string what)
    {
        if (!holds)
        {
            throw new InvalidOperationException($"Expected that {what}.");
        }
    }
}
