/*
 * Turns a rectangle or a set of grid blocks into textured ribbon meshes along the edges. Blocks
 * are drawn into a byte grid, labelled by region and traced into closed corner lists, which are
 * scaled, have their right angles cut and become ribbons of two triangles per leg. A rectangle
 * joins that path at the rounding step. No state is kept between calls.
 */
namespace VARovovi;

/// <summary>On which side of its line a ribbon lies; the outer side is to the left of the way.</summary>
public enum LineOffset
{
    Centered,
    Inner,
    Outer,
}

public static partial class ZNTool
{
    const float NoLength = 0.00001f;
    /// <summary>
    /// Compared with the cosine between two legs, so a corner within about 6 degrees of square
    /// counts as a right angle.
    /// </summary>
    const float RightAngleTolerance = 0.1f;
    const float CornerCut = 0.3f;

    /// <summary>A ribbon along the points. Its picture repeats a whole number of times, so a closed one has no seam.</summary>
    public static Mesh CreateLineMesh(Vector2[] pos, float lineWidth, float uvScale, bool flipY, bool closed, LineOffset Loffset)
    {
        Debugger.Assert(pos.Length > 1, $"ZNTool.CreateLineMesh pos lenth fail : {pos.Length}");
        var legs = pos.Zip(pos.Skip(1), (from, to) => to - from).ToArray();
        if (legs.Length == 0)
        {
            return new Mesh();
        }

        var length = legs.Sum(leg => leg.Length());
        // The length is rounded to a whole number: 7.3 gives 7, so u ends at 7 * uvScale. A length
        // below 0.5 gives 0, and u stays put.
        var uPerUnit = length > 0 ? MathF.Truncate(length + 0.5f) * uvScale / length : 0;
        var inward = Loffset switch { LineOffset.Outer => 0, LineOffset.Inner => 1, _ => 0.5f };
        var vertices = new Vertex[pos.Length * 2];
        var before = closed ? LeftOf(legs[^1]) : Vector2.Zero;
        var u = 0f;
        for (var i = 0; i < pos.Length; i++)
        {
            var leg = i < legs.Length ? legs[i] : Vector2.Zero;
            // At a bend the offset points midway between the left sides of both legs. The last
            // point has no leg ahead, so the last leg's side counts alone.
            var across = Unit(before + LeftOf(leg)) * lineWidth;
            vertices[2 * i] = new(pos[i] - across * inward, new(u, flipY ? 1 : 0));
            vertices[2 * i + 1] = new(pos[i] + across * (1 - inward), new(u, flipY ? 0 : 1));
            before = LeftOf(leg);
            u += leg.Length() * uPerUnit;
        }

        int[] quad = [0, 3, 2, 0, 1, 3];
        return MeshOf(Enumerable.Range(0, legs.Length).SelectMany(leg => quad.Select(corner => vertices[2 * leg + corner])));
    }

    /// <summary>Rounds the right angles of an outline whose last point is its first.</summary>
    public static List<Vector2> MakeRound(IReadOnlyList<Vector2> vec, float radius)
    {
        List<Vector2> rounded = [];
        for (var i = 0; i < vec.Count; i++)
        {
            // The first and last points are the same place, so the neighbour is taken from beyond
            // the duplicate; the direction would otherwise be zero.
            var back = Unit(vec[i == 0 ? vec.Count - 2 : i - 1] - vec[i]);
            var ahead = Unit(vec[i == vec.Count - 1 ? 1 : i + 1] - vec[i]);
            if (Math.Abs(Vector2.Dot(back, ahead)) < RightAngleTolerance)
            {
                // With radius 10, a corner at (0, 0) between legs to (-1, 0) and (0, 1) becomes
                // (-10, 0), (-3, 3), (0, 10). The radius is not limited here: past half a leg, the
                // cuts of neighbouring corners overlap.
                rounded.AddRange(vec[i] + back * radius, vec[i] + (back + ahead) * radius * CornerCut, vec[i] + ahead * radius);
            }
            else
            {
                rounded.Add(vec[i]);
            }
        }

        return rounded;
    }

