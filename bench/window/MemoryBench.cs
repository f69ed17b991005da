/*
 * Compares the peak memory of a process that draws 300 frames of text in a bare window with that
 * of one that runs the game through a level. Both sides end in ReportPeak. The system keeps the
 * peak, which does not sink again, so the sides need a process each.
 */
using System.Diagnostics;
using SkiaSharp;

namespace Bench;

/// <summary>The game's peak memory through title, map, a played level and its result, beside a bare window.</summary>
static class MemoryBench
{
    const int BareFrames = 300;

    public static void Run() => SideBySide.Compare("Peak memory", BareMemory, GameMemory, rounds: 3, unit: "MB");

    public static void BareMemory(string dataFolder)
    {
        var window = new BareWindow();
        var font = BareWindow.Font(48);
        var paint = new SKPaint { Color = SKColors.White };
        for (var frame = 0; frame < BareFrames; frame++)
        {
            window.Surface.Canvas.Clear(SKColors.Teal);
            window.Surface.Canvas.DrawText("Quib Bloom", BareWindow.Width / 2, frame, SKTextAlign.Center, font, paint);
            window.Present();
        }

        ReportPeak();
    }

    public static void GameMemory(string dataFolder)
    {
        InWindow.Run(nextLevel: 12, async () =>
        {
            await Frame.Delay(3);
            await InWindow.ClearPopups();
            await PlayBench.Play();
        });
        // Run comes back after the game has quit, so the whole session is covered.
        ReportPeak();
    }

    static void ReportPeak() => SideBySide.Report(Process.GetCurrentProcess().PeakWorkingSet64 / (1024.0 * 1024));
}
