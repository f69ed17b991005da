/*
 * Turns a press and drag into movement of the item root along the line between two neighbouring
 * pages. A press records where the pointer and the root are; once the drag exceeds the margin,
 * Follow places the root afresh from those starting points at each move. Letting go hands the
 * chosen page to SetScrollIndex, which settles the root there.
 */
namespace Zintra;

public sealed partial class ScrollView
{
    // The cosine of 60 degrees: a drag farther off the line moves nothing.
    const float LeastAlignment = 0.5f;

    /// <summary>How long a drag must be before anything moves.</summary>
    public float margin;

    public float scrollSensitivity = 1;

    /// <summary>The share of the way to the neighbour beyond which a release turns the page.</summary>
    public float bounceBackRate = 0.25f;

    /// <summary>The line along which a lone page gives way.</summary>
    public Vector2 defaultDirection = Vector2.UnitX;

    bool marginLock = true;
    bool buttonDown;
    Vector2 rootPosition;
    Vector2 downPosition;
    Vector2 currentPosition;

    /// <summary>
    /// Scaled by the sensitivity before any test, so at 2 a pointer move of 3 counts as 6 against
    /// the margin and the page distance.
    /// </summary>
    Vector2 Drag => (currentPosition - downPosition) * scrollSensitivity;

    TouchArea Area => (TouchArea)Object;

    protected override void Build()
    {
        Area.Pressed += OnMouseButtonDown;
        Area.Dragged += OnMouseButtonPress;
        Area.Released += _ => OnMouseButtonUp();
        Area.Cancelled += OnMouseButtonUp;
    }

    void OnMouseButtonDown(Vector2 point)
    {
        buttonDown = IsRunning && Time.Scale > 0;
        if (buttonDown)
        {
            // Ends a running tween at its goal; otherwise the root would be recorded in mid-move
            // and the tween would go on moving it during the drag.
            FinishSettling();
            marginLock = true;
            downPosition = currentPosition = point;
            rootPosition = itemRoot.Position;
            Report(messageScrollBegin, onScrollBegin);
        }
    }

    void OnMouseButtonPress(Vector2 point)
    {
        if (!buttonDown || !Area.Covers(point))
        {
            return;
        }

        currentPosition = point;
        if (marginLock && Drag.Length() > margin)
        {
            Report(messageScroll, onScroll);
            marginLock = false;
        }

        // A zero drag has no direction, and normalizing it in Follow would give NaN.
        if (!marginLock && Drag != Vector2.Zero && items.Count > 0)
        {
            Follow();
        }
    }

    void OnMouseButtonUp()
    {
        var wasDown = buttonDown;
        buttonDown = false;
        if (!wasDown || items.ElementAtOrDefault(currentIndex) is not { } current)
        {
            return;
        }

        var way = current.Position - (items.ElementAtOrDefault(targetIndex) ?? current).Position;
        // With pages 10 apart and a rate of 0.25, a drag longer than 2.5 towards the target turns
        // the page; a shorter one goes back.
        var page = Vector2.Dot(way, Drag) > 0 && Drag.Length() > way.Length() * bounceBackRate ? targetIndex : currentIndex;
        var left = (itemRoot.Position - initPosition + items[page].Position).Length();
        // The time grows with the root of the distance: 4 units take 2 seconds at speed 1, and 9
        // take 3. A speed of 0 settles at once.
        SetScrollIndex(page, bounceBackSpeed > 0 ? MathF.Sqrt(left) / bounceBackSpeed : 0);
    }

    void Follow()
    {
        var heading = Vector2.Normalize(Drag);
        currentIndex = Math.Clamp(currentIndex, 0, items.Count - 1);
        targetIndex = NeighbourFor(heading);
        var way = items[currentIndex].Position - items[targetIndex].Position;
        // For a lone page the axis is set against the drag, so the alignment isn't positive and
        // the page gives way at half pace: a drag of 4 along the line moves it 2.
        var axis = way != Vector2.Zero
            ? Vector2.Normalize(way)
            : defaultDirection * (Vector2.Dot(defaultDirection, heading) > 0 ? -1 : 1);
        var alignment = Vector2.Dot(axis, heading);
        if (Math.Abs(alignment) < LeastAlignment)
        {
            return;
        }

        itemRoot.Position = rootPosition + axis * Drag.Length() * (alignment < 0 ? alignment / 2 : alignment);
        // After a full page the starting points are set anew, so the same press can go on to the
        // next page.
        if (alignment > 0 && Drag.Length() > way.Length())
        {
            SetScrollIndex(targetIndex, 0);
            downPosition = currentPosition;
            rootPosition = itemRoot.Position;
        }
    }

    // A drag towards one neighbour brings in the other.
    int NeighbourFor(Vector2 heading)
    {
        var previous = currentIndex - 1;
        var next = currentIndex + 1;
        // Needs a current index within the list. The last page has its predecessor as neighbour, a
        // lone page itself, and the first page its successor.
        return next == items.Count ? Math.Max(previous, 0) : previous >= 0 && Towards(next) > Towards(previous) ? previous : next;

        float Towards(int index) => Vector2.Dot(heading, Vector2.Normalize(items[index].Position - items[currentIndex].Position));
    }
}
