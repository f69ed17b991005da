namespace QorvModule.Core;

/// <summary>
/// The modal lock: no tap and no back key reaches the game while anybody holds it. New code takes <see cref="Hold"/>, which
/// only its holder can end. <see cref="Lock()"/> and <see cref="Unlock"/> share one uncounted hold between them.
/// </summary>
public static class ScreenLock
{
    public const string DefaultMessage = "Loading...";

    static readonly List<Held> holds = [];
    static LoadingIndicator? indicator;
    static Held? shared;

    public static bool IsLock => holds.Exists(static hold => hold.Lifts == 0);

    /// <summary>The player has a question before them that somebody under a lock has asked.</summary>
    public static bool IsLifted => holds.Exists(static hold => hold.Lifts > 0);

    /// <summary>What is on screen says already that the player has to wait, so no curtain comes over it.</summary>
    public static bool HasScreenOfItsOwn { get; set; }

    /// <summary>Locks until the result is disposed, whatever others lock and unlock meanwhile.</summary>
    /// <param name="message">Shown under a spinner on a darkened screen; null leaves the screen as it looks.</param>
    public static IDisposable Hold(string? message = null)
    {
        var hold = new Held(message);
        holds.Add(hold);
        Refresh();
        return hold;
    }

    /// <summary>Locks without anything to be seen.</summary>
    public static void Lock() => Lock(enableCurtain: false);

    /// <param name="enableCurtain">Darkens the screen and says "Loading..."; without it nothing is to be seen.</param>
    public static void Lock(bool enableCurtain) => Share(enableCurtain ? DefaultMessage : null);

    /// <summary>Darkens the screen and shows the message under a spinner.</summary>
    public static void Lock(string message) => Share(message);

    /// <summary>Ends what <see cref="Lock()"/> began, however often; never what somebody holds.</summary>
    public static void Unlock()
    {
        shared?.Dispose();
        shared = null;
    }

    /// <summary>
    /// Lets the player answer a question although the screen is locked: until it is disposed, the locks of this moment do not
    /// count. Those that end meanwhile stay ended.
    /// </summary>
    public static IDisposable Lift()
    {
        Held[] lifted = [.. holds];
        Array.ForEach(lifted, static hold => hold.Lifts++);
        Refresh();
        return new DisposeGuard(null, () =>
        {
            Array.ForEach(lifted, static hold => hold.Lifts--);
            lifted = [];
            BeginWaitAnew();
            Refresh();
        });
    }

    /// <summary>The player has answered something, and only now waits again.</summary>
    public static void BeginWaitAnew() => holds.ForEach(static hold => hold.Wait.BeginAnew());

    static void Share(string? message)
    {
        Unlock();
        shared = (Held)Hold(message);
    }

    // The newest message is the one that the player is waiting for.
    static void Refresh()
    {
        if (IsLock)
        {
            var message = holds.FindLast(static hold => hold.Lifts == 0 && hold.Message != null)?.Message;
            (indicator ??= LoadingIndicator.Create()).Show(message);
        }
        else
        {
            indicator?.Hide();
        }
    }

    sealed class Held(string? message) : IDisposable
    {
        public string? Message => message;

        public PlayerWait Wait { get; } = PlayerWait.Enter();

        public int Lifts { get; set; }

        public void Dispose()
        {
            if (holds.Remove(this))
            {
                Wait.Leave();
                Refresh();
            }
        }
    }
}
