namespace QorvModule.Core;

/// <summary>
/// How long somebody has been waiting for an answer. For a player before a locked screen it is one wait for all that is done under
/// the lock, and begins anew with each of their own answers to a question.
/// </summary>
public sealed class PlayerWait
{
    /// <summary>It goes with every call and await of the work that is begun under a lock.</summary>
    static readonly AsyncLocal<PlayerWait?> current = new();

    double since = Time.RealPlayed;
    int locks;

    /// <summary>That of the player who stands before the screen for the present work; null for what goes on behind it.</summary>
    public static PlayerWait? Current => current.Value is { locks: > 0 } wait ? wait : null;

    public bool IsLongerThan(double seconds) => !ScreenLock.IsLifted && Time.RealPlayed - since > seconds;

    /// <summary>Begins work that outlasts the lock under which it is begun: no tap's time-out counts there.</summary>
    public static async Task Behind(Func<Task> work)
    {
        current.Value = null;
        await work();
    }

    /// <summary>One lock within another is the same wait.</summary>
    internal static PlayerWait Enter()
    {
        var wait = Current ?? (current.Value = new());
        wait.locks++;
        return wait;
    }

    internal void Leave() => locks--;

    internal void BeginAnew() => since = Time.RealPlayed;
}
