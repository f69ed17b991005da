namespace QuibBloom;

/// <summary>A panel over a dimmed window that is no popup: it lies above the screen lock and pops in by itself.</summary>
public sealed class SystemDialog : SceneObject
{
    const float FadeSeconds = 0.12f;
    const float GrowSeconds = 0.25f;
    const float StartScale = 0.8f;

    static readonly List<SystemDialog> open = [];

    public SystemDialog(string title, float width)
    {
        Order = Layer.SystemDialogs;
        Backdrop = Add(new Backdrop());
        Panel = Add(new Panel(title, width, width: width));
        AddComponent(new Entrance(this));
    }

    /// <summary>While one is open, the back key is not for the screens beneath it.</summary>
    public static bool IsAnyOpen => open.Count > 0;

    public Backdrop Backdrop { get; }

    public Panel Panel { get; }

    /// <summary>What the back key does while this is the newest dialog; nothing unless set.</summary>
    public Action? Escaped { get; set; }

    sealed class Entrance(SystemDialog dialog) : Component
    {
        protected override void OnEnable()
        {
            open.Add(dialog);
            Input.BackPressed += OnBack;
            dialog.Alpha = 0;
            dialog.FadeTo(1, FadeSeconds).Unscaled();
            dialog.Panel.Zoom = StartScale;
            dialog.Panel.ScaleTo(1, GrowSeconds).Ease(Ease.OutBack, 1.4f).Unscaled();
        }

        protected override void OnDisable()
        {
            open.Remove(dialog);
            Input.BackPressed -= OnBack;
        }

        void OnBack()
        {
            if (open is [.., var newest] && newest == dialog && dialog.Escaped is { } escaped)
            {
                // A step later, so that the other listeners to this very key press still find the dialog open.
                Frame.Post(escaped);
            }
        }
    }
}
