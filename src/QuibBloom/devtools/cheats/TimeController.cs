/*
 * Displays the game's clock and offers buttons that shift it. The label is refreshed once a second
 * by Tick, and at once when the clock raises OnChangeTime. SetHidden swaps the full view for a
 * small button and stores the choice, which Awake restores.
 */
namespace QuibBloom;

/// <summary>Shows the game's clock, and moves it by days or minutes.</summary>
public sealed class TimeController : Component
{
    const string HideKey = "TimeControllerHide";

    readonly Label text = new("", Lettering.Heading with { Size = 0.46f });
    readonly Stack hideRoot = new(Axis.Horizontal, 0.2f);
    readonly TextButton showButton = Small("Clock", color: ButtonColor.Grey);

    static DeviceTimeController Clock => DeviceTimeController.Instance;

    public static void OnClickAddDay(int days) => Clock.AddDays(days);

    public static void OnClickAddMinutes(int minutes) => Clock.AddMinutes(minutes);

    public static void OnClickReset() => Clock.Reset();

    public void Show() => SetHidden(false);

    public void Hide() => SetHidden(true);

    /// <summary>
    /// The one time value is formatted three times: date and weekday on the first line, the 24-hour
    /// time on the second.
    /// </summary>
    public void Refresh() => text.Text = string.Format("{0:yyyy-MM-dd} {0:ddd}\n{0:HH:mm}", Clock.Now);

    protected override void Build()
    {
        var buttons = new Grid(4, new(1.6f, 0.7f), 0.08f)
        {
            Children =
            {
                Small("-1 day", () => OnClickAddDay(-1)),
                Small("+1 day", () => OnClickAddDay(1)),
                Small("+7 days", () => OnClickAddDay(7)),
                Small("Now", OnClickReset, ButtonColor.Pink),
                Small("-10 min", () => OnClickAddMinutes(-10)),
                Small("+10 min", () => OnClickAddMinutes(10)),
                Small("+1 hour", () => OnClickAddMinutes(60)),
                Small("Hide", Hide, ButtonColor.Grey),
            },
        };
        showButton.Clicked = Show;
        hideRoot.Children.Add([new Space(3.5f, 1) { Children = { text } }, buttons]);
        Object.Children.Add([hideRoot, showButton]);
    }

    protected override void Awake() => SetHidden(Preferences.GetInt(HideKey) != 0);

    protected override void OnEnable()
    {
        // Paired with OnDisable, or the clock would go on calling a disabled controller and call
        // it twice after it is enabled again.
        Clock.OnChangeTime += Refresh;
        StartRoutine(Tick());
    }

    protected override void OnDisable() => Clock.OnChangeTime -= Refresh;

    /// <summary>
    /// A width of 2.05 at zoom 0.78 shows as about 1.6, the cell width of the grid above.
    /// </summary>
    static TextButton Small(string caption, Action? clicked = null, ButtonColor color = ButtonColor.Green) =>
        new(caption, color, 2.05f, ButtonSize.Small) { Zoom = 0.78f, Clicked = clicked };

    IEnumerator Tick()
    {
        while (true)
        {
            Refresh();
            yield return Wait.RealSeconds(1);
        }
    }

    void SetHidden(bool isHidden)
    {
        hideRoot.Active = !isHidden;
        showButton.Active = isHidden;
        Preferences.SetInt(HideKey, isHidden ? 1 : 0);
        // Saved here because these buttons are not made by CheatPage.Bind, which would save for
        // them.
        Preferences.Save();
    }
}
