using SkiaSharp;

namespace Bench;

/// <summary>From the start of the process to the game's first picture, beside a bare window that shows one label.</summary>
static class StartBench
{
    // By then the game has noted for its next start what this one compiled.
    const int FramesUntilNoted = 120;

    public static void Run()
    {
        SideBySide.Compare("First picture", BareStart, GameStart, rounds: 11);
        SideBySide.Compare("First frame that moves and answers", BareStart, GameAlive, rounds: 5);
    }

    public static void BareStart(string dataFolder)
    {
        var window = new BareWindow();
        window.Surface.Canvas.Clear(SKColors.Teal);
        window.Surface.Canvas.DrawText(
            "Quib Bloom", 256, 480, SKTextAlign.Center, BareWindow.Font(48), new SKPaint { Color = SKColors.White });
        window.Present();
        SideBySide.Report();
    }

    public static void GameStart(string dataFolder)
    {
        var host = new WindowHost(new QuibBloomGame(), ["--data", dataFolder]);
        host.SplashShown += () => SideBySide.Report();

        // Without the picture that the build paints, the first frame is the first picture.
        host.FrameShown += _ => SideBySide.Report();
        host.Run();
    }

    public static void GameAlive(string dataFolder)
    {
        var host = new WindowHost(new QuibBloomGame(), ["--data", dataFolder]);
        host.FrameShown += _ =>
        {
            if (Time.ShownFrames == 1)
            {
                SideBySide.Tell();
            }
            else if (Time.ShownFrames == FramesUntilNoted)
            {
                SideBySide.End();
            }
        };
        host.Run();
    }
}
