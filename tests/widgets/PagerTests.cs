/*
 * Checks scrolling in pages and lists: a snapping pager with level slots, a freer pager with its
 * own threshold, and a list that creates only the rows in view. Each test drags or sets an offset,
 * lets the host settle the motion and compares the page or rows it rests on. Listener records what
 * the snapping pager and the level pages report, and Rows supplies the list with items of a fixed
 * size. Page widths and row heights set the expected numbers.
 */
namespace Tests;

public class PagerTests
{
    [Fact]
    public void PagesSnapTurnAtASwipeAndAreReusedByARebuild() => Fresh.Run(host =>
    {
        var listener = new Listener();
        var levels = new LevelPager { EventListener = listener.Object, LevelTemplate = () => new Space(1, 1) };
        var pager = new HorizontalSnapPager
        {
            EventListener = listener.Object,
            ItemIndicatorAlign = HorizontalSnapPager.ITEM_INDICATOR_ALIGN.BOTTOM,
            ActiveIcon = "radio-on",
            DeactiveIcon = "radio-off",
        };
        var view = World.Add(new ScrollView(new(8, 8), Axis.Horizontal) { Components = { pager, levels } });
        levels.Rebuild(3, 2, 4);
        // Two columns of 4 and four rows of 2 fill the 8 by 8 view, so the last slot, 7, is
        // centred at (2, -3).
        Assert.Equal(new Vector2(2, -3), listener.Slots[(0, 7)].WorldPosition);

        (float Drag, int Steps, int Page)[] drags = [(2, 5, 0), (-3, 40, 0), (-5, 40, 1), (-1, 5, 2), (-4, 5, 2), (1, 5, 1)];
        // Slow drags, of 40 steps, go by distance: 3 of 8 falls back, 5 turns. Fast ones, of 5
        // steps, turn after only 1, but never beyond the first or last page. Each case starts from
        // the page the one before it left.
        foreach (var (drag, steps, page) in drags)
        {
            host.Drag(new(2, 0), new(2 + drag, 0), steps);
            host.Run(0.5);
            Assert.Equal((page * 8f, null), (view.Offset, pager.TargetItem));
        }

        Assert.Equal([1, 2, 1], listener.Turns);
        Assert.Equal(["radio-off", "radio-on", "radio-off"], pager.IndicatorParent.GetAll<Sprite>().Select(icon => icon.Image));

        var slot = listener.Slots[(1, 6)];
        listener.Slots.Clear();
        levels.Rebuild(2, 2, 3);
        // Both remaining pages still report their eight old slots, which makes 16. Two by three
        // needs only slots 0 to 5, so slot 6 is the same object, kept but hidden.
        Assert.Equal((16, slot, false), (listener.Slots.Count, listener.Slots[(1, 6)], slot.ActiveInHierarchy));
        levels.Rebuild(2, -1, 3);
        Assert.DoesNotContain(view.Content.Children, page => page.Active);
    });

    [Fact]
    public void ARefreshWithoutThePageThatIsGlidedToComesToRestOnAnother() => Fresh.Run(host =>
    {
        var pager = new HorizontalSnapPager();
        var view = World.Add(new ScrollView(new(8, 8), Axis.Horizontal) { Components = { pager } });
        view.Content.Children.Add([new Space(8, 8), new Space(8, 8), new Space(8, 8)]);
        host.Step();
        pager.Refresh();
        pager.Move(2, immediately: false);
        host.Run(0.05);
        // Takes away the page that the glide is heading for. The pager must come to rest on the
        // last one left, at offset 8, and not keep waiting for its target.
        view.Content.Children[2].Active = false;
        pager.Refresh();
        host.Run(1);
        Assert.Equal((8, null), (view.Offset, pager.TargetItem));
    });

    [Fact]
    public void TheFreePagerTurnsBeyondAQuarterAndBouncesBackBelow() => Fresh.Run(host =>
    {
        var root = new SceneObject { Children = { Enumerable.Range(0, 3).Select(page => new SceneObject { X = page * 5 }) } };
        var scrolls = 0;
        var pager = new Zintra.ScrollView(root) { margin = 0.5f, onScroll = _ => scrolls++ };
        pager.items.AddRange(root.Children);
        World.Add(new TouchArea(new(10)) { Children = { root }, Components = { pager } });
        host.Step();

        // Pages are 5 apart, so a quarter is 1.25: a drag of 1 bounces back and 1.5 turns. 0.4
        // stays within the margin of 0.5 and reports nothing, a bounce reports once and a turn
        // twice.
        foreach (var (drag, page, reports) in new[] { (-0.4f, 0, 0), (-1f, 0, 1), (-1.5f, 1, 2), (-1.5f, 2, 2), (1.5f, 1, 2) })
        {
            scrolls = 0;
            host.Drag(Vector2.Zero, new(drag, 0));
            host.Run(3);
            Assert.Equal((page, reports), (pager.GetScrollIndex(), scrolls));
            Assert.Equal(page * -5, root.X, 0.001);
        }

        // An index past the end is held to the last page.
        pager.SetScrollIndex(9, 0);
        Assert.Equal(2, pager.GetScrollIndex());
    });

    [Fact]
    public void AutoContentKeepsItemsOnTheirPlacesAcrossJumps() => Fresh.Run(host =>
    {
        var content = new VerticalAutoContent();
        var view = World.Add(new ScrollView(new(5, 5)) { Components = { content } });
        host.Step();
        content.SetGenerator(new Rows());

        // Rows are 2 high, so the first one in view is the offset halved and rounded down: 100.5
        // gives 50. 999 is held to 200 - 5 = 195, which gives 97. The move from 20.5 to 24.5 keeps
        // row 12 in view, the others are clean jumps.
        foreach (var (offset, first) in new[] { (0.5f, 0), (100.5f, 50), (20.5f, 10), (24.5f, 12), (999, 97), (0, 0) })
        {
            view.Offset = offset;
            host.Step();
            Assert.Equal(
                Enumerable.Range(first, 3).Select(index => ($"{index}", index * -2f - 1)),
                view.Content.Children.Select(item => (item.Name, item.Y)).OrderByDescending(item => item.Y));
        }

        content.SetGenerator(null);
        host.Step();
        Assert.Empty(view.Content.Children);
    });

    /// <summary>
    /// Keeps turns in the order they come, but only the latest object for each page and slot, so
    /// clearing Slots shows what the next rebuild reports.
    /// </summary>
    sealed class Listener : Component, ISnapPagerListener, ILevelPagerListener
    {
        public List<int> Turns { get; } = [];
        public Dictionary<(int Page, int Level), SceneObject> Slots { get; } = [];

        public void OnChangeItem(int index, SceneObject page) => Turns.Add(index);

        public void OnUpdateItem(int index, SceneObject page) { }

        public void OnUpdatePage(int pageIndex, SceneObject page) { }

        public void OnUpdateLevel(int pageIndex, int levelIndex, SceneObject level) => Slots[(pageIndex, levelIndex)] = level;
    }

    sealed class Rows : IAutoContentGenerator
    {
        public void OnRelease(SceneObject createdObject) => createdObject.Destroy();

        public SceneObject OnInstantiate() => new();

        public void OnUpdateItemInfo(int index, SceneObject createdObject) => createdObject.Name = $"{index}";

        public float GetTotalSize() => 200;

        /// <summary>
        /// Throws outside the hundred rows, so a list that asks past either end fails the test.
        /// </summary>
        public float GetSize(int index) => index is >= 0 and < 100 ? 2 : throw new ArgumentOutOfRangeException(nameof(index));
    }
}
