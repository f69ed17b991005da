/*
 * Covers the desktop versions of phone features: links, alerts, reminders, the install id and the
 * search for helper programs. WatchLinuxDesktop switches the runtime to Linux and records each
 * program start as one text joined with bars, so it must be called before the action under test.
 * Alerts are observed by replacing Alerts.Presenter, and time is moved by running the host or
 * advancing its clock.
 */
namespace Tests;

public class DesktopTests
{
    /// <summary>
    /// In the second row the scheme is lower-cased and the spaces and the quote are escaped, so "
    /// --x" stays within the one argument instead of becoming an option. A null means that nothing
    /// may be started.
    /// </summary>
    [Theory]
    [InlineData("https://example.com/a?b=1&c=$(x)", "https://example.com/a?b=1&c=$(x)")]
    [InlineData("HTTP://example.com/a b\" --x", "http://example.com/a%20b%22%20--x")]
    [InlineData("file:///etc/passwd", null)]
    [InlineData("/bin/sh", null)]
    [InlineData("javascript:alert(1)", null)]
    [InlineData("--help", null)]
    [InlineData("", null)]
    public void OnlyWebLinksOpenAndAsOneArgument(string url, string? argument) => Fresh.Run(_ =>
    {
        var started = WatchLinuxDesktop();
        NativeInterface.OpenURL(url);
        NativeInterface.ShowWebPage(url);
        NativeInterface.OpenStore(url);
        // Three entry points are called, so an accepted address starts three identical commands
        // and a refused one none.
        Assert.Equal(Enumerable.Repeat($"xdg-open|{argument}", argument == null ? 0 : 3), started);
    });

    [Fact]
    public void EachInstallHasItsOwnVendorId()
    {
        List<string> ids = [];
        Fresh.Run(_ => ids.Add(Profile.VID));
        // No folder is shared between the runs, so each counts as a new install.
        Fresh.Run(_ => ids.Add(Profile.VID));
        Assert.All(ids, id => Assert.Matches("^[0-9a-f]{32}$", id));
        Assert.NotEqual(ids[0], ids[1]);
    }

    [Fact]
    public void AlertsShowOneAtATimeAndAreAnsweredOnce() => Fresh.Run(_ =>
    {
        List<Alert> shown = [];
        List<string> answers = [];
        Alerts.Presenter = shown.Add;
        NativeInterface.ShowAlert("a", "", "OK", yes =>
        {
            answers.Add($"a {yes}");
            // Asked for while "b" is already waiting, so "c" comes after it, as shown[2].
            NativeInterface.ShowAlert("c", "", "OK", ok => answers.Add($"c {ok}"));
        });
        Platform.SystemAlert("b", "", "Yes", "No", yes => answers.Add($"b {yes}"));
        Assert.Single(shown);

        shown[0].Answer(true);
        // A second answer to the same alert is ignored; otherwise it would add "a False".
        shown[0].Answer(false);
        Assert.Equal(2, shown.Count);
        shown[1].Answer(false);
        shown[2].Answer(true);
        Assert.Equal(["a True", "b False", "c True"], answers);
    });

    [Fact]
    public void ABrokenMessageBoxOrCallbackDoesNotHoldUpLaterAlerts() => Fresh.Run(host =>
    {
        bool? answer = null;
        Alerts.Presenter = _ => throw new InvalidOperationException("no box");
        NativeInterface.ShowAlert("a", "", "OK", _ => throw new InvalidOperationException("bad callback"));
        NativeInterface.ShowAlert("b", "", "OK", yes => answer = yes);
        // An alert that cannot be shown is answered false. The three errors are the presenter
        // failing twice and the callback of "a" once.
        Assert.Equal((false, 3), (answer, host.TakeErrors().Count));
    });

    [Fact]
    public void RemindersShowWhenTheyAreDueAndOnlyToWhoeverIsAway() => Fresh.Run(host =>
    {
        var started = WatchLinuxDesktop();
        Alarm.Register("played through", "No", "Never", WallClock.Now.AddSeconds(5));
        Alarm.Register("first", "-Lives", "Full", WallClock.Now.AddSeconds(15));
        Alarm.Register("cancelled", "No", "Never", WallClock.Now.AddSeconds(15));
        Alarm.Register("later", "Gift", "Ready", intervalHours: 1);
        Alarm.Unregister("cancelled");
        host.Run(7.5);
        host.SetFocused(false);
        host.Run(7);
        // The clock stands at 14.5 seconds. The 5-second reminder fell due while the game had
        // focus and is not shown late; the 15-second one is still to come.
        Assert.Empty(started);
        host.Run(2);
        // The "--" ends the options, so a title starting with a dash is read as text.
        Assert.EndsWith("|--|-Lives|Full", Assert.Single(started));

        host.SetFocused(true);
        host.SetPaused(true);
        host.Clock.Advance(TimeSpan.FromHours(1));
        // A paused game is advanced by the idle event instead of by frames, and the one-hour
        // reminder must still go out.
        Application.RaiseIdling();
        Assert.EndsWith("|Gift|Ready", Assert.Single(started.Skip(1)));
    });

    [Theory]
    [InlineData(8, "")]
    [InlineData(13, "Noon")]
    [InlineData(21, "Gift, Quest")]
    public void AMachineThatHasSleptTellsOnlyTheLastOfTheDay(int wakesAt, string told) => Fresh.Run(host =>
    {
        var started = WatchLinuxDesktop();
        foreach (var day in (int[])[0, 1, 2])
        {
            var date = WallClock.Now.Date.AddDays(day);
            Alarm.Register($"noon {day}", "Noon", "-", date.AddHours(12));
            Alarm.Register($"gift {day}", "Gift", "-", date.AddHours(18));
            Alarm.Register($"quest {day}", "Quest", "-", date.AddHours(18));
        }

        host.SetPaused(true);
        // The run starts at noon, so 36 hours lead to midnight of the third day and wakesAt is the
        // hour on that day. Waking at 13 tells Noon; at 21 it tells both 18 o'clock reminders but
        // not the missed Noon; at 8 nothing of that day is due yet.
        host.Clock.Advance(TimeSpan.FromHours(48 - 12 + wakesAt));
        Application.RaiseIdling();
        // The title is the last argument but one.
        Assert.Equal(told, string.Join(", ", started.Select(command => command.Split('|')[^2])));
    });

    [Fact]
    public void AHelperProgramIsNeverTakenFromTheWorkingDirectory()
    {
        var here = Environment.CurrentDirectory;
        var program = Path.GetRandomFileName();
        File.WriteAllText(program, "");
        try
        {
            Assert.Null(DesktopShell.Find(program, string.Join(Path.PathSeparator, "", ".")));
            // The relative entry is passed over although it comes first, while the same folder
            // given by its full path is accepted.
            Assert.Equal(Path.Combine(here, program), DesktopShell.Find(program, string.Join(Path.PathSeparator, ".", here)));
        }
        finally
        {
            // The file lies in the real working directory, so it is removed even when an assertion
            // fails.
            File.Delete(program);
        }
    }

    static List<string> WatchLinuxDesktop()
    {
        List<string> started = [];
        ApplicationUtil.Runtime = ApplicationUtil.RuntimeSystem.Linux;
        DesktopShell.Starting += (program, arguments) => started.Add(string.Join('|', [program, .. arguments]));
        return started;
    }
}
