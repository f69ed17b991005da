namespace QuibBloom;

/// <summary>Draws the part of a unit's ground, path and props that is in the window, straight from its plan.</summary>
sealed class Landscape : SceneObject
{
    // Neighbouring pictures overlap by a hair, or rounding would open a line between them.
    const float Bleed = 1.002f;

    // The ground's pictures are stretched to fit the unit. Any more, and the engine would make them anew at twice the size.
    const float MostStretch = 1.14f;

    const float SwayPerSecond = 1.3f;

    public UnitPlan? Plan { get; set; }

    protected override void Draw(Painter painter)
    {
        var window = WindowFrom(this);
        if (Plan == null || window.Top < 0 || window.Bottom > Plan.Length + Trail.Overlap * 2)
        {
            return;
        }

        var mirror = Plan.Slot % 2 * 2 - 1;
        var ground = Plan.Kit.Ground;
        var tileHeight = Plan.Length / MathF.Ceiling(Plan.Length / (ground.Size.Y * MostStretch));
        for (var y = tileHeight / 2; y < Plan.Length; y += tileHeight)
        {
            DrawAcross(painter, ground, y, new(mirror, tileHeight / ground.Size.Y), window);
        }

        foreach (var y in Plan.Terraces)
        {
            mirror = -mirror;
            DrawAcross(painter, (y < Plan.Length ? Plan.Kit : Plan.KitAbove).Terrace, y, new(mirror, 1), window);
        }

        PathPainter.Draw(painter, Plan, window);
        foreach (ref readonly var prop in Plan.Props.AsSpan())
        {
            if (prop.Area.Grow(0.2f).Overlaps(window))
            {
                DrawProp(painter, prop);
            }
        }
    }

    public static Rect WindowFrom(SceneObject origin) =>
        View.Window.Transform(Matrix3x2.CreateTranslation(-origin.WorldPosition));

    /// <summary>Repeats a playfield-wide picture across the window, mirrored in turns so that its edges meet.</summary>
    public static void DrawAcross(Painter painter, Art art, float y, Vector2 scale, Rect window)
    {
        if (Math.Abs(y - window.Center.Y) * 2 > window.Height + art.Size.Y * scale.Y)
        {
            return;
        }

        var beside = (int)MathF.Ceiling(window.Right / View.Width - 0.501f);
        for (var column = -beside; column <= beside; column++)
        {
            var turn = new Vector2(column % 2 == 0 ? 1 : -1, 1);
            painter.Picture(art, new(column * View.Width, y), scale * turn * Bleed, 0, Color.White);
        }
    }

    static void DrawProp(Painter painter, in Prop prop)
    {
        var lean = prop.Sway * (float)Math.Sin(Time.Now * SwayPerSecond + prop.Foot.Y * 0.9f + prop.Foot.X * 0.4f);
        var middle = prop.Foot + new Vector2(-float.DegreesToRadians(lean), 1) * prop.Lift;
        painter.Picture(prop.Art, middle, prop.Scale, lean, Color.White);
    }
}
