namespace QuibBloom;

/// <summary>Not available yet: the dialogs around deleting the account. Asked for, it answers "not agreed".</summary>
public static class AccountDeletionHelper
{
    /// <summary>The settings offer the deletion only while this holds.</summary>
    public static bool IsAvailable { get; internal set; }

    public static Task<bool> Show() => Task.FromResult(false);

    public static Task ShowFailPopup(ErrorReason error) => Task.CompletedTask;

    public static Task ShowCompleteAndQuitPopup() => Task.CompletedTask;
}
