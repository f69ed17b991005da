namespace QuibBloom;

/// <summary>The small red disc with a number on a button's corner.</summary>
public sealed class CountBadge : Sprite
{
    const int MostShown = 99;

    readonly Label number = new("", Lettering.Outlined(0.42f, Palette.Wine)) { Y = 0.02f, MaxWidth = 0.5f };

    public CountBadge() : base("count") => Children.Add(number);

    public int Count
    {
        get;
        set
        {
            field = value;
            number.Text = value > MostShown ? $"{MostShown}+" : $"{value}";
        }
    }
}
