/*
 * Brings up the platform in the steps a test needs. LoadPhases registers the initializers and
 * module contexts, and StartPlatform then also runs the asynchronous start to its end. A test that
 * queues work early calls LoadPhases alone and starts the platform later.
 */
using System.Globalization;
using QorvPlatform.HelpHelpshift;

namespace Tests;

/// <summary>Starts the platform by itself, without the game's modules and scenes.</summary>
static class Boot
{
    public static void UseCulture(string name) =>
        CultureInfo.CurrentCulture = CultureInfo.CurrentUICulture = new CultureInfo(name);

    /// <summary>
    /// The debugger comes first, so that the initializers after it can already log.
    /// </summary>
    public static void LoadPhases()
    {
        Debugger.DebuggerInitializer = new DebuggerInitializer();
        Debugger.OnRuntimeMethodLoad();
        ApplicationEventHelper.Initialize();
        PublisherTransfer.Init();
        FirebaseInitializer.OnRuntimeMethodLoad();
        CrashlyticsInitializer.OnRuntimeMethodLoad();
        FacebookInitializer.OnRuntimeMethodLoad();
        Module.AddModuleContext(new PlatformContext());
        Module.AddModuleContext(new HelpShiftManager());
    }

    public static void StartPlatform(this HeadlessHost host)
    {
        LoadPhases();
        host.Await(Platform.InitAsync());
    }

    /// <summary>Every warning and error so far; the errors count as expected.</summary>
    public static List<string> Complaints(this HeadlessHost host)
    {
        // Taking the errors first marks them as expected; the log is still read in full
        // afterwards.
        host.TakeErrors();
        return [.. host.Log.Where(line => line.Kind != LogKind.Log).Select(line => line.Text)];
    }
}
