namespace QuibBloom;

/// <summary>
/// Holds a routine while any popup is open, or a message box, which is none: what comes next would open unseen beneath it.
/// </summary>
public sealed class WaitUntilCloseAllPopup : IWait
{
    public bool keepWaiting => Scene.currentPopup != null || SystemDialog.IsAnyOpen;

    public bool IsDone => !keepWaiting;
}
