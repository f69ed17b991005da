namespace QorvPlatform.Tessar.Ui;

/// <summary>The base of the team popups: their sound, their place in the pile, their blocker and the ways out.</summary>
public abstract class BasePopupHandler : PopupHandler
{
    public const int BaseSortingOrder = 0;

    const int OrderStep = 1000;
    const string PopupSound = "tessar_popup";

    /// <summary>New at each entry, and cancelled when the popup starts to leave.</summary>
    public CancellationTokenSource? PopupCts { get; set; }

    protected virtual bool UseBlocker => true;

    protected virtual bool HandleClickOutside => false;

    protected virtual bool AutoSetSortingOrder => true;

    public override void OnWillEnter(object? param)
    {
        base.OnWillEnter(param);
        ZNSoundHelper.Play(PopupSound);
        if (AutoSetSortingOrder)
        {
            Object.Order = BaseSortingOrder + PopupManager.GetPopupStackCount() * OrderStep;
        }

        if (UseBlocker)
        {
            UIBlocker.Setup(Object.Id, OnClickOutside, Blockers.Front, Object.Order - 1);
        }

        PopupCts = new();
    }

    public override void OnWillLeave()
    {
        base.OnWillLeave();
        PopupCts?.Cancel();
    }

    public override void OnDidLeave()
    {
        base.OnDidLeave();
        ZNSoundHelper.Play(PopupSound);
        UIBlocker.Hide(Object.Id);
    }

    public virtual bool CanEscape() => !ScreenLock.IsLock && PopupManager.CurrentPopup == this;

    public virtual void OnClickOutside()
    {
        if (HandleClickOutside)
        {
            HandleEscapeKey();
        }
    }

    public virtual void HandleEscapeKey()
    {
        if (CanEscape())
        {
            PopupUtility.Close();
        }
    }

    public virtual void OnClickClose() => PopupUtility.Close();

    public virtual void OnClickCloseReturnBool(bool b) => PopupUtility.Close(b);

    // One that is destroyed while open never leaves.
    protected override void OnDestroy() => UIBlocker.Hide(Object.Id);

    /// <summary>Gives the popup its board, with a close button and the way in that all team popups have.</summary>
    protected Panel AddPanel(string title, float width, params SceneObject[] rows)
    {
        var panel = Object.Add(new Panel(title, OnClickClose, width) { Rows = { rows } });
        panel.CloseButton.Sound = TeamKit.ClickSound;
        Object.AddComponent(new CustomScaleAnimation(panel));
        return panel;
    }
}
