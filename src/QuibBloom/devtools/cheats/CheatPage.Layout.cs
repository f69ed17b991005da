/*
 * Builds the panel's widgets and ties each button to a handler. Build makes four tab pages out of
 * Group, SlotButtons and a PadView row, and puts them on a sheet with the clock on top and the
 * slide and close buttons below. Bind wraps a handler so that the cheat flag is checked at the
 * press and the preferences are saved after it. Each bound button and the level field go into
 * controls with a predicate, which GreyOutOtherScenes evaluates when IsShowing is set.
 */
namespace QuibBloom;

// Every button, with what it passes to its handler.
public sealed partial class CheatPage
{
    const float Width = 10.4f;
    const float SheetHeight = 10;
    const float ButtonZoom = 0.86f;
    const int Columns = 3;

    /// <summary>
    /// Three cells of 3.36 and two gaps of 0.12 come to 10.32, just within Width, so a wider cell
    /// needs fewer columns.
    /// </summary>
    static readonly Vector2 Cell = new(3.36f, 0.78f);

    // Those that open without a parameter.
    static readonly string[] Popups =
    [
        "Store", "Heart", "HeartPost", "Setting", "MetaReward", "FreeBooster", "WeekendBundle", "PiggyBank", "DailySpin",
        "SpinOpened", "HavingFun", "Rate", "FacebookLike",
    ];

    /// <summary>
    /// Filled while the pages are built. A control that is left out of this list is never greyed
    /// out.
    /// </summary>
    readonly List<(TouchArea Control, Func<bool> Applies)> controls = [];

    protected override void Build()
    {
        // Over the popups, which several of its buttons work on.
        Object.Order = Layer.FlyIns + 1;
        showButton.Clicked = ToggleShowingCheatRoot;
        // Stays hidden until Update finds that the panel can be offered.
        showButton.Active = false;
        SceneObject[] pages = [LevelPage(), DailyPage(), SeasonPage(), PopupPage()];
        // The tabs are zoomed, so their width is divided by the zoom first: 10.4 / 0.86 is about
        // 12.1, which shows as 10.4 again.
        var tabs = new Tabs(Width / ButtonZoom, "Levels", "Daily", "Seasons", "Popups") { Zoom = ButtonZoom, Pages = pages };
        var column = new Stack(Axis.Vertical, 0.15f) { Pivot = 0, Y = -0.2f, Children = { new TimeController(), tabs, pages } };
        var sheet = new SceneObject("Sheet") { Children = { Ground(), column } };
        // The sheet comes first because the slider moves it, and the slide button, which calls the
        // slider, is then added to that same sheet.
        var slider = new CheatPadOnOffHandler(sheet, SheetHeight);
        var slide = new TextButton("Slide", ButtonColor.Grey, 2.4f, ButtonSize.Small) { Clicked = slider.OnClickToggleButton };
        var close = new TextButton("Done", ButtonColor.Orange, 2.4f, ButtonSize.Small) { Clicked = Close };
        // Sits 0.55 below the ground's lower edge, which is at -SheetHeight.
        sheet.Add(new Stack(Axis.Horizontal, 0.2f) { Y = -SheetHeight - 0.55f, Children = { slide, close } });
        cheatRoot.Add(new Anchor(0, 1)).Add(sheet);
        cheatRoot.AddComponent(slider);
        cheatRoot.AddComponent(new BackKeyOwner { Escaped = Close });
        Object.Children.Add([new Anchor(1, 0) { Offset = new(-0.8f, -4.2f), Children = { showButton } }, cheatRoot]);
    }

    static TouchArea Ground()
    {
        // The ground is centred at -5, half its height, so its top edge is at 0. The rim is its
        // child and goes down another 5, onto the bottom edge at -10.
        var size = new Vector2(View.Width, SheetHeight);
        var rim = new Box(new(View.Width, 0.1f), Palette.Bark) { Y = -SheetHeight / 2 };
        var paper = new Box(size, Palette.Paper) { BottomColor = Palette.Cream };
        return new(size) { Y = -SheetHeight / 2, Children = { paper, rim } };
    }

    static Stack Page(params SceneObject[] rows) => new(Axis.Vertical, 0.1f) { Children = { rows } };

    /// <summary>
    /// Passed on as a method, not as a value, so the answer is that of the moment when the panel
    /// opens or closes, not of Build.
    /// </summary>
    static bool InPlay() => playScene != null;

    static bool OnMap() => worldSceneHandler != null;

    static bool Anywhere() => true;

