/*
 * Shows the team screens, from the locked tab to chats with very long or right-to-left texts,
 * against a local test server. Start gives back a connected server with the player signed in; a
 * sample then adds teams, members and messages before it opens the teams or the chat, and works
 * the screen through taps, typed text and reads. Faults are switched on only after the calls that
 * must succeed. Several samples continue from another, so changing one moves those built on it.
 */
using QorvPlatform.Tessar.Ui;
using StandIn;
using Tests;

namespace Look;

static class TeamSamples
{
    /// <summary>
    /// W is among the widest letters, so this tests the width of a name. Team names append four
    /// more.
    /// </summary>
    const string LongestName = "WWWWWWWWWWWWWWWW";

    [Sample("Team.Badges")]
    static void Badges(HeadlessHost host)
    {
        World.Add(new Box(new(40), Palette.Cream));
        // Sprites 1.28 wide in cells of 1.35 leave a narrow gap between the badges.
        World.Add(new Grid(8, new(1.35f))).Children.Add(TeamBadges.Define().Select(name => new Sprite(name) { Width = 1.28f }));
        host.Step();
    }

    [Sample("Team.Locked")]
    static void Locked(HeadlessHost host)
    {
        host.StartAt(12);
        host.OpenTeams();
    }

    [Sample("Team.NoConnection")]
    static void NoConnection(HeadlessHost host)
    {
        // Like Locked it has no server, but the level is high enough to get past the lock, so the
        // missing connection is what shows.
        host.StartAt(31);
        host.OpenTeams();
    }

    [Sample("Team.Join")]
    static void Join(HeadlessHost host)
    {
        var server = Start(host);
        server.AddTeam(LongestName + "WWWW", members: 50);
        server.AddTeam("Night Owls", members: 49, isPrivate: true);
        foreach (var name in "Sunny Sprouts,Mossy Burrow,Acorns,Tiny Poppers,Wild Clovers,Fizzy Petals,Hoppers".Split(','))
        {
            // Both values come from the name, so they are the same on each run. "Acorns" gets 2 *
            // 6 = 12 members and, as its letters add up to 614, badge 614 % 95 = 44.
            server.AddTeam(name, members: 2 * name.Length).MetaData["badgeIndex"] = $"{name.Sum(sign => sign) % 95}";
        }

        host.OpenTeams();
        host.Tap("Night Owls", "Join");
        // The private team answers the request with a pending state, which has to be on screen
        // before the last 3 seconds run.
        host.Read("pending");
        host.Run(3);
    }

    [Sample("Team.JoinEmpty")]
    static void JoinEmpty(HeadlessHost host)
    {
        Start(host);
        host.OpenTeams();
        host.Read("No teams yet");
    }

    [Sample("Team.JoinFailed")]
    static void JoinFailed(HeadlessHost host)
    {
        // Set after Start, so signing in works and the calls made by OpenTeams fail.
        Start(host).Faults.Always = Fault.CutBefore;
        host.OpenTeams();
        host.Read("Try again");
        // The cut calls leave errors with the host, and they are taken here because this sample
        // expects them.
        host.TakeErrors();
    }

    [Sample("Team.Search")]
    static void Search(HeadlessHost host)
    {
        Start(host);
        host.OpenTeams();
        host.Tap("Search tab");
        // The line break at the end sends the search; without it the text would only stand in the
        // field.
        host.Write("Search by name", "0a1b2c3d4e5f60718293a4b5\n");
        host.Read("No Results!");
        host.Run(0.3);
    }

    [Sample("Team.Create")]
    static void Create(HeadlessHost host)
    {
        // The empty name matters for the Name sample, where Create then asks the player for one.
        Start(host, name: "");
        host.OpenTeams();
        host.Tap("Create tab");
        host.Write("Team name", "Sunny Sprouts");
    }

    [Sample(InputNamePopup.Name)]
    static void Name(HeadlessHost host)
    {
        Create(host);
        host.Tap("Create");
        host.Write("Your name", "An");
    }

    [Sample(SelectBadgePopup.Name)]
    static void SelectBadge(HeadlessHost host)
    {
        Create(host);
        host.Tap("Choose badge");
        host.Run(0.5);
    }

    [Sample("Team.Chat")]
    static void Chat(HeadlessHost host)
    {
        var server = Start(host);
        var team = server.AddTeam("Sunny Sprouts", members: 23);
        // Filled first, so that the notice, the plea for lives and the request below are the
        // newest entries.
        server.FillChat(team, 59);
        server.Chat().Say(server.Member(team, 7), "Fern joined the guild!", ChatEntry.Notice);
        server.Chat().AskForLives(server.Member(team, 3));
        // Members 1 and 2 each give a life to member 3, who asked just above, so the plea shows
        // some progress.
        server.Chat().GiveLife(server.Member(team, 1), team.Members[3]);
        server.Chat().GiveLife(server.Member(team, 2), team.Members[3]);
        server.Chat().AskToJoin(team, new() { Name = "Juniper" });
        host.OpenChat(server, team, TeamRank.Leader);
        host.Write("Say something...", "Welcome, Fern! Ask whenever you need lives.\n");
        host.Read("Welcome, Fern!");
        // Hits the next call to this path, so the first message must have been read back before
        // it. The second message then gets no answer and stays at "Sending...".
        server.Faults.Next("/chat/chat", Fault.Silence);
        host.Write("Say something...", "And welcome, Juniper!\n");
        host.Tap("Help");
        host.Read("Sending...");
        host.Run(3);
    }

