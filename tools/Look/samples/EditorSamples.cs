/*
 * Shows the level editor on the level texts from Repository, either at its opening screen or,
 * through OpenEditor, at a chosen level or one of its tools.
 */
using Tests;

namespace Look;

// They only read the checkout's texts.
static class EditorSamples
{
    [Sample(LevelEditor.Opening.SceneName)]
    static void Opening(HeadlessHost host) => host.Start(new LevelEditor(Repository.LevelTexts));

    [Sample("EditScene")]
    static void Wolf(HeadlessHost host)
    {
        var wolf = LevelTool.AllLevels.Last(level => level.clearCondition.isKillWolf);
        // Open is given num + 1, so a level whose num is 4 is opened as 5.
        host.OpenEditor(Repository.LevelTexts).Open(wolf.Pack!.name.ToLowerInvariant(), wolf.num + 1);
        host.Run(0.3);
    }

    [Sample("EditScene.Files")]
    static void Files(HeadlessHost host)
    {
        host.OpenEditor(Repository.LevelTexts);
        host.Click("Files");
        host.Run(0.3);
    }

    [Sample("EditScene.Tools")]
    static void Tools(HeadlessHost host)
    {
        host.OpenEditor(Repository.LevelTexts);
        host.Click("Tools");
        host.Click("Pick one");
        host.Run(0.3);
    }
}
