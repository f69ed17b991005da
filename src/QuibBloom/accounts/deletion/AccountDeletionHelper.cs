namespace QorvModule.ZNConsent;

/// <summary>The dialogs around deleting the account. Each holds the screen lock and lies above it.</summary>
public static class AccountDeletionHelper
{
    /// <summary>The settings offer the deletion only where there are accounts.</summary>
    public static bool IsAvailable
    {
        get => field || AurikConfig.HasAddress;
        internal set;
    }

    /// <summary>The dialogs that are open, the front-most on top.</summary>
    public static Stack<ICancelablePopup> CancelablePopups { get; } = [];

    /// <returns>Whether the player has agreed in both dialogs.</returns>
    public static Task<bool> Show()
    {
        var answer = new TaskCompletionSource<bool>();
        var hold = ScreenLock.Hold();
        var root = AccountDeletionRootPopup.Instantiate();
        root.Show(isAgreed =>
        {
            if (isAgreed)
            {
                Dispose();
            }

            Close(root, hold);
            answer.TrySetResult(isAgreed);
        });
        return answer.Task;
    }

    /// <summary>The player learns that it failed, not why.</summary>
    public static Task ShowFailPopup(ErrorReason error) => ShowNotice((root, onClick) => root.ShowFailPopup(onClick));

    /// <summary>Whether it failed is not known yet.</summary>
    public static Task ShowOpenPopup() => ShowNotice((root, onClick) => root.ShowOpenPopup(onClick));

    /// <summary>Dialog and lock stay when it ends, since the caller quits next.</summary>
    public static Task ShowCompleteAndQuitPopup()
    {
        var confirmed = new TaskCompletionSource();
        AccountDeletionRootPopup.Instantiate().ShowCompletePopup(() => confirmed.TrySetResult());
        ScreenLock.Hold();
        return confirmed.Task;
    }

    /// <summary>A back action for the front-most dialog.</summary>
    public static void ClosePopup()
    {
        if (CancelablePopups.TryPeek(out var top))
        {
            top.Cancel();
        }
    }

    public static void AddCancelablePopup(ICancelablePopup popup) => CancelablePopups.Push(popup);

    /// <summary>Takes the top one off even when that is another, so that the count stays right.</summary>
    public static void RemoveCancelablePopup(ICancelablePopup popup)
    {
        if (CancelablePopups.TryPop(out var top))
        {
            Debugger.Assert(top == popup, $"AccountDeletionHelper.RemoveCancelablePopup | {popup} is not {top}!!");
        }
    }

    public static void Dispose() => CancelablePopups.Clear();

    static Task ShowNotice(Action<AccountDeletionRootPopup, Action> show)
    {
        var confirmed = new TaskCompletionSource();
        var hold = ScreenLock.Hold();
        var root = AccountDeletionRootPopup.Instantiate();
        show(root, () =>
        {
            Close(root, hold);
            confirmed.TrySetResult();
        });
        return confirmed.Task;
    }

    static void Close(AccountDeletionRootPopup root, IDisposable hold)
    {
        root.Object.Destroy();
        hold.Dispose();
    }
}