    [Sample("Team.ChatOffline")]
    static void ChatOffline(HeadlessHost host)
    {
        var server = Start(host);
        var team = server.AddTeam("Sunny Sprouts", members: 23);
        server.Chat().AskForLives(server.Member(team, 3));
        server.Chat().AskToJoin(team, new() { Name = "Juniper" });
        host.OpenChat(server, team, TeamRank.Leader);
        host.Read("is asking for lives!");
        // Waits until the chat has loaded. Dropping the sockets ends the open connection, and the
        // lasting fault keeps a new one from succeeding, so the chat stays at "Connecting...".
        server.Faults.Always = Fault.CutBefore;
        server.Faults.DropSockets();
        host.Read("Connecting...");
        host.Tap("Help");
        host.Read("Sending...");
        host.TakeErrors();
    }

    [Sample("Team.ChatEmpty")]
    static void ChatEmpty(HeadlessHost host)
    {
        var server = Start(host);
        // The team's single member is the smallest case, and no message is added.
        host.OpenChat(server, server.AddTeam("Abc", members: 1));
    }

    [Sample("Team.ChatLongest")]
    static void ChatLongest(HeadlessHost host)
    {
        var server = Start(host, LongestName);
        var team = server.AddTeam(LongestName + "WWWW", members: 48);
        var wide = server.Member(team, 1);
        wide.Name = TeamScreens.ForeignTexts[1];
        team.Description = TeamScreens.ForeignTexts[2];
        server.Chat().Say(wide, TeamScreens.ForeignTexts[0]);
        server.Chat().Say(wide, $"{LongestName} was accepted to the guild by {LongestName}!", ChatEntry.Notice);
        server.Chat().Say(server.Member(team, 2), TeamScreens.ForeignTexts[4] + TeamScreens.ForeignTexts[5]);
        server.Chat().AskForLives(wide);
        server.Chat().AskToJoin(team, new() { Name = LongestName });
        host.OpenChat(server, team, TeamRank.Leader);
        // Changed while the chat is open and through Change, unlike the setup above. The values
        // are large so that score and help count take up much room.
        server.Change(() => (wide.Score1, wide.MetaData["helpCount"]) = (int.MaxValue, "123456"));
        host.Tap("Help", "Ask for lives");
        host.Read("03:59");
        host.Run(3);
    }

    [Sample("Team.ChatRightToLeft")]
    static void ChatRightToLeft(HeadlessHost host)
    {
        var server = Start(host);
        var team = server.AddTeam("فريق الزهور الجميلة جدا في الحديقة");
        server.Member(team, 1).Name = "ليلى";
        // Hebrew letters followed by a digit, which runs left to right inside the name; the
        // messages below mix in digits and Latin words for the same reason.
        server.Member(team, 2).Name = "נועה 7";
        server.Chat().Say(server.Member(team, 2), "נועה 7 joined the guild!", ChatEntry.Notice);
        server.Chat().Say(server.Member(team, 1), "مرحبًا! هل أنهى أحد المستوى 87 (الذئب)؟ أحتاج إلى مساعدة.");
        server.Chat().Say(server.Member(team, 2), "שלום לכולם, אני אוהבת את Quib Bloom מאוד!");
        host.OpenChat(server, team);
        host.Tap("Ask for lives");
        // Has no line break at the end, so the text stays in the field unsent.
        host.Write("Say something...", "תודה רבה");
        // Goes to the signed-in player, so it has to follow the tap that asks for lives.
        server.Chat().GiveLife(server.Member(team, 1), AurikHelper.UserId!);
        host.Read("Check Inbox");
        host.Run(0.4);
    }

    [Sample(TeamInfoPopup.Name)]
    static void Info(HeadlessHost host)
    {
        var server = Start(host);
        server.AddTeam("Sunny Sprouts", members: 23, minLevel: 10).Description = "We play every day. Say hello when you join!";
        host.OpenTeams();
        host.Tap("Sunny Sprouts");
        host.Read("Team Info");
    }

    [Sample(TeamInfoPopup.Name + ".Longest")]
    static void InfoLongest(HeadlessHost host)
    {
        ChatLongest(host);
        // The member's name is looked up as PlayerText.Line renders it, since the raw text may
        // differ from what is on screen.
        host.Tap("Info", PlayerText.Line(TeamScreens.ForeignTexts[1]));
        host.Run(0.3);
    }

    [Sample(CommonTwoButtonPopup.Name)]
    static void Question(HeadlessHost host)
    {
        // Relies on the info of another member being open to a leader, which is where Kick is
        // found.
        InfoLongest(host);
        host.Tap("Kick");
        host.Run(0.5);
    }

    [Sample(TeamEditPopup.Name)]
    static void Edit(HeadlessHost host)
    {
        var server = Start(host);
        // The player opens the chat as leader, which the Edit button needs.
        host.OpenChat(server, server.AddTeam("Sunny Sprouts", members: 1), TeamRank.Leader);
        host.Tap("Info", "Edit");
        host.Run(0.5);
    }

    /// <summary>
    /// The server is connected before the game starts, so the first calls already find it. Teams
    /// may still be added afterwards, up to the moment a screen asks for them.
    /// </summary>
    static Server Start(HeadlessHost host, string name = "Ann")
    {
        var server = TestServer.Start();
        server.Connect("/accounts", "/teams");
        host.StartForTeams(name);
        return server;
    }
}
