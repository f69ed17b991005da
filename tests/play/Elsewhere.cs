namespace Tests;

/// <summary>Stands in for the scenes that a play leaves to, and notes what it was entered with.</summary>
sealed class Elsewhere : Component, IGameScene
{
    object? param;

    public static void Register()
    {
        foreach (var name in new[] { "WorldScene", "EditScene", "SeasonChallengeScene" })
        {
            Templates.Register(name, () => new Elsewhere().Object);
        }

        HeartSystem.Init(null);
    }

    /// <summary>Waits until the named scene is entered, and gives its parameter.</summary>
    public static object? Reach(HeadlessHost host, string name)
    {
        host.UntilScene(name);
        return Scene.currentScene!.Get<Elsewhere>()!.param;
    }

    public void OnEnterScene(object given) => param = given;

    public void OnLeaveScene()
    {
    }
}
