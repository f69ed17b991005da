namespace QuibBloom;

/// <summary>The pin at the top or the bottom of the view that points to the marker while that is out of sight.</summary>
sealed class MapNavigator : Anchor
{
    const float Margin = 3.1f;
    const float Bob = 0.14f;

    /// <param name="edge">1 for the top, -1 for the bottom.</param>
    /// <param name="clicked">What a tap does.</param>
    public MapNavigator(int edge, Action clicked) : base(0, edge)
    {
        var pin = Add(new GameButton(new(1.6f, 1.9f))
        {
            Name = edge > 0 ? "TopNavigator" : "BottomNavigator",
            Clicked = clicked,
            Zoom = 1.25f,
            Children =
            {
                new Sprite("glow") { Width = 2.7f },
                new Sprite("map-arrow") { Scale = new(1, -edge) },
                new Sprite("map-arrow-face") { Y = -0.16f * edge },
            },
        });
        (Offset, Active) = (new(0, -edge * Margin), false);
        Components.Add(new Ticker(() => pin.Y = Bob * (float)Math.Sin(Time.Now * 5)));
    }
}
