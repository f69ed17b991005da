namespace QorvModule.ZNConsent;

/// <summary>A deletion dialog that can be closed at any time, and agreed to only when the player has done what it asks.</summary>
public abstract class AccountDeletionQuestion(string agreeKey) : AccountDeletionPopupBase
{
    readonly TextButton agreeBtn = AccountDialog.Button(agreeKey, ButtonColor.Grey);
    Action? OnDidClickAgree;
    Action? OnDidClickClose;

    protected abstract bool MayAgree { get; }

    public void Initialize(Action onDidClickAgree, Action onDidClickClose)
    {
        OnDidClickAgree += onDidClickAgree;
        OnDidClickClose += onDidClickClose;
    }

    public override void Cancel() => OnDidClickClose?.Invoke();

    protected void BuildDialog(params SceneObject[] rows)
    {
        agreeBtn.Clicked = Agree;
        ShowWhetherMayAgree();
        AccountDialog.Build(Object, "DeleteTitle", "quib-sad", [.. rows, agreeBtn]).OfferClose(Cancel);
    }

    protected void ShowWhetherMayAgree()
    {
        agreeBtn.Interactable = MayAgree;
        agreeBtn.Color = MayAgree ? ButtonColor.Pink : ButtonColor.Grey;
    }

    protected void Agree()
    {
        if (MayAgree)
        {
            OnDidClickAgree?.Invoke();
        }
    }
}
