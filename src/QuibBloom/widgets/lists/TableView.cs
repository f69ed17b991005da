namespace QorvModule.UI.Extensions;

/// <summary>
/// A list of any length that has objects only for what is in sight. Items that fit side by side share a row.
/// Subscribe to the events, then call <see cref="RefreshAll"/>, and again whenever the items change.
/// </summary>
public partial class TableView : ScrollView
{
    readonly List<CellGroup> groups = [];
    readonly Ticker clock;
    Vector2[] itemSizes = [];
    Vector2 shownSize;
    (int Front, int Back) shown = (0, -1);
    Routine? move;

    public TableView(Vector2 size, Axis axis = Axis.Vertical, ItemAlign itemAlign = ItemAlign.LeftOrTop)
        : base(size, axis, fromEnd: itemAlign == ItemAlign.RightOrBottom)
    {
        Align = itemAlign;
        clock = AddComponent(new Ticker(FollowSize));
    }

    public event Func<int>? OnGetTotalCellItemCount;

    /// <summary>Asked once for each item at a refresh.</summary>
    public event Func<int, Vector2>? OnGetCellItemSize;

    /// <summary>The table puts the object into its content, with its origin on the middle of the item's place.</summary>
    public event Func<int, SceneObject>? OnGetCellItem;

    /// <summary>The cell has left the window: pool or destroy it.</summary>
    public event Action<SceneObject>? OnReleaseCellItem;

    /// <summary>With how far the content has moved from its start.</summary>
    public event Action<Vector2>? OnScrolling;

    public ItemAlign Align { get; }

    /// <summary>The gaps between cells; counts from the next refresh.</summary>
    public Vector2 Spacing { get; set; }

    /// <summary>A finger is on it, or on a cell: what changes now would lose a tap, or give it to another cell.</summary>
    public bool IsTouched => Input.IsDown && Input.AreaAt(Input.Pointer)?.IsUnder(this) == true;

    /// <summary>Under a finger, coasting, or on its way to an item.</summary>
    public bool IsMoving => IsTouched || Velocity != 0 || move is { IsDone: false };

    /// <summary>What is in sight, in the content's space.</summary>
    public Rect Window => RectOf(Offset, Along(Size), -Across(Size) / 2, Across(Size));

    /// <summary>Does nothing while there is nobody to take the cells.</summary>
    public virtual void ClearAllCells()
    {
        if (OnReleaseCellItem != null)
        {
            ForgetGroups();
        }
    }

    /// <summary>Asks for all items anew. It stays where it is unless told to reset, and then focuses the item given.</summary>
    public virtual void RefreshAll(bool resetPos = false, int focusIdx = 0, float focusPosRate = 0, float focusDuration = 0)
    {
        ClearAllCells();
        ForgetGroups();
        itemSizes = new Vector2[Math.Max(0, OnGetTotalCellItemCount?.Invoke() ?? 0)];
        for (var i = 0; i < itemSizes.Length; i++)
        {
            itemSizes[i] = OnGetCellItemSize?.Invoke(i) ?? default;
        }

        LayOut();
        if (resetPos)
        {
            FocusItem(focusIdx, focusPosRate, focusDuration);
        }

        if (Offset > MaxOffset && !IsPressed)
        {
            Offset = MaxOffset;
        }

        ShowWindow();
    }

    /// <summary>Scrolls an item's row to the window's start (rate 0), its end (1) or between, if there is room.</summary>
    public virtual void FocusItem(int index, float posRate = 0, float duration = 0)
    {
        if (groups.Count == 0)
        {
            return;
        }

        var group = GroupOf(index);
        var goal = Math.Clamp(group.Lead - Math.Clamp(posRate, 0, 1) * (Along(Size) - group.Length), 0, MaxOffset);
        Velocity = 0;
        move?.Stop();
        if (duration != 0 && ActiveInHierarchy)
        {
            move = clock.StartRoutine(CoMoveContent(goal, duration));
        }
        else if (goal == Offset)
        {
            OnScroll();
        }
        else
        {
            Offset = goal;
        }
    }

    /// <summary>The room of the item's row in the content's space; that of the last row for an item that there is not.</summary>
    public Rect GetGroupRect(int index) => groups.Count > 0 && GroupOf(index) is var group
        ? RectOf(group.Lead, group.Length, -contentBreadth / 2, group.Breadth)
        : default;

    /// <summary>The item's cell, if it has one now.</summary>
    public SceneObject? GetListItem(int index) => groups.Count > 0 && GroupOf(index) is { items: { } cells } group
        ? cells.ElementAtOrDefault(index - group.startIdx)
        : null;

    protected override void OnScroll()
    {
        OnScrolling?.Invoke(-Forward * Offset);
        ShowWindow();
        base.OnScroll();
    }

    // A finger or the wheel wins over the move.
    IEnumerator CoMoveContent(float destPos, float duration)
    {
        var source = Offset;
        for (var elapsed = 0f; elapsed <= duration;)
        {
            yield return null;
            if (IsTouched || Velocity != 0)
            {
                yield break;
            }

            elapsed += Time.Delta;
            var share = Math.Clamp(elapsed / duration, 0, 1);
            Offset = float.Lerp(source, destPos, share * share * (3 - 2 * share));
        }
    }

    void FollowSize()
    {
        if (Size != shownSize)
        {
            ShowWindow();
        }
    }
}
