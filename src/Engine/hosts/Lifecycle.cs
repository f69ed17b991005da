/*
 * Fixes the order of a run's stages: a host calls Describe, then Start, then Step again and again,
 * and End once its loop is over.
 */
namespace Engine;

/// <summary>The order of a run, which is the same in a window and without one.</summary>
static class Lifecycle
{
    public static void Describe(Game game)
    {
        Application.ProductName = game.ProductName;
        Application.CompanyName = game.CompanyName;
        Application.Identifier = game.Identifier;
        Application.Version = game.GetType().Assembly.GetName().Version?.ToString(3) ?? "";
    }

    public static void Start(Game game)
    {
        EngineLog.Guard(game.SubsystemRegistration);
        EngineLog.Guard(game.AfterAssembliesLoaded);
        EngineLog.Guard(game.BeforeSplashScreen);
        EngineLog.Guard(game.BeforeSceneLoad);
        World.LoadScene(game.FirstScene);
        EngineLog.Guard(game.AfterSceneLoad);
    }

    public static void Step()
    {
        Frame.Step();
        // Comes after the step, so what the step changed is already there.
        Preferences.EndFrame();
    }

    public static void End()
    {
        // Handlers of quitting run first and find the preferences still open.
        Application.RaiseQuitting();
        Preferences.Close();
    }
}
