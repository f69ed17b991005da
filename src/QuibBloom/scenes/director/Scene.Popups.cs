namespace QuibBloom;

// Opening popups. A popup is on the stack from the request until its close callback runs.
public static partial class Scene
{
    static readonly List<StackedPopup> popups = [];

    /// <summary>The object of the popup on top; null when none is open.</summary>
    public static SceneObject? currentPopup => Top?.Object;

    /// <inheritdoc cref="currentPopup"/>
    public static SceneObject? CurrentPopup => currentPopup;

    public static bool IsPopupShowing => popups.Exists(static popup => popup.Phase == PopupPhase.Showing);

    /// <summary>An open popup keeps taps from the scene. A press that began before it opened has to ask.</summary>
    public static bool IsBlockedByPopup =>
        popups.Exists(static popup => popup.Phase != PopupPhase.Closing && popup.Kind != PopupKind.PassThrough);

    public static bool IsPopupClosing => popups.Exists(static popup => popup.Phase == PopupPhase.Closing);

    /// <summary>The names of the open popups, from the bottom up.</summary>
    public static IEnumerable<string> OpenPopups => popups.Select(popup => popup.Name);

    static StackedPopup? Top => popups.Count > 0 ? popups[^1] : null;

    public static bool IsPopupOpen(string popupName)
    {
        foreach (var popup in popups)
        {
            if (popup.Name == popupName)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>Opens the popup on top of all others.</summary>
    /// <param name="onClose">Runs once with the result; with null when the popup is missing or closed from outside.</param>
    public static void ShowPopup(string popupName, object? param = null, Action<object?>? onClose = null) =>
        Open(new PopupRequest(popupName, param, onClose), followers: []);

    /// <summary>
    /// Opens the popup now when none is open, else after the top one and all that wait for it. One that still waits when the
    /// scene changes never opens and answers null, so the callback alone is no proof that the player saw it.
    /// </summary>
    public static void QueuePopup(string popupName, object? param = null, Action<object?>? onClose = null) =>
        Queue(new PopupRequest(popupName, param, onClose));

    /// <summary>The same for one that is passed over, like a missing one, if it is no longer due when its turn comes.</summary>
    public static void QueuePopupWhile(
        Func<bool> isDue, string popupName, object? param = null, Action<object?>? onClose = null) =>
        Queue(new PopupRequest(popupName, param, onClose) { IsDue = isDue });

    internal static StackedPopup? Stacked(SceneObject popupObject)
    {
        foreach (var popup in popups)
        {
            if (popup.Object == popupObject)
            {
                return popup;
            }
        }

        return null;
    }

    static void Queue(PopupRequest request)
    {
        if (Top is { } top)
        {
            top.Followers.Add(request);
        }
        else
        {
            Open(request, followers: []);
        }
    }

    static void Open(PopupRequest request, List<PopupRequest> followers)
    {
        if (leavingScene)
        {
            Debugger.Warning($"'{request.Name}' is not opened: its scene is being left.");
            Dismiss([request, .. followers]);
            return;
        }

        if (!request.IsDue()
            || ScreenCache.Get(request.Name, "popup", isTaken: copy => Stacked(copy) != null) is not { } popupObject)
        {
            Answer(request, result: null, followers, place: popups.Count);
            return;
        }

        var popup = new StackedPopup(request, popupObject, followers, Stage.Object);
        popups.Add(popup);
        Arrange();
        popup.Play(RunShow(popup));
    }

    static IEnumerator RunShow(StackedPopup popup)
    {
        if (AdBreak.Start(popup.Name, isEnter: true) is { } ad)
        {
            yield return ad;
        }

        popup.Activate();
        if (!Enter<IPopupWnd>(popup.Object, handler => handler.OnEnterPopup(popup.Request.Param ?? popup.Object)))
        {
            // Half made, it may have no button that closes it.
            popup.AskToClose(result: null);
        }

        PopupEvent.RaiseWillEnter(popup.Name);
        if (popup.Phase != PopupPhase.Showing)
        {
            yield break;
        }

        yield return popup.AnimateIn();
        popup.Phase = PopupPhase.Open;
        RefreshCurtains();
        Tell<IPopupWnd>(popup.Object, handler => handler.OnDidEnterPopup());
        PopupEvent.RaiseDidEnter(popup.Name);
        CloseTopIfAsked();
    }

    static void Arrange()
    {
        for (var depth = 0; depth < popups.Count; depth++)
        {
            popups[depth].PlaceAt(depth);
        }

        RefreshCurtains();
    }
}
