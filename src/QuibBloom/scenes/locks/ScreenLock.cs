namespace QuibBloom;

/// <summary>The modal lock: no tap and no back key reaches the game. Not counted: one unlock ends every lock.</summary>
public static class ScreenLock
{
    const string DefaultMessage = "Loading...";

    static LoadingIndicator? indicator;
    static int unlocks;

    public static bool IsLock { get; private set; }

    /// <summary>Locks without anything to be seen.</summary>
    public static void Lock() => Lock(enableCurtain: false);

    /// <param name="enableCurtain">Darkens the screen and says "Loading..."; without it nothing is to be seen.</param>
    public static void Lock(bool enableCurtain) => Show(enableCurtain ? DefaultMessage : null);

    /// <summary>Darkens the screen and shows the message under a spinner.</summary>
    public static void Lock(string message) => Show(message);

    /// <summary>Locks with the curtain until the result is disposed. A lock that somebody else holds is left to them.</summary>
    public static IDisposable? LockUnlessLocked() => IsLock ? null : new DisposeGuard(() => Lock(enableCurtain: true), Unlock);

    /// <summary>
    /// Lets the player answer a question although the screen is locked. Disposing locks again, with the curtain, unless the
    /// holder has finished meanwhile: nobody would end that lock.
    /// </summary>
    public static IDisposable? Lift()
    {
        if (!IsLock)
        {
            return null;
        }

        Unlock();
        var seen = unlocks;
        return new DisposeGuard(null, () =>
        {
            if (unlocks == seen)
            {
                Lock(enableCurtain: true);
            }
        });
    }

    public static void Unlock()
    {
        unlocks++;
        IsLock = false;
        indicator?.Hide();
    }

    static void Show(string? message)
    {
        IsLock = true;
        (indicator ??= LoadingIndicator.Create()).Show(message);
    }
}
