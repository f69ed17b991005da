namespace QuibBloom;

/// <summary>
/// The app-wide director: it outlives every scene, starts the game's services and answers for the game as a whole.
/// </summary>
public sealed partial class Director : Component
{
    const long LowMemoryBytes = 3072L * 1024 * 1024;

    bool isBackPressed;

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
        ApplicationUtil.IsAndroid && GC.GetGCMemoryInfo().TotalAvailableMemoryBytes <= LowMemoryBytes;

    public static bool AnySocialCanvasActive => TessarControl.IsActivate || LeaderboardControl.IsActivate;

    static Data.Root Root => DataContainer<Data.Root>.Data;

    public static void OnRefreshCanvas() => onRefreshCanvas?.Invoke();

    /// <summary>
    /// For panels outside the scene director, each frame: the back key closes all popups, else runs the action.
    /// </summary>
    public static void CheckEscape(Action action)
    {
        if (!Instance.isBackPressed)
        {
            return;
        }

        if (Scene.currentPopup != null)
        {
            Scene.CloseAllPopups();
        }
        else
        {
            action();
        }
    }

    protected override void Build() => Object.AddComponent<TextLabelEx>();

    protected override void Awake() => Input.BackPressed += () => isBackPressed = true;

    protected override void LateUpdate() => isBackPressed = false;
}
