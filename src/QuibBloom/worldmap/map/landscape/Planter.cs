/*
 * Fills one unit with props by chance, in the unit's coordinates. Plant goes from what is fixed to
 * what gives way: the last level's box, the landmark sites, the outskirts, the sides, then small
 * things. TryPlant refuses a place on a crossing, too near the path or in an area of taken, which
 * starts with the gate's. The steps share props, taken and nextLandmark, so their order matters,
 * and a second Plant on the same instance would add to the first result.
 */
namespace QuibBloom;

/// <summary>Composes a unit's scenery: landmarks beside the path, tall things along the sides, small ones between.</summary>
sealed partial class Planter(UnitPlan plan, Random chance)
{
    const float Edge = View.Width / 2;
    const float PathClearance = 0.5f;
    const float ButtonClearance = 1.05f;
    const float SmallTriesPerUnit = 5;

    // A terrace's face or a river's bed, from its height.
    const float FaceBelow = 1.05f;
    const float FaceAbove = 0.6f;
    const float Bank = 1.4f;
    const float CrossingReach = 6;

    readonly List<Prop> props = [];
    readonly List<Rect> taken = [EpisodeGate.Area];
    int nextLandmark = plan.Slot / 2;

    Region Region => plan.Region;

    public Prop[] Plant()
    {
        if (plan.Buttons is [.., var last])
        {
            var box = last + LevelHandler.BoxOffset(last);
            props.Add(new(Art.Get("level-dais")!, box - new Vector2(0, 1.05f), Vector2.One, 0));
            taken.Add(Rect.Around(box, new(2.4f)));
        }

        PlantLandmarks();
        PlantOutskirts();
        PlantSides();
        PlantSmall();
        // Highest foot first: drawn in this order, lower things cover those behind them.
        return [.. props.OrderByDescending(prop => prop.Foot.Y)];
    }

    void PlantLandmarks()
    {
        var hasSight = false;
        foreach (var (foot, isLarge) in plan.Trail?.Sites ?? [])
        {
            // The first large site gets the region's sight, later ones an ordinary landmark. Sites
            // skip TryPlant's checks, but their areas bind the later steps.
            var isSight = isLarge && !hasSight;
            var kind = isSight ? new(Region.Sight) : NextLandmark();
            var lift = new Vector2(0, kind.IsFlat || (isLarge && !isSight) ? 0.6f : 0);
            props.Add(new(Art.Get(kind.Image)!, foot + lift, new(isSight ? 1 : isLarge ? 1.1f : 0.92f), 0));
            taken.Add(props[^1].Area);
            hasSight |= isSight;
        }
    }

    void PlantSides()
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            for (var y = Between(1.3f, 2); y < plan.Length; y += Between(0.5f, 0.9f))
            {
                TryPlant(PickTall(), new(side * Between(Edge - 1.6f, Edge + 0.8f), y), Between(0.82f, 1.12f), spacing: 0.5f);
            }
        }
    }

    void PlantSmall()
    {
        var next = chance.Next(Region.Small.Length);
        for (var i = 0; i < plan.Length * SmallTriesPerUnit; i++)
        {
            var foot = new Vector2(Between(-4.4f, 4.4f), Between(1.3f, plan.Length));
            // Moves on to the next kind only after a success, so a refused kind is tried again
            // elsewhere.
            next += TryPlant(Region.Small[next % Region.Small.Length], foot, Between(0.9f, 1.1f), spacing: 1.3f) ? 1 : 0;
        }
    }

    PropKind NextLandmark() => plan.Kit.Landmarks[nextLandmark++ % plan.Kit.Landmarks.Length];

    // Each time a region comes round, another plant has the upper hand.
    PropKind PickTall() => Region.Tall[chance.Next(3) == 0 ? Region.ReturnOf(plan.Slot) % 2 : chance.Next(Region.Tall.Length)];

    /// <param name="kind">What to plant.</param>
    /// <param name="foot">Where it would stand.</param>
    /// <param name="scale">Of its usual size.</param>
    /// <param name="spacing">The share of its picture that no other thing may enter.</param>
    bool TryPlant(PropKind kind, Vector2 foot, float scale, float spacing)
    {
        var prop = Make(kind, foot, scale);
        var area = prop.Area;
        // With a spacing of 0.5, a tree 2 wide needs its middle 1 free and then reserves 1.2, so
        // crowns may overlap; from 1 upwards the whole picture is reserved.
        var room = Rect.Around(area.Center, area.Size * spacing);
        var body = Rect.Around(area.Center, area.Size * 0.82f);
        // An upright thing counts only to 0.2 above its foot, so its crown may cover a crossing; a
        // flat one counts to the top of its body.
        if (IsOnCrossing(foot, kind.IsFlat ? body.Top : foot.Y + 0.2f) || taken.Exists(room.Overlaps) || IsInTheWay(body))
        {
            return false;
        }

        props.Add(prop);
        taken.Add(spacing < 1 ? Rect.Around(area.Center, area.Size * 0.6f) : area);
        return true;
    }

    Prop Make(PropKind kind, Vector2 foot, float scale) =>
        new(Art.Get(kind.Image)!, foot, new Vector2(chance.Next(3) == 0 ? -1 : 1, 1) * scale * kind.Scale, kind.Sway);

    bool IsOnCrossing(Vector2 foot, float top)
    {
        foreach (var crossing in plan.Crossings)
        {
            // For a terrace at height 10, an upright thing may stand at 8.7 or 10.7 but not at
            // 10.5. The pattern with y always matches and only names the height.
            if (Math.Abs(crossing.Place.Y - foot.Y) < CrossingReach && plan.HeightOf(crossing, foot.X) is var y
                && top > y - (crossing.IsRiver ? Bank : FaceBelow) && foot.Y < y + (crossing.IsRiver ? Bank : FaceAbove))
            {
                return true;
            }
        }

        // The next unit starts at this height, so what rises past it is refused as well.
        return top > plan.Length;
    }

    bool IsInTheWay(Rect body)
    {
        if (plan.Trail is not { } trail)
        {
            return false;
        }

        var nearby = trail.Points.AsSpan(trail.IndexAt(body.Bottom - PathClearance)..trail.IndexAt(body.Top + PathClearance));
        return IsNear(body, nearby, PathClearance) || IsNear(body, trail.Buttons, ButtonClearance);
    }

    static bool IsNear(Rect area, ReadOnlySpan<Vector2> points, float distance)
    {
        foreach (var point in points)
        {
            // Clamp yields the area's nearest point, or the point itself if it lies inside. For an
            // area from 0 to 2 both ways and a point at (3, 1) the distance is 1: too near for a
            // button, not for the path.
            if (Vector2.Distance(point, Vector2.Clamp(point, new(area.Left, area.Bottom), new(area.Right, area.Top))) < distance)
            {
                return true;
            }
        }

        return false;
    }

    float Between(float least, float most) => float.Lerp(least, most, chance.NextSingle());
}
