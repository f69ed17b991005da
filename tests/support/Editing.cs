namespace Tests;

/// <summary>Opens the level editor as its command does. The picture tool uses this too.</summary>
static class Editing
{
    public static EditSceneHandler OpenEditor(this HeadlessHost host, string textRoot)
    {
        host.Start(new LevelEditor(textRoot));
        return host.UntilEditor();
    }

    public static EditSceneHandler UntilEditor(this HeadlessHost host)
    {
        host.Until(() => Scene.currentScene?.Name == EditSceneHandler.SceneName && Scene.IsSettled, 300);
        host.Step(2);
        return Scene.currentScene!.Get<EditSceneHandler>()!;
    }
}
