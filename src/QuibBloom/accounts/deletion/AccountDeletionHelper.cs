namespace QuibBloom;

/// <summary>Not available yet: the dialogs around deleting the account. Asked for, it says so and answers "not agreed".</summary>
public static class AccountDeletionHelper
{
    public static Task<bool> Show()
    {
        NotAvailable.Tell("Deleting the account");
        return Task.FromResult(false);
    }

    public static Task ShowFailPopup(ErrorReason error) => Task.CompletedTask;

    public static Task ShowCompleteAndQuitPopup() => Task.CompletedTask;
}
