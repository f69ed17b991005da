namespace QuibBloom;

/// <summary>The row of boosters along the bottom, and the two offers of more moves beside the moves' disc.</summary>
internal sealed class BoosterBar : SceneObject
{
    const float Row = 0.98f;
    const float WidestGap = 2.4f;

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

    /// <summary>Shows these, in this order, and hides the rest.</summary>
    public void LayOut(IReadOnlyList<Booster> shown)
    {
        var gap = Math.Min(WidestGap, View.Width / (shown.Count + 0.5f));
        foreach (var button in Buttons)
        {
            button.Active = shown.Contains(button.Booster);
        }

        for (var i = 0; i < shown.Count; i++)
        {
            this[shown[i]].X = (i - (shown.Count - 1) / 2f) * gap;
        }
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
