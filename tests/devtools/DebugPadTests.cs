/*
 * Checks who can open the debug pad and the cheat page, how they close, and how the pad's tabs,
 * buttons and stored fields behave. Access hangs on the developer's user level: StartAsDeveloper
 * or an allowed link grants it, and setting the level back takes it away during the same run. The
 * pad opens by a held secondary button, three resting fingers or a direct call, and the tests go
 * through these ways as well as the tabs.
 */
namespace Tests;

public class DebugPadTests
{
    static CheatPadManager Pad => CheatPadManager.Instance;

    [Fact]
    public void APlayerReachesNothingByGestureLinkOrArgument() => Fresh.Run(host =>
    {
        // With the terms agreed the start reaches a real scene, so the gestures are tried in a
        // running game and not behind the consent screen.
        Platform.IsTOSAgreed = true;
        // The link names the developer's level but the setting that allows links is not turned on,
        // so it must have no effect; the arguments mix malformed pairs with a cheat flag.
        host.Start(new QuibBloomGame(), $"quibbloom-znedu://open?UserLv={Developer.UserLv}", "a=b", "Levels=1=2", "Cheat=1");
        host.Until(() => Scene.currentScene != null && !LoadingScene.IsShown);
        host.HoldRightButton(2);
        host.RestFingers(3);
        host.Run(2);
        Pad.OpenCheatPad();

        Assert.Null(Pad.CheatPadObject);
        // Inactive objects are searched too: a hidden page would also count as built.
        Assert.Null(World.Root.GetInChildren<CheatPage>(includeInactive: true));
        Assert.Null(Application.WantedWindowSize);
        Assert.False(Profile.IsEnableCheat || SolverManager.Instance.IsActive);
    });

    [Fact]
    public void AHoldOfMoreThanHalfASecondOpensItOnceAndOnlyWhileTheFlagLasts() => Fresh.Run(host =>
    {
        host.StartAsDeveloper(12);
        Profile.SetUserLv(Developer.UserLv);
        Assert.Single(World.Root.GetAll<CheatPadObject>());

        host.PressSecondary(default);
        // After 29 steps of holding the pad is still shut, and the next step opens it.
        host.Step(29);
        Assert.False(Pad.IsActive());
        host.Step();
        Assert.True(Pad.IsActive());
        // The button is still held here. The pad must stay closed for the second that follows, as
        // one hold opens it once.
        host.Click("Close");
        host.Run(1);
        Assert.False(Pad.IsActive());
        host.ReleaseSecondary(default);

        foreach (var fingers in (int[])[2, 3])
        {
            host.RestFingers(fingers);
            host.Run(1);
            Assert.Equal(fingers == 3, Pad.IsActive());
        }

        // Three fingers left the pad open, so losing the level must close it as well as stop the
        // gesture. Setting IsShowing by force must not bring the page up either.
        Profile.SetUserLv(Profile.DEFAULT_USER_LV);
        host.HoldRightButton();
        World.Find<CheatPage>()!.IsShowing = true;
        host.Step();
        Assert.False(Pad.IsActive() || Screen.Shows("Cheats") || Screen.Shows("Reset progress") || Screen.Shows("Data :"));
    });

    [Fact]
    public void TheBackKeyClosesThePadAndTheCheatPageAndNothingBeneath() => Fresh.Run(host =>
    {
        host.StartAsDeveloper(12);
        host.Click("Cheats");
        Pad.OpenCheatPad();
        // The pad lies over the page, so the first press of the back key must close the pad alone.
        // The second round begins by checking that the page is still open.
        foreach (var open in (Func<bool>[])[() => Pad.IsActive(), () => World.Find<CheatPage>()!.IsShowing])
        {
            Assert.True(open());
            host.Escape();
            host.Run(1.1);
            // A popup here would mean that the key also reached the game underneath.
            Assert.Equal((false, null), (open(), Scene.currentPopup));
        }
    });