    public static Mesh CreateBoundMeshFromRect(Rect rc, float lineWidth, float radius, float uvScale, LineOffset Loffset)
    {
        // Walked up the left side first, which puts the outside on the left of the way.
        Vector2[] frame = [new(rc.Left, rc.Bottom), new(rc.Left, rc.Top), new(rc.Right, rc.Top), new(rc.Right, rc.Bottom)];
        var outline = MakeRound([.. frame, frame[0]], radius);
        return CreateLineMesh([.. outline], lineWidth, uvScale, flipY: false, closed: true, Loffset);
    }

    public static Mesh CreateBoundMeshFromBlocks(
        Point[] blks, float blockSize, float round, float lineWidth, float lineUVScale, LineOffset outside, LineOffset inside) =>
        CreateBoundMeshFromBlocks(blks, new Vector2(blockSize), round, lineWidth, lineUVScale, outside, inside);

    /// <summary>
    /// One mesh of the outlines of a set of blocks, then of the holes in it. Block (0, 0) is centred on the origin.
    /// </summary>
    public static Mesh CreateBoundMeshFromBlocks(
        Point[] blks, Vector2 blockSize, float round, float lineWidth, float lineUVScale, LineOffset outside, LineOffset inside)
    {
        if (blks.Length == 0 || blks.Any(block => block.X < 0 || block.Y < 0))
        {
            throw new ArgumentException("There must be blocks, and none at a negative place.", nameof(blks));
        }

        var outlines = TraceRegions(blks, holes: false).Select(edge => Ribbon(edge, flipY: false, outside));
        // Tracing runs counter-clockwise, so the left of the way is the block side of an outline
        // but the empty side of a hole. Flipping the picture keeps the same edge of it against the
        // blocks.
        var holes = TraceRegions(blks, holes: true).Select(edge => Ribbon(edge, flipY: true, inside));
        return MeshOf(outlines.Concat(holes).SelectMany(ribbon => ribbon.Corners));

        Mesh Ribbon(Point[] edge, bool flipY, LineOffset offset)
        {
            var corners = Array.ConvertAll(edge, corner => new Vector2(corner.X + 0.5f, corner.Y + 0.5f) * blockSize);
            return CreateLineMesh([.. MakeRound(corners, round)], lineWidth, lineUVScale, flipY, closed: true, offset);
        }
    }

    /// <summary>
    /// Holes are found by swapping filled and empty cells. Blocks that touch only at a corner are
    /// one region, so empty cells that do so must count as two.
    /// </summary>
    static IEnumerable<Point[]> TraceRegions(Point[] blocks, bool holes)
    {
        int width = blocks.Max(block => block.X) + 1, height = blocks.Max(block => block.Y) + 1;
        var filled = CreateBitMapFromBlocks(blocks, (byte)(holes ? 0 : 1), (byte)(holes ? 1 : 0), width, height);
        var labels = new byte[width, height];
        var last = ConnectedComponentLabeling(filled, labels, width, height, use8Way: !holes);

        // Empty space that reaches the border is the outside, not a hole.
        var outside = Cells(width, height)
            .Where(cell => holes && (cell.X == 0 || cell.Y == 0 || cell.X == width - 1 || cell.Y == height - 1))
            .Select(cell => (int)Grid(labels, cell));
        // Labels that were merged away have no cells; their trace is null and OfType drops it.
        return Enumerable.Range(1, last).Except(outside)
            .Select(label => CreateEdgePointsForLabel(labels, (byte)label)).OfType<Point[]>();
    }

    static Mesh MeshOf(IEnumerable<Vertex> corners)
    {
        var mesh = new Mesh();
        mesh.Corners.AddRange(corners);
        return mesh;
    }

    static Vector2 LeftOf(Vector2 way) => Unit(new(-way.Y, way.X));

    /// <summary>
    /// Normalising a zero vector would give NaN, which would spread into the vertices.
    /// </summary>
    static Vector2 Unit(Vector2 vector) => vector.Length() < NoLength ? Vector2.Zero : Vector2.Normalize(vector);
}
