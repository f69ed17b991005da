/*
 * Checks the life of scene objects: waking, updating, failing, changing parents, loading scenes
 * and passing messages. Objects are built outside the World, where their components stay silent,
 * and come to life when added to it. Probe writes its callbacks and received messages to a shared
 * list, so a test can compare their exact order.
 */
namespace Tests;

public class SceneObjectTests
{
    [Fact]
    public void ATreeWakesWholeChildrenFirstAndOnlyInTheWorld() => Fresh.Run(host =>
    {
        var calls = new List<string>();
        var hidden = new SceneObject { Active = false, Components = { new Probe("hidden", calls) } };
        var screen =
            new SceneObject { Components = { new Probe("screen", calls) }, Children = { new Probe("widget", calls), hidden } };
        Assert.Empty(calls);

        World.Add(screen);
        host.Step();
        screen.Destroy();

        // The child comes before its parent within each phase, and Awake and Enable run as a pair
        // for one object before the next. The inactive "hidden" appears nowhere, not even when
        // destroyed.
        Assert.Equal(
            "widget.Awake widget.Enable screen.Awake screen.Enable widget.Start screen.Start widget.Update screen.Update "
            + "widget.Disable screen.Disable widget.Destroy screen.Destroy",
            string.Join(' ', calls));
    });

    [Fact]
    public void AThrowingComponentIsNamedAndTheFrameGoesOn() => Fresh.Run(host =>
    {
        var ticks = 0;
        World.Add(new SceneObject("Broken") { Components = { new Ticker(() => throw new InvalidOperationException("boom")) } });
        World.Add(new SceneObject { Components = { new Ticker(() => ticks++) } });
        // The broken object was added first, so the second ticker counts only if the exception was
        // caught for that component alone.
        host.Step();

        Assert.Equal(1, ticks);
        Assert.Matches("boom.*Broken", Assert.Single(host.TakeErrors()));
    });

    [Fact]
    public void ANewParentCanKeepThePlaceInTheWorld() => Fresh.Run(_ =>
    {
        var from = World.Add(new SceneObject { Position = new(3, 1), Rotation = 90, Zoom = 2 });
        var to = World.Add(new SceneObject { Position = new(-2, 4), Rotation = -30, Zoom = 0.5f });
        var child = from.Add(new SceneObject { Position = new(1, 0), Scale = new(-1, 1) });
        // The child sits at (1, 0) under a parent zoomed by 2 and turned by 90 degrees, which
        // gives (3, 1) + (0, 2) = (3, 3). This second point also reveals a lost mirroring or turn,
        // which the position alone would hide.
        var corner = child.ToWorld(Vector2.One);

        child.SetParent(to, keepWorldPlacement: true);

        Assert.True(Vector2.Distance(new(3, 3), child.WorldPosition) < 1e-4f);
        Assert.True(Vector2.Distance(corner, child.ToWorld(Vector2.One)) < 1e-4f);
        // The child now hangs under "to", so this would close a loop.
        Assert.Throws<InvalidOperationException>(() => to.SetParent(child));
    });

    [Fact]
    public void LoadingASceneSparesOnlyWhatIsKept() => Fresh.Run(_ =>
    {
        Templates.Register("scenes/Next", () => new SceneObject());
        var kept = World.Keep(new SceneObject());
        var lost = World.Add(new SceneObject());

        var next = World.LoadScene("scenes/Next");

        Assert.Equal([kept, next], World.Root.Children);
        Assert.Equal("Next", next.Name);
        Assert.True(lost.IsDestroyed);
    });

    [Fact]
    public void AMessageReachesActiveReceiversWhoseParameterFits() => Fresh.Run(host =>
    {
        var calls = new List<string>();
        var asleep = new SceneObject { Active = false, Components = { new Probe("asleep", calls) } };
        var top = World.Add(new SceneObject { Children = { new Probe("child", calls), asleep } });
        // Drops the Awake and Enable entries that World.Add caused.
        calls.Clear();

        top.Broadcast("Hear", "word");
        // No receiver takes a number, and a broadcast that finds nobody is no error. Send below
        // addresses the object itself, not its children, and does report the miss.
        top.Broadcast("Hear", 5);

        Assert.Equal(["child.word"], calls);
        Assert.False(top.TrySend("Hear", "word"));
        Assert.Empty(host.TakeErrors());

        top.Send("Hear", "word");
        Assert.Contains("'Hear'", Assert.Single(host.TakeErrors()));
    });

    sealed class Probe(string name, List<string> calls) : Component
    {
        /// <summary>
        /// Messages find this method by its name, so renaming it breaks the broadcast test.
        /// </summary>
        public void Hear(string what) => calls.Add($"{name}.{what}");

        protected override void Awake() => Hear("Awake");
        protected override void OnEnable() => Hear("Enable");
        protected override void Start() => Hear("Start");
        protected override void Update() => Hear("Update");
        protected override void OnDisable() => Hear("Disable");
        protected override void OnDestroy() => Hear("Destroy");
    }
}
