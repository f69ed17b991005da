using System.Runtime.CompilerServices;

namespace Tests;

/// <summary>Waits for real sockets in a way that a slow machine cannot turn into a time-out.</summary>
static class Online
{
    /// <summary>Steps until the task has ended, with game time held to real time.</summary>
    public static T AwaitReal<T>(this HeadlessHost host, Task<T> task)
    {
        host.AwaitReal((Task)task);
        return task.Result;
    }

    /// <inheritdoc cref="AwaitReal{T}"/>
    public static void AwaitReal(this HeadlessHost host, Task task)
    {
        host.UntilReal(() => task.IsCompleted);
        task.GetAwaiter().GetResult();
    }

    /// <summary>Waits in frames so long that no idle time-out counts them.</summary>
    public static void UntilUncounted(
        this HeadlessHost host, Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "") =>
        host.UntilReal(
            () =>
            {
                if (condition())
                {
                    return true;
                }

                host.Clock.Advance(TimeSpan.FromSeconds(0.5));
                return false;
            },
            what: what);
}
