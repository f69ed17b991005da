namespace Bench;

/// <summary>Runs a script in the real game's window, on new saves, once the title has gone.</summary>
static class InWindow
{
    public const double LongestFrame = 33;

    /// <summary>Every frame since this was last cleared: how long it took, and how many steps it had to make.</summary>
    public static List<(double Milliseconds, int Steps)> Frames { get; } = new(20_000);

    public static void Run(int nextLevel, Func<Task> script, params string[] arguments)
    {
        var folder = Directory.CreateTempSubdirectory("bench-");
        var host = new WindowHost(new QuibBloomGame(), ["--data", folder.FullName, .. arguments]);
        var lastStep = 0;
        host.FrameShown += time =>
        {
            Frames.Add((time.TotalMilliseconds, Time.FrameCount - lastStep));
            lastStep = Time.FrameCount;
        };
        EngineLog.Output = null;
        EngineLog.LineWritten += (text, _, kind) =>
            Console.Error.Write(kind is LogKind.Log or LogKind.Warning ? "" : text + "\n");
        Frame.Post(() => Play(nextLevel, script).Forget());
        host.Run();
        folder.Delete(recursive: true);
    }

    public static async Task ClearPopups()
    {
        do
        {
            Scene.CloseAllPopups();
            await Frame.Delay(0.3);
        }
        while (Scene.currentPopup != null || !Scene.IsSettled);
    }

    public static string SlowFrames() =>
        $"{Frames.Count} frames, {Frames.Count(frame => frame.Milliseconds > LongestFrame)} over {LongestFrame} ms (goal 0)";

    public static string Spread()
    {
        var times = Frames.Select(frame => frame.Milliseconds).Order().ToList();
        return $"{SideBySide.Median(times):0.0} ms, 99 % under {times[times.Count * 99 / 100]:0.0} ms, worst {times[^1]:0.0} ms";
    }

    static async Task Play(int nextLevel, Func<Task> script)
    {
        try
        {
            Platform.IsTOSAgreed = true;
            LevelTool.SetClearedUntil(LevelTool.AllLevels[nextLevel - 1]);

            // The terms are on the screen already; from the top, the start-up passes them by.
            World.LoadScene(nameof(LoadingScene));
            await Frame.Until(() => Scene.currentScene != null && !LoadingScene.IsShown);
            await script();
        }
        finally
        {
            Application.Quit();
        }
    }
}
