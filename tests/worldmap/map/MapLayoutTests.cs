/*
 * Checks where the world map places levels and which of them it keeps on screen. Two tests work on
 * the plain coordinates of a MapLayout; the other two start a game and compare the scene's objects
 * with the heights the map handler reports. PlaceOf, GetLevelY and GetLevelView take level numbers
 * counted from zero.
 */
namespace Tests;

public class MapLayoutTests
{
    [Fact]
    public void EveryLevelHasAPlaceOfItsOwnThatNothingCrowds() => Fresh.Run(_ =>
    {
        var layout = new MapLayout(DataContainer<Data.Root>.Data.packages);
        var places = LevelTool.AllLevels.Select(level => layout.PlaceOf(level.levelNumber)).ToList();

        // The badges begin 3.67 from the middle; the next level's button reaches 1.2 to the side, a box 1.
        Assert.All(places, place => Assert.InRange(place.X, -2.45f, 2.45f));
        var marker = new Rect(-0.7f, 0.5f, 0.7f, 2.4f);
        // Subtracting the level's own place makes the later one relative to it, so a single marker
        // rectangle serves wherever the level lies.
        Assert.All(places.Index(), at => Assert.DoesNotContain(
            places.Skip(at.Index + 1).Take(4), other => Rect.Around(other - at.Item, new(1.6f, 1.4f)).Overlaps(marker)));
        Assert.All(places.Zip(places.Skip(1)), pair =>
            Assert.True(pair.Second.Y > pair.First.Y && Vector2.Distance(pair.First, pair.Second) > 1.8f, $"{pair}"));
        foreach (var plan in layout.Plans.SkipLast(1))
        {
            // Drawing finds the visible stretch of path by bisection.
            Assert.Equal(plan.Trail!.Points.OrderBy(point => point.Y), plan.Trail.Points);
            Assert.Single(plan.Props, prop => prop.Art.Name == plan.Region.Sight);
            Assert.InRange(plan.Buttons[^1].X + LevelHandler.BoxOffset(plan.Buttons[^1]).X, -2.6f, 2.6f);
            Assert.DoesNotContain(plan.Props, prop => plan.Buttons.Any(prop.Area.Contains));
        }
    });

    [Fact]
    public void ScrollingShowsTheButtonsInViewAndNoOthers() => Fresh.Run(host =>
    {
        host.StartAt(300);
        var map = WorldSceneHandler.Instance.mapHandler;
        var scroll = World.Find<MapScroll>()!;
        host.Resize(440, 1075);
        host.Step();
        for (var y = 0f; y < scroll.Length; y += 7)
        {
            scroll.Bottom = y;
            // The query is lazy: it reads scroll.Bottom when Except runs, after the scroll has
            // moved.
            var inView = LevelTool.AllLevels
                .Where(level => map.GetLevelY(level.levelNumber) - scroll.Bottom is > 0 and < View.MaxHeight);
            var shown = World.Root.GetAll<LevelHandler>().ToList();
            Assert.Empty(inView.Except(shown.Select(button => button.level)));
            // The upper bound catches buttons that stay behind once they have left the view.
            Assert.InRange(shown.Count, 1, 22);
            // The map height that lies at world height 0. With Bottom 100 and a window bottom of
            // -8 it is 108, so a level at 105 stands at -3.
            var middle = scroll.Bottom - View.Window.Bottom;
            Assert.All(shown, button => Assert.Equal(
                map.GetLevelY(button.level.levelNumber) - middle, button.Object.WorldPosition.Y, 0.01));
        }

        Assert.True(Screen.Shows("coming soon"));
        Assert.Null(map.GetLevelView(0));
    });

    [Theory]
    [InlineData(1)]
    [InlineData(8)]
    [InlineData(45)]
    public void AGameOfOneEpisodeHasAllItsLevels(int count) => Fresh.Run(_ =>
    {
        var layout = new MapLayout([new Data.Package { levels = [.. Enumerable.Range(0, count).Select(_ => new Data.Level())] }]);
        // Length must be set before Bottom, because 1000 is meant to be cut down to the end of the
        // map.
        var scroll = new MapScroll { Length = layout.Length, Bottom = 1000 };
        Assert.Equal(count, Enumerable.Range(0, count).Select(layout.PlaceOf).Distinct().Count());
        // A last level at 50 in a view 16 high gives 44; one at 3 would give -3, so 0 holds.
        Assert.Equal(Math.Max(0, layout.PlaceOf(count - 1).Y + 10 - View.Height), scroll.Bottom, 0.01);
    });

    [Fact]
    public void CloudsKeepClearOfTheLevelsReached() => Fresh.Run(host =>
    {
        host.StartAt(75);
        var map = WorldSceneHandler.Instance.mapHandler;
        var heights = World.Root.GetAll<MapCloud>().Where(cloud => cloud.Parent!.Name == "Clouds")
            .Select(cloud => cloud.WorldPosition.Y);
        // Index 73 is level 74, the one just before the level the game starts at.
        Assert.InRange(heights.Min() - map.GetLevelView(73)!.Object.WorldPosition.Y, 5, 8.5);
    });
}
