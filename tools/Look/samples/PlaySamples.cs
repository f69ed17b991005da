namespace Look;

/// <summary>The play scene at rest and in the middle of things.</summary>
static class PlaySamples
{
    [Sample("PlayScene")]
    static void Aiming(HeadlessHost host)
    {
        var ctrl = Enter(host, int.Parse(Environment.GetEnvironmentVariable("LV") ?? "24"));
        host.Press(ctrl.PointAt(0.9f));
        host.Run(0.4);
    }

    static PuzzleCtrl Enter(HeadlessHost host, int number)
    {
        Director.SetCurrentLevel(LevelTool.AllLevels[number - 1]);
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param());
        host.Until(() => PlaySceneHandler.Current is { puzzleCtrl.IsIdle: true });
        host.Run(1);
        return PlaySceneHandler.Current!.puzzleCtrl;
    }
}
