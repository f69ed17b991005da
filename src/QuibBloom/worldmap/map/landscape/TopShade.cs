namespace QuibBloom;

/// <summary>Lets the land sink into dusk behind the counters.</summary>
sealed class TopShade : SceneObject
{
    const float Height = 2.6f;

    static readonly Color Dusk = Color.Hex(0x0a3a66, 0.52f);

    protected override void Draw(Painter painter) =>
        painter.Fill(View.Window with { Bottom = View.Window.Top - Height }, Dusk, Dusk.WithAlpha(0));
}
