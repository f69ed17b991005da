using System.Diagnostics;
using System.Reflection;
using Timer = System.Threading.Timer;

namespace Tests;

/// <summary>
/// Kills real processes at random moments (SIGKILL; no clean-up runs). The child is this very assembly, started as a
/// program with the name of the static method that it is to run.
/// </summary>
public static class SuddenDeath
{
    const int Lanes = 8;
    const string Started = "started";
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

    static void Main(string[] arguments)
    {
        const BindingFlags anyStatic = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;
        var child = Type.GetType(arguments[0], throwOnError: true)!.GetMethod(arguments[1], anyStatic)!;
        Console.WriteLine(Started);
        child.Invoke(null, [arguments[2]]);
    }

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
        var dotnet = Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet";
        var program = Path.Combine(AppContext.BaseDirectory, "Tests.dll");
        var start = new ProcessStartInfo(dotnet, [program, child.DeclaringType!.FullName!, child.Name, folder])
        {
            RedirectStandardOutput = true,
            RedirectStandardError = true,
            // A killed runtime would leave its diagnostic sockets behind.
            Environment = { ["DOTNET_EnableDiagnostics"] = "0" },
        };
        using var process = Process.Start(start)!;
        using var watchdog = new Timer(_ => process.Kill(), null, Patience, Timeout.InfiniteTimeSpan);

        var started = process.StandardOutput.ReadLine() == Started;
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
