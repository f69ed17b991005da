using System.Diagnostics;
using StandIn;

namespace Tests;

/// <summary>Gives HTTP calls a lag in game time, and keeps the game's next step waiting for the real sockets.</summary>
sealed class Lags
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    readonly Lock gate = new();
    readonly List<(HttpTransfer Transfer, string Path)> sent = [];
    readonly List<Order> held = [];
    readonly List<(HeldCall Call, string Path)> ending = [];

    public Lags() => HttpTransfer.Sent += (transfer, address) =>
    {
        lock (gate)
        {
            sent.Add((transfer, address.AbsolutePath));
        }
    };

    /// <summary>The order for a call that has reached the server in that step.</summary>
    public HeldCall Hold(string path, long frame, int steps, Fault? then)
    {
        lock (gate)
        {
            held.Add(new(new(), path, frame, frame + steps, then));
            return held[^1].Call;
        }
    }

    /// <summary>Servers work on while the game does not run.</summary>
    public void Shorten(int steps)
    {
        lock (gate)
        {
            for (var index = 0; index < held.Count; index++)
            {
                held[index] = held[index] with { Until = held[index].Until - steps };
            }
        }
    }

    public bool HoldsCallSince(long frame)
    {
        lock (gate)
        {
            return held.Count > 0 && held.Exists(call => call.From >= frame);
        }
    }

    /// <summary>Returns when each of the game's calls has ended or is held for a later step.</summary>
    public void Settle(long frame)
    {
        for (var start = Stopwatch.GetTimestamp(); FindMoving(frame) is { } path; Thread.Sleep(1))
        {
            Assert.True(Stopwatch.GetElapsedTime(start) < Patience, $"A call of {path} has stayed on the wire.");
        }
    }

    string? FindMoving(long frame)
    {
        lock (gate)
        {
            if (sent.Count + held.Count + ending.Count == 0)
            {
                return null;
            }

            foreach (var (call, path, _, _, then) in held.FindAll(call => call.Until <= frame))
            {
                // For others the game's own side of the call tells.
                if (call.IsGivenUp)
                {
                    ending.Add((call, path));
                }

                call.Release(then);
            }

            held.RemoveAll(call => call.Until <= frame);
            ending.RemoveAll(call => call.Call.IsOver);
            if (ending.Count > 0)
            {
                return ending[0].Path;
            }

            sent.RemoveAll(call => call.Transfer.IsDone);

            // One that the game has given up no longer stands for any that it has sent.
            return sent.CountBy(call => call.Path)
                .FirstOrDefault(calls => calls.Value > held.Count(call => call.Path == calls.Key && !call.Call.IsGivenUp)).Key;
        }
    }

    sealed record Order(HeldCall Call, string Path, long From, long Until, Fault? Then);
}
