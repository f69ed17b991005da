namespace QuibBloom;

/// <summary>Builds the map around the scroll position: three unit views show the slot in view and its neighbours.</summary>
public sealed class WorldMapHandler : Component
{
    readonly MapScroll scroll;
    readonly WorldUnitView[] views;

    public WorldMapHandler(MapScroll scroll, WorldSceneHandler scene)
    {
        this.scroll = scroll;
        views = [new(scene), new(scene), new(scene)];
    }

    /// <summary>The slot that the map is built around; -1 before the first load.</summary>
    public int CurrentIndex { get; private set; } = -1;

    public WorldUnitView CurrentView => ViewOf(Math.Max(CurrentIndex, 0));

    public IEnumerable<WorldUnitView> ActiveViews => views.Where(view => view.Object.Active);

    // Another data set brings other episodes.
    internal MapLayout Layout
    {
        get
        {
            var episodes = DataContainer<Data.Root>.Data.packages;
            if (field?.Episodes != episodes)
            {
                field = new MapLayout(episodes);
                scroll.Length = field.Length;
                CurrentIndex = -1;
            }

            return field;
        }
    }

    public void Load(bool forceRefresh)
    {
        var slot = GetUnitIndex(scroll.Bottom + scroll.Size.Y / 2);
        if (slot != CurrentIndex || forceRefresh)
        {
            CurrentIndex = slot;
            for (var near = slot - 1; near <= slot + 1; near++)
            {
                BuildSlot(near, forceRefresh);
            }
        }

        foreach (var view in views)
        {
            view.FollowScroll();
        }
    }

    public void RefreshCurrentView()
    {
        foreach (var view in ActiveViews)
        {
            view.Refresh();
        }
    }

    /// <summary>Null for a level outside the three slots that are built.</summary>
    public LevelHandler? GetLevelView(int levelIndex) =>
        ActiveViews.Select(view => view.GetLevel(levelIndex)).FirstOrDefault(button => button != null);

    public float GetLevelY(int levelIndex) => Layout.PlaceOf(levelIndex).Y;

    public int GetUnitIndex(float scrollY) => Layout.SlotAt(scrollY);

    public int GetUnitIndex(int levelIndex) => Layout.SlotOf(levelIndex);

    public int GetStartLevelIndex(int unitIndex) => Layout.FirstLevelOf(unitIndex);

    public float GetY(int unitIndex) => Layout.HeightOf(unitIndex);

    public Data.Level[] GetLevels(int unitIndex) => Layout.LevelsOf(unitIndex);

    protected override void Build()
    {
        // Every button that will be needed is made now, so that none is made in the middle of a scroll.
        var mostLevels = Layout.Plans.Max(plan => plan.Buttons.Length);
        foreach (var view in views)
        {
            view.Object.Active = false;
            view.Reserve(mostLevels);
            Object.Children.Add(view);
        }
    }

    WorldUnitView ViewOf(int slot) => views[(slot + views.Length) % views.Length];

    void BuildSlot(int slot, bool forceRefresh)
    {
        var view = ViewOf(slot);
        view.Object.Active = slot >= 0;
        if (slot >= 0 && (forceRefresh || view.Plan != Layout.Plans[slot]))
        {
            // What is lower on the map is nearer to the eye.
            view.Object.Y = GetY(slot);
            view.Object.Order = -slot;
            view.Set(Layout.Plans[slot], GetLevels(slot));
        }
    }
}
