namespace QorvPlatform.Tessar.Ui;

/// <summary>
/// A speech bubble over a tapped row, with a blocker between it and the screen. It goes by itself after two seconds,
/// though not from under a mouse that rests on one of its buttons.
/// </summary>
public abstract class HoverBubbleBase : Component
{
    const float PopSeconds = 0.2f;
    const float StaySeconds = 2;
    const int AboveItsScreen = 100;

    static readonly Vector2 Padding = new(0.6f, 0.7f);

    protected readonly Stack rows = new(Axis.Vertical, 0.1f);

    readonly SceneObject scaleRoot = new("ScaleRoot");
    readonly MessageBox box = new();
    SceneObject? home;

    protected abstract Blockers Blockers { get; }

    /// <summary>How faint it has become when it is gone.</summary>
    protected virtual float LastAlpha => 0;

    public void Hide()
    {
        if (Object.Active)
        {
            Stop();
            Blockers.Hide(Object.Id);
            DoDisappear();
        }
    }

    protected override void Build()
    {
        Object.Active = false;
        Object.Add(scaleRoot).Children.Add([box, rows]);
    }

    protected override void OnDisable() => Blockers.Hide(Object.Id);

    /// <param name="pos">Where its tail points, in the world; zero leaves it where it was.</param>
    protected void Init(Vector2 pos)
    {
        // Only beside the blocker can it lie over that while its own screen lies under it.
        home ??= Object.Parent;
        var layer = Blockers.LayerNamed(Blockers.Front);
        var popup = home?.TraverseParents().Prepend(home).FirstOrDefault(node => node.Parent == layer);
        Object.Order = (popup?.Order ?? 0) + AboveItsScreen;
        Object.SetParent(layer);
        Stop();
        Object.Alpha = 0;
        scaleRoot.Position = pos == Vector2.Zero ? scaleRoot.Position : pos;
        scaleRoot.Zoom = 1;
        Blockers.Setup(Object.Id, Hide, Blockers.Front, Object.Order - 1).KeepScreenReadable();
    }

    protected void DoAppear()
    {
        Object.Active = true;
        rows.ArrangeAll();
        box.Size = rows.Extent.Size + Padding;
        rows.Position = box.Middle;
        var room = Math.Max(0, View.Width - box.Size.X) / 2;
        scaleRoot.X = Math.Clamp(scaleRoot.X, -room, room);
        scaleRoot.PunchScale(0.05f, PopSeconds, swings: 1);
        Object.FadeTo(1, PopSeconds);
        StartRoutine(Stay());
    }

    /// <summary>Gone at once, and back under the object that it was made in.</summary>
    protected void PutAway()
    {
        Stop();
        Object.Active = false;
        Object.SetParent(home ?? Object.Parent);
    }

    IEnumerator Stay()
    {
        yield return Wait.Seconds(PopSeconds + StaySeconds);
        yield return Wait.While(() => Input.AreaAt(Input.Pointer)?.IsUnder(Object) == true);
        Hide();
    }

    void DoDisappear()
    {
        scaleRoot.PunchScale(0.1f, PopSeconds, swings: 1);
        Object.FadeTo(LastAlpha, PopSeconds).Then(PutAway);
    }

    void Stop()
    {
        StopAllRoutines();
        Object.KillTweens();
        scaleRoot.KillTweens();
    }
}
