namespace QuibBloom;

/// <summary>The row of boosters along the bottom, and the two offers of more moves beside the moves' disc.</summary>
internal sealed class BoosterBar : SceneObject
{
    const float Row = 0.98f;
    const float Gap = 2.4f;

    /// <summary>When two boosters share a place, because one of them is a present.</summary>
    const float NarrowGap = 1.95f;

    const float FlightSeconds = 0.55f;
    const float FlyerWidth = 1.15f;

    public BoosterBar()
    {
        Buttons = [.. Booster.All.Select(booster => Add(new BoosterButton(booster) { Y = Row }))];
        MoreFive = Add(Offer("more5Bubbles", "+5 moves", "bubble-blue", ButtonColor.Green, -1));
        MoreThree = Add(Offer("more3Bubbles", "+3 moves", "icon-video", ButtonColor.Blue, 1));
    }

    public BoosterButton[] Buttons { get; }

    public TextButton MoreFive { get; }

    public TextButton MoreThree { get; }

    public BoosterButton this[Booster booster] => Buttons.First(button => button.Booster == booster);

    /// <summary>
    /// Shows these and hides the rest. Each keeps its place, so that the hand learns where it is, unless two share one: then all stand
    /// closer, in an even row.
    /// </summary>
    public void LayOut(IReadOnlyCollection<Booster> shown)
    {
        foreach (var button in Buttons)
        {
            button.Active = shown.Contains(button.Booster);
        }

        var row = Array.FindAll(Buttons, button => button.Active);
        var isCrowded = row.DistinctBy(button => button.Booster.Place).Count() < row.Length;
        for (var i = 0; i < row.Length; i++)
        {
            row[i].X = isCrowded ? (i - (row.Length - 1) / 2f) * NarrowGap : row[i].Booster.Place * Gap;
        }
    }

    /// <summary>A booster that has just been bought flies into its pod.</summary>
    public void Receive(string itemId, SceneObject from)
    {
        var button = this[Booster.WithId(itemId)!];
        var flyer = itemWidget.Take(itemWidget.Item, from, scale: 1);
        flyer.sprite.Image = button.Booster.Icon;
        flyer.sprite.Width = FlyerWidth;
        flyer.FlyTo(button, FlightSeconds)
            .Ease(Ease.InCubic)
            .Target(this)
            .Then(() => button.PunchScale(0.25f, 0.4f))
            .OnKill(flyer.PutAway);
    }

    public static void Reveal(SceneObject offer, bool isShown)
    {
        if (isShown && !offer.Active)
        {
            offer.ScaleTo(0.85f, 0.3f).From(Vector2.Zero).Ease(Ease.OutBack);
        }

        offer.Active = isShown;
    }

    static TextButton Offer(string name, string caption, string icon, ButtonColor color, int side) =>
        new(caption, color, 3.2f, ButtonSize.Small)
        {
            Name = name,
            Icon = icon,
            Position = new(side * 2.35f, 2.25f),
            Active = false,
        };
}
