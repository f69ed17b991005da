/*
 * Turns a scroll view into a pager that comes to rest with a page in the middle. Refresh collects
 * the active children and lines them up, and has to run again when they change. Prev, Next, Move
 * and the end of a drag all choose a page by setting TargetItem, whose setter reports the change;
 * Update then glides there step by step and clears the target on arrival. A drag clears it too, so
 * that the glide doesn't pull against the finger.
 */
namespace QorvModule;

public interface ISnapPagerListener
{
    void OnChangeItem(int index, SceneObject page);

    void OnUpdateItem(int index, SceneObject page);
}

public delegate void ChangeItemEvent(int index, SceneObject page);

/// <summary>Put on a horizontal <see cref="ScrollView"/>, it makes pages of the content's children.</summary>
public sealed partial class HorizontalSnapPager : Component
{
    // Nearer than this counts as there.
    const float Hair = 0.017f;

    readonly List<SceneObject> pages = [];
    /// <summary>
    /// The page last reported, which also decides the lit icon. It outlives TargetItem, so
    /// returning to the same page after a drag reports nothing.
    /// </summary>
    int lastIndex;
    (double Time, float X) dragStart;
    bool isDragging;

    public event ChangeItemEvent? OnChangeItem;

    /// <summary>Carries an <see cref="ISnapPagerListener"/>.</summary>
    public SceneObject? EventListener { get; set; }

    /// <summary>The gap between pages, unless <see cref="UseScreenSpacing"/> makes it the margin beside the first.</summary>
    public float Spacing { get; set; }

    public bool UseScreenSpacing { get; set; }

    /// <summary>The share of the remaining way that each step covers.</summary>
    public float SnapSpeed { get; set; } = 0.5f;

    public bool UseSwipeBySpeed { get; set; } = true;
    public float SwipeThresholdTime { get; set; } = 0.2f;

    /// <summary>The least speed of a swipe, in widths of the pager a second.</summary>
    public float SwipeSensitivity { get; set; } = 0.3f;

    /// <summary>The page that it is gliding to; null at rest.</summary>
    public SceneObject? TargetItem
    {
        get;
        set
        {
            field = value;
            // The handlers run before lastIndex changes, so during the call it still names the
            // page being left.
            if (value != null && pages.IndexOf(value) is var index && index != lastIndex)
            {
                OnChangeItem?.Invoke(index, value);
                Listener?.OnChangeItem(index, value);
                lastIndex = index;
                UpdateIndicator();
            }
        }
    }

    ScrollView Scroll => (ScrollView)Object;

    ISnapPagerListener? Listener => EventListener?.Get<ISnapPagerListener>();

    public void Refresh()
    {
        Scroll.Elastic = true;
        Scroll.Coasts = false;
        pages.Clear();
        foreach (var page in Scroll.Content.Children.Where(child => child.Active))
        {
            // The listener is called before the page is measured, so a size that it sets here
            // counts in LineUp.
            Listener?.OnUpdateItem(pages.Count, page);
            pages.Add(page);
        }

        if (pages.Count > 0)
        {
            LineUp();
        }

        // A page that is gone would be glided to for ever.
        if (TargetItem != null && !pages.Contains(TargetItem))
        {
            TargetItem = GetClosestItem();
        }

        RefreshIndicator();
    }

    public void Prev(bool immediately) => Turn(-1, immediately);

    public void Next(bool immediately) => Turn(1, immediately);

    public void Move(int index, bool immediately)
    {
        // An index out of range gives null, which stops a running glide and reports nothing.
        TargetItem = pages.ElementAtOrDefault(index);
        if (immediately && TargetItem != null)
        {
            MoveImmediately(TargetItem);
        }
    }

    protected override void Awake()
    {
        Scroll.Pressed += point => dragStart = (Time.Now, point.X);
        Scroll.Dragged += _ => BeginDrag();
        Scroll.Released += EndDrag;
        // Putting X back to where the press began makes the speed 0, so a cancelled drag settles
        // on the closest page instead of swiping.
        Scroll.Cancelled += () => EndDrag(Input.Pointer with { X = dragStart.X });
        StartRoutine(RefreshWhenFilled());

        IEnumerator RefreshWhenFilled()
        {
            // Waiting for the end of the frame lets children that are added during this frame
            // become pages.
            yield return Wait.EndOfFrame;
            Refresh();
        }
    }

    protected override void Update()
    {
        if (pages.Count == 0 || TargetItem is not { } target)
        {
            return;
        }

        var offset = Scroll.Offset;
        if (Math.Abs(OffsetOf(target) - offset) < Hair)
        {
            MoveImmediately(target);
            TargetItem = null;
            return;
        }

        // Past either end the view is first brought back to that end. At a SnapSpeed of 0.5 each
        // step asks for half the gap: 10, 5, 2.5, until less than Hair is left and Update sets the
        // exact offset.
        var goal = offset < -Hair ? 0 : offset > Scroll.MaxOffset + Hair ? Scroll.MaxOffset : OffsetOf(target);
        Scroll.ScrollBy((goal - offset) * Math.Clamp(SnapSpeed, 0, 1));
    }

    // The margins let the first page and the last stand in the middle too.
    void LineUp()
    {
        // Needs at least one page. In a view 10 wide with pages 8 wide and a spacing of 2, the
        // margin is 1, the centres lie at 5 and 15, and the content is 15 + 5 = 20 long.
        var x = (Scroll.Size.X - pages[0].Extent.Width) / 2;
        Spacing = UseScreenSpacing ? x : Spacing;
        foreach (var page in pages)
        {
            page.Position = new(x + page.Extent.Width / 2, 0);
            x += page.Extent.Width + Spacing;
        }

        Scroll.ContentLength = pages[^1].X + Scroll.Size.X / 2;
    }

    void BeginDrag()
    {
        isDragging = true;
        TargetItem = null;
    }

    void EndDrag(Vector2 point)
    {
        if (!isDragging)
        {
            return;
        }

        isDragging = false;
        var seconds = (float)(Time.Now - dragStart.Time);
        // Positive when the finger went left, which leads to the next page. The frame time as
        // least divisor keeps a press and release within one frame from dividing by zero.
        var speed = (dragStart.X - point.X) / Math.Max(seconds, Time.UnscaledDelta);
        var isSwipe = UseSwipeBySpeed && seconds <= SwipeThresholdTime + 1e-4f
            && Math.Abs(speed) >= Scroll.WorldBounds.Width * SwipeSensitivity;
        Turn(isSwipe ? Math.Sign(speed) : 0, immediately: false);
    }

    void Turn(int way, bool immediately)
    {
        // Counting from the target, if there is one, lets quick calls to Next add up during a
        // glide. At either end the clamp gives the same page, which is then glided to even when an
        // immediate move was asked for.
        if ((TargetItem ?? GetClosestItem()) is { } current && pages.IndexOf(current) is >= 0 and var index)
        {
            var next = Math.Clamp(index + way, 0, pages.Count - 1);
            Move(next, immediately && next != index);
        }
    }

    void MoveImmediately(SceneObject target) => Scroll.Offset = OffsetOf(target);

    SceneObject? GetClosestItem() => pages.MinBy(page => Math.Abs(OffsetOf(page) - Scroll.Offset));

    float OffsetOf(SceneObject page) => page.X - pages[0].X;
}
