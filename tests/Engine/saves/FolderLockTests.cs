/*
 * Checks that a folder can be held by one running game at a time, using a real second process, and
 * that harmless obstacles are not mistaken for such a game.
 */
using Process = System.Diagnostics.Process;
using ProcessStartInfo = System.Diagnostics.ProcessStartInfo;

namespace Tests;

public sealed class FolderLockTests : IDisposable
{
    readonly TempFolder folder = new();

    public void Dispose() => folder.Dispose();

    [Fact]
    public void ASecondCopyOfTheGameSaysSoInOneLineAndTouchesNoSave()
    {
        using var first = FolderLock.Take(folder.Path);
        var dotnet = Environment.GetEnvironmentVariable("DOTNET_HOST_PATH") ?? "dotnet";

        // An unattended run has no message box that would wait for somebody.
        var start = new ProcessStartInfo(dotnet, [typeof(QuibBloomGame).Assembly.Location, "--data", folder.Path, "Levels=1"])
        {
            RedirectStandardOutput = true,
        };

        using var second = Process.Start(start)!;
        // A second copy that hangs is killed, so the test fails on its output or exit code instead
        // of waiting for ever.
        if (!second.WaitForExit(HeadlessHost.PatienceSeconds * 1000))
        {
            second.Kill();
        }

        var lines = second.StandardOutput.ReadToEnd().TrimEnd().Split('\n');
        Assert.Contains("already running", Assert.Single(lines));
        Assert.Equal(1, second.ExitCode);
        // The one file left is that of the first lock, so the second copy added nothing.
        Assert.Single(Directory.GetFiles(folder.Path));
    }

    [Fact]
    public void NeitherALeftOverFileNorAnUnwritableFolderCountsAsAnotherCopy()
    {
        FolderLock.Take(folder.Path)!.Dispose();
        // A file stands where a folder is expected, so no lock file can be created inside. Take
        // must still return a lock, as null stands for another copy.
        File.WriteAllText(folder.File("no folder"), "");

        using var again = FolderLock.Take(folder.Path);
        using var unwritable = FolderLock.Take(folder.File("no folder"));

        Assert.NotNull(again);
        Assert.NotNull(unwritable);
    }
}
