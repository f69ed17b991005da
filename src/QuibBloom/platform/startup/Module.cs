namespace Zintra;

/// <summary>The registry of the packages that the platform start-up initialises.</summary>
public static class Module
{
    static readonly List<IModuleContext> moduleContexts = [];

    /// <summary>Load phase: before the first scene. A context added after the start-up is never initialised.</summary>
    public static void AddModuleContext(IModuleContext context) => moduleContexts.Add(context);

    public static Task InitAsync(IProgress<float>? progress = null)
    {
        if (moduleContexts.Count == 0)
        {
            return AsyncUtility.RunActions(
                "Module.InitAsync Empty", 1, _ => StartupSteps.Done(progress), StartupSteps.FrameBudgetSeconds);
        }

        return StartupSteps.Run("Module.InitAsync", [.. moduleContexts], NameOf, Initialize, progress);
    }

    static string NameOf(IModuleContext context) => context.GetType().ToString();

    static Task Initialize(int index, IModuleContext context, IProgress<float> progress)
    {
        Debugger.Verbose($"RunActions: Module.InitAsync: Called {index}: {NameOf(context)}");
        context.Initialize();
        return StartupSteps.Done(progress);
    }
}
