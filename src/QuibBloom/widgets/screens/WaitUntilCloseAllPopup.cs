namespace QuibBloom;

/// <summary>Holds a routine while any popup is open.</summary>
public sealed class WaitUntilCloseAllPopup : IWait
{
    public bool keepWaiting => Scene.currentPopup != null;

    public bool IsDone => !keepWaiting;
}
