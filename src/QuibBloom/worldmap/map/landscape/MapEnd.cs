namespace QuibBloom;

/// <summary>The sign after the last level, before the wall of cloud, foam or mist that closes the map.</summary>
sealed class MapEnd : SceneObject
{
    const float BankY = 2.9f;
    const float Bleed = 1.002f;

    public MapEnd() => Add(new Sprite("map-sign")
    {
        Children =
        {
            new Label("More levels\ncoming soon!", Lettering.Outlined(0.68f, Palette.Bark)) { Y = 0.45f, MaxWidth = 4.2f },
        },
    });

    public Art Bank { get; set; } = ThemeKit.Forest.End;

    // Mirrored in turns, so that its edges meet.
    protected override void Draw(Painter painter)
    {
        var window = Landscape.WindowFrom(this);
        var beside = (int)MathF.Ceiling(window.Right / View.Width - 0.501f);
        for (var column = -beside; column <= beside && window.Top > BankY - Bank.Size.Y; column++)
        {
            painter.Picture(Bank, new(column * View.Width, BankY), new(column % 2 == 0 ? Bleed : -Bleed, 1), 0, Color.White);
        }
    }
}
