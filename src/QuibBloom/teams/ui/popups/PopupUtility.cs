namespace QorvPlatform.Tessar.Ui;

/// <summary>Opens the team popups by name on the <see cref="PopupManager"/>'s stack, and destroys each when it closes.</summary>
public static class PopupUtility
{
    static SceneObject? popupParent;
    static int lockCount;

    public static Dictionary<string, BasePopupHandler> popupInstances { get; } = [];

    public static float LastAllClosedTime { get; set; }

    public static bool IsChanging => PopupManager.IsChanging || lockCount > 0;

    public static Task WaitStable => Frame.Until(() => !IsChanging);

    public static bool IsAllPopupClosed() => PopupManager.CurrentPopup == null && !IsChanging;

    public static bool IsAllPopupClosedWithin(float sec) => IsAllPopupClosed() && Time.Now - LastAllClosedTime > sec;

    public static void Show(string popupName, object? param = null, Action<object?>? closeCallback = null)
    {
        ShowAndReport().Forget();

        async Task ShowAndReport()
        {
            var result = await ShowAsync(popupName, param);
            closeCallback?.Invoke(result);
        }
    }

    public static void Show(string name, Action<object?> closeCallback) => Show(name, null, closeCallback);

    /// <summary>Ends with what the popup is closed with, and at once with null when it may not open now.</summary>
    public static async Task<object?> ShowAsync(string popupName, object? param = null)
    {
        await LoadOrCreatePopup(popupName);
        var isRefused = PopupManager.IsChanging || popupInstances[popupName].IsActivePopup();
        var closed = PopupManager.ShowAsync(popupName, param);
        return isRefused ? null : await closed;
    }

    public static void Queue(string popupName, object? param = null, Action<object?>? closeCallback = null)
    {
        LoadAndQueue().Forget();

        async Task LoadAndQueue()
        {
            await LoadOrCreatePopup(popupName);
            PopupManager.Queue(popupName, param, closeCallback);
        }
    }

    /// <summary>Closes the top popup. While one is opening or closing, nothing happens.</summary>
    public static void Close(object? param = null)
    {
        if (PopupManager.CurrentPopup is not { } popup)
        {
            return;
        }

        lockCount++;
        try
        {
            PopupManager.CloseImmediate(param);

            // Still active, it was not closed, or its callback has opened it again.
            if (!popup.Object.Active)
            {
                DestroyPopup(popup.GetName());
            }
        }
        finally
        {
            lockCount--;
        }
    }

    public static void CloseAll(object? param = null)
    {
        PopupManager.CloseAllImmediate(param);
        DestroyAllPopups();
    }

    public static void DestroyPopup(string popupName)
    {
        if (popupInstances.Remove(popupName, out var popup))
        {
            PopupManager.Remove(popupName);
            popup.Object.Destroy();
            if (PopupManager.CurrentPopup == null)
            {
                LastAllClosedTime = (float)Time.Now;
            }
        }
    }

    public static void DestroyAllPopups() => popupInstances.Keys.ToList().ForEach(DestroyPopup);

    public static async Task LoadOrCreatePopup(string popupName)
    {
        if (!popupInstances.ContainsKey(popupName))
        {
            PopupManager.Add(popupName, await LoadAsync(popupName, InitializeIfNotInitialized()));
        }
    }

    /// <summary>Templates are code, so the task has ended when it is handed back.</summary>
    public static Task<BasePopupHandler> LoadAsync(string popupName, SceneObject parent)
    {
        if (popupInstances.ContainsKey(popupName))
        {
            throw new InvalidOperationException("Popup already instantiated!!: " + popupName);
        }

        Debugger.Verbose("Load popup: " + popupName);
        return Task.FromResult(popupInstances[popupName] = InstantiateFromResourceRequest<BasePopupHandler>(popupName, parent));
    }

    /// <summary>An inactive copy of the template under the parent.</summary>
    public static T InstantiateFromResourceRequest<T>(string template, SceneObject parent) where T : class
    {
        var copy = Templates.Has(template) ? Templates.Build(template) : throw new KeyNotFoundException("req.asset == null");
        var popup = copy.Get<T>() ?? throw new InvalidOperationException($"{template} not have component: {typeof(T)}");
        copy.Active = false;
        parent.Add(copy);
        return popup;
    }

    /// <summary>The popups share their parent with the blockers, so that one order sorts them all.</summary>
    public static SceneObject InitializeIfNotInitialized()
    {
        popupParent ??= Blockers.LayerNamed(Blockers.Front);
        popupParent.Name = "Popup Parent";
        return popupParent;
    }
}
