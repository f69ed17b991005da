namespace QuibBloom;

/// <summary>For whatever lies over all screens: while its object is active, the back key is for the newest owner alone.</summary>
public sealed class BackKeyOwner : Component
{
    static readonly List<BackKeyOwner> open = [];

    IDisposable? disturbance;

    public static bool IsAnyOpen => open.Count > 0;

    /// <summary>Nothing unless set.</summary>
    public Action? Escaped { get; set; }

    protected override void OnEnable()
    {
        open.Add(this);
        disturbance = Presence.Disturb();
        Input.BackPressed += OnBack;
    }

    protected override void OnDisable()
    {
        open.Remove(this);
        disturbance?.Dispose();
        Input.BackPressed -= OnBack;
    }

    void OnBack()
    {
        if (open is [.., var newest] && newest == this && Escaped is { } escaped)
        {
            // A step later, so that the other listeners to this very key press still find it open.
            Frame.Post(escaped);
        }
    }
}
