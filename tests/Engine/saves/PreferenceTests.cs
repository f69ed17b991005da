/*
 * Checks that preferences survive other cultures, damaged files, kills, locked files and failed
 * writes. Tests of the running game go through Preferences inside Fresh.Run, while tests of the
 * file itself open a PreferenceStore directly. Fill, Kill, Hold and Execute prepare the state of
 * the disk, and Stored reads a value back through a new store. Stores on one file are closed
 * before the next is opened or its bytes are replaced, so each check sees what reached the disk.
 */
using System.Globalization;
using Microsoft.Data.Sqlite;

namespace Tests;

public sealed class PreferenceTests : IDisposable
{
    /// <summary>Lets one row of many fail.</summary>
    internal const string FullDisk = """
        CREATE TRIGGER full BEFORE INSERT ON preferences WHEN new.key = 'wallet_inventory'
        BEGIN SELECT RAISE(FAIL, 'full'); END
        """;

    const string FileName = "preferences.db";

    readonly TempFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void ValuesComeBackExactlyUnderAnotherCultureAndDeletedOnesStayAway()
    {
        Fresh.Run(_ =>
        {
            CultureInfo.CurrentCulture = new CultureInfo("ar-SA");
            // Saved before DeleteAll, so that the deletion has to remove something from the disk
            // and not just from memory.
            Preferences.SetInt("wiped", 1);
            Preferences.Save();
            Preferences.EndFrame();
            Preferences.DeleteAll();
            Preferences.SetInt("int", int.MinValue);
            Preferences.SetFloat("float", -0.1f);
            Preferences.SetFloat("nan", float.NaN);
            // The key would end a quoted SQL string if it were pasted into a command. The value
            // looks like a number and holds a zero character and a surrogate pair, so trimming or
            // converting it would show. No Save follows, so the end of the run must write it.
            Preferences.SetString("'; --", "007\0花🌸");
        }, folder.Path);

        Fresh.Run(_ =>
        {
            CultureInfo.CurrentCulture = new CultureInfo("de-DE");
            Assert.False(Preferences.HasKey("wiped"));
            Assert.Equal(int.MinValue, Preferences.GetInt("int"));
            // German writes a decimal comma, so a number formatted or parsed by the current
            // culture would not come back as -0.1.
            Assert.Equal(-0.1f, Preferences.GetFloat("float"));
            Assert.Equal(float.NaN, Preferences.GetFloat("nan"));
            Assert.Equal("007\0花🌸", Preferences.GetString("'; --"));
            // A stored int is not turned into text; the caller's default is returned.
            Assert.Equal("of another type", Preferences.GetString("int", "of another type"));
        }, folder.Path);
    }

    [Fact]
    public void NoFlippedBitChangesAValueOrKeepsTheNextSaveFromTheDisk()
    {
        var file = folder.File(FileName);
        Fill(file, rows: 60);
        var sound = File.ReadAllBytes(file);
        // Zero bytes are left out, as much of a database file is unused space where a flip would
        // test little.
        var used = Enumerable.Range(0, sound.Length).Where(at => sound[at] != 0).ToList();
        const int writeVersion = 18;
        // Adding 7 steps over "value T" to the E of TEXT, so the flip garbles the table's own
        // definition.
        var columnType = sound.AsSpan().IndexOf("value TEXT"u8) + 7;
        foreach (var at in used.Where((_, i) => i % 200 == 0).Concat([writeVersion, columnType]))
        {
            var flipped = sound.ToArray();
            // The bit changes with the position: byte 18 gets bit 2, an XOR with 4.
            flipped[at] ^= (byte)(1 << (at % 8));
            File.WriteAllBytes(file, flipped);
            using (var store = new PreferenceStore(file))
            {
                // All 60 rows must be right whichever byte was hit. The value set next must then
                // reach the disk, which Stored confirms through a new store.
                Assert.True(Enumerable.Range(0, 60).All(row => RowText(row).Equals(store.Get($"row{row}"))), $"byte {at}");
                store.Set("new", at);
            }

            Assert.Equal(at, Stored(file, "new"));
        }
    }

