namespace QuibBloom;

/// <summary>Stacks the badges that are due from the top of the two sides of the screen.</summary>
public sealed class BadgeColumns : SceneObject
{
    public const float BadgeLeftX = 1;
    public const float BadgeRightX = -1;
    public const float BadgeStartY = -3;
    public const float BadgeGapY = 2.75f;

    // From the first row to the lowest that still clears the menu in the shortest view. A longer column closes up.
    const float ColumnRoom = 13.6f;

    readonly Anchor leftAnchor = new(-1, 1);
    readonly Anchor rightAnchor = new(1, 1);

    public BadgeColumns() => Children.Add([leftAnchor, rightAnchor]);

    /// <param name="badges">Of two with the same priority, the earlier one stands higher.</param>
    public void Arrange(IEnumerable<IBadge> badges)
    {
        var byState = badges.OrderBy(badge => badge.GetPriority()).ToLookup(badge => badge.GetEnabled());
        foreach (var hidden in byState[false])
        {
            hidden.GetSceneObject().Active = false;
        }

        Fill(leftAnchor, BadgeLeftX, [.. byState[true].Where(badge => badge.GetPosition() == BadgePosition.LEFT)]);
        Fill(rightAnchor, BadgeRightX, [.. byState[true].Where(badge => badge.GetPosition() == BadgePosition.RIGHT)]);
    }

    static void Fill(Anchor anchor, float x, IBadge[] column)
    {
        var gap = Math.Min(BadgeGapY, ColumnRoom / Math.Max(column.Length - 1, 1));
        foreach (var (row, badge) in column.Index())
        {
            var shown = badge.GetSceneObject();
            if (shown.Parent != anchor)
            {
                shown.SetParent(anchor);
            }

            shown.Position = new(x, BadgeStartY - gap * row);
            shown.Active = true;
            badge.Refresh();
        }
    }
}
