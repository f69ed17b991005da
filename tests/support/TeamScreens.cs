using System.Runtime.CompilerServices;
using QorvPlatform.Tessar;
using StandIn;

namespace Tests;

/// <summary>Works the team screens by mouse and keyboard while a real server answers. The picture tool uses this too.</summary>
static class TeamScreens
{
    /// <summary>What another player's game might send.</summary>
    public static readonly string[] ForeignTexts =
    [
        "<color=#ff0000>red</color> <size=900%>big <sprite=0> <link=\"x\">tap</link>",
        new string('W', 10_000),
        string.Concat(Enumerable.Repeat("word \n", 1700)),
        "Z" + new string('\u0301', 9_999),
        "👩‍👩‍👧 ❤️ 🇰🇷 한글 日本語 ไทย Привет",
        "\u202Eمرحبا بالعالم שלום ሰላም",
        "",
        "\0\t\r\n{0} {1:x} %s",
        "Invalid authentication credentials",
    ];

    /// <summary>Taps Team on the map, and waits until the panel takes taps.</summary>
    public static void OpenTeams(this HeadlessHost host)
    {
        host.Until(() =>
        {
            Scene.CloseAllPopups();
            return Screen.Tappable("TessarBadge") != null;
        });
        host.Click("TessarBadge");
        host.Until(() => TessarControl.Instance.Object.Zoom == 1 && !ScreenLock.IsLock);
    }

    /// <summary>Like a click by name, but waiting in real time.</summary>
    public static void Tap(this HeadlessHost host, params string[] namesOrCaptions)
    {
        foreach (var name in namesOrCaptions)
        {
            host.UntilCalm(() => Screen.Tappable(name) != null, $"'{name}' can be tapped");
            host.Click(Screen.Tappable(name)!);
        }
    }

    /// <summary>Waits until the text has shown and the screens are at rest. A toast may be gone by then.</summary>
    public static void Read(this HeadlessHost host, string text)
    {
        host.UntilReal(
            () =>
            {
                host.Step(3);
                return Screen.Shows(text);
            },
            what: $"'{text}' shows");
        host.UntilCalm(() => true);
    }

    public static void Write(this HeadlessHost host, string placeholder, string text)
    {
        host.Tap(placeholder);
        host.Type(Key.Control, Key.A);
        host.Type(text);
    }

    /// <summary>Waits for the server and for the screens to come to rest; motion runs faster than real time.</summary>
    public static void UntilCalm(
        this HeadlessHost host, Func<bool> holds, [CallerArgumentExpression(nameof(holds))] string what = "") =>
        host.UntilReal(
            () =>
            {
                host.Step(3);
                return !ScreenLock.IsLock && World.Root.GetAll<ScrollView>().All(IsStill(host)) && holds();
            },
            what: what);

    /// <summary>A day or two of talk among the first members.</summary>
    public static void FillChat(this Server server, StoredTeam team, int count)
    {
        string[] lines =
        [
            "Good morning, everyone!", "Hi!", "Has anybody beaten level 87? That wolf keeps stealing my last bubbles.",
            "Try the left wall first, and save the firecracker for the top row.", "Thanks 😀", "Three stars at last!",
        ];
        for (var i = 0; i < count; i++)
        {
            var member = server.Member(team, i % Math.Min(5, team.Members.Count));
            server.Chat().Say(member, lines[i % lines.Length], ago: TimeSpan.FromMinutes(25 * (count - i)));
        }
    }

    /// <summary>Joins the team behind the scenes, opens the panel and waits for the chat.</summary>
    public static StoredPlayer OpenChat(this HeadlessHost host, Server server, StoredTeam team, TeamRank rank = TeamRank.Member)
    {
        var me = host.EnterTeam(server, team, rank);
        host.OpenTeams();
        host.UntilCalm(() => Screen.Tappable("Info") != null && TeamDBController.Instance.IsSocketConnected);
        return me;
    }

    static Func<ScrollView, bool> IsStill(HeadlessHost host)
    {
        var offsets = World.Root.GetAll<ScrollView>().ToDictionary(view => view, view => view.Offset);
        host.Step();
        return view => offsets.GetValueOrDefault(view, -1) == view.Offset;
    }
}
