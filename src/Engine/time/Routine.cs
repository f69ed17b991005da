/*
 * Steps iterators from one shared list. Begin lists a routine and steps it at once; ResumeAll and
 * ResumeAtEndOfFrame step it later. Step checks the current wait, lets RunToNextPause drive the
 * iterators to their next pause, and calls Stop when nothing is left to run.
 */
namespace Engine;

/// <summary>A scripted sequence that takes one step a frame. Started by <see cref="Component.StartRoutine"/>.</summary>
public sealed class Routine : IWait
{
    static readonly List<Routine> all = [];

    readonly Stack<IEnumerator> calls = [];
    readonly Component owner;
    object? waitingFor;
    int lastFrame;
    bool stepping;

    internal Routine(IEnumerator steps, Component owner)
    {
        calls.Push(steps);
        this.owner = owner;
    }

    public bool IsDone { get; private set; }

    /// <summary>Ends it where it stands. Its finally blocks run, so a lock taken in a try is always given back.</summary>
    public void Stop()
    {
        IsDone = true;
        // During a step the iterators stay on the stack; Step calls Stop again once they have
        // returned.
        while (!stepping && calls.TryPop(out var call))
        {
            try
            {
                (call as IDisposable)?.Dispose();
            }
            catch (Exception error)
            {
                EngineLog.Exception(error, owner);
            }
        }
    }

    internal static void ResumeAll()
    {
        all.RemoveAll(static routine => routine.IsDone);
        for (var i = 0; i < all.Count; i++)
        {
            // EndOfFrame reports done at any time, so it must be left out here. The frame check
            // spares a routine begun during this pass a second step.
            if (all[i].lastFrame != Time.FrameCount && all[i].waitingFor != Wait.EndOfFrame)
            {
                all[i].Step();
            }
        }
    }

    internal static void ResumeAtEndOfFrame()
    {
        // The count is fixed first, so a routine begun here that yields EndOfFrame waits for the
        // next pass.
        for (int i = 0, count = all.Count; i < count; i++)
        {
            if (all[i].waitingFor == Wait.EndOfFrame)
            {
                all[i].Step();
            }
        }
    }

    internal void Begin()
    {
        all.Add(this);
        Step();
    }

    void Step()
    {
        // Stays false when a step throws, so an error in a nested iterator ends the outer ones
        // too.
        var goesOn = false;
        lastFrame = Time.FrameCount;
        stepping = true;
        try
        {
            goesOn = !IsDone && (waitingFor is IWait { IsDone: false } or Task { IsCompleted: false } || RunToNextPause());
        }
        catch (Exception error)
        {
            EngineLog.Exception(error, owner);
        }

        stepping = false;
        if (!goesOn || IsDone)
        {
            Stop();
        }
    }

    bool RunToNextPause()
    {
        (waitingFor as Task)?.Forget();
        while (!IsDone && calls.TryPeek(out var call))
        {
            if (!call.MoveNext())
            {
                calls.Pop();
            }
            else if (call.Current is IEnumerator nested)
            {
                // The nested iterator starts within this same step, without costing a frame.
                calls.Push(nested);
            }
            else
            {
                waitingFor = call.Current;
                return true;
            }
        }

        return false;
    }
}
