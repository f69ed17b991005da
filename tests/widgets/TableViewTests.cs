/*
 * Puts a TableView on a headless screen and checks which cells exist, where they stand and how its
 * offset reacts to focusing, dragging and the wheel. Filled attaches the count, size, creation and
 * release handlers and then calls RefreshAll, which asks them for the cells. Cells are named after
 * their index, so the tests can tell which of them are present. Time passes only through the host,
 * which lets a glide be caught halfway.
 */
namespace Tests;

public class TableViewTests
{
    [Fact]
    public void OnlyWhatIsInSightHasCellsInEveryDirection() => Fresh.Run(host =>
    {
        (Axis Axis, ItemAlign Align, Vector2 First)[] layouts =
        [
            (Axis.Vertical, ItemAlign.LeftOrTop, new(-1.5f, 2)),
            (Axis.Vertical, ItemAlign.RightOrBottom, new(-1.5f, -2)),
            (Axis.Horizontal, ItemAlign.LeftOrTop, new(-1.5f, 1.5f)),
            (Axis.Horizontal, ItemAlign.RightOrBottom, new(1.5f, 1.5f)),
        ];
        foreach (var (axis, align, first) in layouts)
        {
            // Two cells and their gap fill a row exactly.
            var size = axis == Axis.Vertical ? new Vector2(5, 6) : new(5, 5);
            var table = Filled(new TableView(size, axis, align) { Spacing = new(1) }, 10_000, _ => new(2));
            // The left edge is at -2.5 and a cell is 2 wide, so its centre is at -1.5.
            // RightOrBottom mirrors the start along the scrolling axis only.
            Assert.Equal(first, table.GetListItem(0)!.WorldPosition);
            // 10,000 cells make 5000 rows of 2 plus a gap of 1, with no gap behind the last.
            Assert.Equal(5000 * 3 - 1, table.ContentLength);

            // Item 5001 is the second cell of its row, so item 5000 has to land where item 0
            // stood, at offset 2500 * 3 = 7500.
            table.FocusItem(5001, 0, 0);
            Assert.Equal(first, table.GetListItem(5000)!.WorldPosition);
            Assert.Null(table.GetListItem(0));
            Assert.InRange(table.Content.Children.Count, 4, 6);

            var onwards = (axis == Axis.Vertical ? Vector2.UnitY : -Vector2.UnitX) * (align == ItemAlign.LeftOrTop ? 2 : -2);
            host.Drag(Vector2.Zero, onwards);
            Assert.True(table.Offset > 7501, $"{axis} {align} follows the finger");
            table.Destroy();
        }
    });

    [Fact]
    public void ARowTallerThanTheWindowStaysAndFocusKeepsWithinTheEnds() => Fresh.Run(host =>
    {
        // Row 3 spans 6 to 36 and the content is 9 * 2 + 30 = 48 long, so the largest offset is
        // 42. At offset 15 the window shows 15 to 21, all of it inside row 3.
        var table = Filled(new TableView(new(5, 6)), 10, index => new(5, index == 3 ? 30 : 2));
        table.Offset = 15;
        Assert.Equal(["3"], table.Content.Children.Select(cell => cell.Name));

        // Rate 0 puts the row at the start of the window and rate 1 at its end: 36 + 2 - 6 = 32.
        // Rates above 1 count as 1, offsets stay within 0 and 42, and both 99 and -1 lead to the
        // last row.
        foreach (var (index, rate, offset) in new[] { (4, 0, 36), (4, 1, 32), (4, 7, 32), (0, 1, 0), (99, 0, 42), (-1, 0, 42) })
        {
            table.FocusItem(index, rate, 0);
            Assert.Equal(offset, table.Offset);
        }

        Assert.Equal(new Rect(-2.5f, -48, 2.5f, -46), table.GetGroupRect(99));
        Assert.Null(table.GetListItem(99));

        table.FocusItem(0, 0, 0.5f);
        host.Run(0.25);
        // Halfway in time from 42 to 0 the offset should be near 21, which a jump would miss.
        Assert.InRange(table.Offset, 15, 27);
        host.Run(0.3);
        Assert.Equal((0, "0"), (table.Offset, table.GetListItem(0)?.Name));

        // A smooth reset to where it stands already scrolls nothing, and must still bring the cells.
        table.RefreshAll(true, 0, 0, 0.5f);
        Assert.Equal(3, table.Content.Children.Count);
        host.Run(1);
        host.Wheel(Vector2.Zero, -1);
        host.Run(1);
        Assert.InRange(table.Offset, 1, 6);
    });

