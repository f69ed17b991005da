namespace Look;

/// <summary>Each kind of hint on a level that shows it.</summary>
static class HintSamples
{
    [Sample("TutorialPopup")]
    static void First(HeadlessHost host) => Enter(host, int.Parse(Environment.GetEnvironmentVariable("LV") ?? "1"));

    [Sample("TutorialPopup.Mission")]
    static void Mission(HeadlessHost host) => Enter(host, 2);

    [Sample("TutorialPopup.Box")]
    static void Box(HeadlessHost host) => Enter(host, 3);

    [Sample("TutorialPopup.Wall")]
    static void Wall(HeadlessHost host) => Enter(host, 4);

    [Sample("TutorialPopup.Longest")]
    static void Longest(HeadlessHost host) => Enter(host, 641);

    [Sample("TutorialPopup.Picture")]
    static void Picture(HeadlessHost host) => Enter(host, 281);

    [Sample("TutorialPopup.Booster")]
    static void Booster(HeadlessHost host) => Enter(host, 17);

    [Sample("TutorialPopup.Guide")]
    static void Guide(HeadlessHost host)
    {
        Booster(host);
        host.Click("Hint");
        host.Run(1);
    }

    static void Enter(HeadlessHost host, int number)
    {
        Director.SetCurrentLevel(LevelTool.AllLevels[number - 1]);
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param());
        host.Until(() => Scene.IsPopupOpen("TutorialPopup"));
        host.Run(0.6);
    }
}
