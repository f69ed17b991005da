namespace QorvModule;

// The row of dots that says which page shows.
public sealed partial class HorizontalSnapPager
{
    readonly List<Sprite> icons = [];

    public enum ITEM_INDICATOR_ALIGN
    {
        DISABLE,
        TOP,
        BOTTOM,
    }

    public string? ActiveIcon { get; set; }
    public string? DeactiveIcon { get; set; }

    public ITEM_INDICATOR_ALIGN ItemIndicatorAlign { get; set => Restyle(ref field, value); }

    /// <summary>The gap between two icons.</summary>
    public float IndicatorInterval { get; set => Restyle(ref field, value); }

    /// <summary>How far the icons are moved out over the pager's edge.</summary>
    public float IndicatorOffset { get; set => Restyle(ref field, value); }

    public SceneObject IndicatorParent => field ??= Object.Add(new SceneObject("Indicator"));

    void Restyle<T>(ref T setting, T value)
    {
        setting = value;

        // An initialiser runs before there are pages, and before there is a view to hang the icons on.
        if (pages.Count > 0)
        {
            RefreshIndicator();
        }
    }

    void RefreshIndicator()
    {
        IndicatorParent.Active = ItemIndicatorAlign != ITEM_INDICATOR_ALIGN.DISABLE;
        icons.ForEach(icon => icon.Active = false);
        for (var index = 0; index < pages.Count && IndicatorParent.Active; index++)
        {
            var icon = GetIcon();
            var fromMiddle = (Scroll.Size.Y - icon.Height) / 2 + IndicatorOffset;
            icon.X = (index - (pages.Count - 1) / 2f) * (icon.Width + IndicatorInterval);
            IndicatorParent.Y = ItemIndicatorAlign == ITEM_INDICATOR_ALIGN.TOP ? fromMiddle : -fromMiddle;
        }

        UpdateIndicator();
    }

    Sprite GetIcon()
    {
        if (icons.Find(icon => !icon.Active) is not { } free)
        {
            free = IndicatorParent.Add(new Sprite { Name = "Icon" });
            icons.Add(free);
        }

        free.Image = DeactiveIcon;
        free.Active = true;
        return free;
    }

    void UpdateIndicator()
    {
        foreach (var (index, icon) in icons.Index())
        {
            icon.Image = index == lastIndex ? ActiveIcon : DeactiveIcon;
        }
    }
}
