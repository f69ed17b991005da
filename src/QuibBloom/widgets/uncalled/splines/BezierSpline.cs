namespace QuibBloom;

/// <summary>How the two handles of a joint are tied together when a curve is edited.</summary>
public enum BezierControlPointMode
{
    Free,
    Aligned,
    Mirrored,
}

/// <summary>A chain of cubic Bézier curves. Its points are local; all answers are in world space.</summary>
public sealed class BezierSpline : Component
{
    const int SamplesPerCurve = 20;
    const float NoLength = 0.00001f;

    /// <summary>Three for each curve and one more: neighbouring curves share a point.</summary>
    public Vector2[] points = [new(0, 0), new(1, 0), new(2, 0), new(3, 0)];

    public BezierControlPointMode[] modes = [];
    public bool loop;

    public int CurveCount => (points.Length - 1) / 3;

    /// <summary>The whole length on the scale of <see cref="GetPointByDistance"/>: 1, or 0 when all points coincide.</summary>
    public float Length => MeasureShares()[^1];

    public Vector2 GetPoint(float t)
    {
        var p = CurveAt(ref t);
        var rest = 1 - t;
        return Object.ToWorld(rest * rest * (rest * p[0] + 3 * t * p[1]) + t * t * (3 * rest * p[2] + t * p[3]));
    }

    public Vector2 GetVelocity(float t)
    {
        var p = CurveAt(ref t);
        var rest = 1 - t;
        var local = 3 * rest * rest * (p[1] - p[0]) + 6 * rest * t * (p[2] - p[1]) + 3 * t * t * (p[3] - p[2]);
        return Vector2.TransformNormal(local, Object.WorldMatrix);
    }

    public Vector2 GetDirection(float t)
    {
        var velocity = GetVelocity(t);
        return velocity.Length() > NoLength ? Vector2.Normalize(velocity) : Vector2.Zero;
    }

    /// <summary>The point after this share of the length.</summary>
    public Vector2 GetPointByDistance(float t)
    {
        var shares = MeasureShares();
        for (var i = 0; i < shares.Length - 1; i++)
        {
            if (shares[i + 1] > t)
            {
                return GetPoint((i + (t - shares[i]) / (shares[i + 1] - shares[i])) / (shares.Length - 1));
            }
        }

        return GetPoint(1);
    }

    /// <summary>The rotation that points an object's x axis along the curve.</summary>
    internal float GetHeading(float t)
    {
        var direction = GetDirection(t);
        return float.RadiansToDegrees(MathF.Atan2(direction.Y, direction.X));
    }

    ReadOnlySpan<Vector2> CurveAt(ref float t)
    {
        var along = Math.Clamp(t, 0, 1) * CurveCount;
        var curve = Math.Min((int)along, CurveCount - 1);
        t = along - curve;
        return points.AsSpan(curve * 3, 4);
    }

    // Measured at every question because the points and the object's placement are open to change.
    float[] MeasureShares()
    {
        var samples = CurveCount * SamplesPerCurve;
        var shares = new float[samples + 1];
        for (var i = 1; i <= samples; i++)
        {
            shares[i] = shares[i - 1] + Vector2.Distance(GetPoint((i - 1f) / samples), GetPoint((float)i / samples));
        }

        var length = shares[^1];
        return length > 0 ? Array.ConvertAll(shares, distance => distance / length) : shares;
    }
}
