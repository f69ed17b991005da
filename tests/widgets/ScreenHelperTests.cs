/*
 * Drives a headless game through its screen-level helpers: drawn input patterns and the escape
 * key, safe areas and anchors in several window shapes, a camera's picture, rollouts and daily
 * rewards. Each test runs inside Fresh.Run, whose host moves the pointer, the window and the
 * clock. Steps within a test build on the state left by earlier ones, so their order matters.
 */
using SkiaSharp;

namespace Tests;

public class ScreenHelperTests
{
    [Fact]
    public void APatternRunsOnlyWhenItEndsOnASpotAndNeverAfterItsRecogniser() => Fresh.Run(host =>
    {
        var runs = 0;
        InputPatternManager.RegisterPattern("159", () => runs++);
        // The first callback has to stay: if this one replaced or joined it, the total below would
        // be 100 or 101. The unregistering passes a delegate of its own and so must leave the
        // first in place.
        InputPatternManager.RegisterPattern("159", () => runs += 100);
        InputPatternManager.UnRegisterPattern("159", () => { });
        host.Step();
        var corner = View.Window.Size / 3;

        host.Drag(-corner, corner);
        host.Drag(corner, -corner);
        host.Drag(-corner, corner * 1.45f);
        Assert.Equal(1, runs);

        InputPatternManager.Instance.Object.Destroy();
        host.Drag(-corner, corner);
        Assert.Equal(1, runs);

        InputManager.onEscape += () => runs++;
        // The press after 0.5 seconds is ignored, yet the one 0.2 later counts. The wait therefore
        // runs from the last accepted press; measured from the ignored one, it would swallow the
        // third as well.
        foreach (var (pause, total) in new[] { (0, 2), (0.5, 2), (0.2, 3) })
        {
            host.Run(pause);
            host.Escape();
            Assert.Equal(total, runs);
        }
    });

    [Fact]
    public void AreasAndAnchorsFollowTheWindowsShape() => Fresh.Run(host =>
    {
        var area = World.Add(new Space(0, 0)
        {
            Components =
            {
                new ExtensibleSafeArea { fakeNotch = true },
                new IosNotchOffsetSafeAreaExtension { topRatioOffset = -0.5f },
                new PortraitSafeArea(),
            },
        });
        foreach (var (width, share) in new[] { (450, 1), (800, 0.75f) })
        {
            host.Resize(width, 800);
            host.Step();
            Assert.Equal(0, Vector2.Distance(new(share, 0.9f), area.Size / View.Window.Size), 0.001);
        }

        // At 400 wide x stays 1 and y grows by 22/6; at 600 x grows by 0.815 and y stays 1.
        foreach (var (width, expected) in new[] { (400, new Vector2(1, 1 + 22f / 6)), (450, new(0, 0)), (600, new(1.815f, 1)) })
        {
            host.Resize(width, 800);
            var anchor = new GUIAnchor2 { anchor = new(right: true, top: true), range = new(0, width == 450 ? 0.5f : 2) };
            var anchored = World.Add(new SceneObject { Position = new(width == 450 ? 0 : 1), Components = { anchor } });
            Assert.Equal(0, Vector2.Distance(expected, anchored.Position), 0.001);
        }

        var canvas = World.Add(new ScaledCanvas(new(30, 20), new(10, 10)) { X = 1 });
        // The scale is the smaller of 30/10 and 20/10, giving (5 - 1) / 2 = 2 and 6 / 2 = 3.
        Assert.Equal(new Vector2(2, 3), CanvasPositionUtils.ConvertToCanvasPosition(new(5, 6), canvas));
    });

    [Fact]
    public void TheCameraPicturesTheWorldUpright() => Fresh.Run(host =>
    {
        World.Add(new Box(new(8), new(1, 0, 0)) { Y = 5 });
        var camera = World.Add(new SceneObject()).AddComponent(new RenderTextureCamera { width = 40, height = 60 });
        camera.Clear();
        using var picture = camera.BuildTexture2D();
        // Pixel rows count from the top, so a box above the origin shows in row 15 and not in row
        // 45.
        Assert.Equal((40, SKColors.Red), (picture.Width, picture.GetPixel(20, 15)));
        Assert.NotEqual(SKColors.Red, picture.GetPixel(20, 45));
    });

    [Fact]
    public void ARolloutKeepsItsDayWhateverTheCulture() => Fresh.Run(host =>
    {
        host.StartPlatform();
        Assert.True(IncrementalUpdate.IsActive("new", 1000));

        host.Clock.Now += TimeSpan.FromDays(1);
        var days = IncrementalUpdate.GetSeedIdx(0) - 5;
        Preferences.SetString("late", "no date");
        // This culture's calendar counts years 543 ahead, so a day written in it and read back
        // under the next culture would be centuries off.
        Boot.UseCulture("th-TH");
        Assert.False(IncrementalUpdate.IsActive("late", days));
        Boot.UseCulture("de-DE");
        host.Clock.Now += TimeSpan.FromDays(4);
        Assert.False(IncrementalUpdate.IsActive("late", days));
        host.Clock.Now += TimeSpan.FromDays(1);
        Assert.True(IncrementalUpdate.IsActive("late", days));
    });

    [Fact]
    public void RewardDaysAreCountedSkippedAndRepeated() => Fresh.Run(host =>
    {
        (bool Progressive, bool Repeats, int[] Days)[] cases =
        [
            (true, false, [1, 2, 3, -1]),
            (true, true, [1, 2, 3, 1, 2]),
            (false, false, [1, 3, -1]),
            (false, true, [1, 3, 1, 3]),
        ];
        Zintra.DailyReward.limit = 3;
        foreach (var (progressive, repeats, days) in cases)
        {
            Preferences.DeleteAll();
            Zintra.DailyReward.isProgressive = progressive;
            Zintra.DailyReward.isRepeatDailyReward = repeats;
            // A round lasts 23 + 26 = 49 hours, which leaves a day unclaimed. Progressive rewards
            // go on with 2, the others skip to 3.
            foreach (var day in days)
            {
                Assert.Equal(day, Zintra.DailyReward.GetRewardDay());
                Zintra.DailyReward.MarkTodayReward();
                host.Clock.Now += TimeSpan.FromHours(23);
                Assert.False(Zintra.DailyReward.IsRewardDay());
                host.Clock.Now += TimeSpan.FromHours(26);
            }
        }
    });
}