    [Theory]
    [InlineData("not a database", SaveDamage.AllLost, 0, 0)]
    [InlineData("cut short", SaveDamage.PartlyLost, 1, 299)]
    [InlineData("page overwritten", SaveDamage.PartlyLost, 250, 299)]
    [InlineData("one row", SaveDamage.PartlyLost, 299, 299)]
    public void WithoutACopyTheRowsThatReadAreKeptAndTheFileIsSetAside(string damage, SaveDamage told, int fewest, int most)
    {
        var file = folder.File(FileName);
        Fill(file, rows: 300);
        if (damage == "one row")
        {
            // This has to happen before the bytes are read, because the last case below uses them
            // unchanged. The text of row7 is no int, so that row is lost and 299 remain.
            Execute(file, "UPDATE preferences SET kind = 'int' WHERE key = 'row7'");
        }

        var sound = File.ReadAllBytes(file);
        byte[] damaged = damage switch
        {
            "not a database" => [.. "coins = 100"u8],
            "cut short" => sound[..(sound.Length * 3 / 4)],
            "page overwritten" => [.. sound[..(4 * 4096)], .. new byte[4096], .. sound[(5 * 4096)..]],
            _ => sound,
        };
        File.WriteAllBytes(file, damaged);
        // With the copy gone, only the damaged file itself is left to recover from.
        File.Delete(PreferenceRescue.CopyOf(file));
        // The usual name is already taken, so the damaged file must go to "-2" and leave the
        // earlier one alone.
        File.WriteAllText(file + ".damaged", "an earlier accident");

        using (var store = new PreferenceStore(file))
        {
            Assert.Equal(told, store.Damage);
            store.Set("new", 1);
        }

        using var next = new PreferenceStore(file);
        // The rescue has to leave a healthy file behind: the next opening reports no damage and
        // finds the new value.
        Assert.Equal((SaveDamage.None, 1), (next.Damage, next.Get("new")));
        Assert.InRange(Enumerable.Range(0, 300).Count(row => RowText(row).Equals(next.Get($"row{row}"))), fewest, most);
        Assert.Equal(damaged, File.ReadAllBytes(file + ".damaged-2"));
        Assert.Equal("an earlier accident", File.ReadAllText(file + ".damaged"));
    }

    [Fact]
    public void AfterAKillAnotherProgramThatHoldsTheFileNeitherBringsAnOlderSaveBackNorKeepsTheRunFromTheDisk()
    {
        var file = folder.File(FileName);
        // The closed first run leaves 5 and the killed second one 777, so a return to the older
        // state would show as 5.
        Kill(file, store => store.Set("coins", 5), store => store.Set("coins", 777));
        using var other = Hold(file);

        Fresh.Run(host =>
        {
            Assert.Equal((777, SaveDamage.None), (Preferences.GetInt("coins"), Preferences.Damage));
            Preferences.SetInt("coins", 778);
            // The file is still held, so this save fails. After the close the value must reach the
            // disk without another call to save, and the trouble is reported once.
            Assert.False(Save(host));
            other.Close();
            host.UntilReal(() => !Preferences.IsFailing);
            Assert.Single(host.TakeErrors());
        }, folder.Path);
        Assert.Equal(778, Stored(file, "coins"));
    }

    [Fact]
    public void WhatWasDeletedComesBackFromNoCopyAndLeavesNoTrace()
    {
        var file = folder.File(FileName);
        Kill(
            file,
            store => store.Set("account", "old player"),
            store =>
            {
                store.DeleteAll();
                store.Set("coins", 100);
            });
        // The pattern also takes in files beside the database that share its name, where deleted
        // text could linger.
        Assert.All(Directory.GetFiles(folder.Path, FileName + "*"), left =>
            Assert.Equal(-1, File.ReadAllBytes(left).AsSpan().IndexOf("old player"u8)));

        // An int that reads 'x' is damage, which forces a return to the copy. The copy must
        // already know of the deletion: coins are 100 and the account is absent.
        Execute(file, "UPDATE preferences SET kind = 'int', value = 'x' WHERE key = 'coins'");
        using var store = new PreferenceStore(file);
        Assert.Equal((SaveDamage.Restored, 100, null), (store.Damage, store.Get("coins"), store.Get("account")));
    }

    [Fact]
    public void OnlyAFileThatWasCutToNothingIsTakenForALostSave()
    {
        var file = folder.File(FileName);
        using (var first = new PreferenceStore(file))
        {
            // A file that never existed is a new player and no loss, unlike the empty file below.
            Assert.Equal(SaveDamage.None, first.Damage);
        }

        File.Delete(PreferenceRescue.CopyOf(file));
        File.WriteAllBytes(file, []);
        using var next = new PreferenceStore(file);
        Assert.Equal(SaveDamage.AllLost, next.Damage);
    }

    [Fact]
    public void ASaveFromBeforeTheChecksumsIsTakenOver()
    {
        var file = folder.File(FileName);
        Execute(file, """
            CREATE TABLE preferences (key TEXT PRIMARY KEY, kind TEXT NOT NULL, value TEXT NOT NULL) WITHOUT ROWID;
            INSERT INTO preferences VALUES ('coins', 'int', '340');
            """);
        // Opening the store on the old table and adding a row must leave the old row readable
        // beside the new one.
        Fill(file, rows: 1);

        using var store = new PreferenceStore(file);
        Assert.Equal((SaveDamage.None, 340, RowText(0)), (store.Damage, store.Get("coins"), store.Get("row0")));
    }

