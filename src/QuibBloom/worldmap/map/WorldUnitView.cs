/*
 * Shows one slot of the map and is filled anew as the player scrolls to others. WorldMapHandler
 * reserves the buttons ahead, calls Set when a view gets another plan, and FollowScroll whenever
 * the map moves. Set places everything and ends in Refresh, which reads the level records again
 * and can also be called alone once a plan is set. The lists levels and levelViews share their
 * indices, but levelViews may be longer, and its surplus buttons stay switched off.
 */
namespace QuibBloom;

/// <summary>One reusable piece of the map: an episode's land, gate, level buttons and clouds.</summary>
public sealed class WorldUnitView(WorldSceneHandler worldSceneHandler) : Component
{
    const float CloudPadding = 5;
    const float CloudGap = 2.3f;
    const float ShadowsMinShare = 0.45f;
    const float ShadowsMaxShare = 0.55f;
    const int ShadowCount = 3;

    // The border and the next gate stay in sight, as something to play for.
    const float HighestCloudMargin = 4.2f;

    // A button's stars, light and treasure box reach this far from it.
    const float ButtonReach = 2;

    // Clouds come this near to the middle, and keep this far from a button.
    const float CloudLimit = 2.6f;
    const float CloudClearance = 0.7f;

    readonly Landscape land = new();
    readonly EpisodeGate gate = new();
    readonly SceneObject shadows = new("Shadows") { Tint = Palette.Night.WithAlpha(0.09f) };
    readonly SceneObject buttons = new("Levels");
    readonly SceneObject clouds = new("Clouds");
    readonly MapEnd comingSoon = new();
    readonly List<LevelHandler> levelViews = [];
    Data.Level[] levels = [];

    public int MaxLevelCount => Plan?.Buttons.Length ?? 0;
    public float Length => Plan?.Length ?? 0;

    /// <summary>
    /// WorldMapHandler compares this with the slot's plan to see whether the view must be filled
    /// again.
    /// </summary>
    internal UnitPlan? Plan => land.Plan;

    public void Refresh()
    {
        for (var i = 0; i < levels.Length; i++)
        {
            levelViews[i].SetData(levels[i], worldSceneHandler);
        }

        SetComingSoon();
        SetClouds();
        FollowScroll();
    }

    public bool HasLevel(Data.Level level) => levels.Contains(level);

    /// <summary>
    /// FindIndex gives -1 for a level of another slot, which fails the pattern and yields null. A
    /// button that is found may be inactive, outside the window.
    /// </summary>
    public LevelHandler? GetLevel(int levelIndex) =>
        Array.FindIndex(levels, level => level.levelNumber == levelIndex) is >= 0 and var i ? levelViews[i] : null;

    public void SetComingSoon()
    {
        // An empty slot fails the list pattern, so Plan.Buttons[^1] is read only for a slot that
        // has levels.
        comingSoon.Active = levels is [.., var last] && last == LevelTool.AllLevels[^1];
        if (comingSoon.Active)
        {
            comingSoon.Y = Plan!.Buttons[^1].Y + MapLayout.ComingSoonPaddingFromLevel;
            comingSoon.Bank = Plan.Kit.End;
        }
    }

    /// <summary>Clouds close in on the levels that are still some way off.</summary>
    public void SetClouds()
    {
        // With nothing cleared the index is -1 and the first button counts as reached. With that
        // button at 10 and a Length of 40, clouds show above 15 and below 35.8.
        var lastCleared = Array.FindLastIndex(levels, level => level.record.isClear);
        var reached = Plan!.Buttons.ElementAtOrDefault(Math.Max(lastCleared, 0)).Y;
        foreach (var cloud in clouds.Children)
        {
            cloud.Active = levels.Length > 0 && reached < cloud.Y - CloudPadding && cloud.Y < Length - HighestCloudMargin;
        }
    }

    public void SetShadows()
    {
        // 0 with the unit's origin at the view's lower edge, 1 at its upper edge. For a Length of
        // 40 the shadows then stand at 22 and 26, and at 18 when the origin is one view height
        // below the edge.
        var originInView = (Object.WorldPosition.Y - View.Bottom) / View.Height;
        shadows.Y = Length * LerpOver(ShadowsMinShare, ShadowsMaxShare, originInView + 1);
    }

