namespace QuibBloom;

/// <summary>The modal lock: no tap and no back key reaches the game. Not counted: one unlock ends every lock.</summary>
public static class ScreenLock
{
    const string DefaultMessage = "Loading...";

    static LoadingIndicator? indicator;

    public static bool IsLock { get; private set; }

    /// <summary>Locks without anything to be seen.</summary>
    public static void Lock() => Lock(enableCurtain: false);

    /// <param name="enableCurtain">Darkens the screen and says "Loading..."; without it nothing is to be seen.</param>
    public static void Lock(bool enableCurtain) => Show(enableCurtain ? DefaultMessage : null);

    /// <summary>Darkens the screen and shows the message under a spinner.</summary>
    public static void Lock(string message) => Show(message);

    /// <summary>Locks with the curtain until the result is disposed. A lock that somebody else holds is left to them.</summary>
    public static IDisposable? LockUnlessLocked() => IsLock ? null : new DisposeGuard(() => Lock(enableCurtain: true), Unlock);

    public static void Unlock()
    {
        IsLock = false;
        indicator?.Hide();
    }

    static void Show(string? message)
    {
        IsLock = true;
        (indicator ??= LoadingIndicator.Create()).Show(message);
    }
}
