using System.Diagnostics;
using StandIn;

namespace Tests;

/// <summary>Gives HTTP calls a lag in game time, and keeps the game's next step waiting for the real sockets.</summary>
sealed class Lags
{
    static readonly TimeSpan Patience = TimeSpan.FromMinutes(2);

    readonly Lock gate = new();
    readonly List<(HttpTransfer Transfer, string Path)> sent = [];
    readonly List<(HeldCall Call, string Path, long From, long Until, Fault? Then)> held = [];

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
            held.Add((new(), path, frame, frame + steps, then));
            return held[^1].Call;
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
            if (sent.Count + held.Count == 0)
            {
                return null;
            }

            held.FindAll(call => call.Until <= frame).ForEach(call => call.Call.Release(call.Then));
            held.RemoveAll(call => call.Until <= frame);
            sent.RemoveAll(call => call.Transfer.IsDone);
            return sent.CountBy(call => call.Path)
                .FirstOrDefault(calls => calls.Value > held.Count(call => call.Path == calls.Key)).Key;
        }
    }
}
