namespace QuibBloom;

/// <summary>One named step of the start-up. It is timed, and when it fails the game starts without it.</summary>
public sealed record StartupStep(string Name, Func<Task> Run)
{
    /// <summary>The work that one frame may take before the loading scene gets to draw again.</summary>
    const double FrameBudgetSeconds = 0.03;

    public StartupStep(string name, Action run) : this(name, () =>
    {
        run();
        return Task.CompletedTask;
    })
    {
    }

    public static async Task RunAll(IReadOnlyList<StartupStep> steps, IProgress<float>? progress = null)
    {
        var frameStart = Time.RealSinceStart;
        for (var i = 0; i < steps.Count; i++)
        {
            if (Time.RealSinceStart - frameStart > FrameBudgetSeconds)
            {
                await Frame.Next();
                frameStart = Time.RealSinceStart;
            }

            await steps[i].TryRun();
            progress?.Report((i + 1f) / steps.Count);
        }
    }

    async Task TryRun()
    {
        using var tracker = ANRLoggingTimeTracker.Get(Name);
        try
        {
            await Run();
        }
        catch (Exception error)
        {
            Debugger.Error($"The start-up step {Name} failed and is passed over: {error}");
        }
    }
}
