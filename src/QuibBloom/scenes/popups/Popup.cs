namespace QuibBloom;

/// <summary>
/// The base of a popup's handler. Its routines, its <see cref="Component.After"/> steps and the tweens that have it as
/// their target end when it starts to close. The object is kept for the next opening, so set all state on entry.
/// </summary>
public abstract class Popup : Component, IPopupWnd
{
    public virtual PopupKind Kind => PopupKind.Large;

    /// <summary>Entered, and not yet given a result.</summary>
    public bool IsOpen => Scene.Stacked(Object) is { IsCloseAsked: false };

    /// <summary>Open with no other popup over it.</summary>
    public bool IsOnTop => IsOpen && Scene.currentPopup == Object;

    /// <summary>Whether it is heard coming and going. Ribbons and speech bubbles have sounds of their own, or none.</summary>
    protected virtual bool SlidesAudibly => Kind == PopupKind.Large;

    public virtual void DoDataExchange()
    {
    }

    public virtual void OnEnterPopup(object param)
    {
    }

    /// <inheritdoc/>
    public virtual void OnDidEnterPopup()
    {
    }

    public virtual void OnLeavePopup()
    {
    }

    /// <inheritdoc/>
    public virtual void OnEscape()
    {
    }

    /// <inheritdoc/>
    public virtual void OnAfterSync()
    {
    }

    void IPopupWnd.OnEnterPopup(object param)
    {
        Slide("popup_in");
        OnEnterPopup(param);
    }

    void IPopupWnd.OnLeavePopup()
    {
        Slide("popup_out");
        OnLeavePopup();
    }

    /// <summary>
    /// Closes this popup and never another; under another one it waits until it is on top again.
    /// Only the first call of an opening counts, the others give false.
    /// </summary>
    public bool Close(object? result = null) => Scene.ClosePopup(Object, result);

    /// <summary>For what opens over this popup by itself: what has come over it meanwhile, such as a notice, is read first.</summary>
    protected IWait UntilOnTop() => Wait.Until(() => IsOnTop && !Scene.IsPopupClosing);

    /// <summary>What each popup's <c>Show</c> comes down to. Only here does a result turn from an object into its type.</summary>
    /// <param name="onClose">
    /// Runs once. It gets null (false, for a yes or no) when the popup is missing, threw on entry or went down with its scene.
    /// </param>
    public static void Open<T>(string name, object? param, Action<T?>? onClose, PopupOpening? via)
    {
        (via ?? Scene.ShowPopup)(name, param, onClose == null ? null : Answer);

        void Answer(object? result)
        {
            Debugger.Assert(result is null or T, $"'{name}' does not answer {result}.");
            onClose(result is T answer ? answer : default);
        }
    }

    /// <summary>For a popup that answers nothing.</summary>
    public static void Open(string name, object? param, Action? onClose, PopupOpening? via) =>
        (via ?? Scene.ShowPopup)(name, param, onClose == null ? null : _ => onClose());

    /// <summary>Makes a callback from outside do nothing once this opening is over, even if a new one has begun.</summary>
    protected Action WhileOpen(Action action)
    {
        var guarded = WhileOpen<object?>(_ => action());
        return () => guarded(null);
    }

    /// <inheritdoc cref="WhileOpen(Action)"/>
    protected Action<T> WhileOpen<T>(Action<T> action)
    {
        var opening = Scene.Stacked(Object);
        return argument =>
        {
            if (opening is { IsCloseAsked: false })
            {
                action(argument);
            }
        };
    }

    void Slide(string sound)
    {
        if (SlidesAudibly)
        {
            ZNSoundHelper.Play(sound);
        }
    }
}
