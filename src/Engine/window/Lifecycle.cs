using System.Reflection;

namespace Engine;

/// <summary>The order of a run, which is the same in a window and without one.</summary>
static class Lifecycle
{
    public static void Describe(Game game)
    {
        Application.ProductName = game.ProductName;
        Application.CompanyName = game.CompanyName;
        Application.Identifier = game.Identifier;
        Application.Version = VersionOf(game.GetType().Assembly);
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
        Presence.Follow();
        Frame.Step();
        Preferences.EndFrame();
    }

    public static void End()
    {
        Application.RaiseQuitting();
        Preferences.Close();
    }

    // As the project writes it: numbers would lose their leading zeros. Behind a plus stands the commit.
    static string VersionOf(Assembly game) =>
        game.GetCustomAttribute<AssemblyInformationalVersionAttribute>()?.InformationalVersion.Split('+')[0] ?? "";
}
