/*
 * Plays both sides of one account that moves between devices. First and Second run in separate
 * processes and take turns through note files: "first" says that the first device has signed in,
 * "second" that the other has taken over the account, and "displaced" that the first has been shut
 * out. Each waits for the other's note, so they must run together. Afresh begins both, and can
 * also run by itself.
 */
namespace Playtest;

/// <summary>
/// Two devices against one stand-in server; .ci/two-devices starts them. They leave each other notes beside their data folders.
/// </summary>
static class CloudScripts
{
    /// <summary>
    /// Progress comes first, then one line such as "3 rainbow" for each holding that is no account
    /// mark. Second relies on this order when it reads the note.
    /// </summary>
    static string[] Standing =>
    [
        Scripts.Progress,
        .. Wallet.GetHoldings().Where(item => !AccountMark.IsMark(item.id)).Select(item => $"{item.count} {item.id}"),
    ];

    public static async Task First(Player player)
    {
        await PlayFromTheStart(player, levels: 2);
        await SignIn(player, choice: null);
        File.WriteAllLines(Note("first"), Standing);

        await Frame.Until(() => File.Exists(Note("second")));
        await player.Tap("Level 3");
        await player.See("ReadyPopup");
        await player.Tap("Play");
        await player.PlayLevel(well: true);
        // The second device has signed in by now, so the level ends with an offer to quit.
        await player.Until(() => Screen.Tappable("QuitGame") != null);
        await player.Picture("session-expired", after: 0.6);
        File.WriteAllText(Note("displaced"), "");
        await Quit(player);
    }

    public static async Task Second(Player player)
    {
        // One level against the first device's two, so equal progress later shows that the
        // server's state has replaced this one's.
        await PlayFromTheStart(player, levels: 1);
        await Frame.Until(() => File.Exists(Note("first")));
        await SignIn(player, "KeepServer");
        var first = File.ReadAllLines(Note("first"));
        Console.WriteLine($"The first device had {string.Join(", ", first)}\nThe second goes on with {string.Join(", ", Standing)}");
        Scripts.Expect(Scripts.Progress == first[0], "the progress has followed");
        Scripts.Expect(first[1..].All(IsHeld), "so has the wallet, with what this device was sent on top");
        await player.Picture("followed", after: 0.5);
        File.WriteAllText(Note("second"), "");
        // Deleting the account earlier could spoil the first device's picture of its expired
        // session.
        await Frame.Until(() => File.Exists(Note("displaced")));

        await Tap(player, "Settings", "DeleteAccount", "DeleteData", "DeleteSubscription", "Continue");
        await new Desktop().Type("DELETE");
        await Tap(player, "DeleteAgree");
        await player.Picture("deleted", after: 1.5);
        await Quit(player);
    }

    public static async Task Afresh(Player player)
    {
        await Scripts.AgreeToTerms(player);
        await AurikHelper.WaitReady();
        Scripts.Expect(!LevelTool.AllLevels[0].record.isClear && AurikHelper.IsReadyToSocialLogin, "a new account has begun");
    }

    /// <summary>
    /// "3 rainbow" splits into count and id, and holds if the wallet has 3 or more. More is
    /// allowed, since this device may have been sent items of its own. A line that does not split
    /// into two parts counts as not held.
    /// </summary>
    static bool IsHeld(string item) => item.Split(' ') is [var count, var id] && Wallet.GetItemCount(id) >= int.Parse(count);

    /// <summary>
    /// One level above the data folder, so both devices need data folders with the same parent to
    /// find each other's notes.
    /// </summary>
    static string Note(string name) => Path.Combine(Application.DataPath, "..", $"{name}.txt");

    static async Task PlayFromTheStart(Player player, int levels)
    {
        await Afresh(player);
        for (var level = 1; level <= levels; level++)
        {
            await Scripts.Clear(player);
            await player.See("ReadyPopup");
            // With two levels, the popup after level 1 is answered with "Play" and the one after
            // level 2 with "Close", which leads back to the map.
            var next = level < levels ? "Play" : "Close";
            await player.Until(() => Screen.Tappable(next) != null);
            await player.Tap(next);
        }

        await ReachTheMap(player);
    }

    static async Task SignIn(Player player, string? choice)
    {
        await Tap(player, "Settings", "Connect", "Sign in");
        await player.Until(() => World.Find<TextField>() is { IsFocused: true });
        await new Desktop().Type("Ann");
        // A null choice means that no question about two saves is expected, so the taps go
        // straight from signing in to "OK".
        await Tap(player, choice == null ? ["TestSignIn", "OK"] : ["TestSignIn", choice, "Confirm", "OK"]);
        await ReachTheMap(player);
        // First writes its note right after this, and the second device then signs in, so the
        // sending has to be over.
        await MirrowenHelper.Sending;
    }

    // Twice, since the map may have another popup in store.
    static async Task ReachTheMap(Player player)
    {
        await player.Until(() => Screen.Tappable("Settings") != null);
        await Frame.Delay(2);
        await player.Until(() => Screen.Tappable("Settings") != null);
    }

    static async Task Tap(Player player, params string[] names)
    {
        foreach (var name in names)
        {
            await Frame.Until(() => Screen.Tappable(name) != null).WaitAsync(TimeSpan.FromMinutes(2));
            await player.Picture($"before-{name}", after: 0.4);
            await player.Tap(name);
        }
    }

    static async Task Quit(Player player)
    {
        player.ExpectsQuit = true;
        await player.Tap("QuitGame");
        await Frame.Delay(5);
        Scripts.Expect(false, "the game has quit");
    }
}
