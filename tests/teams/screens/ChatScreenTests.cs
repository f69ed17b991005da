/*
 * Uses the chat of the team panel as a player would, by taps, drags and typing, and checks what is
 * to be seen and what reached the server. Enter starts the game, puts the player into a new team
 * and opens the chat. The messages of others are written straight into the server's chat and come
 * to the screen through the game. The tests therefore wait with Read, See or UntilCalm before they
 * look, and go through server.Change when they read or alter a roster that the server may be
 * using.
 */
using QorvPlatform.Tessar;
using QorvPlatform.Tessar.Ui;
using StandIn;
using static Tests.TeamClient.TeamWords;

namespace Tests.TeamPanel;

public class ChatScreenTests
{
    /// <summary>
    /// The hint in the empty field, by which Write finds it.
    /// </summary>
    const string Field = "Say something...";

    /// <summary>
    /// Searched anew at each use, so that it still finds the list after the panel was closed and
    /// opened again.
    /// </summary>
    static TableView List => World.Find<TeamChatUI>()!.Object.GetInChildren<TableView>()!;

    static TextField Input => World.Find<TeamChatUI>()!.Object.GetInChildren<TextField>()!;

    [Fact]
    public void ItFollowsNewMessagesButLetsThePlayerReadBack()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = Enter(host, server);
            var mate = server.Member(team, 1);
            // 60.5 hours are 2 days and 12.5 hours, and yet the row has to say "3d ago": full days
            // are not simply counted.
            server.Chat().Say(mate, "Long ago", ago: TimeSpan.FromHours(60.5));
            server.FillChat(team, 60);
            server.Chat().AskToJoin(team, new() { Name = "Newcomer" });
            server.Chat().Say(mate, "Newest");
            host.Read("Newest");
            // The list stands at its end. The player is an ordinary member, so the newcomer's
            // request offers no button to accept it.
            Assert.Equal((List.MaxOffset, null), (List.Offset, Screen.Tappable("Accept")));

            host.Write(Field, "Half a thought");
            host.Drag(Vector2.Zero, new(0, -1));
            // Offset 0 is the oldest end of the list, where the player reads while the next
            // message comes in.
            List.Offset = 0;
            server.Chat().Say(mate, "Are you there?");
            host.UntilCalm(() => Screen.Tappable("New messages") != null);
            // Neither the place in the list nor the unfinished text may be touched by the new
            // message; only the button tells of it.
            Assert.Equal((0, "Half a thought"), (List.Offset, Input.Text));
            Assert.True(Screen.Shows("Long ago") && Screen.Shows("3d ago"));
            host.Tap("New messages");
            host.Read("Are you there?");

            // Sending something oneself leads back to the end, even from the very top and without
            // the button.
            List.Offset = 0;
            host.Tap("Send");
            host.Read("Half a thought");
            // Typed without touching the field again, so the field must have kept the focus after
            // the tap on Send.
            host.Type("And on\n");
            host.Read("And on");
            // The comparison allows a small difference, since the list may come to rest a fraction
            // before its end.
            host.UntilCalm(() => List.MaxOffset - List.Offset < 0.01f && Screen.Tappable("New messages") == null);

