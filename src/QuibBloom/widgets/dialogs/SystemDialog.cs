namespace QuibBloom;

/// <summary>A panel over a dimmed window that is no popup: it lies above the screen lock and pops in by itself.</summary>
public sealed class SystemDialog : SceneObject
{
    const float FadeSeconds = 0.12f;
    const float GrowSeconds = 0.25f;
    const float StartScale = 0.8f;

    static int openCount;

    public SystemDialog(string title, float width)
    {
        Order = Layer.SystemDialogs;
        Backdrop = Add(new Backdrop());
        Panel = Add(new Panel(title, width, width: width));
        AddComponent<Entrance>();
    }

    /// <summary>While one is open, the back key is not for the screens beneath it.</summary>
    public static bool IsAnyOpen => openCount > 0;

    public Backdrop Backdrop { get; }

    public Panel Panel { get; }

    sealed class Entrance : Component
    {
        protected override void OnEnable()
        {
            openCount++;
            var dialog = (SystemDialog)Object;
            dialog.Alpha = 0;
            dialog.FadeTo(1, FadeSeconds).Unscaled();
            dialog.Panel.Zoom = StartScale;
            dialog.Panel.ScaleTo(1, GrowSeconds).Ease(Ease.OutBack, 1.4f).Unscaled();
        }

        protected override void OnDisable() => openCount--;
    }
}
