/*
 * Damages a saved game in several ways and checks that the player's progress and coins survive.
 * The constructor makes a healthy save in a temporary folder before each case. A test then changes
 * the file directly or by SQL, starts the game on the same folder through Restart, and compares
 * Standing, the pair of cleared levels and coins. The cases range from a broken file, which is
 * restored from a copy, to a locked one and to single values that are nonsense.
 */
using Microsoft.Data.Sqlite;

namespace Tests;

/// <summary>Each case damages the save of a player at level 28 with 340 coins, and starts the real game on it.</summary>
public sealed class DamagedSaveTests : IDisposable
{
    readonly TempFolder folder = new();
    readonly string file;

    public DamagedSaveTests()
    {
        file = folder.File(Preferences.FileName);
        Fresh.Run(host =>
        {
            host.StartAt(28);
            // Added to the 100 coins already there, which gives the 340 that the tests expect.
            // Level 28 being next means that 27 are cleared.
            Payout.Pay(ItemId.Coin, 240);
            // One level with three stars, which a later test expects to keep them although a
            // member beside them is unreadable.
            LevelTool.AllLevels[4].record.starCount = 3;
            LevelTool.AllLevels[4].SaveContext();
        }, folder.Path);
    }

    public void Dispose() => folder.Dispose();

    [Theory]
    [InlineData("cut")]
    [InlineData("emptied")]
    [InlineData("bit flipped")]
    [InlineData("one row")]
    public void ADamagedFileComesBackFromItsCopyAndThePlayerIsTold(string damage)
    {
        var bytes = File.ReadAllBytes(file);
        if (damage == "bit flipped")
        {
            // Everywhere, since the file may still hold bytes of an older page.
            for (int at; (at = bytes.AsSpan().IndexOf(":340}"u8)) >= 0;)
            {
                // Flipping this bit turns the digit 3 into 7, so 340 reads as 740: still well
                // formed, but wrong. The pattern no longer matches there, so the loop moves on and
                // ends.
                bytes[at + 1] ^= 4;
            }
        }

        File.WriteAllBytes(file, damage switch { "cut" => bytes[..(bytes.Length / 2)], "emptied" => [], _ => bytes });
        // Has to follow the write above, which would otherwise put the old bytes back over the
        // changed row.
        if (damage == "one row")
        {
            PreferenceTests.Execute(file, "UPDATE preferences SET kind = 'int' WHERE key = 'wallet_inventory'");
        }

        Fresh.Run(host =>
        {
            Restart(host);
            Assert.Contains(Screen.Texts, text => text.Contains("last good copy"));
            Assert.Equal((27, 340), Standing());
        }, folder.Path);
    }

    [Fact]
    public void ALockedSaveIsPlayedOnSaidOnceEachTimeAndWrittenWhenItIsFree()
    {
        // A second connection holds the file while the game runs. The game can still read its
        // progress but cannot write.
        using var other = PreferenceTests.Hold(file);

        Fresh.Run(host =>
        {
            Restart(host);
            Assert.Equal((27, 340), Standing());
            Assert.Contains(Screen.Texts, text => text.Contains("cannot be saved"));
            host.Escape();
            Payout.Pay(ItemId.Coin, 2300);
            host.Run(2);
            // The notice was closed once, and further failed writes must not open it again.
            Assert.False(SystemDialog.IsAnyOpen);

            other.Close();
            host.UntilReal(() => !Preferences.IsFailing);
            // All the failed attempts of one lock make a single error.
            Assert.Single(host.TakeErrors());

            // After a recovery, a new failure is news again, so the notice must return both times.
            // Dropping the trigger lets writes through once more.
            for (var time = 0; time < 2; time++)
            {
                PreferenceTests.Execute(file, PreferenceTests.FullDisk);
                Payout.Pay(ItemId.Coin, 5);
                host.UntilReal(() => Preferences.IsFailing && Screen.Shows("cannot be saved"));
                host.TakeErrors();
                PreferenceTests.Execute(file, "DROP TRIGGER full");
                host.UntilReal(() => !Preferences.IsFailing);
            }

            // One Escape must leave no dialog open, so the two failures may not have stacked two
            // notices.
            host.Escape();
            host.Run(1);
            Assert.False(SystemDialog.IsAnyOpen);
        }, folder.Path);

        // 340 + 2300 + 5 + 5 = 2650, so the coins paid while the file was locked have been written
        // too.
        Fresh.Run(_ => Assert.Equal((27, 2650), Standing()), folder.Path);
    }

