/*
 * Sets the developer level in the preferences before the game starts, and then reaches the
 * developer tools as a player would, by holding the right button and clicking labels. Steps
 * between the clicks give the game frames to react.
 */
namespace Tests;

/// <summary>A device with the developer flag. The picture tool uses this too.</summary>
static class Developer
{
    public const int UserLv = Profile.DEFAULT_USER_LV | Profile.ENABLE_CHEAT;

    public static void StartAsDeveloper(this HeadlessHost host, int nextLevel)
    {
        Preferences.SetInt("Profile.userLv", UserLv);
        host.StartAt(nextLevel);
    }

    public static void HoldRightButton(this HeadlessHost host, double seconds = 0.6)
    {
        host.PressSecondary(default);
        host.Run(seconds);
        host.ReleaseSecondary(default);
    }

    public static void OpenPad(this HeadlessHost host, string tab)
    {
        host.HoldRightButton();
        host.Step(2);
        host.Click(tab);
        host.Step(3);
    }

    public static void OpenCheats(this HeadlessHost host, string tab)
    {
        // Clicked only while a page exists but is not showing, so a second call just changes the
        // tab.
        if (World.Find<CheatPage>() is { IsShowing: false })
        {
            host.Click("Cheats");
        }

        host.Step(2);
        host.Click(tab);
        host.Step(2);
    }
}
