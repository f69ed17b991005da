namespace QuibBloom;

internal sealed record PopupRequest(string Name, object? Param, Action<object?>? OnClose)
{
    public Func<bool> IsDue { get; init; } = static () => true;
}

internal enum PopupPhase
{
    Showing,
    Open,
    Closing,
    Gone,
}

/// <summary>One opening of a popup: its place on the stack, its backdrop, its result and the popups that wait for it.</summary>
internal sealed class StackedPopup(PopupRequest request, SceneObject popupObject, List<PopupRequest> followers, SceneObject stage)
{
    // Backdrop, popup, curtain.
    const int OrdersPerPopup = 3;
    const float BackdropFadeSeconds = 0.15f;

    readonly Runner runner = stage.AddComponent(new Runner());
    SceneObject? backdrop;

    public PopupRequest Request => request;
    public string Name => request.Name;
    public SceneObject Object => popupObject;
    public List<PopupRequest> Followers => followers;
    public PopupPhase Phase { get; set; }
    public bool WasEntered { get; private set; }
    public bool IsCloseAsked { get; private set; }
    public object? Result { get; private set; }
    public bool IsCurtainRaised { get; set; }
    public int CurtainOrder => Object.Order + 1;

    public PopupKind Kind => Object.Get<IPopupWnd>()?.Kind ?? PopupKind.Large;

    IAnimationHandler Animation => Object.Get<IAnimationHandler>() ?? Object.AddComponent(PopupAnimation.For(Kind));

    /// <summary>The first result stands.</summary>
    public bool AskToClose(object? result)
    {
        if (IsCloseAsked)
        {
            return false;
        }

        IsCloseAsked = true;
        Result = result;
        return true;
    }

    public void PlaceAt(int depth)
    {
        Object.Order = Layer.Popups + depth * OrdersPerPopup + 1;
        backdrop?.Order = Object.Order - 1;
    }

    /// <summary>Runs the director's steps for this opening; they end with it.</summary>
    public void Play(IEnumerator steps) => runner.StartRoutine(steps);

    /// <summary>At full size and opaque, so that the handler measures it as it will stand.</summary>
    public void Activate()
    {
        backdrop = Kind switch
        {
            PopupKind.Large => new Backdrop(),
            PopupKind.Clear => new Curtain(),
            _ => null,
        };
        if (backdrop != null)
        {
            backdrop.Order = Object.Order - 1;
            World.Add(backdrop);
        }

        WasEntered = true;
        Animation.Reset();
        Object.Subject = this;
        Object.Active = true;
    }

    public IEnumerator AnimateIn() => WithBackdrop(Animation.Show(), from: 0, to: 1);

    public IEnumerator AnimateOut()
    {
        yield return WithBackdrop(Animation.Hide(), from: 1, to: 0);
        Hide();
    }

    /// <summary>Ends the handler's delayed steps, so that none acts on a popup that is on its way out.</summary>
    public void BeginClosing()
    {
        AskToClose(result: null);
        Phase = PopupPhase.Closing;
        foreach (var component in Object.Components)
        {
            component.StopAllRoutines();
            Tweens.KillOf(component);
        }
    }

    public void End()
    {
        Phase = PopupPhase.Gone;
        runner.Destroy();
        Hide();
    }

    void Hide()
    {
        backdrop?.Destroy();
        backdrop = null;
        Object.Active = false;
    }

    // Never less than a step, so that no close callback runs inside the call that asked for the close.
    IEnumerator WithBackdrop(IEnumerator animation, float from, float to)
    {
        backdrop?.Alpha = from;
        var steps = runner.StartRoutine(animation);
        var seconds = 0f;
        do
        {
            yield return null;
            seconds += Time.UnscaledDelta;
            backdrop?.Alpha = float.Lerp(from, to, Math.Min(seconds / BackdropFadeSeconds, 1));
        }
        while (!steps.IsDone);

        backdrop?.Alpha = to;
    }

    sealed class Runner : Component;
}
