/*
 * Checks what a scene change ends, keeps and waits for, along with messages to handlers and advert
 * breaks. Start enters Map, and the probes write their callbacks into Calls for Expect to compare
 * in order. Scene changes take time, so a test has to settle the host before it looks at the new
 * scene.
 */
using static Tests.Probes;

namespace Tests;

public class SceneChangeTests
{
    static ProbeScene Current => Scene.currentScene!.Get<ProbeScene>()!;

    [Fact]
    public void NothingOfTheOldSceneReachesTheNewOne() => Fresh.Run(host =>
    {
        Start(host);
        GameSceneEvent.OnDidEnter += () => Calls.Add("did enter");
        Scene.ShowOverlay("Bar");
        Scene.ShowPopup("A", onClose: result =>
        {
            Answer("A")(result);
            // Asked for while the change to Play is under way, neither call may win: Play is still
            // entered, and C answers nothing without having entered.
            Scene.ChangeTo("Map");
            Scene.ShowPopup("C", onClose: Answer("C"));
        });
        Scene.QueuePopup("B", onClose: Answer("B"));
        Expect("Bar enter", "A enter");

        Scene.ChangeTo("Play");
        host.Settle();

        Expect(
            "A leave", "A answers nothing", "C answers nothing", "B answers nothing",
            "Map leave", "Bar leave", "Play data", "Play enter", "did enter");
        Assert.Equal("Play", Tappable);
        // A scene entered without a parameter receives its own scene object.
        Assert.Same(Scene.currentScene, Current.Param);
    });

    [Fact]
    public void ScenesAreKeptAndTheHistoryLeadsBackWithItsParameters() => Fresh.Run(host =>
    {
        Start(host);
        var map = Current;
        foreach (var level in new[] { 1, 2 })
        {
            Scene.ChangeTo("Play", level);
            host.Settle();
        }

        // A failed change must not enter the history: going back from level 2 still leads to level
        // 1, and then to the first Map.
        Scene.ChangeTo("Nowhere");
        Assert.Contains("'Nowhere'_scene_not_found.", Assert.Single(host.TakeErrors()));

        Assert.True(Scene.GoBack());
        host.Settle();
        Assert.Equal(1, Current.Param);
        Assert.True(Scene.GoBack());
        host.Settle();
        Assert.Same(map, Current);
        Assert.False(Scene.GoBack());
    });

    [Fact]
    public void AMessageReachesOnlyShownHandlersOfItsType() => Fresh.Run(host =>
    {
        Start(host);
        Scene.ShowOverlay("Bar");
        Assert.True(Scene.SendMessage<ProbeOverlay>("Ping", "hello"));
        // Bar is shown but has no such method. The option keeps that from being logged, whereas
        // the message to the closed Bar below logs an error.
        Assert.False(Scene.SendMessage<ProbeOverlay>("OnEscape", null, SendMessageOptions.DontRequireReceiver));
        Scene.CloseOverlay("Bar");
        Assert.Empty(host.TakeErrors());

        Assert.False(Scene.SendMessage<ProbeOverlay>("Ping", "again"));
        Assert.Single(host.TakeErrors());
        Expect("Bar enter", "Bar hello", "Bar leave");
    });

    [Fact]
    public void ScreensWaitForTheInterstitialOfTheirZone() => Fresh.Run(host =>
    {
        Start(host);
        // Null means no advert, so Play is entered without a wait. Other zones hold the screen
        // until the task ends, and on the way out that delays the answer too.
        AdBreak.Show = (zone, isEnter) => zone == "Play" ? null : Advert($"{zone} {(isEnter ? "in" : "out")}");

        Scene.ShowPopup("A", (Action<ProbePopup>)(popup => popup.Close()), Answer("A"));
        host.Settle();
        Expect("A in", "ad over", "A enter", "A leave", "A out", "ad over", "A answers nothing");

        Scene.ChangeTo("Play");
        host.Settle();
        Expect("Map out", "ad over", "Map leave", "Play data", "Play enter");

        static async Task Advert(string zone)
        {
            Calls.Add(zone);
            await Frame.Delay(1);
            Calls.Add("ad over");
        }
    });
}
