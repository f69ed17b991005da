namespace QuibBloom;

/// <summary>The numbers by which a player knows a save: its stars and its coins, and beneath them its boosters.</summary>
sealed class ProgressCounts : Stack
{
    const float Width = 3;

    public ProgressCounts(Axis axis) : base(axis, axis == Axis.Vertical ? 0.16f : 0.6f)
    {
        Stars = AddPill("star");
        Coins = AddPill("coin");
        Boosters = axis == Axis.Vertical ? AddPill("booster_rainbow") : null;
    }

    public Label Stars { get; }

    public Label Coins { get; }

    /// <summary>Null in a row, which has no room for them.</summary>
    public Label? Boosters { get; }

    public static string Format(int count) => count.Grouped();

    Label AddPill(string icon)
    {
        var count = new Label("0", Lettering.Counter) { X = 0.35f, MaxWidth = Width - 1.2f, Rich = false };
        Add(new Space(Width, 0.95f)
        {
            Children =
            {
                new Sprite("pill") { X = 0.1f, Size = new(Width - 0.2f, 0.8f) },
                new Sprite(icon) { X = 0.42f - Width / 2, Width = 0.95f },
                count,
            },
        });
        return count;
    }
}
