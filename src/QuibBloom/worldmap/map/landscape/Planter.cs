namespace QuibBloom;

/// <summary>Composes a unit's scenery: landmarks inside the turns, tall things along the sides, small ones between.</summary>
sealed class Planter(UnitPlan plan, Random chance)
{
    /// <summary>How far the land reaches to each side, for wide windows.</summary>
    public const float Reach = 2.5f * View.Width;

    const float Edge = View.Width / 2;
    const float PathClearance = 0.42f;
    const float ButtonClearance = 0.9f;
    const float LandmarkGap = 7.5f;
    const float SmallTriesPerUnit = 5;

    // This far below the border, the next theme's small things begin to turn up.
    const float HeraldHeight = 4.5f;

    // A terrace's earthen face, from its height.
    const float FaceBelow = 0.95f;
    const float FaceAbove = 0.45f;

    static readonly Rect GateArea = new(-1.9f, 0, 1.9f, 4.4f);

    readonly List<Prop> props = [];
    readonly List<Rect> taken = [GateArea];

    // The same theme comes round every third unit; each time another plant has the upper hand and another landmark leads.
    int Visit => plan.Slot / Enum.GetValues<Theme>().Length;

    public Prop[] Plant()
    {
        if (plan.Buttons is [.., var last])
        {
            taken.Add(Rect.Around(last + LevelHandler.BoxOffset(last), new(1.8f)));
        }

        PlantLandmarks();
        PlantSides();
        PlantSmall();
        PlantOutskirts();
        return [.. props.OrderByDescending(prop => prop.Foot.Y)];
    }

    void PlantLandmarks()
    {
        var (kinds, next, lastY) = (plan.Kit.Landmarks, Visit * 2, float.MinValue);
        foreach (var bend in plan.Trail?.Bends ?? [])
        {
            for (var attempt = 0; attempt < 60 && bend.Y - lastY > LandmarkGap; attempt++)
            {
                var foot = new Vector2(-Math.Sign(bend.X) * Between(0.6f, 2.2f + attempt / 40f), bend.Y + Between(-1.7f, -0.4f));
                if (TryPlant(kinds[next % kinds.Length], foot, 1 - attempt / 300f, spacing: 1))
                {
                    (next, lastY) = (next + 1, bend.Y);
                }
            }
        }
    }

    void PlantSides()
    {
        foreach (var side in (ReadOnlySpan<int>)[-1, 1])
        {
            for (var y = Between(1.3f, 2); y < plan.Length; y += Between(0.6f, 1.1f))
            {
                TryPlant(PickTall(), new(side * Between(Edge - 1.5f, Edge + 0.4f), y), Between(0.82f, 1.12f), spacing: 0.5f);
            }
        }
    }

    void PlantSmall()
    {
        var next = chance.Next(plan.Kit.Small.Length);
        for (var i = 0; i < plan.Length * SmallTriesPerUnit; i++)
        {
            var foot = new Vector2(Between(-4.4f, 4.4f), Between(1.3f, plan.Length));
            var kinds = (foot.Y > plan.Length - HeraldHeight ? plan.KitAbove : plan.Kit).Small;
            next += TryPlant(kinds[next % kinds.Length], foot, Between(0.9f, 1.1f), spacing: 1.2f) ? 1 : 0;
        }
    }

    // Thickets and clearings follow two slow waves, so that the rows do not show.
    void PlantOutskirts()
    {
        const float cell = 2.1f;
        for (var y = 1.4f; y < plan.Length; y += cell * 0.8f)
        {
            for (var x = -Reach; x < Reach; x += cell)
            {
                var foot = new Vector2(x + Between(-0.7f, 0.7f), y + Between(0, 1));
                var thickness = MathF.Sin(x * 0.55f + plan.Slot * 2 + MathF.Sin(y * 0.4f) * 2) + MathF.Sin(y * 0.5f + x * 0.2f);
                if (Math.Abs(foot.X) > Edge + 1.7f && !IsOnTerrace(foot.Y, foot.Y) && (thickness > -0.2f || chance.Next(3) == 0))
                {
                    var kind = thickness > -0.2f ? PickTall() : plan.Kit.Small[chance.Next(plan.Kit.Small.Length)];
                    props.Add(Make(kind, foot, Between(0.85f, 1.12f)));
                }
            }
        }
    }

    PropKind PickTall() => plan.Kit.Tall[(chance.Next(5) < 2 ? Visit : chance.Next(plan.Kit.Tall.Length)) % plan.Kit.Tall.Length];

    /// <param name="kind">What to plant.</param>
    /// <param name="foot">Where it would stand.</param>
    /// <param name="scale">Of its usual size.</param>
    /// <param name="spacing">The share of its picture that no other thing may enter.</param>
    bool TryPlant(PropKind kind, Vector2 foot, float scale, float spacing)
    {
        var prop = Make(kind, foot, scale);
        var area = prop.Area;
        var room = Rect.Around(area.Center, area.Size * spacing);
        var body = Rect.Around(area.Center, area.Size * 0.82f);
        if (IsOnTerrace(foot.Y, kind.IsFlat ? body.Top : foot.Y + 0.2f) || taken.Exists(room.Overlaps) || IsInTheWay(body))
        {
            return false;
        }

        props.Add(prop);
        taken.Add(spacing < 1 ? Rect.Around(area.Center, area.Size * 0.6f) : area);
        return true;
    }

    Prop Make(PropKind kind, Vector2 foot, float scale) =>
        new(Art.Get(kind.Image)!, foot, new Vector2(chance.Next(3) == 0 ? -1 : 1, 1) * scale * kind.Scale, kind.Sway);

    bool IsOnTerrace(float bottom, float top) =>
        top > plan.Length - FaceBelow || Array.Exists(plan.Terraces, y => top > y - FaceBelow && bottom < y + FaceAbove);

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
            if (Vector2.Distance(point, Vector2.Clamp(point, new(area.Left, area.Bottom), new(area.Right, area.Top))) < distance)
            {
                return true;
            }
        }

        return false;
    }

    float Between(float least, float most) => float.Lerp(least, most, chance.NextSingle());
}
