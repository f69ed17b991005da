/*
 * Passes nothing but a level number to EnterLevelWithHint, so the hint that appears depends on
 * that level, and changing the level can change the picture.
 */
using Tests;

namespace Look;

/// <summary>Each kind of hint on a level that shows it.</summary>
static class HintSamples
{
    [Sample("TutorialPopup")]
    static void First(HeadlessHost host) => host.EnterLevelWithHint(1);

    [Sample("TutorialPopup.Mission")]
    static void Mission(HeadlessHost host) => host.EnterLevelWithHint(2);

    [Sample("TutorialPopup.Box")]
    static void Box(HeadlessHost host) => host.EnterLevelWithHint(3);

    [Sample("TutorialPopup.Wall")]
    static void Wall(HeadlessHost host) => host.EnterLevelWithHint(4);

    [Sample("TutorialPopup.Longest")]
    static void Longest(HeadlessHost host) => host.EnterLevelWithHint(641);

    [Sample("TutorialPopup.Picture")]
    static void Picture(HeadlessHost host) => host.EnterLevelWithHint(281);

    [Sample("TutorialPopup.Booster")]
    static void Booster(HeadlessHost host) => host.EnterLevelWithHint(17);

    [Sample("TutorialPopup.Guide")]
    static void Guide(HeadlessHost host)
    {
        // The click below needs the screen that Booster leaves behind, so choosing another level
        // there changes this sample too.
        Booster(host);
        host.Click("Hint");
        host.Run(1);
    }
}
