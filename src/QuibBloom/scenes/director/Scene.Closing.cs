namespace QuibBloom;

// Closing popups. Only the top one ever starts to close, and only while no other moves.
public static partial class Scene
{
    /// <summary>A popup starts to close.</summary>
    public static event Action? onPopupClosed;

    /// <summary>
    /// Closes the top popup, even when the name is another's (which is logged). Refused while another popup opens or closes;
    /// one that is still opening itself closes right after. A popup closes itself more safely by its object.
    /// </summary>
    public static bool ClosePopup(string popupName, object? result = null)
    {
        var moving = IsPopupShowing || IsPopupClosing;
        var top = popups.FindLast(popup => popup.Phase != PopupPhase.Closing || popup.Name == popupName);
        if (top == null || top.IsCloseAsked || (moving && top.Name != popupName))
        {
            var reason = top == null ? "it is not open" : "a popup is opening or closing";
            Debugger.Warning($"'{popupName}' is not closed: {reason}.");
            return false;
        }

        Debugger.Assert(top.Name == popupName, $"'{popupName}' is not the current popup, '{top.Name}' is.");
        return ClosePopup(top.Object, result);
    }

    /// <summary>
    /// Closes this very popup and never another: now, or as soon as it is on top and nothing moves.
    /// False when it is not open or has been given a result already.
    /// </summary>
    public static bool ClosePopup(SceneObject popupObject, object? result = null)
    {
        if (Stacked(popupObject)?.AskToClose(result) != true)
        {
            return false;
        }

        CloseTopIfAsked();
        return true;
    }

    /// <summary>Closes the open popups at once, from the top. The queued ones answer null without opening.</summary>
    public static void CloseAllPopups()
    {
        var doomed = popups.ToArray();
        for (var depth = doomed.Length - 1; depth >= 0; depth--)
        {
            var popup = doomed[depth];
            if (popup.Phase is PopupPhase.Showing or PopupPhase.Open)
            {
                BeginLeaving(popup);
            }

            if (Remove(popup))
            {
                EngineLog.Guard(popup.Request.OnClose, popup.Result);
                Dismiss(popup.Followers);
            }
        }
    }

    static void CloseTopIfAsked()
    {
        if (Top is { IsCloseAsked: true } top && !IsPopupShowing && !IsPopupClosing)
        {
            top.Play(RunClose(top));
        }
    }

    static IEnumerator RunClose(StackedPopup popup)
    {
        BeginLeaving(popup);
        if (popup.Phase != PopupPhase.Closing)
        {
            yield break;
        }

        yield return popup.AnimateOut();
        if (AdBreak.Start(popup.Name, isEnter: false) is { } ad)
        {
            yield return ad;
        }

        var place = popups.IndexOf(popup);
        if (Remove(popup))
        {
            Answer(popup.Request, popup.Result, popup.Followers, place);
        }

        CloseTopIfAsked();
    }

    static void BeginLeaving(StackedPopup popup)
    {
        popup.BeginClosing();
        RefreshCurtains();
        if (popup.WasEntered)
        {
            Tell<IPopupWnd>(popup.Object, handler => handler.OnLeavePopup());
            EngineLog.Guard(onPopupClosed);
            PopupEvent.RaiseWillLeave(popup.Name);
        }
    }

    static bool Remove(StackedPopup popup)
    {
        if (!popups.Remove(popup))
        {
            return false;
        }

        popup.End();
        Arrange();
        if (popup.WasEntered)
        {
            PopupEvent.RaiseDidLeave(popup.Name);
        }

        return true;
    }

    /// <summary>
    /// Runs the close callback and then lets the queue go on, both in one frame, so that nobody who waits for
    /// "no popup open" slips in between. Whatever has taken the popup's place on the stack by then goes first, and so does the end
    /// of a popup beneath that this answer closes.
    /// </summary>
    static void Answer(PopupRequest request, object? result, List<PopupRequest> followers, int place)
    {
        var visit = currentVisit;
        EngineLog.Guard(request.OnClose, result);
        if (nextVisit != null || !ReferenceEquals(visit, currentVisit))
        {
            Dismiss(followers);
        }
        else if (place < popups.Count)
        {
            popups[place].Followers.InsertRange(0, followers);
        }
        else if (Top is { IsCloseAsked: true } beneath)
        {
            beneath.Followers.InsertRange(0, followers);
        }
        else if (followers.Count > 0)
        {
            Open(followers[0], followers[1..]);
        }
    }

    static void Dismiss(List<PopupRequest> unopened) => unopened.ForEach(request => EngineLog.Guard(request.OnClose, null));
}
