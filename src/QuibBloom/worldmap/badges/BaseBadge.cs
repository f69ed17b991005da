namespace QuibBloom;

/// <summary>A round button at the side of the map for one event or offer. The overlay says what a tap opens.</summary>
public abstract class BaseBadge(BadgeFace face) : Component, IBadge
{
    const float ArriveSeconds = 0.3f;

    public Action? Clicked
    {
        get => face.Clicked;
        set => face.Clicked = value;
    }

    /// <summary>The countdown on its tag, if it has one.</summary>
    public EventTimer? Countdown => face.Caption.Get<EventTimer>();

    protected BadgeFace Face => face;

    public SceneObject GetSceneObject() => Object;

    public abstract bool GetEnabled();

    public abstract BadgePosition GetPosition();

    public abstract int GetPriority();

    public virtual void Refresh()
    {
    }

    protected static float Share(int count, int goal) => goal > 0 ? (float)count / goal : 0;

    protected override void Build()
    {
        face.Name = GetType().Name;
        Object.Add(face);
    }

    protected override void OnEnable() =>
        StartRoutine(Motion.Over(ArriveSeconds, share => face.Zoom = float.Lerp(0.4f, 1, Ease.OutBack.At(share, 2))));
}
