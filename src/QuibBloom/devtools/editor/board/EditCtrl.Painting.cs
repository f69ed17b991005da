namespace QuibBloom;

public sealed partial class EditCtrl
{
    /// <summary>Places the brush; a wolf only where he has room, and then with his body around him.</summary>
    public void OnOccupyBubble(Point cell)
    {
        var ring = Coordinate.GetNeighborPoints(cell);
        if (currentBubble.t != (int)BubbleType.Wolf)
        {
            SetBubble(cell);
        }
        else if (ring.Append(cell).All(IsFree))
        {
            SetBubble(cell);
            Array.ForEach(ring, next => Show(new Bubble(next.X, next.Y, 0, BubbleType.WolfNeighbor)));
        }
    }

    /// <summary>The cells that the held key makes of the pointer's; none without such a key.</summary>
    static IEnumerable<Point>? ShapeAt(Point cell)
    {
        var left = cell.X - 1 + (cell.Y & 1);
        return Keyboard.IsHeld(Key.Q) ? Row(cell.Y)
            : Keyboard.IsHeld(Key.W) ? Coordinate.GetNeighborPoints(cell)
            : Keyboard.IsHeld(Key.E) ? [cell, new(left + 1, cell.Y - 1), new(left, cell.Y + 1)]
            : Keyboard.IsHeld(Key.R) ? [cell, new(left, cell.Y - 1), new(left + 1, cell.Y + 1)]
            : null;
    }

    bool IsFree(Point cell) => Coordinate.IsValid(cell) && At(cell) == null;

    void SetBubbles(Point pointer)
    {
        foreach (var cell in ShapeAt(pointer)?.Where(IsFree) ?? [pointer])
        {
            SetBubble(cell);
        }
    }

    /// <summary>Fills an empty cell. A plain colour over another makes a bubble of both.</summary>
    void SetBubble(Point cell)
    {
        var brush = currentBubble;
        if (IsFree(cell))
        {
            Show(new Bubble(cell.X, cell.Y, brush.c, brush.t));
        }
        else if (At(cell) is { } old && IsPlainColor(old) && IsPlainColor(brush) && old.c != brush.c)
        {
            var both = new Bubble(cell.X, cell.Y, ColorCode.Pair(old.c, brush.c), BubbleType.Normal);
            grid[cell.X, cell.Y]!.SetData(both, BubbleState.Stay);
        }

        static bool IsPlainColor(Bubble bubble) => bubble.t == (int)BubbleType.Normal && ColorCode.IsSingle(bubble.c);
    }

    void DeleteBubbles(Point pointer)
    {
        foreach (var cell in (ShapeAt(pointer) ?? [pointer]).Where(Coordinate.IsValid))
        {
            DeleteBubble(cell);
        }
    }

    void DeleteBubble(Point cell)
    {
        grid[cell.X, cell.Y]?.Object.Destroy();
        grid[cell.X, cell.Y] = null;
    }

    // Rows move in twos, so that long ones stay long and short ones short.
    void AddTowLinesInGrid(Point pointer) => MoveRows(pointer, RowsFrom(pointer).Reverse(), from: -2);

    void DeleateTowLinesInGrid(Point pointer) => MoveRows(pointer, RowsFrom(pointer), from: 2);

    static IEnumerable<int> RowsFrom(Point pointer) => Enumerable.Range(0, Coordinate.height).Where(y => y >= pointer.Y);

    void MoveRows(Point pointer, IEnumerable<int> rows, int from)
    {
        if (pointer == prevPoint)
        {
            return;
        }

        prevPoint = pointer;
        foreach (var cell in rows.SelectMany(Row))
        {
            DeleteBubble(cell);
            if (cell.Y + from >= pointer.Y && At(new(cell.X, cell.Y + from)) is { } moved)
            {
                currentBubble = new Bubble(0, 0, moved.c, moved.t);
                SetBubble(cell);
            }
        }
    }
}
