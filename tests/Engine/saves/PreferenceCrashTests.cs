/*
 * Kills a process that saves without pause and checks what its folder still holds. SaveForEver
 * prints a frame number once its save is confirmed, and the check opens the store afterwards and
 * compares it with the last line printed.
 */
namespace Tests;

public class PreferenceCrashTests
{
    const string FileName = "preferences.db";

    [Fact]
    public Task AKillLosesNoReportedSaveAndSplitsNoFrame() => SuddenDeath.Repeat(200, SaveForEver, (folder, lastLine) =>
    {
        using var store = new PreferenceStore(Path.Combine(folder, FileName));
        var frame = store.Get("frame") as int? ?? 0;

        Assert.Empty(Directory.GetFiles(folder, "*.damaged*"));
        // The disk may be ahead of the last report but never behind it.
        Assert.InRange(frame, int.Parse(lastLine ?? "0"), int.MaxValue);
        if (frame > 0)
        {
            // Text and marks must belong to the same frame as the number. The text repeats that
            // number 2000 to 8000 times, so a mixture of two frames shows.
            Assert.Equal(TextOf(frame), store.Get("text"));
            Assert.Equal(1, store.Get($"mark{frame}"));
            Assert.Null(store.Get($"mark{frame - 1}"));
        }
    });

    static void SaveForEver(string folder)
    {
        Preferences.Open(Path.Combine(folder, FileName));
        for (var frame = Preferences.GetInt("frame") + 1; ; frame++)
        {
            Preferences.SetInt("frame", frame);
            // This asks for a save in the middle of a frame. Writing at once would store the new
            // number with the old text.
            Preferences.Save();
            Preferences.SetString("text", TextOf(frame));
            Preferences.DeleteKey($"mark{frame - 1}");
            Preferences.SetInt($"mark{frame}", 1);
            var saved = Preferences.SaveAsync();
            Preferences.EndFrame();

            // The frames between run ahead of the disk, as a game's do.
            if (frame % 3 == 0 && saved.Result)
            {
                Console.WriteLine(frame);
            }
        }
    }

    // Long enough to span several pages of the database.
    static string TextOf(int frame) => string.Join(',', Enumerable.Repeat(frame, 2000 + frame % 7 * 1000));
}
