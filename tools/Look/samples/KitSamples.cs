/*
 * Shows drawing parts by themselves, with no game started at a level. The two widget samples only
 * create a widget and fill it, and leave the host untouched. Kit instead sets many parts in one
 * panel over scenery and a backdrop, then advances the host by one step.
 */
namespace Look;

static class KitSamples
{
    /// <summary>
    /// The exclamation mark checks nothing, so a null from Create would go straight on to SetData.
    /// The bubble takes its type as a number, hence the cast.
    /// </summary>
    [Sample("widgets/Bubble")]
    static void Bubble(HeadlessHost host) =>
        Widget.Create<BubbleHandler>()!.SetData(new Bubble(0, 0, 0, (int)BubbleType.Baby), BubbleState.Stay);

    [Sample("widgets/LineNumberShower")]
    static void LineNumber(HeadlessHost host) => Widget.Create<LineNumberShower>()!.SetText(42);

    [Sample("Kit")]
    static void Kit(HeadlessHost host)
    {
        World.Add(new Scenery("forest"));
        World.Add(new Backdrop());
        // One label mixes Korean, Japanese, Chinese, Thai, Russian and German, and wraps at a
        // width of 7, so it depends on glyphs and line breaks for all of them at once. Its u tags
        // are part of the text.
        World.Add(new Panel("Level 12", 14, () => { })
        {
            Children =
            {
                new Sprite("quib-happy") { Y = 8.3f, Order = -1 },
                new Stack(Axis.Vertical, 0.26f)
                {
                    Y = -0.2f,
                    Children =
                    {
                        new Label("Best score 12,345", Lettering.Body),
                        new Sprite("window")
                        {
                            Size = new(7.3f, 2.4f),
                            Children = { new Label($"Save all the\n{Lettering.Stress}baby quibs!", Lettering.OnPicture) },
                        },
                        new Label("레벨 완료! レベルクリア！关卡完成！ ผ่านด่านแล้ว น้ำ ปั้น Уровень пройден <u>Größe</u>", Lettering.Note)
                        {
                            MaxWidth = 7,
                            Wraps = true,
                        },
                        new Stack(Axis.Horizontal, 0.3f)
                        {
                            Children =
                            {
                                new IconButton("icon-gear") { Children = { new CountBadge { Count = 3, Position = new(0.5f) } } },
                                new IconButton("icon-team", ButtonColor.Blue),
                                new Sprite("star") { Sweep = 0.7f },
                                new Sprite("coin") { Grey = true },
                                new Mask(new(1.2f)) { Shape = Art.Get("img_heart"), Children = { new Sprite("bubble-rainbow") } },
                            },
                        },
                        new TextButton("1,250", ButtonColor.Pink, 3, ButtonSize.Small) { Icon = "coin" },
                        new TextButton("Watch a video", ButtonColor.Blue, 5) { Icon = "icon-video" },
                        new TextButton("OK", ButtonColor.Green, 3.4f),
                        new TextButton("Play", ButtonColor.Orange, 5.8f, ButtonSize.Large),
                    },
                },
            },
        });
        // A single step rather than a run, so anything that moves with time is still near its
        // beginning.
        host.Step();
    }
}
