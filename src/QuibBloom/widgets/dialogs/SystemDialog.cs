namespace QuibBloom;

/// <summary>A panel over a dimmed window that is no popup: it lies above the screen lock and pops in by itself.</summary>
public sealed class SystemDialog : SceneObject
{
    const float FadeSeconds = 0.12f;
    const float GrowSeconds = 0.25f;
    const float StartScale = 0.8f;

    readonly BackKeyOwner backKey = new();

    public SystemDialog(string title, float width)
    {
        Order = Layer.SystemDialogs;
        Backdrop = Add(new Backdrop());
        Panel = Add(new Panel(title, width, width: width));
        AddComponent(backKey);
        AddComponent(new Entrance(this));
    }

    /// <summary>While one is open, the back key is not for the screens beneath it.</summary>
    public static bool IsAnyOpen => BackKeyOwner.IsAnyOpen;

    public Backdrop Backdrop { get; }

    public Panel Panel { get; }

    /// <summary>What the back key does while this is the newest dialog; nothing unless set.</summary>
    public Action? Escaped
    {
        get => backKey.Escaped;
        set => backKey.Escaped = value;
    }

    sealed class Entrance(SystemDialog dialog) : Component
    {
        protected override void OnEnable()
        {
            dialog.Alpha = 0;
            dialog.FadeTo(1, FadeSeconds).Unscaled();
            dialog.Panel.Zoom = StartScale;
            dialog.Panel.ScaleTo(1, GrowSeconds).Ease(Ease.OutBack, 1.4f).Unscaled();
        }

        // It may have asked something for somebody who holds the lock.
        protected override void OnDisable() => ScreenLock.BeginWaitAnew();
    }
}
