namespace QorvModule.Movrin;

/// <summary>
/// The popup stack of the team screens. Unlike the <see cref="Scene"/>'s it does one change at a time,
/// under a lock, and drops what is asked meanwhile.
/// </summary>
public static partial class PopupManager
{
    static readonly List<Entry> stack = [];
    static IDisposable? change;

    /// <summary>Gives the animation that takes the place of a popup's own, or null for a popup that it does not accept.</summary>
    public static Func<PopupHandler, IPopupAnimation?>? GlobalAnimation { get; set; }

    public static PopupHandler? CurrentPopup => stack.Count > 0 ? stack[^1].Handler : null;

    public static bool IsChanging { get; private set; }

    public static int GetPopupStackCount() => stack.Count;

    /// <summary>Ends with the value that the popup is closed with. The task of a show that is dropped never ends.</summary>
    public static Task<object?> ShowAsync(string name, object? param = null)
    {
        var closed = new TaskCompletionSource<object?>();
        Show(new PopupRequest(name, param, closed.SetResult), followers: []);
        return closed.Task;
    }

    /// <summary>Shows the popup now when the stack is empty, else when the top one has closed.</summary>
    public static void Queue(string name, object? param = null, Action<object?>? closeCallback = null)
    {
        var request = new PopupRequest(name, param, closeCallback);
        if (stack.Count == 0)
        {
            Show(request, followers: []);
        }
        else if (Load(name) != null)
        {
            stack[^1].Followers.Add(request);
        }
    }

    /// <summary>Closes the top popup with its animation and opens the next that waits for it.</summary>
    public static void Close(object? param = null)
    {
        if (!IsChanging && stack.Count > 0)
        {
            CloseAnimated(stack[^1], param).Forget();
        }
    }

    /// <summary>Closes the top popup without animation; those that wait for it are not opened.</summary>
    public static void CloseImmediate(object? param = null)
    {
        if (!IsChanging && stack is [.., var top])
        {
            stack.Remove(top);
            BeginLeaving(top);
            EndLeaving(top, param);
        }
    }

    /// <summary>Closes the popups that are open now, from the top down and each with the same result.</summary>
    public static void CloseAllImmediate(object? param = null)
    {
        for (var left = stack.Count; left > 0; left--)
        {
            CloseImmediate(param);
        }
    }

    static void Show(PopupRequest request, List<PopupRequest> followers)
    {
        if (Load(request.Name) is not { } handler)
        {
            return;
        }

        if (IsChanging || handler.IsActivePopup())
        {
            Debugger.Warning(IsChanging ? "Popup IsChanging" : "Target Popup is Active Already.");
            return;
        }

        Enter(new Entry(request, handler, followers)).Forget();
    }

    static async Task Enter(Entry entry)
    {
        var (request, handler, _) = entry;
        BeginChange();
        handler.AddSortingOrder((CurrentPopup?.GetSortingOrder() ?? 0) + 1);
        handler.Object.Subject = entry;
        stack.Add(entry);
        EngineLog.Guard(handler.Show);
        EngineLog.Guard(handler.OnWillEnter, request.Param);
        PopupEvent.RaiseWillEnter(request.Name);
        await Animate(handler, animation => animation.AnimationIn());
        EngineLog.Guard(handler.OnDidEnter, request.Param);
        PopupEvent.RaiseDidEnter(request.Name);
        if (stack.Contains(entry))
        {
            EscapeButtonHandler.Instance.Push(handler);
        }

        EndChange();
    }

    static async Task CloseAnimated(Entry entry, object? param)
    {
        BeginLeaving(entry);
        await Animate(entry.Handler, animation => animation.AnimationOut());
        stack.Remove(entry);
        var place = stack.Count;
        EndLeaving(entry, param);
        if (place < stack.Count)
        {
            stack[place].Followers.InsertRange(0, entry.Followers);
        }
        else if (entry.Followers.Count > 0)
        {
            Show(entry.Followers[0], entry.Followers[1..]);
        }
    }

    static void BeginLeaving(Entry entry)
    {
        entry.IsLeaving = true;
        BeginChange();
        EngineLog.Guard(entry.Handler.OnWillLeave);
        PopupEvent.RaiseWillLeave(entry.Request.Name);
    }

    static void EndLeaving(Entry entry, object? param)
    {
        var (request, handler, _) = entry;
        EngineLog.Guard(handler.OnDidLeave);
        PopupEvent.RaiseDidLeave(request.Name);
        handler.ResetSortingOrder();
        EngineLog.Guard(handler.Hide);
        EscapeButtonHandler.Instance.Remove(handler);
        EndChange();
        EngineLog.Guard(request.OnClose, param);
    }

    static async Task Animate(PopupHandler handler, Func<IPopupAnimation, Task> play)
    {
        try
        {
            if ((GlobalAnimation?.Invoke(handler) ?? handler.Animation) is { } animation)
            {
                await play(animation);
            }
        }
        catch (Exception error)
        {
            // The change must go on to its end, or its locks would stay.
            EngineLog.Exception(error, handler);
        }
    }

    static void BeginChange()
    {
        IsChanging = true;
        change = ScreenLock.Hold();
        EscapeButtonHandler.Instance.Lock();
    }

    static void EndChange()
    {
        IsChanging = false;
        change?.Dispose();
        EscapeButtonHandler.Instance.Unlock();
    }

    sealed record Entry(PopupRequest Request, PopupHandler Handler, List<PopupRequest> Followers)
    {
        public bool IsLeaving { get; set; }
    }
}
