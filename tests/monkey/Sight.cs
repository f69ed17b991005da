namespace Tests;

/// <summary>What someone who looks over the monkey's shoulder can tell.</summary>
static class Sight
{
    public const string Map = WorldSceneHandler.SceneName;
    public const string Challenge = SeasonChallengeSceneHandler.SceneName;
    public const string Play = PlaySceneHandler.SceneName;

    /// <summary>The terms, a message box or a video: these lie over everything and are no popups.</summary>
    public static SceneObject? Dialog =>
        SystemDialog.IsAnyOpen ? World.Root.GetAll<SystemDialog>().LastOrDefault()?.Parent : null;

    /// <summary>It plays on behind whatever opens over it.</summary>
    public static SceneObject? Video => SystemDialog.IsAnyOpen
        ? World.Root.GetAll<SystemDialog>().Select(dialog => dialog.Parent).FirstOrDefault(card => card?.Name == nameof(VideoCard))
        : null;

    public static string Front =>
        (Dialog ?? Scene.currentPopup ?? TeamPopup ?? Panel ?? Scene.currentScene)?.Name ?? "LoadingScene";

    /// <summary>What has taken the map's place without being a scene.</summary>
    public static SceneObject? Panel =>
        TessarControl.IsActivate ? TessarControl.Instance.Object
        : LeaderboardControl.IsActivate ? LeaderboardControl.Instance.Object
        : null;

    public static SceneObject? TeamPopup => PopupManager.CurrentPopup?.Object;

    public static PuzzleCtrl? Puzzle => PlaySceneHandler.Current?.puzzleCtrl;

    public static bool IsCalmMap => Scene.IsSettled && Scene.currentPopup == null && !SystemDialog.IsAnyOpen
        && !ScreenLock.IsLock && !Director.AnySocialCanvasActive
        && Scene.currentScene?.Get<WorldSceneHandler>() is { EnableTouch: true };

    public static bool IsMenuOpen => World.Root.GetAll<Curtain>().Any(area => area.Name == "MenuCatcher");

    /// <summary>What can be tapped.</summary>
    public static IEnumerable<TouchArea> Buttons => Screen.TappableAreas.Where(IsButton);

    /// <summary>Not one of the sheets that only swallow taps.</summary>
    public static bool IsButton(TouchArea area) => area is not (Curtain or Backdrop) || area.Clicked != null;

    /// <param name="isAny">Otherwise only the level where the player stands counts.</param>
    public static bool IsLevelButton(string name, bool isAny) =>
        isAny ? name.StartsWith("Level ") : name == $"Level {WorldSceneHandler.Instance.CurrentLevelIndex + 1}";

    public static string[] TextsOn(SceneObject thing) => [.. thing.GetAll<Label>().Select(label => label.Text)];

    /// <summary>What a button says that it costs: a number beside a coin. Null for one that names no price.</summary>
    public static int? PriceOn(TouchArea button) =>
        button is TextButton && button.GetAll<Sprite>().Any(sprite => sprite.Image == "coin") ? NumberOn(button) : null;

    /// <summary>The first text that is just a number, such as the price on a button.</summary>
    public static int? NumberOn(SceneObject thing) =>
        TextsOn(thing).Select(text => int.TryParse(text.Replace(",", ""), out var number) ? number : (int?)null)
            .FirstOrDefault(number => number != null);
}
