/*
 * Brings up the developer tools in a game begun with StartAsDeveloper. Pad and Page follow the
 * same steps for two different panels: start, open the named tab, run for half a second. The other
 * samples start the same way and then set up their own view.
 */
using Tests;

namespace Look;

static class DeveloperSamples
{
    [Sample("Pad.Solver")]
    static void Solver(HeadlessHost host) => Pad(host, "Solver");

    [Sample("Pad.PlayRecord")]
    static void Record(HeadlessHost host) => Pad(host, "PlayRecord");

    [Sample("Pad.Cheat")]
    static void Cheat(HeadlessHost host) => Pad(host, "Cheat");

    [Sample("Pad.Consent")]
    static void Consent(HeadlessHost host)
    {
        host.StartAsDeveloper(12);
        // Passing through false makes the second assignment a real change even if the property was
        // already true.
        ZNConsentBehaviour.Instance.Enabled = false;
        ZNConsentBehaviour.Instance.Enabled = true;
        host.OpenPad("ZNConsent");
        host.Run(0.5);
    }

    [Sample("Cheats.Closed")]
    static void Closed(HeadlessHost host)
    {
        host.StartAsDeveloper(25);
        host.Run(1);
    }

    [Sample("Cheats.InPlay")]
    static void InPlay(HeadlessHost host)
    {
        host.StartAsDeveloper(25);
        // The level is looked up from the progress, so this has to come after the start.
        Scene.ChangeTo(PlaySceneHandler.SceneName, new PlaySceneHandler.Param(LevelTool.GetFirstUnClearedLevel()));
        host.Run(8);
    }

    [Sample("Cheats.Levels")]
    static void Levels(HeadlessHost host) => Page(host, "Levels");

    [Sample("Cheats.Daily")]
    static void Daily(HeadlessHost host) => Page(host, "Daily");

    [Sample("Cheats.Seasons")]
    static void Seasons(HeadlessHost host) => Page(host, "Seasons");

    [Sample("Cheats.Popups")]
    static void Popups(HeadlessHost host) => Page(host, "Popups");

    static void Pad(HeadlessHost host, string tab)
    {
        host.StartAsDeveloper(12);
        host.OpenPad(tab);
        host.Run(0.5);
    }

    static void Page(HeadlessHost host, string tab)
    {
        host.StartAsDeveloper(12);
        host.OpenCheats(tab);
        host.Run(0.5);
    }
}
