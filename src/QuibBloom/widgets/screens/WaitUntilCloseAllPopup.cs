namespace QuibBloom;

/// <summary>Holds a routine while any popup is open.</summary>
public sealed class WaitUntilCloseAllPopup : IWait
{
    public bool IsDone => Scene.currentPopup == null;
}
