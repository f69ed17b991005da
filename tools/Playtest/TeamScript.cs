/*
 * Walks through a team's life by tapping, typing and waiting for what the screen shows. Alone
 * needs one window, while Founder and Friend are the two halves of one conversation. They share no
 * signal but the team itself: each waits until the other's request or message appears on its own
 * screen. The names Ann and Ben, the team's name and the chat lines must therefore match on both
 * sides, and the steps must keep their order.
 */
using QorvPlatform.Tessar.Ui;
using StandIn;
using Tests;

namespace Playtest;

/// <summary>A team from its founding on: alone among made-up players, or in two windows that take turns.</summary>
static class TeamScript
{
    const int Level = 27;
    const string TeamName = "Two Windows";
    const string Chat = "Say something...";

    /// <summary>
    /// Looked up anew at each use, so a caller that checks a price or reward must keep the count
    /// from before.
    /// </summary>
    static int Coins => Wallet.GetItemCount(ItemId.Coin);

    public static Server StartServer() => Addresses.Serve(new() { IsPopulated = true }, "/accounts", "/teams", "/boards");

    public static async Task Alone(Player player)
    {
        await Found(player, isClosed: false);
        await Read(player, "is asking for lives", "visited");
        await player.Tap("Ask for lives");
        await player.Until(() => HeartPostOffice.PostCount > 0);
        await player.Picture("helped", after: 0.5);
        await player.PressEscape();
        await player.Until(() => Screen.Tappable("HeartPost") != null);
    }

    public static async Task Founder(Player player)
    {
        // A closed team turns Ben's joining into a request, which the next step accepts.
        await Found(player, isClosed: true);
        await Answer(player, "Ben", "Accept");
        await Read(player, "Hello, Ann");
        await Write(player, Chat, "Welcome, Ben");
        await player.Tap("Ask for lives");
        await Read(player, "[Ben] has accept", "life-came");
        Scripts.Expect(HeartPostOffice.PostCount > 0, "the life is in the post");
        await player.Tap("Info", "Ben");
        await player.Picture("bubble", after: 0.3);
        await player.Tap("Make Co-leader", "Yes");
        await Read(player, "CoLeader", "promoted");
        await player.Tap("Leave", "Red");
        await Read(player, "Choose badge", "left");
    }

    public static async Task Friend(Player player)
    {
        await Open(player);
        await player.Tap("Search tab");
        await Write(player, "Search by name", "Two W");
        // The other window may not have founded the team yet, so the search is repeated, up to 30
        // times.
        for (var tries = 0; Screen.Tappable(TeamName) == null && tries < 30; tries++)
        {
            await player.Tap("Search");
            await Frame.Delay(2);
        }

        await player.Tap(TeamName);
        await Read(player, "Team Info", "found");
        await player.Tap("Join");
        await Write(player, "Your name", "Ben");
        await Read(player, "MyTeam");
        await Write(player, Chat, "Hello, Ann");
        // Taken before helping, because the check below wants exactly one coin more.
        var coins = Coins;
        await Answer(player, "Ann", "Help");
        await Read(player, "1 Coin has arrived", "gave");
        Scripts.Expect(Coins == coins + 1, "the help is paid");
        await Read(player, "Ann has left", "left-behind");
    }

    static async Task Open(Player player)
    {
        await Scripts.StartAt(player, Level);

        // A stand-in that is run by hand greets a new account with a gift and several messages, one after the other.
        while (Screen.Tappable("View") == null)
        {
            // Waits for either a message to dismiss or the team list. If the list came first,
            // Next() is null and nothing is clicked.
            await player.Until(() => (Next() ?? Screen.Tappable("View")) != null, "the way to the teams");
            await (Next() is { } next ? new Desktop().Click(next.WorldBounds.Center) : Task.CompletedTask);
            await Frame.Delay(1);
        }

        await player.Picture("teams", after: 0.5);

        // The order matters: a gift or an OK button goes first, and the badge is clicked only when
        // neither can be tapped.
        static TouchArea? Next() => Screen.Tappable("receive") ?? Screen.Tappable("OK") ?? Screen.Tappable(nameof(TessarBadge));
    }

    static async Task Found(Player player, bool isClosed)
    {
        await Open(player);
        // Read after Open, so that a gift collected there cannot upset the price check at the end.
        var coins = Coins;
        await player.Tap(isClosed ? ["Create tab", "Team type right"] : ["Create tab"]);
        await Write(player, "Team name", TeamName);
        await player.Tap("Choose badge");
        await player.Picture("badges", after: 0.6);
        await player.Tap("Tessar_BadgeSelectButton(Clone)", "Create");
        await Write(player, "Your name", "Ann");
        await Read(player, "Ann joined", "founded");
        Scripts.Expect(Coins == coins - 35, "the team is paid for");
    }

    // Made-up players ask for the same things meanwhile.
    static async Task Answer(Player player, string asker, string answer)
    {
        await player.Until(() => Button() != null, $"{asker}'s request");
        await player.Picture("request", after: 0.8);
        // Taking the picture needs time in which the chat can move or the request vanish, so the
        // button is awaited and looked up again before the click.
        await player.Until(() => Button() != null, $"{asker}'s request");
        await new Desktop().Click(Button()!.WorldBounds.Center);

        // Both the button's name and the sender of the message around it must fit. A button
        // outside any message has no sender and is passed over.
        TouchArea? Button() => Screen.TappableAreas.FirstOrDefault(
            area => area.Name == answer && area.GetInParents<ChatMessageElement>()?.Message.Sender == asker);
    }

    static async Task Write(Player player, string field, string text)
    {
        var desktop = new Desktop();
        await player.Tap(field);
        await desktop.Type(text);
        await desktop.Keys("Return");
    }

    static async Task Read(Player player, string text, string? picture = null)
    {
        await player.Until(() => Screen.Shows(text), $"'{text}'");
        await (picture == null ? Task.CompletedTask : player.Picture(picture, after: 0.8));
    }
}
