/*
 * Runs one game through losing and regaining the desktop's attention, in the middle of a level.
 * Other programs serve as props, each held by a Neighbour that ends it on disposal. Presence and
 * Application tell when the game has noticed a change, and the round's shot count shows whether a
 * click became a shot.
 */
using System.Diagnostics;
using SDL;

namespace Playtest;

/// <summary>
/// A window among others: covered, minimised in the middle of an aim, and closed by its X. Needs a window manager.
/// </summary>
static class AwayScript
{
    /// <summary>
    /// SDL holds the screen awake while its screen saver is disabled, hence the negation.
    /// </summary>
    static bool IsKeptAwake => !SDL3.SDL_ScreenSaverEnabled();

    public static async Task Play(Player player)
    {
        using var manager = new Neighbour("openbox");
        await player.Desktop.Activate();
        await Scripts.StartAt(player, 6);
        await player.See("WorldScene");
        await player.Tap("Level 6");
        await player.See("ReadyPopup");
        await player.Tap("Play");
        await player.UntilAiming();
        await player.Shoot(well: false);
        await player.UntilAiming();
        Scripts.Expect(IsKeptAwake, "the screen stays on during play");

        // Three times the game's width and twice its height, from the screen's top left corner, to
        // lie over the game's window. Leaving the block kills it, which uncovers the game for the
        // wait that follows.
        using (new Neighbour("xev", "-geometry", $"{View.PixelWidth * 3}x{View.PixelHeight * 2}+0+0"))
        {
            await player.Until(() => Application.IsCovered && !IsKeptAwake);
        }

        await player.Until(() => !Application.IsCovered);
        await player.Desktop.Activate();
        await player.Until(() => Presence.IsHere);
        await player.Picture("uncovered");

        // Counted before the window goes, as the interrupted aim must leave it unchanged and the
        // next click must add exactly one.
        var shots = Player.Ctrl!.Round.ShotCount;
        await player.Desktop.MinimiseWhileAiming(Player.Ctrl.PointAt(0.4f));
        await player.Until(() => Presence.IsHere);
        await player.UntilAiming();
        Scripts.Expect(Player.Ctrl.Round.ShotCount == shots, "an aim that was interrupted shoots nothing");
        await player.Shoot(well: false);
        Scripts.Expect(Player.Ctrl.Round.ShotCount == shots + 1, "the first click after it shoots");

        await player.UntilAiming();
        await player.Desktop.Close();
        await player.See("ExitPopup");
        await player.Tap("Stay");
        await player.UntilAiming();
        await player.Desktop.Close();
        await player.See("ExitPopup");

        // The game ends within this tap.
        player.ExpectsQuit = true;
        await player.Tap("Leave");
        await Frame.Delay(5);
        // Reached when the game still runs five seconds after the tap, so it fails on purpose.
        Scripts.Expect(false, "the game has quit");
    }

    sealed class Neighbour(string program, params string[] arguments) : IDisposable
    {
        readonly Process process = Process.Start(new ProcessStartInfo(program, arguments) { RedirectStandardOutput = true })!;

        public void Dispose()
        {
            // Dispose alone would free our handle and leave the program running.
            process.Kill();
            process.Dispose();
        }
    }
}
