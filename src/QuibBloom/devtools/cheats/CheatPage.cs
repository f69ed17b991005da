/*
 * Holds the panel's state and decides when it may be seen. The IsShowing setter is the one place
 * that switches the root, the show button and the touch of the scenes beneath, so opening and
 * closing go through it. Update closes the panel once IsOffered no longer holds. The scene
 * properties look up their scene at each use and give null when it is absent.
 */
namespace QuibBloom;

/// <summary>The developer's panel over the map and the play scene. Without the flag it neither shows nor acts.</summary>
public sealed partial class CheatPage : Component
{
    readonly SceneObject cheatRoot = new("CheatRoot") { Active = false };
    readonly TextButton showButton = new("Cheats", ButtonColor.Grey, 2, ButtonSize.Small) { Zoom = 0.75f };
    bool isShowing;

    public bool IsShowing
    {
        get => isShowing;
        set
        {
            // Without the flag a request to show becomes a request to hide, and the rest of the
            // setter follows suit.
            isShowing = value && Profile.IsEnableCheat;
            cheatRoot.Active = isShowing;
            showButton.Active = !isShowing && IsOffered;
            settingOverlayHandler?.EnableTouch = !isShowing;
            playScene?.EnableTouch = !isShowing;
            playScene?.puzzleCtrl.SetAimDisable();
            GreyOutOtherScenes();
        }
    }

    /// <summary>Scrolls the map to the level of that number, as the player counts.</summary>
    public string LevelInput
    {
        set
        {
            if (SolverSetting.Number(value) is { } number)
            {
                // Players count from 1 and the map from 0. With 200 levels, 0 scrolls to index 0
                // and 999 to index 199; text that is no number is ignored.
                worldSceneHandler?.ScrollTo(Math.Clamp(number, 1, LevelTool.AllLevels.Count) - 1);
            }
        }
    }

    static WorldSceneHandler? worldSceneHandler => Scene.currentScene?.Get<WorldSceneHandler>();

    static SettingOverlayHandler? settingOverlayHandler => worldSceneHandler == null ? null : SettingOverlayHandler.Instance;

    static PlaySceneHandler? playScene => PlaySceneHandler.Current;

    static bool IsOffered =>
        Profile.IsEnableCheat && !Scene.IsSceneChanging && !Director.AnySocialCanvasActive
        && (worldSceneHandler != null || playScene != null);

    public void ToggleShowingCheatRoot() => IsShowing = !IsShowing;

    protected override void Update()
    {
        if (isShowing && !IsOffered)
        {
            IsShowing = false;
        }

        showButton.Active = !isShowing && IsOffered;
    }

    static void ArrangeBadges() => settingOverlayHandler?.ArrangeBadges();

    void Close() => IsShowing = false;
}
