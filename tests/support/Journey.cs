namespace Tests;

/// <summary>Starts the real game as a player who has come some way. The picture tool uses this too.</summary>
static class Journey
{
    /// <summary>Runs the start-up to the world map, with all levels before that number (from 1) cleared.</summary>
    public static void StartAt(this HeadlessHost host, int nextLevel)
    {
        LevelTool.SetClearedUntil(LevelTool.AllLevels[nextLevel - 1]);
        Platform.IsTOSAgreed = true;
        Days.Quieten();
        host.Start(new QuibBloomGame());
        host.Until(() => Scene.currentScene != null && Scene.IsSettled && !LoadingScene.IsShown);

        // A test about interstitials lifts this again.
        AdManager.Instance.SkipInterstitial(float.MaxValue);
    }

    /// <summary>Goes straight into a level that teaches something, and waits until its first hint stands.</summary>
    public static void EnterLevelWithHint(this HeadlessHost host, int number)
    {
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(LevelTool.AllLevels[number - 1]));
        host.Until(() => Scene.IsSettled && Scene.IsPopupOpen("TutorialPopup"));
    }

    public static void EnterMap(this HeadlessHost host, WorldSceneHandler.Param? param = null)
    {
        Scene.ChangeTo(WorldSceneHandler.SceneName, param ?? new());
        host.Until(() => !Scene.IsSceneChanging);
    }

    public static void UntilScene(this HeadlessHost host, string name) =>
        host.Until(() => Scene.currentScene?.Name == name && Scene.IsSettled, what: name);
}
