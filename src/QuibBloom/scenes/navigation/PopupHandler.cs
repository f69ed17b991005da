namespace QorvModule.Movrin;

/// <summary>The base of a popup on the <see cref="PopupManager"/>'s stack.</summary>
public abstract class PopupHandler : Component, IEscapeListener
{
    int? initialOrder;

    public IPopupAnimation? Animation => Object.Get<IPopupAnimation>();

    public virtual void OnWillEnter(object? param)
    {
    }

    public virtual void OnDidEnter(object? param)
    {
    }

    public virtual void OnWillLeave()
    {
    }

    public virtual void OnDidLeave()
    {
    }

    public virtual void OnEscape()
    {
    }

    public virtual void Show() => Object.Active = true;

    public virtual void Hide() => Object.Active = false;

    public virtual bool IsActivePopup() => IsRunning;

    public string GetName() => Object.Name;

    /// <summary>An object is drawn with all that is below it, so its own order stands for the whole popup.</summary>
    public int GetSortingOrder() => Object.Order;

    /// <summary>Counts from the order that the popup was made with, not from the current one.</summary>
    public void AddSortingOrder(int value) => Object.Order = (initialOrder ??= Object.Order) + value;

    public void ResetSortingOrder() => AddSortingOrder(0);
}