    [Fact]
    public void BadMembersAndWildNumbersCostNothingButThemselves()
    {
        // In order: one unreadable member in a level, a level cut short, a word where a flag
        // belongs, huge star counts through episode 2, a negative purse and a negative counter.
        // Each may cost its own value but not its neighbours.
        PreferenceTests.Execute(file, """
            UPDATE preferences SET value = replace(value, '"bestScore":', '"bestScore":x') WHERE key LIKE '%Episode1.levels.4';
            UPDATE preferences SET value = '{"locked":7,"isClear":true,"starC' WHERE key LIKE '%Episode1.levels.5';
            UPDATE preferences SET value = '{"locked":"no"}' WHERE key = 'packages.Episode3';
            UPDATE preferences SET value = json_set(value, '$.starCount', 2147483647) WHERE key LIKE '%Episode2.levels.%';
            UPDATE preferences SET value = '[{"id":"quibcoin","count":-1}]' WHERE key = 'wallet_inventory';
            INSERT OR REPLACE INTO preferences (key, kind, value) VALUES ('userdata', 'text', '{"BubblePopBabyCount":-5}');
            """);

        Fresh.Run(host =>
        {
            Restart(host);
            Payout.Pay(ItemId.Coin, 50);

            var root = DataContainer<Data.Root>.Data;
            // The purse of -1 counts as 0, so paying 50 gives 50 and not 49.
            Assert.Equal((27, 50), Standing());
            Assert.Equal((3, 3), (LevelTool.AllLevels[4].record.starCount, LevelTool.AllLevels[12].record.starCount));
            // Episode 2 has ten levels held to 3 stars, which with level 4 makes at least 33. At
            // most 27 cleared levels give 81, so the huge numbers neither add up nor overflow.
            Assert.InRange(root.StarCount(), 33, 3 * 27);
            Assert.False(LevelTool.AllLevels[5].record.locked || root.packages[2].record.locked);
            Assert.Equal(0, root.userdata.record.BubblePopBabyCount);
            Assert.Equal(3, host.TakeErrors().Count);
        }, folder.Path);
    }

    [Theory]
    [InlineData("2147483647", "3.4E+38", "9999-12-31 23:59:59")]
    [InlineData("-2147483648", "-3.4E+38", "[{}]")]
    [InlineData("-1", "NaN", "garbage")]
    public void WhateverIsWrittenOverAllOtherValuesTheGameStartsAndTheProgressIsThere(string whole, string real, string text)
    {
        // Writes one extreme or senseless value over every row of a kind. The inserted row makes
        // sure that there is an int among them. Progress, purse and the two remaining keys are
        // spared, so the standing must come through unchanged.
        PreferenceTests.Execute(file, $"""
            INSERT OR REPLACE INTO preferences (key, kind, value) VALUES ('AEO_SKAN_Value', 'int', '1');
            UPDATE preferences SET value = CASE kind WHEN 'int' THEN '{whole}' WHEN 'float' THEN '{real}' ELSE '{text}' END
            WHERE key NOT LIKE 'packages.%'
                AND key NOT IN ('wallet_inventory', 'TOS_Agreed', 'publishertransfer_before_publisher_key');
            """);

        Fresh.Run(host =>
        {
            Restart(host);
            host.Run(10);
            Assert.Equal((27, 340), Standing());
            // Errors about bad values are accepted and taken below, but an exception or a startup
            // step that was passed over is not.
            Assert.DoesNotContain(host.Log, line => line.Kind == LogKind.Exception || line.Text.Contains("is passed over"));
            host.TakeErrors();
        }, folder.Path);
    }

    /// <summary>
    /// Returns when a scene exists and the title has gone, since either alone would be too early to
    /// look at the screen.
    /// </summary>
    static void Restart(HeadlessHost host)
    {
        host.Start(new QuibBloomGame());
        host.Until(() => Scene.currentScene != null && !LoadingScene.IsShown);
    }

    static (int Cleared, int Coins) Standing() =>
        (DataContainer<Data.Root>.Data.ClearLevelCount(), Wallet.GetItemCount(ItemId.Coin));
}
