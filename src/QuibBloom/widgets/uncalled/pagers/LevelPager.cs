namespace QorvModule;

public interface ILevelPagerListener
{
    void OnUpdatePage(int pageIndex, SceneObject page);

    void OnUpdateLevel(int pageIndex, int levelIndex, SceneObject level);
}

/// <summary>Fills a <see cref="HorizontalSnapPager"/> with pages of level slots. A rebuild reuses them.</summary>
public sealed class LevelPager : Component
{
    readonly List<Space> pages = [];
    readonly List<Space> pool = [];

    /// <summary>Carries an <see cref="ILevelPagerListener"/>.</summary>
    public SceneObject? EventListener { get; set; }

    /// <summary>Makes a page without rows; a bare one as large as the pager when not set.</summary>
    public Func<Space>? PageTemplate { get; set; }

    public Func<SceneObject>? LevelTemplate { get; set; }

    public int PageCount { get; set => field = Math.Max(0, value); }

    /// <summary>Columns on a page.</summary>
    public int Width { get; set => field = Math.Max(0, value); }

    /// <summary>Rows on a page.</summary>
    public int Height { get; set => field = Math.Max(0, value); }

    public Vector2 PageSize => PageTemplate?.Invoke().Size ?? Scroll.Size;

    ScrollView Scroll => (ScrollView)Object;

    public void Rebuild(int pageCount, int colCount, int rowCount)
    {
        PageCount = pageCount;
        Width = colCount;
        Height = rowCount;
        Rebuild();
    }

    public void Rebuild()
    {
        Invalidate();
        while (LevelTemplate != null && Width * Height > 0 && pages.Count < PageCount)
        {
            pages.Add(GetPage(Width, Height));
        }

        UpdateLevels();
        Object.GetOrAdd<HorizontalSnapPager>().Refresh();
    }

    /// <summary>Reports every page and slot to the listener, hidden slots too.</summary>
    public void UpdateLevels()
    {
        if (EventListener?.Get<ILevelPagerListener>() is not { } listener)
        {
            return;
        }

        foreach (var (pageIndex, page) in pages.Index())
        {
            var rows = GetChildren(page);
            listener.OnUpdatePage(pageIndex, page);
            foreach (var (rowIndex, row) in rows.Index())
            {
                foreach (var (colIndex, col) in GetChildren(row).Index())
                {
                    listener.OnUpdateLevel(pageIndex, colIndex + rowIndex * Width, col.Children[0]);
                }
            }
        }
    }

    // Only these are ours: a template or the listener may have put more on a page.
    static List<Share> GetChildren(SceneObject parent) => [.. parent.Children.OfType<Share>()];

    // Divides the parent evenly along one way, and hides what is left over from a larger layout.
    static List<Share> Divide(Space parent, string name, int count, Vector2 way)
    {
        var shares = GetChildren(parent);
        while (shares.Count < count)
        {
            shares.Add(parent.Add(new Share { Name = $"{name} {shares.Count}" }));
        }

        var pitch = parent.Size * way / count;
        foreach (var (index, share) in shares.Index())
        {
            share.Size = parent.Size - Vector2.Abs(pitch) * (count - 1);
            share.Position = pitch * (index - (count - 1) / 2f);
            share.Active = index < count;
        }

        return shares;
    }

    void Invalidate()
    {
        pool.ForEach(page => page.Active = false);
        pages.Clear();
    }

    Space GetPage(int colCount, int rowCount)
    {
        if (pool.Find(old => !old.Active) is not { } page)
        {
            page = Scroll.Content.Add(PageTemplate?.Invoke() ?? new Space(0, 0));
            page.Name = $"Page {pool.Count}";
            pool.Add(page);
        }

        page.Size = PageSize;
        page.Active = true;
        UpdateRow(page, rowCount, colCount);
        return page;
    }

    void UpdateRow(Space page, int rowCount, int colCount) =>
        Divide(page, "Row", rowCount, -Vector2.UnitY).ForEach(row => UpdateCol(row, colCount));

    void UpdateCol(Space row, int colCount)
    {
        foreach (var col in Divide(row, "Col", colCount, Vector2.UnitX).Where(col => col.Children.Count == 0))
        {
            col.Add(LevelTemplate!()).Name = "Level";
        }
    }

    sealed class Share() : Space(0, 0);
}
