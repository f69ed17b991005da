namespace Puzzle;

/// <summary>Where a shot ends. Positions are in cells: x from the middle, y up from row 0.</summary>
/// <param name="Cell">Where the bubble sticks; null only when the board has grown down to the end of the grid.</param>
/// <param name="Contact">The bubble's centre at the moment it hits.</param>
/// <param name="Hit">The bubble that stopped it; null at the ceiling.</param>
public readonly record struct Landing(Point? Cell, Vector2 Contact, int Bounces, Point? Hit);

/// <summary>Traces a shot before it flies. The guide, the turn and the automatic player all ask here, so they agree.</summary>
public static class ShotPath
{
    const double Pitch = Coordinate.RowPitch;

    /// <param name="angle">Radians from straight up, positive to the right.</param>
    /// <param name="corners">Receives the start, each bounce and the contact.</param>
    public static Landing Trace(Board board, Vector2 start, float angle, List<Vector2>? corners = null)
    {
        var (dx, dy) = Math.SinCos(Math.Clamp(angle, -Rules.MaxAngle, Rules.MaxAngle));
        var (x, y) = ((double)start.X, (double)start.Y);
        corners?.Clear();
        corners?.Add(start);
        for (var bounces = 0; ; bounces++)
        {
            var toWall = dx == 0 ? double.MaxValue : (Math.CopySign(Rules.Wall, dx) - x) / dx;
            var toCeiling = -y / dy;
            var length = Math.Min(toWall, toCeiling);
            var hit = FindHit(board, x, y, dx, dy, ref length);
            x += dx * length;
            y += dy * length;
            var corner = new Vector2((float)x, (float)y);
            corners?.Add(corner);
            if (hit != 0 || toCeiling <= toWall)
            {
                return hit != 0
                    ? new Landing(NearestFree(board, hit, corner), corner, bounces, Slots.Cell(hit))
                    : new Landing(CeilingCell(corner), corner, bounces, Hit: null);
            }

            dx = -dx;
        }
    }

    /// <summary>The slot first met within <paramref name="length"/>, which is cut short there; 0 when the way is free.</summary>
    static int FindHit(Board board, double x, double y, double dx, double dy, ref double length)
    {
        var hit = 0;
        var slope = dx / dy;

        // A line passes within the hit distance only of those cells of a row that lie this near to where it crosses the row.
        var reach = Rules.HitDistance / dy;
        for (var row = Math.Min(board.LowestRow, (int)((Rules.HitDistance - y) / Pitch)); row >= 0; row--)
        {
            var rise = -row * Pitch - y;
            if (rise - Rules.HitDistance > dy * length)
            {
                break;
            }

            var left = (row & 1) * 0.5 - Rules.Wall - x;
            var crossing = slope * rise - left;
            var last = Math.Min(Coordinate.RowWidth(row) - 1, (int)Math.Floor(crossing + reach));
            var rowStart = Slots.Of(0, row);
            for (var column = Math.Max(0, (int)Math.Ceiling(crossing - reach)); column <= last; column++)
            {
                if (board[rowStart + column].IsEmpty)
                {
                    continue;
                }

                var along = (left + column) * dx + rise * dy;
                var across = (left + column) * dy - rise * dx;
                var distance = along - Math.Sqrt(Rules.HitDistance * Rules.HitDistance - across * across);
                if (along > 0 && distance < length)
                {
                    length = distance;
                    hit = rowStart + column;
                }
            }
        }

        return hit;
    }

    static Point? NearestFree(Board board, int hit, Vector2 contact)
    {
        Point? nearest = null;
        var least = float.MaxValue;
        foreach (var step in Slots.Around)
        {
            if (hit + step < Slots.First || !board[hit + step].IsEmpty)
            {
                continue;
            }

            var cell = Slots.Cell(hit + step);
            var distance = Vector2.DistanceSquared(Board.Center(cell), contact);
            if (distance < least && Slots.Contains(cell))
            {
                (nearest, least) = (cell, distance);
            }
        }

        return nearest;
    }

    // Always free: a bubble in it would have been hit on the way.
    static Point CeilingCell(Vector2 contact) => new((int)Math.Round(contact.X + Rules.Wall), 0);
}
