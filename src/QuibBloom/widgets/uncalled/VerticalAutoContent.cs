/*
 * Holds objects only for the visible items of a scrolled list, made and taken back by an
 * IAutoContentGenerator. Each LateUpdate runs UpdateItems, which grows the stretch from first up
 * to, not including, end until it covers the view, then drops items that have left it at either
 * end. displayedMin and displayedMax are the stretch's limits, measured down from the top of the
 * content, and must move together with first and end. Without a generator nothing happens, so
 * SetGenerator comes first.
 */
namespace QorvModule.Utility;

public interface IAutoContentGenerator
{
    void OnRelease(SceneObject createdObject);

    SceneObject? OnInstantiate();

    /// <summary>
    /// Called last, when the object is already placed and active.
    /// </summary>
    void OnUpdateItemInfo(int index, SceneObject createdObject);

    /// <summary>
    /// Must match the sum of the heights: if it is larger, items past the last are asked for. The
    /// content length takes it over only in SetGenerator.
    /// </summary>
    float GetTotalSize();

    /// <summary>An item's height, which must be above zero.</summary>
    float GetSize(int index);
}

/// <summary>Put on a vertical <see cref="ScrollView"/>, it keeps objects for the items in sight only.</summary>
public class VerticalAutoContent : Component
{
    // The generator's total and our own sum of heights differ by their rounding.
    const double Slack = 0.01;

    readonly SortedDictionary<int, SceneObject> createdObjects = [];

    // The items that the stretch covers. Counted apart from the objects, since an item that is jumped over gets none.
    int first;
    int end;
    double displayedMin;
    double displayedMax;

    public IAutoContentGenerator? Generator { get; set; }

    ScrollView Scroll => (ScrollView)Object;

    public void SetGenerator(IAutoContentGenerator? generator)
    {
        // The objects go back to the generator that made them.
        ClearCells();
        Generator = generator;
        Scroll.ContentLength = generator?.GetTotalSize() ?? 0;
    }

    public void ClearCells()
    {
        first = end = 0;
        displayedMin = displayedMax = 0;
        ClearCreatedObjects();
    }

    public virtual void UpdateItems()
    {
        if (Generator is not { } generator)
        {
            return;
        }

        var viewMin = Math.Max(0, Scroll.Offset);
        // Stops just short of the total, at 999.98 for 1000, so that rounding does not ask for an
        // item after the last.
        var viewMax = Math.Min(generator.GetTotalSize() * (1 - 1e-5) - Slack, viewMin + Scroll.Size.Y);
        // With items of 100 and a view from 450 to 650 after a clear, 0 to 3 are only counted and
        // 4 to 6 get objects; the trimming below then moves first to 4.
        while (viewMax > displayedMax)
        {
            NewItemAtEnd(generator, viewMin);
        }

        while (first > 0 && viewMin < displayedMin)
        {
            NewItemAtStart(generator, viewMax);
        }

        if (viewMin < displayedMin - Slack)
        {
            // Heights have changed behind our back. The next step measures anew.
            EngineLog.Error("Inserting Previous Zero is banned.");
            ClearCells();
        }

        // The limit less the last height is the last item's top, so the item goes only when it
        // lies wholly below the view.
        while (first < end && viewMax < displayedMax - generator.GetSize(end - 1))
        {
            DeleteItemAtEnd(generator);
        }

        while (first < end && viewMin > displayedMin + generator.GetSize(first))
        {
            DeleteItemAtStart(generator);
        }
    }

    protected override void LateUpdate() => UpdateItems();

    /// <summary>
    /// A height of 0 would keep the growing loop from ending, hence the exception.
    /// </summary>
    static float Positive(float size, FormattableString complaint) =>
        size > 0 ? size : throw new InvalidOperationException(FormattableString.Invariant(complaint));

    void NewItemAtEnd(IAutoContentGenerator generator, double viewMin)
    {
        var size = Positive(generator.GetSize(end), $"displayedMax Must Increase: {displayedMax}");
        if (displayedMax + size >= viewMin)
        {
            CreateItem(generator, end, displayedMax);
        }

        displayedMax += size;
        end++;
    }

    void NewItemAtStart(IAutoContentGenerator generator, double viewMax)
    {
        var size = generator.GetSize(first - 1);
        var top = displayedMin - Positive(size, $"displayedMin Must Decrease: {displayedMin}, {Scroll.Offset}");
        if (top <= viewMax)
        {
            CreateItem(generator, first - 1, top);
        }

        displayedMin = top;
        first--;
    }

    void DeleteItemAtEnd(IAutoContentGenerator generator)
    {
        displayedMax -= Positive(generator.GetSize(end - 1), $"displayedMax Must Decrease: {displayedMax}");
        Release(--end);
    }

    void DeleteItemAtStart(IAutoContentGenerator generator)
    {
        displayedMin += Positive(generator.GetSize(first), $"displayedMin Must Increase: {displayedMin}");
        Release(first++);
    }

    void CreateItem(IAutoContentGenerator generator, int index, double top)
    {
        var item = generator.OnInstantiate() ?? throw new InvalidOperationException($"Cannot Instantiate: {index}");
        createdObjects[index] = Scroll.Content.Add(item);
        // Here y points up and the position is the item's centre: top 400 and height 100 give
        // -450.
        item.Position = new(0, (float)-top - generator.GetSize(index) / 2);
        item.Zoom = 1;
        item.Active = true;
        generator.OnUpdateItemInfo(index, item);
    }

    /// <summary>
    /// The keys are copied first, since Release removes from the dictionary being walked.
    /// </summary>
    void ClearCreatedObjects() => createdObjects.Keys.ToList().ForEach(Release);

    void Release(int index)
    {
        // Items that were jumped over have no object to give back.
        if (createdObjects.Remove(index, out var item))
        {
            Generator?.OnRelease(item);
        }
    }
}
