/*
 * Turns points into a curve with a table of the distance travelled at each sample. The constructor
 * fills the table by adding up straight pieces; At looks a distance up there and has AtSample
 * compute the place. The table is built once, so the points must not change afterwards.
 */
namespace Engine;

/// <summary>A Catmull-Rom curve through points, measured so that it can be travelled at an even speed.</summary>
public sealed class Spline
{
    const int SamplesPerLeg = 16;

    readonly Vector2[] points;
    readonly float[] distances;

    public Spline(Vector2[] points)
    {
        ArgumentOutOfRangeException.ThrowIfLessThan(points.Length, 2);
        this.points = points;
        distances = new float[(points.Length - 1) * SamplesPerLeg + 1];
        for (var i = 1; i < distances.Length; i++)
        {
            distances[i] = distances[i - 1] + Vector2.Distance(AtSample(i - 1), AtSample(i));
        }
    }

    public float Length => distances[^1];

    /// <summary>The place after this share of the length.</summary>
    public Vector2 At(float share)
    {
        if (share <= 0 || share >= 1 || Length == 0)
        {
            return share <= 0 ? points[0] : points[^1];
        }

        var distance = share * Length;
        var found = Array.BinarySearch(distances, distance);
        if (found >= 0)
        {
            return AtSample(found);
        }

        // A miss gives the complement of the next larger entry. With distances 0, 4, 10 and
        // distance 7, before is 1 and the sample 1.5.
        var before = ~found - 1;
        return AtSample(before + (distance - distances[before]) / (distances[before + 1] - distances[before]));
    }

    Vector2 AtSample(float sample)
    {
        // The cap keeps the last sample on the last leg: with three points, sample 32 is leg 1 at
        // t = 1.
        var leg = Math.Min((int)(sample / SamplesPerLeg), points.Length - 2);
        var t = sample / SamplesPerLeg - leg;
        var from = points[leg];
        var to = points[leg + 1];
        // Neighbouring legs share the slope at an inner point, so the curve has no kink there; an
        // end point uses its own leg.
        var leaving = leg > 0 ? (to - points[leg - 1]) / 2 : to - from;
        var arriving = leg + 2 < points.Length ? (points[leg + 2] - from) / 2 : to - from;
        var rest = 1 - t;
        return from + (to - from) * (t * t * (3 - 2 * t)) + leaving * (t * rest * rest) - arriving * (t * t * rest);
    }
}
