namespace QorvModule.Core;

/// <summary>
/// How long somebody has been waiting for an answer. For a player before a locked screen it is one wait for all that is done under
/// the lock, and begins anew with each of their own answers to a question.
/// </summary>
public sealed class PlayerWait
{
    /// <summary>For all that a tap needs, on a line that does answer.</summary>
    public const int LongestSeconds = 15;

    /// <summary>It goes with every call and await of the work that is begun under a lock.</summary>
    static readonly AsyncLocal<(PlayerWait? Wait, bool IsBehind)> current = new();

    double since = Time.RealPlayed;
    double heardAt;
    int locks;

    /// <summary>That of the player who stands before the screen for the present work; null for what goes on behind it.</summary>
    public static PlayerWait? Current => current.Value is ({ locks: > 0 } wait, IsBehind: false) ? wait : null;

    /// <summary>That under which the present work was begun, also where it goes on behind the screen.</summary>
    public static PlayerWait? Origin => current.Value.Wait;

    public bool IsLongerThan(double seconds) => !ScreenLock.IsLifted && Time.RealPlayed - since > seconds;

    /// <summary>Nothing has come for as long as a single answer may take, or all of them together take too long.</summary>
    public bool IsOver(double timeOutSec) =>
        IsLongerThan(Math.Max(timeOutSec, LongestSeconds)) || (IsLongerThan(timeOutSec) && Time.RealPlayed - heardAt > timeOutSec);

    /// <summary>A server answers what the tap has led to, so there is time for its next answer.</summary>
    public void Hear() => heardAt = Time.RealPlayed;

    /// <summary>Begins work that outlasts the lock under which it is begun: no tap's time-out counts there.</summary>
    public static async Task Behind(Func<Task> work)
    {
        current.Value = current.Value with { IsBehind = true };
        await work();
    }

    /// <summary>One lock within another is the same wait.</summary>
    internal static PlayerWait Enter()
    {
        var wait = Current ?? new();
        current.Value = (wait, IsBehind: false);
        wait.locks++;
        return wait;
    }

    internal void Leave() => locks--;

    internal void BeginAnew() => since = Time.RealPlayed;
}
