/*
 * Tries the developer's tools on a new save: it opens the cheat pad over the consent dialog,
 * clears level 1 by a cheat, then hands levels 2 and 3 to the solver. Desktop works the real mouse
 * and keyboard, Player the buttons.
 */
namespace Playtest;

/// <summary>The pad over the terms, a cheated clear, and a run of the solver. It needs the flag from the start.</summary>
static class DeveloperScript
{
    public static async Task Play(Player player)
    {
        var desktop = new Desktop();
        await player.Until(() => SystemDialog.IsAnyOpen);
        // The method itself is passed, not its result, so it is asked again until the pad is up,
        // and then the button is released.
        await desktop.HoldRightButton(CheatPadManager.Instance.IsActive);
        await player.Picture("consent-tab", after: 0.3);
        await player.Tap("Close");
        await Scripts.AgreeToTerms(player);

        await player.UntilAiming();
        await player.Tap("Cheats");
        await player.Picture("cheats", after: 0.3);
        await player.Tap("Clear, 2 stars");
        await player.See("ClearPopup");
        Scripts.Expect(LevelTool.AllLevels[0].record.starCount == 2, "level 1 has two stars");

        await desktop.HoldRightButton(CheatPadManager.Instance.IsActive);
        await player.Tap("Solver");
        await player.Tap("Levels");
        // Replaces the field's whole text with "2-3" and confirms it.
        await desktop.Keys("ctrl+a", "2", "minus", "3", "Return");
        await player.Tap("Speed");
        await player.Tap("Solve");
        await player.Picture("solving", after: 2);
        await Frame.Until(() => !SolverManager.Instance.IsActive).WaitAsync(TimeSpan.FromMinutes(10));
        Scripts.Expect(LevelTool.GetFirstUnClearedLevel().levelNumber == 3, "the solver has cleared levels 2 and 3");
    }
}
