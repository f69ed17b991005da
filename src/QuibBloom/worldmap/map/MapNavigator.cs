namespace QuibBloom;

/// <summary>The pin that points up or down to the marker while that is out of sight. In its corner it hides no level.</summary>
sealed class MapNavigator : Anchor
{
    const float Bob = 0.14f;

    /// <param name="edge">1 points to the top, -1 to the bottom.</param>
    /// <param name="clicked">What a tap does.</param>
    public MapNavigator(int edge, Action clicked) : base(1, -1)
    {
        var pin = Add(new GameButton(new(1.6f, 1.9f))
        {
            Name = edge > 0 ? "TopNavigator" : "BottomNavigator",
            Clicked = clicked,
            Children =
            {
                new Sprite("glow") { Width = 2 },
                new Sprite("map-arrow") { Scale = new(1, -edge) },
                new Sprite("map-arrow-face") { Y = -0.16f * edge },
            },
        });
        Offset = new(-1, 1.15f);
        Active = false;
        Components.Add(new Ticker(() => pin.Y = Bob * (float)Math.Sin(Time.Now * 5)));
    }
}
