/*
 * Checks form controls as a player meets them: panels and grids that lay out their rows, toggles,
 * tabs, a slider, a dropdown and buttons. Each test builds its controls in a fresh world, drives
 * them through the host's pointer and keys, and compares positions, colours or a list of what the
 * callbacks reported. Order matters in those lists, since they show both what was reported and
 * what stayed silent. Layout is read after a host step, which lets changed sizes take effect.
 */
namespace Tests;

public class FormTests
{
    [Fact]
    public void APanelFollowsItsRowsAndNeverOutgrowsTheScreen() => Fresh.Run(host =>
    {
        var grid = new Grid(3, new(1), 0.5f) { Children = { Enumerable.Range(0, 4).Select(_ => new Space(1, 1)) } };
        var last = new Space(5, 2);
        var panel = World.Add(new Panel("Title") { Rows = { grid, last } });
        // Cells of 1 with gaps of 0.5 lie 1.5 apart. The fourth starts a second row and is centred
        // in it, at X 0 and not under the first column.
        Assert.Equal([new(-1.5f, 0.75f), new(0, 0.75f), new(1.5f, 0.75f), new(0, -0.75f)], grid.Children.Select(c => c.Position));

        var height = panel.Size.Y;
        grid.Children[0].Active = false;
        host.Step();
        // With three cells left the second row goes, and with it one cell and one gap: 1 + 0.5.
        Assert.Equal(height - 1.5f, panel.Size.Y, 0.001);

        last.Size = new(5, 40);
        host.Step();
        Assert.InRange(panel.Size.Y, height, View.Height);
        // The rows must still reach from the panel's top to its bottom, so a row 40 high has to be
        // fitted in and may not stick out.
        Assert.Equal(panel.Top, grid.WorldBounds.Top, 0.001);
        Assert.Equal(panel.Bottom, last.WorldBounds.Bottom, 0.001);
    });

    [Fact]
    public void ControlsReportWhatThePlayerChangesAndNothingElse() => Fresh.Run(host =>
    {
        List<string> heard = [];
        var group = new ToggleGroup { Changed = index => heard.Add($"group {index}") };
        var tabs = new Tabs(6, "One", "Two") { Changed = index => heard.Add($"tab {index}"), Pages = [new(), new()] };
        // Value is set after Changed, to show that a value set by code is not reported. 99 lies
        // above the range, which ends at 50.
        var slider = new Slider(6, 10, 50, step: 10) { Changed = value => heard.Add($"{value}"), Value = 99 };
        World.Add(new Panel("Form")
        {
            Rows =
            {
                tabs,
                slider,
                new Toggle("Open") { Group = group, Changed = isOn => heard.Add($"open {isOn}") },
                new Toggle("Private") { Group = group },
                new Toggle("Alone") { Changed = isOn => heard.Add($"alone {isOn}") },
            },
        });
        group.Selected = 0;

        // "One" and "Open" are already chosen and so stay silent, as does the second click on
        // "Private". "Alone" has no group and can be switched off again.
        Array.ForEach(["One", "Two", "Open", "Private", "Private", "Alone", "Alone"], name => host.Click(name));
        // The press near the middle of 10 to 50 gives 30, and the pull past the left end gives 20
        // and 10. Twenty moves make only three reports, one for each new value.
        host.Drag(slider.WorldPosition + new Vector2(0.2f, 0), new(-5, 0), steps: 20);

        Assert.Equal(["tab 1", "open False", "group 1", "alone True", "alone False", "30", "20", "10"], heard);
        Assert.Equal([false, true], tabs.Pages.Select(page => page.Active));
    });

    [Fact]
    public void ADropdownsListEscapesItsMaskAndAlwaysCloses() => Fresh.Run(host =>
    {
        List<int> chosen = [];
        var backs = 0;
        // Counts the Escapes that get past the dropdown. It must stay 0, because an open list uses
        // up the key itself.
        Input.BackPressed += () => backs++;
        var dropdown = new Dropdown(5, Enumerable.Range(0, 30).Select(index => $"No. {index}")) { Changed = chosen.Add };
        World.Add(new Mask(new(6, 1.2f)) { Y = View.Bottom + 1, Children = { dropdown } });
        // Only the first two ways choose something: a click on 3, then two steps down from there
        // to 5. Switching the dropdown off has to come last, as it can't be clicked open
        // afterwards.
        Action[] ways =
        [
            () => host.Click("No. 3"),
            () => Array.ForEach([Key.Down, Key.Down, Key.Enter], key => host.Type(key)),
            host.Escape,
            () => host.Click(new Vector2(0, 8)),
            () => dropdown.Active = false,
        ];
        foreach (var close in ways)
        {
            host.Click(dropdown);
            Assert.NotNull(Screen.Tappable("No. 4"));
            close();
            host.Step(2);
            Assert.False(Screen.Shows("No. 4"));
        }

        Assert.Equal([3, 5], chosen);
        Assert.Equal(("No. 5", 0), (dropdown.Text, backs));
    });

    [Fact]
    public void TheRightButtonClicksNothingAndALostWindowLetsGoOfAll() => Fresh.Run(host =>
    {
        List<string> heard = [];
        World.Add(new Button(new(2)) { Clicked = () => heard.Add("left"), SecondaryPressed = _ => heard.Add("right") });
        host.PressSecondary(Vector2.Zero);
        host.ReleaseSecondary(Vector2.Zero);
        Assert.Equal(["right"], heard);

        host.PressSecondary(Vector2.Zero);
        host.Hold(Key.S);
        Assert.True(Input.IsSecondaryDown && Keyboard.IsHeld(Key.S));
        // Cancel stands in for both releases, which never come: the button and the key must be up
        // after the next step.
        Input.Report(Input.Happening.Cancel);
        host.Step();
        Assert.False(Input.IsSecondaryDown || Keyboard.IsHeld(Key.S));
    });

    [Fact]
    public void AHeldButtonDarkensAndItsShadowFlattens() => Fresh.Run(host =>
    {
        var shadow = new SceneObject { Position = new(0.2f, -0.2f), Components = { new DropShadow() } };
        var face = new SceneObject { Children = { shadow } };
        var button = World.Add(new ButtonGraphics(new(2), face)
        {
            Colors = new() { Pressed = Color.Black, Selected = Palette.Red },
            Components = { new SelectableEffectShadow() },
        });
        (Action Do, Color Tint, float Fall)[] steps =
        [
            (() => host.Press(Vector2.Zero), Color.Black, 0),
            (() => host.Move(new(4, 0)), Color.Black, 0.2f),
            (() => host.Release(new(4, 0)), Palette.Red, 0.2f),
            (() => host.Click(new Vector2(4, 0)), Color.White, 0.2f),
            (() => button.Interactable = false, button.Colors.Disabled, 0.2f),
        ];
        // The steps build on one another. Sliding off lifts the shadow but keeps the pressed
        // colour until release; the button then stays selected until a click elsewhere. The 0.3
        // seconds let colour and shadow settle.
        foreach (var (step, tint, fall) in steps)
        {
            step();
            host.Run(0.3);
            Assert.Equal((tint, fall), (face.Tint, shadow.X));
        }
    });
}
