/*
 * Walks through the leaderboards from the player's own row to a rival's team, then signs in to the
 * game service and looks at the achievements. It needs the server that the program starts for this
 * script. Each step waits for a visible sign that the last one has taken effect before it takes a
 * picture or taps again.
 */
using QorvPlatform.Strevik.Template;

namespace Playtest;

/// <summary>Every list of the leaderboards, a rival's team, and then the achievements that the save has earned.</summary>
static class RanksScript
{
    const int Level = 27;

    static LeaderboardHandler List => World.Find<LeaderboardHandler>()!;

    static SceneObject Pinned => List.FrontBuffer.MyItem.Object;

    public static async Task Play(Player player)
    {
        await Scripts.StartAt(player, Level);
        await player.Until(() => Screen.Tappable(nameof(LeaderboardBadge)) != null);
        await player.Tap(nameof(LeaderboardBadge));
        await player.Until(() => !ScreenLock.IsLock && Pinned.Active, "the player's own place");
        await player.Picture("players", after: 0.5);
        await new Desktop().Click(Pinned.WorldPosition);
        // The pinned row disappears once the list has reached the player's real place, so its
        // absence shows that the jump is done.
        await player.Until(() => !Pinned.Active, "the list at the player's place");
        await player.Picture("own-place", after: 0.6);

        foreach (var tab in (string[])["Global", "Friends", "Teams"])
        {
            await player.Tap(tab);
            await player.Until(() => List.State == LeaderboardState.Connected && Screen.Tappable("Row") != null, tab);
            await player.Picture(tab, after: 0.4);
        }

        await player.Tap("Row");
        await player.Tap("View Team");
        await player.Until(() => PopupManager.CurrentPopup != null);
        await player.Picture("rival", after: 0.6);
        // One Escape for the team popup and one for the leaderboard; PressEscape pauses before
        // each, so the game accepts both.
        await player.PressEscape();
        await player.PressEscape();
        await player.Until(() => !LeaderboardControl.IsActivate);

        await player.Tap("Menu");
        await Frame.Delay(0.5);
        await player.Tap("Achievements");
        await player.Picture("sign-in", after: 0.5);
        await player.Tap("Sign in");
        await player.Until(() => Screen.Shows("You won three stars in 10 levels."));
        await player.Picture("achievements", after: 0.5);
        await player.Tap("Close");
    }
}
