/*
 * Checks the values Profile keeps between starts: the user-level word, version and install data,
 * and daily figures. Application.Version and stored keys are set before Profile.Init or the first
 * read, since that is when they are taken up. Tests about a later start run twice on one
 * TempFolder, which carries the preferences over.
 */
namespace Tests;

public class ProfileTests
{
    [Fact]
    public void TheStoredWordSwitchesFlagsAndTheLogLevelAndABadOneFallsBack() => Fresh.Run(host =>
    {
        Preferences.SetInt("Profile.userLv", 0x28000F00);
        Profile.Init();
        Assert.Equal(
            "SU(False) LL(True) LR(False) EC(True) AT(False) DA(False) EI(False) IW(False) FQ(3.75)", Profile.ToString());
        // The log level is held in the same stored word as the flags, so loading it also changes
        // Debugger.
        Assert.Equal(LogLevel.Verbose, Debugger.CurrentLogLevel);

        Profile.SetUserLv(-1);
        Assert.Single(host.TakeErrors());
        // An invalid word is not stored: one error is logged and 1024 takes its place, with cheats
        // off, a frequency of 1 and the level back at Info.
        Assert.Equal((1024, false, 1f), (Preferences.GetInt("Profile.userLv"), Profile.IsEnableCheat, Profile.AdFrequency));
        Assert.Equal(LogLevel.Info, Debugger.CurrentLogLevel);
    });

    [Fact]
    public void AnUpdateIsAnnouncedAndKeepsTheInstallValues()
    {
        using var folder = new TempFolder();
        Fresh.Run(_ =>
        {
            Application.Version = "1.0.0";
            Profile.Init();
            Profile.SetPrefix("A");
            Assert.Equal((false, "A"), (Profile.IsVersionChanged, Profile.InstallPrefix));
        }, folder.Path);

        Fresh.Run(_ =>
        {
            Application.Version = "1.2.3";
            // Added before Init, because Init sends the announcement, with the old version first
            // and the new one second.
            var receiver = World.Add(new SceneObject()).AddComponent<VersionReceiver>();
            Profile.Init();
            Profile.SetPrefix("B");
            Assert.Equal(["1.0.0", "1.2.3"], receiver.Heard);
            // Prefix "B" does not replace "A": install values are kept from the first run.
            Assert.Equal((true, "1.0.0", "A"), (Profile.IsVersionChanged, Profile.InstallVersion, Profile.InstallPrefix));
        }, folder.Path);
    }

    [Fact]
    public void EachReleaseHasAHigherVersionCodeThanTheOneBefore() => Fresh.Run(_ =>
    {
        var codes = new[] { "1.2.3", "20.1020.00", "20.1020.01", "20.1100.00", "21.0.00" }.Select(version =>
        {
            Application.Version = version;
            return NativeInterface.GetBundleVersionCode();
        }).ToArray();
        // Distinct and Order leave the list unchanged only if the codes strictly rise, so a
        // four-digit middle part must not outweigh the next major version.
        Assert.Equal(codes.Distinct().Order(), codes);
    });

    [Fact]
    public void DailyFiguresAddUpAndStartAgainAtMidnight() => Fresh.Run(host =>
    {
        Profile.Init();
        host.Run(3);
        Assert.Equal(3, Profile.DailySessionTime, 0.01);
        Profile.DailySessionCount++;
        // Starting a new session must keep the 3 seconds already played, so two more make 5.
        Profile.UpdateSessionStartTime();
        host.Run(2);
        Assert.Equal(5, Profile.DailySessionTime, 0.01);
        Assert.Equal(1, Profile.DailySessionCount);

        host.Clock.Advance(TimeSpan.FromHours(12));
        // Twelve hours on it is just past midnight. The banked 3 seconds are dropped, while the 2
        // of the running session remain because the clock was moved without running frames.
        Assert.Equal(2, Profile.DailySessionTime, 0.01);
        Assert.Equal(0, Profile.DailySessionCount);
    });

    /// <summary>
    /// A date in the far future is replaced by the present without an error, an unreadable one with
    /// an error. Either way the stored text is rewritten.
    /// </summary>
    [Theory]
    [InlineData("2024-03-07+18%3a05%3a09+GMT", 2024, 0)]
    [InlineData("9999-12-31+23%3a59%3a59+GMT", 2027, 0)]
    [InlineData("garbage", 2027, 1)]
    public void TheInstallTimeIsReadOrReplaced(string stored, int year, int errors) => Fresh.Run(host =>
    {
        Preferences.SetString("InstallTime", stored);
        // The left element is evaluated first, so the errors counted are those raised by reading
        // InstallTime.
        Assert.Equal((year, errors), (Profile.InstallTime.Year, host.TakeErrors().Count));
        Assert.StartsWith($"{year}-", Preferences.GetString("InstallTime"));
    });

    [Fact]
    public void TheInstallTimeIsTheFirstStartsAndReadsAsLocalTime()
    {
        using var folder = new TempFolder();
        Fresh.Run(_ => Profile.Init(), folder.Path);

        Fresh.Run(_ =>
        {
            Time.Clock = new FarEastClock();
            // Noon GMT reads as one o'clock the next day, thirteen hours ahead. Setting 01:00 on
            // the 12th is converted back the same way and stored as 12:00 GMT on the 11th.
            Assert.Equal(new DateTime(2027, 3, 11, 1, 0, 0), Profile.InstallTime);
            Profile.InstallTime = new DateTime(2027, 3, 12, 1, 0, 0);
            Assert.Equal("2027-03-11%2012%3A00%3A00%20GMT", Profile.InstallTimeStr);
        }, folder.Path);
    }

    [Fact]
    public void TouchesAreEchoedWhenTheWordAsksForIt() => Fresh.Run(host =>
    {
        // The word is set before the platform starts, so the echo is on by the time of the drag.
        Profile.SetUserLv(Profile.ECHO_INPUT | Profile.LOG_LOCAL);
        host.StartPlatform();
        host.Drag(Vector2.Zero, Vector2.One, steps: 1);
        host.Step(3);
        // The phase is the word after the tag; a drag of one step gives one touch of each kind.
        var phases = host.Log.Where(line => line.Text.Contains("EI] ")).Select(line => line.Text.Split(' ')[1]);
        Assert.Equal(["Began", "Moved", "Ended"], phases);
    });

    sealed class VersionReceiver : Component
    {
        public List<string> Heard { get; } = [];

        /// <summary>
        /// No interface or override ties this method to its caller, so it is found by name and
        /// renaming it would leave Heard empty.
        /// </summary>
        public void OnAppVersionChanged(string[] versions) => Heard.AddRange(versions);
    }
}
