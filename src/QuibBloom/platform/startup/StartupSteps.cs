namespace QorvPlatform;

/// <summary>Runs the lists of the start-up. One broken package must not keep the player on the loading screen.</summary>
internal static class StartupSteps
{
    public const float FrameBudgetSeconds = 0.1f;

    /// <summary>Runs each item with its share of the progress. One that fails is logged by name and skipped.</summary>
    public static Task Run<T>(
        string logName, T[] items, Func<T, string> nameOf, Func<int, T, IProgress<float>, Task> run, IProgress<float>? progress)
    {
        return AsyncUtility.RunActions(logName, items.Length, RunItem, FrameBudgetSeconds);

        async Task RunItem(int i)
        {
            var share = ProgressRelay.Slice(progress, i, items.Length);
            try
            {
                await run(i, items[i], share);
            }
            catch (Exception error)
            {
                LogFailure(nameOf(items[i]), error);
                share.Report(1);
            }
        }
    }

    public static Task Done(IProgress<float>? progress)
    {
        progress?.Report(1);
        return Task.CompletedTask;
    }

    public static string NameOf(Delegate step) => $"{step.Method.DeclaringType?.FullName}.{step.Method.Name}";

    public static void LogFailure(string name, Exception error) => Debugger.Error($"Start-up goes on without {name}: {error}");
}
