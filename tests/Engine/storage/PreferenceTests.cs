/*
 * Checks that preferences outlive a run, a damaged file, a failing write and a path that can't be
 * opened. Test bodies run inside Fresh.Run on one temporary folder, so a second run finds the file
 * the first one left. Results are checked from two sides: through Preferences, and through Stored,
 * which opens the file on its own and so shows what has really reached the disk.
 */
using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Tests;

public sealed class PreferenceTests : IDisposable
{
    const string FileName = "preferences.db";

    /// <summary>
    /// xUnit builds a new instance of this class for each test case, so no case meets the file of
    /// another.
    /// </summary>
    readonly TempFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void ValuesComeBackExactlyUnderAnotherCultureAndDeletedOnesStayAway()
    {
        Fresh.Run(_ =>
        {
            CultureInfo.CurrentCulture = new CultureInfo("ar-SA");
            // This value goes through Save and EndFrame before DeleteAll, so the deletion has to
            // reach saved data too, yet spare the values set after it.
            Preferences.SetInt("wiped", 1);
            Preferences.Save();
            Preferences.EndFrame();
            Preferences.DeleteAll();
            Preferences.SetInt("int", int.MinValue);
            Preferences.SetFloat("float", -0.1f);
            Preferences.SetFloat("nan", float.NaN);
            // The key would end an SQL literal if it were pasted into a statement, and the value
            // holds a NUL and a surrogate pair that must not cut it short.
            Preferences.SetString("'; --", "007\0花🌸");
        }, folder.Path);

        Fresh.Run(_ =>
        {
            // German writes a decimal comma, so a float stored or parsed as text of the current
            // culture would not come back as -0.1.
            CultureInfo.CurrentCulture = new CultureInfo("de-DE");
            Assert.False(Preferences.HasKey("wiped"));
            Assert.Equal(int.MinValue, Preferences.GetInt("int"));
            Assert.Equal(-0.1f, Preferences.GetFloat("float"));
            Assert.Equal(float.NaN, Preferences.GetFloat("nan"));
            Assert.Equal("007\0花🌸", Preferences.GetString("'; --"));
            Assert.Equal("of another type", Preferences.GetString("int", "of another type"));
        }, folder.Path);
    }

    [Theory]
    [InlineData("not a database")]
    [InlineData("cut short")]
    [InlineData("page overwritten")]
    public void ADamagedFileIsSetAsideWithOneLineAndTheGameSavesAgain(string damage)
    {
        var file = folder.File(FileName);
        // The long value makes the file larger than the 8192 bytes that the slices below count on.
        Fresh.Run(_ => Preferences.SetString("old", new string('x', 20_000)), folder.Path);
        var sound = File.ReadAllBytes(file);
        // The last case zeroes bytes 4096 to 8191 but keeps the length and SQLite's header, so the
        // file still begins like a database.
        byte[] damaged = damage switch
        {
            "not a database" => [.. "coins = 100"u8],
            "cut short" => sound[..(sound.Length / 2)],
            _ => [.. sound[..4096], .. new byte[4096], .. sound[8192..]],
        };
        File.WriteAllBytes(file, damaged);
        // The first name for a damaged file is taken beforehand, so the new one must go to "-2"
        // and leave this text as it is.
        File.WriteAllText(file + ".damaged", "an earlier accident");

        Fresh.Run(host =>
        {
            Assert.Contains("damaged", Assert.Single(host.Log).Text);
            Assert.False(Preferences.HasKey("old"));
            Preferences.SetInt("new", 1);
        }, folder.Path);

        Assert.Equal(damaged, File.ReadAllBytes(file + ".damaged-2"));
        Assert.Equal("an earlier accident", File.ReadAllText(file + ".damaged"));
        Assert.Equal(1, Stored(file, "new"));
    }

    [Fact]
    public void AFailedWriteIsReportedOnceLeavesNothingHalfAndIsTriedAgain()
    {
        var file = folder.File(FileName);
        Fresh.Run(host =>
        {
            // RAISE(FAIL) stops the statement but keeps earlier changes of the same transaction,
            // so "coins" would stay behind if the writer didn't roll back.
            Execute(file, """
                CREATE TRIGGER full BEFORE INSERT ON preferences WHEN new.key = 'claimed'
                BEGIN SELECT RAISE(FAIL, 'full'); END
                """);
            Preferences.SetInt("coins", 40);
            Preferences.SetInt("claimed", 1);
            Assert.False(Save(host));
            // The value changes between two failed saves, so the later retry has to write 5 and
            // not 40.
            Preferences.SetInt("coins", 5);
            Assert.False(Save(host));
            Assert.Single(host.TakeErrors());
            Assert.Null(Stored(file, "coins"));

            Execute(file, "DROP TRIGGER full");
            // No save is asked for here: the retry has to come by itself while the host runs.
            host.UntilReal(() => Stored(file, "claimed") != null);
            Assert.Equal(5, Stored(file, "coins"));
        }, folder.Path);
    }

    [Fact]
    public void AFileThatCannotBeOpenedIsLeftAloneAndNoSaveClaimsSuccess()
    {
        // A folder under the file's name makes opening fail, and the last assertion expects it to
        // remain the sole entry.
        Directory.CreateDirectory(folder.File(FileName));

        Fresh.Run(host =>
        {
            Preferences.SetInt("coins", 1);
            Assert.False(Save(host));
            Assert.Equal(1, Preferences.GetInt("coins"));
            Assert.Contains("nothing is saved", Assert.Single(host.TakeErrors()));
        }, folder.Path);

        Assert.Single(Directory.GetFileSystemEntries(folder.Path));
    }

    static bool Save(HeadlessHost host)
    {
        // Drives the host until the task is done, so that Result doesn't block the thread that
        // runs the frames.
        var save = Preferences.SaveAsync();
        host.UntilReal(() => save.IsCompleted);
        return save.Result;
    }

    static object? Stored(string file, string key)
    {
        using var store = new PreferenceStore(file);
        return store.Get(key);
    }

    static void Execute(string file, string sql)
    {
        // Without pooling, disposing the connection closes the file instead of keeping a handle on
        // it.
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        command.ExecuteNonQuery();
    }
}