    [Fact]
    public void AGlideGivesWayToWhateverComesAfterIt() => Fresh.Run(host =>
    {
        var table = Filled(new TableView(new(5, 6)), 50, _ => new(5, 2));
        (Action Next, float Offset)[] cases =
        [
            (() => table.FocusItem(0), 0),
            (() => table.FocusItem(1, 0, 0.2f), 2),
            (() => table.RefreshAll(resetPos: true), 0),
            (() => table.FocusItem(49), table.MaxOffset),
        ];
        foreach (var (next, offset) in cases)
        {
            table.FocusItem(25, 0, 0.5f);
            host.Run(0.25);
            Assert.True(table.IsMoving);
            next();
            // This outlasts both the rest of the old glide and the new one. A glide that was still
            // alive would drag the offset to 50, the start of row 25.
            host.Run(0.6);
            Assert.Equal((offset, false), (table.Offset, table.IsMoving));
        }

        table.FocusItem(0, 0, 0.5f);
        host.Run(0.25);
        host.Wheel(Vector2.Zero, -1);
        host.Run(1);
        Assert.True(table.Offset > 20, "the wheel takes over");
    });

    [Fact]
    public void MissingHandlersAndShrinkingListsLeaveNothingBehind() => Fresh.Run(host =>
    {
        // With no handlers attached the table has to act as an empty one, and with a count and
        // sizes alone it has room but no cells.
        var table = World.Add(new TableView(new(5, 6)));
        table.RefreshAll(true, 3, 0, 0);
        Assert.Equal(default, table.GetGroupRect(0));

        var count = 50;
        table.OnGetTotalCellItemCount += () => count;
        table.OnGetCellItemSize += _ => new(5, 2);
        table.RefreshAll(true, 49, 1, 0);
        Assert.Null(table.GetListItem(49));

        table.OnGetCellItem += index => new SceneObject($"{index}");
        table.RefreshAll();
        table.ClearAllCells();
        Assert.NotNull(table.GetListItem(49));
        count = 2;
        table.RefreshAll();
        // No release handler is attached here, so only active children are counted.
        Assert.Equal(["0", "1"], table.Content.Children.Where(cell => cell.Active).Select(cell => cell.Name));
    });

    [Fact]
    public void ADragAcrossTheTableGoesToTheViewAroundIt() => Fresh.Run(host =>
    {
        var pager = World.Add(new ScrollView(new(8, 8), Axis.Horizontal) { ContentLength = 30 });
        var table = pager.Content.Add(Filled(new TableView(new(8, 8)) { X = 4 }, 50, _ => new(8, 2)));
        // Just one of the two views may move on each drag, and an exact diagonal goes to the inner
        // table.
        foreach (var (drag, isTables) in new[] { (new Vector2(-2, 0), false), (new(0, 2), true), (new(-2, 2), true) })
        {
            pager.Offset = table.Offset = 0;
            host.Drag(Vector2.Zero, drag, steps: 8);
            Assert.Equal((isTables, !isTables), (table.Offset > 1, pager.Offset > 1));
        }
    });

    /// <summary>
    /// The handlers must be attached before RefreshAll, or it would find nothing to build.
    /// </summary>
    static TableView Filled(TableView table, int count, Func<int, Vector2> sizeOf)
    {
        table.OnGetTotalCellItemCount += () => count;
        table.OnGetCellItemSize += sizeOf;
        table.OnGetCellItem += index => new Button(sizeOf(index)) { Name = $"{index}" };
        table.OnReleaseCellItem += cell => cell.Destroy();
        World.Add(table).RefreshAll();
        return table;
    }
}
