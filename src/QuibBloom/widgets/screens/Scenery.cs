namespace QuibBloom;

/// <summary>
/// One landscape across the whole window, whatever its shape: the far picture, two trunks or pillars at the playfield's
/// edges, and the ground. The layers shift by their nearness, and sink away as the view climbs.
/// </summary>
internal sealed class Scenery : SceneObject
{
    const float MostSinking = 18;
    const float FarNearness = 0.2f;
    const float WallNearness = 0.45f;

    /// <summary>How far a wall's picture reaches into the playfield.</summary>
    const float WallInset = 1.22f;

    readonly Sprite far = new() { Pivot = new(0.5f, 0) };
    readonly Sprite ground = new() { Pivot = new(0.5f, 0) };
    readonly Sprite[] walls;

    /// <param name="theme">The folder of its pictures.</param>
    public Scenery(string theme)
    {
        Wide = true;
        far.Image = $"bg-{theme}-0-sky";
        ground.Image = $"bg-{theme}-3-ground";
        walls =
        [
            new($"bg-{theme}-1-left") { Pivot = new(1, 1), X = WallInset - View.Width / 2 },
            new($"bg-{theme}-2-right") { Pivot = new(0, 1), X = View.Width / 2 - WallInset },
        ];
        Children.Add([far, .. walls, Air, ground]);
        Components.Add(new Ticker(Arrange));
        Arrange();
    }

    /// <summary>For what floats between the walls and the ground.</summary>
    public SceneObject Air { get; } = new("Air");

    /// <summary>Where the ground's picture ends below; the bottom of the playfield unless it is set.</summary>
    public float? GroundY { get; set; }

    /// <summary>How far the view has climbed.</summary>
    public float Lift { get; set; }

    /// <summary>How far the nearest things have moved sideways.</summary>
    public float Shift { get; set; }

    public void Arrange()
    {
        var window = View.Window;

        // The far picture is higher than the view by what it may sink, and grows evenly to cover a larger window.
        var sunk = MostSinking * float.Tanh(Lift / MostSinking);
        var needed = new Vector2(window.Width + 2 * Math.Abs(Shift), window.Height + MostSinking * FarNearness);
        var growth = needed / far.Size;
        far.Zoom = Math.Max(1, Math.Max(growth.X, growth.Y));
        far.Position = new(Shift * FarNearness, window.Bottom - sunk * FarNearness);
        ground.Scale = new(Math.Max(1, growth.X), 1);
        ground.Position = new(Shift * 0.8f, (GroundY ?? View.Bottom) - Lift);

        // There is no picture above a wall, so it sinks by growing downwards from the top of the window.
        foreach (var wall in walls)
        {
            wall.Y = window.Top;
            wall.Scale = new(1, (window.Top - View.Bottom + sunk * WallNearness) / wall.Height);
        }
    }
}