    [Fact]
    public void RegisteredActionsGetOneButtonEachAtEveryShowing() => Fresh.Run(host =>
    {
        var first = new Counter();
        var second = new Counter();
        host.StartAsDeveloper(12);
        CheatManager.Instance.AddCheatButtons(first);
        // Registering the same object twice must still give one button.
        CheatManager.Instance.AddCheatButtons(first);
        host.OpenPad("Cheat");
        Assert.Single(Screen.Texts, text => text == "Count");
        host.Click("Count");

        CheatManager.Instance.RemoveCheatButtons(first);
        CheatManager.Instance.AddCheatButtons(second);
        // Leaving the tab and coming back shows it again, which must drop the button of the
        // removed object and add the new one's.
        host.Click("Solver");
        host.Step(3);
        host.Click("Cheat");
        Assert.Single(Screen.Texts, text => text == "Count");
        host.Click("Count");

        // Had the old button survived, the second click could have raised the first counter to 2.
        Assert.Equal((1, 1), (first.Count, second.Count));
    });

    [Fact]
    public void ASliderSettlesOnTenthsAndStoredValuesComeBack() => Fresh.Run(_ =>
    {
        var slider = new CheatPadSliderField("Moves", 1, 5, isInteger: false, "moves");
        World.Add(slider.Object);
        // Halves go to the even tenth: 2.25 is 22.5 tenths and shows as 2.2, while 2.75 is 27.5
        // tenths and shows as 2.8. Both are exact as floats, so no representation error decides
        // the result.
        foreach (var (moved, text) in (ReadOnlySpan<(float, string)>)[(2.31f, "x2.3"), (2.25f, "x2.2"), (2.75f, "x2.8")])
        {
            slider.OnChangeSlider(moved);
            Assert.Contains(text, Screen.Texts);
        }

        slider.Save();
        // A stored 0 must win over the IsOn = true set below, while a key with nothing stored
        // leaves that value alone.
        Preferences.SetInt("off", 0);
        var again = new CheatPadSliderField("Moves", 1, 5, isInteger: false, "moves");
        CheatPadToggle[] toggles = [new("Stored", "off") { IsOn = true }, new("New", "missing") { IsOn = true }];
        World.Root.Children.Add([again.Object, toggles[0].Object, toggles[1].Object]);
        Assert.Equal((2.8f, false, true), (again.Value, toggles[0].IsOn, toggles[1].IsOn));
    });

    [Fact]
    public void TheTermsAndTheDeletionDialogsBringTabsOfTheirOwn() => Fresh.Run(host =>
    {
        Configuration.Set(ControlCenter.AllowLinkSetting, true);
        host.Start(new QuibBloomGame(), $"quibbloom-znedu://open?UserLv={Developer.UserLv}");
        // Indexed by the numeric value of WindowType, so the order must follow the enum; two of
        // the windows share one screen type.
        Type[] screens =
            [typeof(ConsentKR), typeof(ConsentWorld), typeof(ConsentWorld), typeof(ConsentTargetingAds), typeof(ATTHelper)];
        foreach (var window in Enum.GetValues<ZNConsentBehaviour.WindowType>().Reverse())
        {
            Choose("ZNConsent", "Window", $"{window}");
            Assert.Contains(ZNConsentBehaviour.Instance.Object.GetAll<Component>(), screens[(int)window].IsInstanceOfType);
        }

        // The loop ends on another window, so a known one is chosen before its language is
        // changed.
        Choose("ZNConsent", "Window", "ConsentWorld");
        Translate("ZNConsent", "German");
        // The tab lasts only as long as its dialog, which is checked once both are gone.
        ZNConsentBehaviour.Instance.Object.Destroy();

        var deletion = AccountDeletionRootPopup.Instantiate();
        deletion.Show(_ => { });
        Translate("AccountDeletion", "Korean");
        deletion.Object.Destroy();
        host.HoldRightButton();
        Assert.False(Screen.Shows("AccountDeletion") || Screen.Shows("ZNConsent"));
        // The pad did open, so the missing tabs are not just the result of a closed pad.
        Assert.NotNull(World.Find<CheatView>());

        void Translate(string tab, string language)
        {
            host.Run(0.5);
            // The texts are copied before the switch; at least one that was not there before must
            // appear after it.
            var english = Screen.Texts.ToList();
            Choose(tab, "Language", language);
            Assert.NotEmpty(Screen.Texts.Except(english));
        }

        void Choose(string tab, string list, string option)
        {
            host.OpenPad(tab);
            host.Click(list);
            host.Click(option);
            // Choosing an option closes the pad, which is why each choice opens it again.
            Assert.False(Pad.IsActive());
        }
    });

    /// <summary>
    /// The text in the attribute is the label the tests look for and click.
    /// </summary>
    sealed class Counter
    {
        public int Count { get; private set; }

        [Cheat("Count")]
        public void Add() => Count++;
    }
}
