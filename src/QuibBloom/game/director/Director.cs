namespace QuibBloom;

/// <summary>
/// The app-wide director: it outlives every scene, starts the game's services and answers for the game as a whole.
/// </summary>
public sealed partial class Director : Component
{
    const int LowMemoryMegabytes = 3072;

    int backPressedStep = -1;

    public enum PLAY_MODE
    {
        PLAY,
        EDIT,
    }

    public static event Action? onRefreshCanvas;

    public static Director Instance => field ??= World.Keep(new SceneObject(nameof(Director))).AddComponent<Director>();

    public static PLAY_MODE playMode { get; set; }

    /// <summary>A weak phone, which is spared the team screens and the richer effects. No desktop counts as one.</summary>
    public static bool isMemoryLow { get; set; } =
        ApplicationUtil.IsAndroid && DeviceInfo.SystemMemoryMegabytes <= LowMemoryMegabytes;

    public static bool AnySocialCanvasActive => TessarControl.IsActivate || LeaderboardControl.IsActivate;

    static Data.Root Root => DataContainer<Data.Root>.Data;

    public static void OnRefreshCanvas() => onRefreshCanvas?.Invoke();

    /// <summary>
    /// For panels outside the scene director, each frame: the back key closes all popups, else runs the action.
    /// </summary>
    public static void CheckEscape(Action action)
    {
        if (Instance.backPressedStep != Time.FrameCount)
        {
            return;
        }

        if (Scene.currentPopup != null)
        {
            Scene.CloseAllPopups();
        }
        else if (PopupManager.CurrentPopup != null)
        {
            PopupManager.CloseAllImmediate();
        }
        else
        {
            action();
        }
    }

    protected override void Build() => Object.AddComponent<TextLabelEx>();

    protected override void Awake() => Input.BackPressed += () => backPressedStep = SystemDialog.IsAnyOpen ? -1 : Time.FrameCount;
}
