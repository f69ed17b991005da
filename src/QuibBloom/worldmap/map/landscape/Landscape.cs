/*
 * Paints one unit from its plan and the clock, and holds no state but Plan. Draw brings the window
 * into the unit's coordinates, where height 0 is the unit's foot, and the drawing steps use it to
 * skip what cannot be seen. Later steps paint over earlier ones, so the order is ground,
 * crossings, path, props, wanderers. Motion follows from Time.Now and a thing's place alone, so
 * nothing has to be updated between frames.
 */
namespace QuibBloom;

/// <summary>Draws the part of a unit's ground, path and props that is in the window, straight from its plan.</summary>
sealed class Landscape : SceneObject
{
    // Neighbouring pictures overlap by a hair, or rounding would open a line between them.
    const float BleedPixels = 2;

    const float SwayPerSecond = 1.3f;
    const float WandererGap = 1.85f;
    const int SlicesPerPicture = 10;

    public UnitPlan? Plan { get; set; }

    static float Bleed => BleedPixels / View.PixelsPerUnit;

    protected override void Draw(Painter painter)
    {
        var window = WindowFrom(this);
        if (Plan == null || window.Top < 0 || window.Bottom > Plan.Length + Trail.Overlap * 2)
        {
            return;
        }

        DrawGround(painter, Plan, window);
        foreach (var crossing in Plan.Crossings)
        {
            DrawCrossing(painter, Plan, crossing, window);
        }

        PathPainter.Draw(painter, Plan, window);
        foreach (ref readonly var prop in Plan.Props.AsSpan())
        {
            if (prop.Area.Grow(0.2f).Overlaps(window))
            {
                DrawProp(painter, prop);
            }
        }

        DrawWanderers(painter, Plan, window);
    }

    /// <summary>
    /// Takes out only the origin's position, not its zoom: with the origin at height 40, a window
    /// bottom at 42 becomes 2.
    /// </summary>
    public static Rect WindowFrom(SceneObject origin) =>
        View.Window.Transform(Matrix3x2.CreateTranslation(-origin.WorldPosition));

    // Each row is shifted and each tile turned in its own way, so that the small picture does not show as a pattern.
    static void DrawGround(Painter painter, UnitPlan plan, Rect window)
    {
        var art = plan.Region.Ground;
        var rows = (int)MathF.Ceiling(plan.Length / art.Size.Y);
        // Rows are squeezed to fit the unit exactly: a length of 30 and a picture 4 high give 8
        // rows of 3.75.
        var tile = art.Size with { Y = plan.Length / rows };
        for (var row = Math.Max(0, (int)(window.Bottom / tile.Y)); row < rows && row * tile.Y < window.Top; row++)
        {
            var shift = row * 0.38f % 1;
            for (var column = MathF.Floor(window.Left / tile.X - shift); (column + shift) * tile.X < window.Right; column++)
            {
                var middle = new Vector2(column + shift + 0.5f, row + 0.5f) * tile;
                // The sine depends on column and row alone, so a tile keeps its turn while the map
                // scrolls.
                var turn = new Vector2(MathF.Sin(column * 2.4f + row * 5.1f) < 0 ? -1 : 1, 1);
                painter.Picture(art, middle, (tile + new Vector2(Bleed)) / art.Size * turn, 0, Color.White);
            }
        }
    }

    static void DrawCrossing(Painter painter, UnitPlan plan, in Crossing crossing, Rect window)
    {
        var art = crossing.IsRiver ? plan.Kit.River : (crossing.Place.Y < plan.Length ? plan.Region : plan.RegionAbove).Terrace;
        if (Math.Abs(crossing.Place.Y - window.Center.Y) > window.Height / 2 + art.Size.Y * 1.5f)
        {
            return;
        }

        var width = art.Size.X;
        for (var column = (int)MathF.Floor(window.Left / width); column * width < window.Right; column++)
        {
            // The two middle columns, and the whole of a crossing on the unit's upper border, stay
            // level; other columns follow HeightOf in slices.
            if (column is -1 or 0 || crossing.Place.Y == plan.Length)
            {
                painter.Picture(art, new((column + 0.5f) * width, crossing.Place.Y), new(1 + Bleed / width, 1), 0, Color.White);
                continue;
            }

            for (var slice = 0f; slice < SlicesPerPicture; slice++)
            {
                // Neighbouring slices compute the same shared edge, so they need no bleed.
                var (a, b) = Edge(plan, crossing, art, column, slice / SlicesPerPicture);
                var (d, c) = Edge(plan, crossing, art, column, (slice + 1) / SlicesPerPicture);
                painter.Triangles(art, [a, b, c, a, c, d]);
            }
        }
    }

    static (Vertex Top, Vertex Bottom) Edge(UnitPlan plan, in Crossing crossing, Art art, int column, float share)
    {
        var x = (column + share) * art.Size.X;
        var y = plan.HeightOf(crossing, x);
        return (new(new(x, y + art.Size.Y / 2), new(share, 1)), new(new(x, y - art.Size.Y / 2), new(share, 0)));
    }

    static void DrawProp(Painter painter, in Prop prop)
    {
        var lean = prop.Sway * (float)Math.Sin(Time.Now * SwayPerSecond + prop.Foot.Y * 0.9f + prop.Foot.X * 0.4f);
        // Moves the middle along with the lean so that the foot stays put; a lean of 3 degrees at
        // a lift of 2 shifts it by about 0.1.
        var middle = prop.Foot + new Vector2(-float.DegreesToRadians(lean), 1) * prop.Lift;
        painter.Picture(prop.Art, middle, prop.Scale, lean, Color.White);
    }

    static void DrawWanderers(Painter painter, UnitPlan plan, Rect window)
    {
        for (var y = Trail.Overlap; y < plan.Length - Trail.Overlap; y += WandererGap)
        {
            var beat = Time.Now * 0.35 + y * 1.9;
            var home = MathF.Sin(y * 7.3f + plan.Slot) * (MathF.Sin(y * 3) < 0 ? View.Width / 2 : View.Width * 1.5f);
            var place = new Vector2(home + 1.8f * (float)Math.Sin(beat), y + 0.3f * (float)Math.Sin(beat * 3.1));
            if (window.Grow(1).Contains(place))
            {
                // The cosine has the sign of the sideways speed, so the picture is mirrored while
                // it heads left; times 6 and clamped, it turns over quickly near the ends of the
                // drift. The second factor makes the width beat between 0.7 and 1.
                var facing = Math.Clamp((float)Math.Cos(beat) * 6, -1, 1) * (0.85f + 0.15f * (float)Math.Sin(beat * 30));
                painter.Picture(plan.Region.WandererArt, place, new(facing, 1), 9 * (float)Math.Cos(beat * 3.1), Color.White);
            }
        }
    }
}
