/*
 * Puts controls on show without starting the game at a level. Each sample builds a panel and hands
 * it to Show, which adds it to the world after a sky and a backdrop. Input such as focus, keys and
 * clicks is sent after Show, when the controls are in the world.
 */
namespace Look;

static class FormSamples
{
    [Sample("Kit.Rows")]
    static void Rows(HeadlessHost host)
    {
        // The tiles below read their size from Cell, so the grid is the one place to change it.
        var days = new Grid(4, new(1.7f), 0.15f);
        days.Children.Add(Enumerable.Range(1, 7).Select(day => new Sprite("well")
        {
            Size = days.Cell,
            Children = { new Label($"Day {day}", Lettering.Note) },
        }));
        Show(host, new Panel("Gifts", () => { })
        {
            Crest = { Children = { new Sprite("quib-happy") { Y = 1.3f } } },
            Rows =
            {
                new Label("Come back every day!", Lettering.Heading),
                days,
                new PriceButton("", ButtonColor.Green, 3, ButtonSize.Small) { Coins = 1250 },
                new PriceButton("", ButtonColor.Pink, 3.4f) { Money = "$ 1.99" },
                new PriceButton("Play on and on", ButtonColor.Blue, 4) { Coins = 90 },
                new PriceButton("Refill", ButtonColor.Orange, 5.8f, ButtonSize.Large) { Coins = 120 },
            },
        });
    }

    [Sample("Kit.Form")]
    static void Form(HeadlessHost host)
    {
        // Two groups keep the choices apart: picking a colour tile leaves the Open and Private
        // pair alone.
        var group = new ToggleGroup();
        var tiles = new ToggleGroup();
        // One text brings together accents, Hangul, emoji joined from several code points, a flag
        // and tags that are meant as plain characters.
        var about = new TextField(7.4f, "About", lines: 3)
        {
            Text = "Crème brûlée 한글 팀 👩‍👩‍👧 ❤️ 1️⃣ 🇰🇷 <u>no tags</u> and then some more",
        };
        var row = new Stack(Axis.Horizontal, 0.1f);
        row.Children.Add(new[] { "red", "green", "blue" }.Select(color => new Toggle(new Vector2(1.3f))
        {
            Group = tiles,
            IsOn = color == "green",
            Children = { new Sprite($"bubble-{color}") { Width = 0.9f } },
        }));
        Show(host, new Panel("Form", () => { })
        {
            Rows =
            {
                new Tabs(7.4f, "Join", "Search", "Create") { Selected = 1 },
                new TextField(7.4f, "Team name"),
                about,
                new Dropdown(7.4f, Enumerable.Range(1, 12).Select(level => $"Level {level * 10} and up")) { Selected = 2 },
                new Toggle("Tell me about gifts", 7.4f) { IsOn = true },
                new Stack(Axis.Horizontal, 0.6f)
                {
                    Children = { new Toggle("Open") { Group = group, IsOn = true }, new Toggle("Private") { Group = group } },
                },
                row,
                new Slider(7.4f) { Value = 0.4f },
                new Space(7.4f, 0.6f) { Children = { Foreign("A name that is much too long for its row 😀", lines: 1) } },
                new Space(7.4f, 1.2f) { Children = { Foreign(new string('w', 90), lines: 2) } },
            },
        });
        // Keys are typed only after the field has been shown and focused, so that they reach it:
        // Home first, then Shift together with Up.
        about.Focus();
        host.Type(Key.Home);
        host.Type(Key.Shift, Key.Up);
    }

    [Sample("Kit.Dropdown")]
    static void OpenDropdown(HeadlessHost host)
    {
        Form(host);
        // The form holds a single dropdown, so its class name is enough to find it.
        host.Click(nameof(Dropdown));
        host.Run(0.3);
    }

    [Sample("Kit.Table")]
    static void Table(HeadlessHost host)
    {
        // Indexes divisible by five, 0 included, get a wide cell. Two of the narrow ones with the
        // 0.2 spacing fill the same width: 3.6 + 0.2 + 3.6 = 7.4.
        static Vector2 SizeOf(int index) => index % 5 == 0 ? new(7.4f, 2) : new(3.6f, 1.3f);
        var table = new TableView(new(7.4f, 10)) { Spacing = new(0.2f, 0.1f) };
        // The table learns its count, sizes and cells through these events, so they have to be
        // attached before RefreshAll.
        table.OnGetTotalCellItemCount += () => 10_000;
        table.OnGetCellItemSize += SizeOf;
        // Uses the same SizeOf as the size event, so a cell fits the room reserved for it.
        table.OnGetCellItem += index =>
            new Sprite("list-row") { Size = SizeOf(index), Children = { new Label($"{index}", Lettering.Heading) } };
        table.OnReleaseCellItem += cell => cell.Destroy();
        table.RefreshAll(resetPos: true, focusIdx: 5000, focusPosRate: 0.5f);
        Show(host, new Panel("Table", () => { }) { Rows = { table } });
    }

    static Label Foreign(string text, int lines)
    {
        var label = Label.Plain(text, Lettering.Body, 7.4f, lines);
        // Minus half of the label's 7.4 width, which is also the width of the Space it is put in.
        label.X = -3.7f;
        return label;
    }

    static void Show(HeadlessHost host, Panel panel)
    {
        World.Add(new Sprite("bg-forest-0-sky"));
        World.Add(new Backdrop());
        World.Add(panel);
        host.Run(0.5);
    }
}
