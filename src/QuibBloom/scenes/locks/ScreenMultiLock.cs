namespace QuibBloom;

/// <summary>The counted modal lock of the team screens: it ends when every lock has had its unlock.</summary>
public static class ScreenMultiLock
{
    static LoadingIndicator? indicator;
    static int count;

    public static bool IsLock => count > 0;

    /// <param name="message">Shown under a spinner on a darkened screen; null adds nothing to be seen.</param>
    public static void Lock(string? message = null)
    {
        if (++count == 1 || message != null)
        {
            (indicator ??= LoadingIndicator.Create()).Show(message);
        }
    }

    public static void Unlock()
    {
        if (count == 0)
        {
            Debugger.Warning("Cannot Unlock: check your Lock,Unlock pair");
        }
        else if (--count == 0)
        {
            indicator?.Hide();
        }
    }
}
