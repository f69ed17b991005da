namespace QuibBloom;

public enum SendMessageOptions
{
    RequireReceiver,
    DontRequireReceiver,
}

// Calls into the handlers. One that throws is logged and never leaves the director half way.
public static partial class Scene
{
    const int EscapePauseSteps = Time.StepsPerSecond;

    static int nextEscapeStep;

    /// <summary>
    /// Sends the message by name to the scene, the popups and the overlays that carry a <typeparamref name="T"/>.
    /// True when it reached at least one.
    /// </summary>
    public static bool SendMessage<T>(
        string messageName, object? param = null, SendMessageOptions options = SendMessageOptions.RequireReceiver)
        where T : class
    {
        SceneObject?[] screens = [currentScene, .. popups.Select(popup => popup.Object), .. overlays.Values];
        var reached = false;
        foreach (var screen in screens)
        {
            reached |= screen is { Active: true } && screen.Get<T>() != null && screen.TrySend(messageName, param);
        }

        if (!reached && options == SendMessageOptions.RequireReceiver)
        {
            Debugger.Error($"No {typeof(T).Name} received the message '{messageName}'.");
        }

        return reached;
    }

    /// <summary>The back key, to the top popup, else to the scene. Once a second at most, not under a lock.</summary>
    public static void Escape()
    {
        var isBlocked = ScreenLock.IsLock || SystemDialog.IsAnyOpen;
        if (IsSettled && !isBlocked && Time.FrameCount >= nextEscapeStep)
        {
            nextEscapeStep = Time.FrameCount + EscapePauseSteps;
            if (currentPopup != null)
            {
                Tell<IPopupWnd>(currentPopup, popup => popup.OnEscape());
            }
            else if (currentScene != null)
            {
                Tell<IGameScene>(currentScene, scene => scene.OnEscape());
            }
        }
    }

    /// <summary>Tells the current scene and its open popups that the wallet or the progress is another now.</summary>
    public static void AfterSync()
    {
        if (currentScene != null)
        {
            Tell<IGameScene>(currentScene, scene => scene.OnAfterSync());
        }

        foreach (var popup in popups.FindAll(popup => popup is { WasEntered: true, IsCloseAsked: false }))
        {
            Tell<IPopupWnd>(popup.Object, handler => handler.OnAfterSync());
        }
    }

    static bool Enter<T>(SceneObject screen, Action<T> enter) where T : class, IHandlerBase =>
        Tell<T>(screen, handler => handler.DoDataExchange()) & Tell(screen, enter);

    static bool Tell<T>(SceneObject screen, Action<T> call) where T : class
    {
        var succeeded = true;
        foreach (var handler in screen.Components.OfType<T>())
        {
            try
            {
                call(handler);
            }
            catch (Exception error)
            {
                EngineLog.Exception(error, handler);
                succeeded = false;
            }
        }

        return succeeded;
    }
}
