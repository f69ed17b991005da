using System.Diagnostics;

namespace Bench;

/// <summary>The real game in its window: how soon the map takes a tap, and a fling over all of it.</summary>
static class MapBench
{
    const int NextLevel = 335;
    const int Entries = 7;
    const float FlingSpeed = 40;

    public static void Run() => InWindow.Run(NextLevel, async () =>
    {
        // The calendar and the events would greet every entry, and leave none to measure.
        DailyReward.LastGotDay = DailyReward.MaxDay;
        DailyReward.LastGotDate = DateTime.MaxValue;
        DailyQuestEvent.HasShownTutorial = PiggyBank.HasSeenPopup = DailySpin.DisablePopupThisSession = true;
        SeasonPass.HasShownUnlockPopup = SeasonChallenge.ShownPopup = true;
        await MeasureEntries();
        await MeasureScroll();
    });

    static async Task MeasureEntries()
    {
        List<double> times = [];
        while (times.Count < Entries)
        {
            await Visit(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(LevelTool.GetFirstUnClearedLevel()));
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
        var steps = Time.FrameCount;
        var allocated = GC.GetAllocatedBytesForCurrentThread();
        var busyBefore = Environment.CpuUsage.TotalTime;
        var frames = InWindow.Frames;
        frames.Clear();
        await Frame.Until(() =>
        {
            scroll.Velocity = -FlingSpeed;
            return scroll.Offset <= 0;
        });
        var bytes = (GC.GetAllocatedBytesForCurrentThread() - allocated) / (Time.FrameCount - steps);
        Console.WriteLine($"Map, fling over {LevelTool.AllLevels.Count} levels: {frames.Count} frames, "
            + $"{frames.Sum(frame => frame.Steps - 1)} dropped (goal 0)");
        Console.WriteLine($"  a frame: {InWindow.Spread()}, {bytes} bytes allocated");

        // Unlike the figures above, this one holds on a machine that is busy with other work.
        var busy = (Environment.CpuUsage.TotalTime - busyBefore).TotalMilliseconds / frames.Count;
        Console.WriteLine($"  and {busy:0.0} ms of processor time over all cores, the software driver's included");
    }

    static async Task Visit(string scene, object param)
    {
        Scene.ChangeTo(scene, param);
        await Frame.Until(() => !Scene.IsSceneChanging);
        await Frame.Delay(0.5);
    }
}
