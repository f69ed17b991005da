namespace QorvPlatform.Tessar.Ui;

/// <summary>The blockers of one kind that are up, each under the id of what it stands behind.</summary>
/// <param name="itemName">Their name in the pool.</param>
/// <param name="fadesIn">When false they are there at once.</param>
public sealed class Blockers(string itemName, bool fadesIn)
{
    public const string Front = "Front";

    const float FadeSeconds = 0.2f;

    // From one popup to the next the screen stays dark.
    const float StaysDarkSeconds = 0.5f;

    static readonly Dictionary<string, SceneObject> layers = [];

    double lastHideTime = double.MinValue;

    public Dictionary<int, BlockerSheet> Instances { get; } = [];

    /// <summary>The parent, over the team and leaderboard panels, within which a layer's sorting orders count.</summary>
    public static SceneObject LayerNamed(string sortingLayer) => layers.GetValueOrDefault(sortingLayer)
        ?? (layers[sortingLayer] = World.Keep(new SceneObject(sortingLayer) { Order = Layer.Panels + 1 }));

    public BlockerSheet Setup(int targetInstanceID, Action? onClick, string sortingLayer, int sortingOrder)
    {
        var layer = LayerNamed(sortingLayer);
        if (!Instances.TryGetValue(targetInstanceID, out var blocker))
        {
            Instances[targetInstanceID] = blocker = TeamKit.Take<BlockerSheet>(itemName, layer);
        }

        blocker.Object.SetParent(layer);
        blocker.Object.Order = sortingOrder;
        blocker.Show(onClick, fadesIn && Time.Now - lastHideTime >= StaysDarkSeconds ? FadeSeconds : 0);
        return blocker;
    }

    public void Hide(int targetInstanceID)
    {
        if (Instances.Remove(targetInstanceID, out var blocker))
        {
            Tweens.KillOf(blocker);
            Pool.AbandonImmediate(blocker.Object);
            lastHideTime = Time.Now;
        }
    }
}

/// <summary>Dims the window behind a popup or a bubble and reports a press on it.</summary>
public abstract class BlockerSheet : Recycler
{
    const float Darkness = 0.8f;
    const float LightDarkness = 0.3f;

    readonly Backdrop image = new() { Name = "Blocker" };
    Action? onClick;

    /// <summary>For a bubble, which means nothing without the row that it points at.</summary>
    public void KeepScreenReadable()
    {
        image.Blurs = false;
        image.Dim = Palette.Night.WithAlpha(LightDarkness);
    }

    internal void Show(Action? pressed, float fadeSeconds)
    {
        onClick = pressed;
        image.Blurs = true;
        image.Dim = Palette.Night.WithAlpha(Darkness);
        Tweens.KillOf(this);
        image.Alpha = fadeSeconds > 0 ? 0 : 1;
        if (fadeSeconds > 0)
        {
            image.FadeTo(1, fadeSeconds).Target(this);
        }
    }

    protected override void Build() => Object.Add(image).Pressed = _ => onClick?.Invoke();
}
