namespace QuibBloom;

/// <summary>The counted lock of the team screens: holds of <see cref="ScreenLock"/>, ended one by one.</summary>
public static class ScreenMultiLock
{
    static readonly Stack<IDisposable> holds = [];

    public static bool IsLock => holds.Count > 0;

    /// <param name="message">Shown under a spinner on a darkened screen; null adds nothing to be seen.</param>
    public static void Lock(string? message = null) => holds.Push(ScreenLock.Hold(message));

    public static void Unlock()
    {
        if (holds.TryPop(out var hold))
        {
            hold.Dispose();
        }
        else
        {
            Debugger.Warning("Cannot Unlock: check your Lock,Unlock pair");
        }
    }
}
