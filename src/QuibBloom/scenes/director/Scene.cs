namespace QuibBloom;

/// <summary>The scene director: one scene at a time, with its overlays and a stack of popups. Main thread only.</summary>
public static partial class Scene
{
    const int HistoryLength = 10;

    static readonly CircularQuene<SceneVisit> history = new(HistoryLength);
    static SceneVisit? currentVisit;
    static SceneVisit? nextVisit;
    static bool nextIsReturn;
    static bool leavingScene;

    /// <summary>The current scene's object, which is named like the scene.</summary>
    public static SceneObject? currentScene { get; private set; }

    /// <summary>From <see cref="ChangeTo"/> until the new scene is in full view.</summary>
    public static bool IsSceneChanging { get; private set; }

    /// <summary>Nothing opens, closes or changes. Taps and the back key are ignored at all other times.</summary>
    public static bool IsSettled => !IsSceneChanging && !IsPopupShowing && !IsPopupClosing;

    static Stage Stage => field ??= World.Keep(new SceneObject("SceneDirector")).AddComponent<Stage>();

    /// <summary>
    /// Covers the view, leaves the scene with its popups and overlays, and enters the named one, which may be the same.
    /// The first scene is entered at once. Of several requests before the view is covered, the last one counts.
    /// </summary>
    public static void ChangeTo(string sceneName, object? param = null) => Visit(new(sceneName, param), isReturn: false);

    /// <summary>Returns to the scene before this one, with the parameter that it had. False when there is none.</summary>
    public static bool GoBack() => history.Count > 0 && Visit(history[^1], isReturn: true);

    /// <summary>Builds a scene, popup or overlay now, so that its first showing costs no frame.</summary>
    public static void Preload(string name) => ScreenCache.Get(name, "screen");

    static bool Visit(SceneVisit visit, bool isReturn)
    {
        // Close callbacks of the popups that go down with the old scene must not redirect the change.
        if (leavingScene)
        {
            Debugger.Warning($"The change to '{visit.Name}' is ignored: the scene is being left already.");
            return false;
        }

        if (!ScreenCache.Exists(visit.Name, "scene"))
        {
            return false;
        }

        nextVisit = visit;
        nextIsReturn = isReturn;
        if (!IsSceneChanging)
        {
            IsSceneChanging = true;
            RefreshCurtains();
            Stage.StartRoutine(RunSceneChanges());
        }

        return true;
    }

    static IEnumerator RunSceneChanges()
    {
        while (nextVisit != null)
        {
            if (currentVisit != null)
            {
                yield return Stage.Transition.Cover();
                if ((AdBreak.Start(nextVisit.Name, isEnter: true) ?? AdBreak.Start(currentVisit.Name, isEnter: false)) is { } ad)
                {
                    yield return ad;
                }
            }

            var visit = nextVisit;
            nextVisit = null;
            var entered = Swap(visit);
            if (nextVisit == null)
            {
                yield return Stage.Transition.Reveal();
            }

            if (entered)
            {
                GameSceneEvent.RaiseDidEnter();
            }
        }

        IsSceneChanging = false;
        RefreshCurtains();
    }

    static bool Swap(SceneVisit visit)
    {
        // Built first: when that fails, the player keeps the old scene rather than an empty window.
        if (ScreenCache.Get(visit.Name, "scene") is not { } scene)
        {
            return false;
        }

        LeaveScene();
        if (nextIsReturn)
        {
            history.Pop();
        }
        else if (currentVisit != null)
        {
            history.Add(currentVisit);
        }

        currentVisit = visit;
        currentScene = scene;
        scene.Order = Layer.Scene;
        scene.Active = true;
        ZNPool.Clear();
        Enter<IGameScene>(scene, handler => handler.OnEnterScene(visit.Param ?? scene));
        Preferences.Save();
        return true;
    }

    static void LeaveScene()
    {
        leavingScene = true;
        CloseAllPopups();
        if (currentScene != null)
        {
            Tell<IGameScene>(currentScene, handler => handler.OnLeaveScene());
            currentScene.Active = false;
        }

        CloseAllOverlays();
        sceneCurtainRaised = false;
        RefreshCurtains();
        leavingScene = false;
    }

    sealed record SceneVisit(string Name, object? Param);
}
