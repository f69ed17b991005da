/*
 * Serves populated accounts, teams and boards from a local server, opens the leaderboard in the
 * game's window and flings through the global ranks, players first and then teams. TeamBench.Fling
 * does the measuring and printing.
 */
using QorvPlatform.Strevik;
using QorvPlatform.Strevik.Template;
using Tests;

namespace Bench;

/// <summary>The real game in its window, flung through the world's best hundred players and teams.</summary>
static class RanksBench
{
    public static void Run()
    {
        using var server = Addresses.Serve(new() { IsPopulated = true }, "/accounts", "/teams", "/boards");
        InWindow.Run(nextLevel: 27, async () =>
        {
            await Frame.Until(() => StrevikHelper.IsReady);
            await Frame.Delay(1);
            await InWindow.ClearPopups();
            SettingOverlayHandler.Instance!.OnClickLeaderboard();
            await Frame.Delay(1);
            foreach (var group in (Group[])[Group.Players, Group.Team])
            {
                World.Find<LeaderboardRoot>()!.ChangeLeaderboard(group, SubGroup.Global);
                // Fling itself waits until the list can scroll, so no delay follows the change of
                // group.
                await TeamBench.Fling<LeaderboardHandler>($"{LeaderboardHandler.MostRows} ranks ({group})");
            }
        });
    }
}
