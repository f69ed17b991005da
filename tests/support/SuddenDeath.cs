using System.Reflection;
using Timer = System.Threading.Timer;

namespace Tests;

/// <summary>Kills real processes at random moments (SIGKILL; no clean-up runs).</summary>
public static class SuddenDeath
{
    const int Lanes = 8;
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(HeadlessHost.PatienceSeconds);

    /// <param name="child">A static method that works in the given folder for ever and prints a line after each save.</param>
    /// <param name="check">
    /// Gets a copy of the folder after each kill, and the last line printed in that folder's life, if any. The next
    /// child finds the folder as the kill left it.
    /// </param>
    public static Task Repeat(int kills, Action<string> child, Action<string, string?> check) =>
        Task.WhenAll(Enumerable.Range(0, Lanes).Select(lane => Task.Factory.StartNew(
            () => RunLane((kills + lane) / Lanes, new Random(lane), child.Method, check),
            TaskCreationOptions.LongRunning)));

    static void RunLane(int kills, Random random, MethodInfo child, Action<string, string?> check)
    {
        using var folder = new TempFolder();
        string? lastLine = null;
        for (var kill = 0; kill < kills; kill++)
        {
            // Some die early, while the file is being made or recovered.
            lastLine = RunAndKill(child, folder.Path, random, early: kill % 5 == 0) ?? lastLine;

            using var copy = new TempFolder();
            foreach (var file in Directory.GetFiles(folder.Path))
            {
                File.Copy(file, copy.File(Path.GetFileName(file)));
            }

            check(copy.Path, lastLine);
        }
    }

    static string? RunAndKill(MethodInfo child, string folder, Random random, bool early)
    {
        using var process = ChildProcess.Start(child, folder);
        using var watchdog = new Timer(_ => process.Kill(), null, Patience, Timeout.InfiniteTimeSpan);

        var started = process.StandardOutput.ReadLine() == ChildProcess.Started;
        var firstLine = early ? null : process.StandardOutput.ReadLine();
        Thread.Sleep(random.Next(early ? 120 : 30));
        var wasAlive = !process.HasExited;
        process.Kill();
        process.WaitForExit();

        Assert.True(started && wasAlive && (early || firstLine is not null), process.StandardError.ReadToEnd());
        var wholeLines = process.StandardOutput.ReadToEnd().Split(Environment.NewLine)[..^1];
        return wholeLines.LastOrDefault() ?? firstLine;
    }
}
