namespace QorvModule.UI.Extensions;

// Rows are measured along and across the way that the table scrolls, so that one layout serves all four directions.
public partial class TableView
{
    // Widths that add up to the table's own must fit in spite of rounding.
    const float Slack = 1e-4f;

    float contentBreadth;

    /// <summary>The way in which the content grows.</summary>
    Vector2 Forward => (Axis == Axis.Vertical ? -Vector2.UnitY : Vector2.UnitX) * (Align == ItemAlign.LeftOrTop ? 1 : -1);

    /// <summary>The way in which a group's cells follow each other.</summary>
    Vector2 Sideways => Axis == Axis.Vertical ? Vector2.UnitX : -Vector2.UnitY;

    public virtual void FillGroup(int groupIdx)
    {
        HandBack(groups[groupIdx]);
        var group = groups[groupIdx];
        var cells = new SceneObject?[group.endIdx - group.startIdx + 1];
        groups[groupIdx] = group with { items = cells };
        var side = -contentBreadth / 2;
        for (var i = 0; i < cells.Length; i++)
        {
            var breadth = Across(itemSizes[group.startIdx + i]);
            if ((cells[i] = OnGetCellItem?.Invoke(group.startIdx + i)) is { } cell)
            {
                cell.Position = RectOf(group.Lead, group.Length, side, breadth).Center;
                cell.SetParent(Content);
                cell.Active = true;
            }

            side += breadth + Across(Spacing);
        }
    }

    public virtual void ReleaseGroup(int groupIdx)
    {
        var group = groups[groupIdx];
        groups[groupIdx] = group with { items = null };
        HandBack(group);
    }

    void HandBack(CellGroup group)
    {
        foreach (var cell in group.items?.OfType<SceneObject>() ?? [])
        {
            if (OnReleaseCellItem != null)
            {
                OnReleaseCellItem(cell);
            }
            else
            {
                // Left showing, it would lie under the cell that takes its place.
                cell.Active = false;
            }
        }
    }

    void ForgetGroups()
    {
        var filled = groups.FindAll(group => group.isShown);
        groups.Clear();
        shown = (0, -1);
        filled.ForEach(HandBack);
    }

    void LayOut()
    {
        foreach (var (index, size) in itemSizes.Index())
        {
            var open = groups.LastOrDefault();
            var breadth = open.Breadth + Across(Spacing + size);
            if (index > 0 && breadth <= Across(Size) + Slack)
            {
                groups[^1] = open with { endIdx = index, Length = Math.Max(open.Length, Along(size)), Breadth = breadth };
            }
            else
            {
                groups.Add(new(index, index, index == 0 ? 0 : open.End + Along(Spacing), Along(size), Across(size)));
            }
        }

        ContentLength = groups.LastOrDefault().End;
        contentBreadth = groups.Count == 0 ? 0 : groups.Max(group => group.Breadth);
    }

    // Two searches and the groups in sight: what a step costs does not grow with the list.
    void ShowWindow()
    {
        var before = shown;
        shownSize = Size;
        shown = GetContentStartEndPosition();
        for (var i = before.Front; i <= before.Back && i < groups.Count; i++)
        {
            if (!IsContainGroup(i) && groups[i].isShown)
            {
                ReleaseGroup(i);
            }
        }

        for (var i = shown.Front; i <= shown.Back; i++)
        {
            if (!groups[i].isShown)
            {
                FillGroup(i);
            }
        }
    }

    // The groups that overlap the window, or would with their gaps; Back lies before Front when there is none.
    (int Front, int Back) GetContentStartEndPosition() => (
        FirstGroup(Offset - Along(Spacing), static (group, start) => group.End > start),
        FirstGroup(Offset + Along(Size + Spacing), static (group, end) => group.Lead >= end) - 1);

    bool IsContainGroup(int groupIdx) => groupIdx >= shown.Front && groupIdx <= shown.Back;

    CellGroup GroupOf(int index) => index < 0 || index > groups[^1].endIdx
        ? groups[^1]
        : groups[FirstGroup(index, static (group, item) => group.endIdx >= item)];

    int FirstGroup<T>(T mark, Func<CellGroup, T, bool> hasReached)
    {
        var (low, high) = (0, groups.Count);
        while (low < high)
        {
            var middle = (low + high) / 2;
            (low, high) = hasReached(groups[middle], mark) ? (low, middle) : (middle + 1, high);
        }

        return low;
    }

    float Along(Vector2 size) => Axis == Axis.Vertical ? size.Y : size.X;

    float Across(Vector2 size) => Axis == Axis.Vertical ? size.X : size.Y;

    Rect RectOf(float lead, float length, float side, float breadth) => Rect.Around(
        Forward * (lead + length / 2) + Sideways * (side + breadth / 2), Vector2.Abs(Forward * length + Sideways * breadth));
}