    Stack LevelPage()
    {
        var level = PadView.Field("Scroll to level");
        level.Filter = char.IsAsciiDigit;
        level.Ended = text => LevelInput = text;
        // The field does not go through Bind, so it is registered here by hand to be greyed out
        // away from the map.
        controls.Add((level, OnMap));
        return Page(
            Group("This level", InPlay,
                ("Clear, 1 star", () => OnClickClear(1)), ("Clear, 2 stars", () => OnClickClear(2)),
                ("Clear, 3 stars", () => OnClickClear(3)), ("Fail", OnClickFail), ("5 moves more", () => OnAddMove(5)),
                ("5 moves less", () => OnAddMove(-5)), ("First continue", OnClickContinueCheat),
                ("Show boosters", OnClickAllItemActivate)),
            Group("The player", Anywhere,
                ("10 of each booster", () => OnClickAddAllItem(10)), ("Offer free booster", OnClickInitFreeBooster),
                ("Reset videos", OnClickInitMetaReward), ("Reset beginner", OnClickInitBeginner),
                ("Reset review", OnClickInitRate), ("Reset progress", OnClickInitCleared)),
            PadView.Row(level.Name, level));
    }

    Stack DailyPage() => Page(
        Group("Wheel", Anywhere,
            ("Video fails", OnClickInitDailySpin), ("Fail, unlock wheel", OnClickActivateDailySpin),
            ("Usual odds", OnClickResetSpin), ("Log the slots", OnClickPrintItemList),
            ("Log 10000 spins", () => OnClickSimulateSpin(10_000))),
        SlotButtons(),
        Group("Calendar, quest and piggy bank", Anywhere,
            ("Restart calendar", OnClickDailyPopup), ("Reset quest", OnClickInitDailyQuest),
            ("Quest + a third", OnClickAddDailyQuestCount), ("Quest flies in", OnClickDailyQuestAnimation),
            ("Reset pig", OnClickInitPiggyBank), ("Pig + 100", () => OnClickAddPiggyCoin(100))));

    Stack SeasonPage() => Page(
        Group("Season pass", Anywhere,
            ("Open pass", OnClickOpenSeasonPassPopup), ("Reset pass", OnClickInitSeasonPass),
            ("Step + a third", OnClickAddSeasonPassMission), ("Fill step", OnClickAchieveCurrentStep),
            ("Pass + 50", () => OnClickAchieveSeasonPassMission(50)), ("Level up", OnClickShowSPAnimation),
            ("Unlock", OnClickSeasonPassUnlockPopup), ("Unlock premium", OnClickSeasonPassPremiumUnlockPopup)),
        Group("Christmas", Anywhere,
            ("Begin season", OnClickSetChristmasPassSeason), ("End season", OnClickSetNonPassSeason),
            ("Reset challenge", OnClickInitChristmasChallenge)));

    /// <summary>
    /// A name serves as the caption and as the stem of the popup's name: "Store" opens
    /// "StorePopup".
    /// </summary>
    Stack PopupPage() => Page(Group("Open over the map", OnMap,
    [
        .. Popups.Select(name => (name, (Action)(() => OnClickOpenPopup(name)))),
        ("Special bundle", OnClickSpecialBundlePopup), ("Limited bundle", OnClickLimitedBundlePopup),
    ]));

    /// <summary>
    /// Eight buttons of 1.22 with gaps of 0.08 take 10.32 of the 10.4 available, so a MAX_COUNT
    /// above eight calls for narrower ones.
    /// </summary>
    Stack SlotButtons() => new(Axis.Horizontal, 0.08f)
    {
        Children =
        {
            Enumerable.Range(0, SpinOdds.MAX_COUNT)
                .Select(slot => Bind($"Win {slot}", 1.22f, () => OnClickSelectSpinItem(slot), Anywhere)),
        },
    };

    Stack Group(string title, Func<bool> applies, params (string Caption, Action Handler)[] buttons) => Page(
        new CheatPadLabel(title).Object,
        new Grid(Columns, Cell, 0.12f)
        {
            ShortRowPivot = 0,
            Children = { buttons.Select(button => Bind(button.Caption, Cell.X, button.Handler, applies)) },
        });

    SceneObject Bind(string caption, float width, Action handler, Func<bool> applies)
    {
        var button = new TextButton(caption, ButtonColor.Blue, width / ButtonZoom, ButtonSize.Small) { Zoom = ButtonZoom };
        button.Clicked = () =>
        {
            if (Profile.IsEnableCheat)
            {
                // The save comes after the handler because some handlers, such as OnClickInitRate,
                // change preferences without saving them. If the handler throws, the save is
                // skipped.
                handler();
                Preferences.Save();
            }
        };
        controls.Add((button, applies));
        return button;
    }

    void GreyOutOtherScenes() => controls.ForEach(entry => PadView.SetInteractable(entry.Control, entry.Applies()));
}
