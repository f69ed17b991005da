/*
 * Registers an EmptyScene under three template names and only then starts the real game, so the
 * names are taken when start-up runs. StartToFirstScene also agrees to the terms beforehand, and
 * returns once a scene stands settled with no loading scene over it.
 */
namespace Tests;

/// <summary>The real start-up with two empty scenes, so that its tests depend on neither the map nor the puzzle.</summary>
static class BareGame
{
    public static void Start(HeadlessHost host)
    {
        foreach (var name in (string[])["PlayScene", "WorldScene", "SettingOverlay"])
        {
            // The factory builds a new object at each call, so the counts of an EmptyScene begin
            // at zero.
            Templates.Register(name, () => new SceneObject { Components = { new EmptyScene() } });
        }

        host.Start(new QuibBloomGame());
    }

    public static void StartToFirstScene(HeadlessHost host)
    {
        Platform.IsTOSAgreed = true;
        Start(host);
        WaitForFirstScene(host);
    }

    public static void WaitForFirstScene(HeadlessHost host) =>
        host.Until(() => Scene.currentScene != null && Scene.IsSettled && !LoadingScene.IsShown, seconds: 4.6);

    public sealed class EmptyScene : Component, IGameScene
    {
        public int Escapes { get; private set; }

        public int Syncs { get; private set; }

        public void OnEnterScene(object param)
        {
        }

        public void OnLeaveScene()
        {
        }

        public void OnEscape() => Escapes++;

        public void OnAfterSync() => Syncs++;
    }
}
