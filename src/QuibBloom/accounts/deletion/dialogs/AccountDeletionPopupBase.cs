namespace QorvModule.ZNConsent;

/// <summary>Something that a back action can end.</summary>
public interface ICancelablePopup
{
    void Cancel();
}

/// <summary>A deletion dialog or their root: on the helper's stack exactly while it is active.</summary>
public abstract class AccountDeletionPopupBase : Component, ICancelablePopup
{
    public abstract void Cancel();

    public void Show() => Object.Active = true;

    public void Hide() => Object.Active = false;

    protected override void OnEnable() => AccountDeletionHelper.AddCancelablePopup(this);

    protected override void OnDisable() => AccountDeletionHelper.RemoveCancelablePopup(this);
}
