using System.Diagnostics;

namespace Bench;

/// <summary>The real game in its window: how soon the map takes a tap, and a fling over all of it.</summary>
static class MapBench
{
    const int NextLevel = 335;
    const int Entries = 7;
    const float FlingSpeed = 40;

    static readonly List<(double Milliseconds, int Steps)> frames = [];

    public static void Run()
    {
        var folder = Directory.CreateTempSubdirectory("bench-");
        var host = new WindowHost(new QuibBloomGame(), ["--data", folder.FullName]);
        var lastStep = 0;
        host.FrameShown += time =>
        {
            frames.Add((time.TotalMilliseconds, Time.FrameCount - lastStep));
            lastStep = Time.FrameCount;
        };
        Frame.Post(() => Play().Forget());
        host.Run();
        folder.Delete(recursive: true);
    }

    static async Task Play()
    {
        try
        {
            Platform.IsTOSAgreed = true;
            LevelTool.SetClearedUntil(LevelTool.AllLevels[NextLevel - 1]);

            // The terms are on the screen already; from the top, the start-up passes them by.
            World.LoadScene(nameof(LoadingScene));
            await Frame.Until(() => Scene.currentScene != null && World.Find<LoadingScene>() == null);
            await MeasureEntries();
            await MeasureScroll();
        }
        finally
        {
            Application.Quit();
        }
    }

    static async Task MeasureEntries()
    {
        List<double> times = [];
        while (times.Count < Entries)
        {
            await Visit(PlaySceneHandler.SceneName, new PlaySceneHandler.Param());
            Scene.ChangeTo(WorldSceneHandler.SceneName, new WorldSceneHandler.Param());

            // Counted from the last step of the old scene, so that the exchange itself is in the figure.
            var watch = new Stopwatch();
            while (Scene.currentScene?.Name != WorldSceneHandler.SceneName)
            {
                watch.Restart();
                await Frame.Next();
            }

            await Frame.Until(() => Scene.IsSettled);
            if (Scene.currentPopup == null)
            {
                var button = World.Find($"Level {NextLevel}")!;
                await Frame.Until(() => Input.AreaAt(button.WorldPosition) == button && WorldSceneHandler.Instance.EnableTouch);
                times.Add(watch.Elapsed.TotalMilliseconds);
            }
        }

        Console.WriteLine($"Map, exchange to first tap: {SideBySide.Median(times):0} ms, worst {times.Max():0} ms (goal 200)");
    }

    static async Task MeasureScroll()
    {
        await Visit(WorldSceneHandler.SceneName, new WorldSceneHandler.Param { levelIndex = 0 });
        var scroll = World.Find<MapScroll>()!;
        var (steps, allocated) = (Time.FrameCount, GC.GetAllocatedBytesForCurrentThread());
        var busyBefore = Environment.CpuUsage.TotalTime;
        frames.Clear();
        await Frame.Until(() =>
        {
            scroll.Velocity = -FlingSpeed;
            return scroll.Offset <= 0;
        });
        var bytes = (GC.GetAllocatedBytesForCurrentThread() - allocated) / (Time.FrameCount - steps);
        var times = frames.Select(frame => frame.Milliseconds).Order().ToList();
        Console.WriteLine($"Map, fling over {LevelTool.AllLevels.Count} levels: {times.Count} frames, "
            + $"{frames.Sum(frame => frame.Steps - 1)} dropped (goal 0)");
        Console.WriteLine($"  a frame: {SideBySide.Median(times):0.0} ms, 99 % under {times[times.Count * 99 / 100]:0.0} ms, "
            + $"worst {times[^1]:0.0} ms, {bytes} bytes allocated");

        // Unlike the figures above, this one holds on a machine that is busy with other work.
        var busy = (Environment.CpuUsage.TotalTime - busyBefore).TotalMilliseconds / times.Count;
        Console.WriteLine($"  and {busy:0.0} ms of processor time over all cores, the software driver's included");
    }

    static async Task Visit(string scene, object param)
    {
        Scene.ChangeTo(scene, param);
        await Frame.Until(() => !Scene.IsSceneChanging);
        await Frame.Delay(0.5);
    }
}