            Assert.Null(Screen.Tappable("Send"));
            // The syllable is still being composed when Send is tapped, and must be sent
            // nevertheless.
            host.Compose("여");
            host.Tap("Send");
            host.Read("여");
        });
    }

    [Fact]
    public void TheNewestShowsInALowerWindowAndWhenThePanelOpensAgain()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            host.Resize(540, 1200);
            var team = Enter(host, server);
            server.FillChat(team, 30);
            server.Chat().Say(server.Member(team, 1), "Newest");
            host.Read("Newest");
            var height = List.Size.Y;
            // A lower window shortens the list and so raises MaxOffset. The list has to move
            // along, or the newest message would slip out of view.
            host.Resize(540, 960);
            host.Run(0.2);
            Assert.Equal((true, List.MaxOffset), (List.Size.Y < height, List.Offset));

            // Left at the top on purpose: the panel must open at the newest message and not where
            // it was closed.
            List.Offset = 0;
            host.Tap("Close");
            host.Until(() => !TessarControl.IsActivate);
            host.OpenTeams();
            host.Run(0.2);
            Assert.Equal(List.MaxOffset, List.Offset);

            // It is of yesterday from midnight on.
            Assert.False(Screen.Shows("1d ago"));
            host.Clock.Advance(TimeSpan.FromDays(1));
            host.UntilCalm(() => Screen.Shows("1d ago"));
        });
    }

    [Fact]
    public void OnlyWhatIsFitToSayIsSent()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = Enter(host, server);
            // These are two attempts in one go, the first of blanks only and the second with an
            // insult. The field is empty after both.
            host.Write(Field, "   \nyou idiot\n");
            Assert.Equal((true, ""), (Screen.Shows("Your message is inappropriate!"), Input.Text));
            Application.Clipboard = new string('a', 600);
            host.Type(Key.Control, Key.V);
            Assert.True(Screen.Shows("The maximum number of characters is 500!"));
            host.Type("\n");
            host.UntilCalm(() => Teams.Chats.Count > 0);
            // The single entry proves that neither earlier attempt was sent, and its length that
            // the 600 pasted characters were cut to 500.
            Assert.Equal(500, Assert.Single(server.Chat().LogOf(team.Id)).context.Length);
        });
    }

    [Fact]
    public void ATapMeetsWhatItWasMeantForThoughTheRowsChange()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = Enter(host, server, TeamRank.Leader);
            string[] names = ["Pip", "Wren", "Otto", "Fern"];
            // The requests keep the order of the names, so asked[0] is Pip's and asked[2] is
            // Otto's.
            var asked = names.Select(name => server.Chat().AskToJoin(team, new() { Name = name })).ToList();
            host.UntilCalm(() => Accept("Fern") != null);

            // Another leader is quicker, and somebody speaks, while the finger is down.
            var wrens = Accept("Wren")!.WorldBounds.Center;
            host.Press(wrens);
            // Pip's row goes while the finger rests on Wren's button, so the rows may move under
            // it. The release must still count for Wren and for nobody who has slid into that
            // place.
            server.Chat().Delete(team.Id, asked[0]._id);
            host.See(server.Chat().Say(server.Member(team, 1), "Hello"));
            host.Run(1);
            host.Release(wrens);
            host.Read("Wren joined the guild!");
            Assert.Equal(["Wren"], Joined());

            // The second half of a double click.
            host.UntilCalm(() => Accept("Otto") != null);
            var ottos = Accept("Otto")!.WorldBounds.Center;
            host.Click(ottos);
            // Waits until Otto's row is gone, so that the second click falls on whatever has taken
            // its place. Fern must not be let in by it.
            host.UntilReal(() => !Teams.Chats.Exists(message => message.UId == asked[2]._id));
            host.Run(0.15);
            host.Click(ottos);
            host.Read("Otto joined the guild!");
            host.Run(1);
            Assert.Equal(["Wren", "Otto"], Joined());

            host.Tap("Info");
            host.UntilCalm(() => PopupManager.CurrentPopup != null && Screen.Tappable("Close") != null);
            var close = Screen.Tappable("Close")!.WorldBounds.Center;
            host.Click(close);
            host.Run(0.1);
            // The popup is already closing or closed, and this click must not go through to the
            // panel behind it.
            host.Click(close);
            host.Run(1);
            Assert.Equal((true, null), (TessarControl.IsActivate, PopupManager.CurrentPopup));

            // Lists those who are members by now, in the order in which they asked and not in
            // which they joined.
            IEnumerable<string> Joined() => server.Change(
                () => asked.FindAll(entry => team.Members.Contains(entry.userId)).ConvertAll(entry => entry.userName));
        });

        // Several rows have a button of the same name, so the right one is found through the
        // sender of the message it belongs to. Gives null while that button cannot be tapped.
        static TouchArea? Accept(string name) => Screen.TappableAreas.FirstOrDefault(
            area => area.Name == "Accept" && area.GetInParents<ChatMessageElement>()?.Message.Sender == name);
    }

    [Fact]
    public void WhoeverAsksAgainShowsAtTheEndAndCanBeAnswered()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = Enter(host, server, TeamRank.Leader);
            var zed = new StoredPlayer { Name = "Zed" };

            // Another team was quicker, and they have left it since.
            server.Chat().Post(team.Id, ChatEntry.JoinRequest, zed.UserId, "Zed", "Let me in!", ago: TimeSpan.FromDays(2));
            server.FillChat(team, 20);
            // The 21 messages are the old request and the 20 that follow it. With no button in
            // reach, a later tap can only meet the new request.
            host.UntilCalm(() => Teams.Chats.Count == 21 && Screen.Tappable("Accept") == null);
            foreach (var answer in new[] { "Accept", "Decline", "Accept" })
            {
                server.Chat().AskToJoin(team, zed);
                host.Tap(answer);
                // The answer has to remove the old request together with the new one, as no
                // request at all may be left.
                host.UntilCalm(() => !Teams.Chats.Exists(message => message.Type == ChatType.JoinRequest));
                Assert.Equal(answer == "Accept", server.Change(() => team.Members.Contains(zed.UserId)));
                // Takes Zed out of the roster again, so that the next round starts with a player
                // who has no team.
                server.Change(() => server.Roster().Remove(zed.UserId));
            }

            // Of the three answers two were "Accept", so the notice is expected twice.
            host.UntilReal(() => Teams.Chats.Count(message => message.Message == "Zed was accepted to the guild by Ann!") == 2);
        });
    }

    [Fact]
    public void OtherPlayersTextsAreOnlyText()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = Enter(host, server);
            var mate = server.Member(team, 1);
            // Only a leader gets the buttons for kicking and for answering requests, which are to
            // be checked as well.
            server.Change(() => server.Roster().Players[MyId].Rank = TeamRank.Leader);
            mate.Score1 = int.MaxValue;
            // A badge index below zero and the largest possible score come from the server like
            // the texts, and the screens have to bear them too.
            team.MetaData["badgeIndex"] = "-7";
            foreach (var text in TeamScreens.ForeignTexts)
            {
                server.Change(() => mate.Name = team.Name = team.Description = text);
                foreach (var type in new[] { ChatEntry.Normal, ChatEntry.HeartRequest, ChatEntry.JoinRequest, ChatEntry.Notice })
                {
                    host.See(server.Chat().Say(mate, text, type));
                }

                host.Run(1);
                Check(host, TessarControl.Instance.Object, text);
                host.Tap("Info", PlayerText.Line(text));
                Check(host, PopupManager.CurrentPopup!.Object, text);
                host.Tap("Kick");
                host.Run(0.4);
                // The question before the kick is checked for its layout only, so no text is
                // passed.
                Check(host, PopupManager.CurrentPopup!.Object, null);
                host.Escape();
            }

            // The picture is drawn for its effect alone and dropped at once. After that, labels
            // must lie within 4.8 units of the middle, no rich label may contain the foreign
            // colour tag, and the fonts must know the letters. If a text is given, one label must
            // show it clipped but otherwise unchanged, markup included.
            static void Check(HeadlessHost host, SceneObject screen, string? text)
            {
                host.Picture().Dispose();
                var labels = screen.GetAll<Label>().ToList();
                Assert.All(labels, label => Assert.True(label.WorldBounds is { Left: > -4.8f, Right: < 4.8f }, label.Text));
                Assert.DoesNotContain(labels, label => label.Rich && label.Text.Contains("<color=#ff0000>"));
                Assert.DoesNotContain(labels, label => !Fonts.CanDraw(string.Concat(label.Text.Where(char.IsLetter))));
                Assert.True(text == null || labels.Exists(label => label.Text == PlayerText.Clip(text)));
            }
        });
    }

    [Fact]
    public void TheWaitForLivesOutlastsARestartAndEndsByItself()
    {
        using var server = TestServer.Start();
        using var folder = new TempFolder();
        Fresh.Run(
            host =>
            {
                Enter(host, server);
                host.Tap("Ask for lives", "Wait");
                host.Read("You have to wait");
                // One's own request can be neither helped nor repeated during the wait.
                Assert.Equal((null, null), (Screen.Tappable("Help"), Screen.Tappable("Ask for lives")));

                // The wait begins when the chat shows the request.
                host.UntilCalm(() => Screen.Shows("03:59:") || Screen.Shows("04:00:"));
            },
            folder.Path);
        Fresh.Run(
            host =>
            {
                // The clock moves on before the game starts, as if it had been closed meanwhile.
                // Of the 4 hours 3.5 are over, which leaves about 00:30, and 31 minutes more end
                // the wait.
                host.Clock.Advance(TimeSpan.FromHours(3.5));
                server.Connect("/accounts", "/teams");
                host.StartForTeams();
                host.OpenTeams();
                host.UntilCalm(() => Screen.Shows("00:30:") || Screen.Shows("00:29:"));
                host.Clock.Advance(TimeSpan.FromMinutes(31));
                host.UntilCalm(() => Screen.Tappable("Ask for lives") != null);
            },
            folder.Path);
    }

    [Fact]
    public void ALifeTakesNoTapWhileItIsOnItsWay()
    {
        using var server = TestServer.Start();
        Fresh.Run(host =>
        {
            var team = Enter(host, server);
            server.Chat().AskForLives(server.Member(team, 1));
            // Holds back the answer to the gift, which gives the test a whole second to look at
            // the row in between.
            var gift = server.Faults.Hold("/chat/sendHeart");
            host.Tap("Help");
            host.Read("Sending...");
            host.Run(1);
            Assert.Null(Screen.Tappable("Sent"));
            gift.Release();
            // Once the gift has arrived the button takes taps again, but only to say that the help
            // was already given.
            host.Tap("Sent");
            host.Read("You already helped");
        });
    }

    /// <summary>
    /// The server is connected before the game starts, so that the login finds it. The returned
    /// team is the server's own record, through which the tests reach its members and its chat.
    /// </summary>
    static StoredTeam Enter(HeadlessHost host, Server server, TeamRank rank = TeamRank.Member)
    {
        server.Connect("/accounts", "/teams");
        host.StartForTeams();
        var team = server.AddTeam("Sprouts");
        host.OpenChat(server, team, rank);
        return team;
    }
}