    internal void Set(UnitPlan plan, Data.Level[] slotLevels)
    {
        land.Plan = plan;
        levels = slotLevels;
        gate.Active = levels.Length > 0;
        gate.Show(plan);
        Reserve(levels.Length);
        for (var i = 0; i < levelViews.Count; i++)
        {
            // All are switched off, surplus ones too; FollowScroll, at the end of Refresh,
            // switches on those of this slot that are near the window.
            levelViews[i].Object.Active = false;
            levelViews[i].Object.Position = plan.Buttons.ElementAtOrDefault(i);
        }

        PlaceClouds(plan);
        Refresh();
    }

    internal void Reserve(int buttonCount)
    {
        while (levelViews.Count < buttonCount)
        {
            levelViews.Add(new LevelHandler());
            buttons.Children.Add(levelViews[^1]);
        }
    }

    /// <summary>Buttons outside the window are switched off, so they cost neither a step nor a stroke.</summary>
    internal void FollowScroll()
    {
        var origin = Object.WorldPosition.Y;
        for (var i = 0; i < levels.Length; i++)
        {
            var button = levelViews[i].Object;
            // The window's middle is at 0, so one comparison covers both edges: with Top at 10, a
            // button at 11.9 or -11.9 is on and one at 12.1 is off.
            button.Active = Math.Abs(origin + button.Y) < View.Window.Top + ButtonReach;
        }

        SetShadows();
    }

    protected override void Build()
    {
        shadows.Children.Add(Enumerable.Range(0, ShadowCount).Select(_ => new MapCloud()));
        Object.Children.Add([land, gate, shadows, comingSoon, clouds, buttons]);
    }

    // Not clamped: the shadows drift on while the unit is far outside the window.
    static float LerpOver(float from, float to, float t) => float.Lerp(from, to, t);

    static float InnerLimit(Vector2[] buttons, int side, float bottom, float top)
    {
        var limit = CloudLimit;
        foreach (var button in buttons)
        {
            if (button.Y > bottom && button.Y < top)
            {
                // Side is -1 or 1, so a button on the other side gives a negative distance and
                // changes nothing. A button at X -3 pushes a left cloud out to 3.7 and leaves a
                // right one at 2.6.
                limit = Math.Max(limit, button.X * side + CloudClearance);
            }
        }

        return limit;
    }

    void PlaceClouds(UnitPlan plan)
    {
        // Seeded by the slot, so a cloud returns to the same place when its slot is built again.
        // One more or one fewer draw would shift everything placed after it.
        var chance = new Random(plan.Slot);
        // A length of 40 needs 18 clouds, as 17 reach only 39.1. Clouds are never removed;
        // SetClouds hides those beyond the upper end.
        while (clouds.Children.Count * CloudGap < plan.Length)
        {
            clouds.Add(new MapCloud { Order = -clouds.Children.Count });
        }

        for (var i = 0; i < clouds.Children.Count; i++)
        {
            var cloud = (MapCloud)clouds.Children[i];
            cloud.Picture = plan.Kit.Veil;
            // Gives -1 or 1 in turn, and neighbouring slots begin on opposite sides.
            var side = (i + plan.Slot) % 2 * 2 - 1;
            var y = plan.Buttons.FirstOrDefault().Y + CloudPadding + CloudGap * (i + 0.1f + chance.NextSingle() * 0.4f);
            var zoom = 0.8f + chance.NextSingle() * 0.3f;
            var inner = InnerLimit(plan.Buttons, side, y - 1, y + cloud.Reach.Top * zoom);

            // Every third stays far out, where only a wide window sees it.
            var x = inner + cloud.Reach.Right * zoom + (i % 3 == 2 ? 4 + chance.NextSingle() * 5 : 0);
            cloud.Position = new(side * x, y);
            cloud.Scale = new Vector2(chance.Next(2) * 2 - 1, 1) * zoom;
        }

        for (var i = 0; i < ShadowCount; i++)
        {
            var shadow = (MapCloud)shadows.Children[i];
            shadow.Picture = plan.Kit.Veil;
            // The middle one of the three stays at the group's origin and the others 0.3 of the
            // length below and above it; SetShadows moves the group as a whole.
            shadow.Position = new(chance.NextSingle() * 8 - 4, (i - 1) * plan.Length * 0.3f);
        }
    }
}
