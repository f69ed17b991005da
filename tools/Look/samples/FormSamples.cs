namespace Look;

static class FormSamples
{
    [Sample("Kit/rows")]
    static void Rows(HeadlessHost host)
    {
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

    static void Show(HeadlessHost host, Panel panel)
    {
        World.Add(new Sprite("bg-forest-0-sky"));
        World.Add(new Backdrop());
        World.Add(panel);
        host.Run(0.5);
    }
}