    [Fact]
    public void AFailedWriteIsReportedOnceLeavesNothingHalfAndIsTriedAgain()
    {
        var file = folder.File(FileName);
        Fresh.Run(host =>
        {
            // RAISE(FAIL) stops the statement but keeps what the transaction wrote before. Coins
            // would therefore stay behind unless the store rolls back.
            Execute(file, FullDisk);
            Preferences.SetInt("coins", 40);
            Preferences.SetInt("wallet_inventory", 1);
            Assert.False(Save(host));
            Preferences.SetInt("coins", 5);
            Assert.False(Save(host));
            Assert.Single(host.TakeErrors());
            Assert.Null(Stored(file, "coins"));

            Execute(file, "DROP TRIGGER full");
            // No save is asked for here, so the store must try again by itself. It has to write 5,
            // the latest value, and not the 40 of the first attempt.
            host.UntilReal(() => Stored(file, "wallet_inventory") != null);
            Assert.Equal(5, Stored(file, "coins"));
        }, folder.Path);
    }

    [Fact]
    public void ASaveThatCouldNotBeReadIsNeverWrittenOverAndNoSaveClaimsSuccess()
    {
        var file = folder.File(FileName);
        var elsewhere = folder.File("elsewhere");
        Fill(elsewhere, rows: 1);
        // A folder under the file's name makes the save impossible to open, which is not the same
        // as a missing save.
        Directory.CreateDirectory(file);

        Fresh.Run(host =>
        {
            Preferences.SetInt("coins", 1);
            Assert.False(Save(host));
            Assert.Equal((1, SaveDamage.Unreachable), (Preferences.GetInt("coins"), Preferences.Damage));
            Assert.Contains("nothing is saved", Assert.Single(host.TakeErrors()));

            Directory.Delete(file);
            // A good save turns up in mid-run, but this run never read it. Writing now would
            // replace it with a state that lacks its rows, so saving stays shut.
            File.Move(elsewhere, file, overwrite: true);
            Assert.False(Save(host));
            Assert.True(Preferences.IsShutOut);
            // Closed within the run so that the final error about lost changes can be collected
            // here.
            host.Dispose();
            Assert.Contains("are lost", Assert.Single(host.TakeErrors()));
        }, folder.Path);

        Assert.Equal((null, RowText(0)), (Stored(file, "coins"), Stored(file, "row0")));
    }

    /// <summary>Leaves the files as a kill would after the second of two runs has saved.</summary>
    static void Kill(string file, Action<PreferenceStore> firstRun, Action<PreferenceStore> secondRun)
    {
        using var elsewhere = new TempFolder();
        var original = elsewhere.File(FileName);
        using (var store = new PreferenceStore(original))
        {
            firstRun(store);
        }

        using (var store = new PreferenceStore(original))
        {
            secondRun(store);
            var saved = store.Save();
            store.EndFrame();
            Assert.True(saved.Result);
            // Copied while the second store is still open, so that nothing its Dispose does
            // reaches these files. The names are kept because side files belong to the database by
            // name. The target folder must not hold them yet, as File.Copy refuses to overwrite.
            foreach (var left in Directory.GetFiles(elsewhere.Path))
            {
                File.Copy(left, Path.Combine(Path.GetDirectoryName(file)!, Path.GetFileName(left)));
            }
        }
    }

    static string RowText(int row) => $"{row} {new string('x', 100)}";

    static void Fill(string file, int rows)
    {
        using var store = new PreferenceStore(file);
        for (var row = 0; row < rows; row++)
        {
            // Nothing is saved explicitly; closing the store writes the rows.
            store.Set($"row{row}", RowText(row));
        }
    }

    static bool Save(HeadlessHost host)
    {
        var save = Preferences.SaveAsync();
        // Keeps the host running until the save is done, instead of blocking on the result.
        host.UntilReal(() => save.IsCompleted);
        return save.Result;
    }

    static object? Stored(string file, string key)
    {
        using var store = new PreferenceStore(file);
        return store.Get(key);
    }

    /// <summary>As another program could, until the result is closed.</summary>
    internal static SqliteConnection Hold(string file)
    {
        var other = new SqliteConnection($"Data Source={file};Pooling=False");
        other.Open();
        // The lock belongs to the connection, so it outlasts this command. Without pooling,
        // closing the connection really lets go of the file.
        using var hold = new SqliteCommand("PRAGMA locking_mode = EXCLUSIVE; BEGIN EXCLUSIVE", other);
        hold.ExecuteNonQuery();
        return other;
    }

    internal static void Execute(string file, string sql)
    {
        // Pooling would keep the file open after the dispose and get in the way of tests that
        // replace or delete it.
        using var connection = new SqliteConnection($"Data Source={file};Pooling=False");
        connection.Open();
        using var command = new SqliteCommand(sql, connection);
        command.ExecuteNonQuery();
    }
}
