using System.Collections.Concurrent;
using Microsoft.AspNetCore.Http;

namespace StandIn;

/// <summary>The ways in which a call can go wrong.</summary>
public enum Fault
{
    /// <summary>The connection breaks and nothing was done.</summary>
    CutBefore,

    /// <summary>The work is done, but the client never hears of it.</summary>
    CutAfter,

    Refuse,
    Garbage,

    /// <summary>Neither work nor an answer, ever.</summary>
    Silence,
}

/// <summary>Trouble on order. Each order is for one call of a whole path ("/cloud/UpdateData"), in turn.</summary>
public sealed class Faults
{
    readonly ConcurrentDictionary<string, ConcurrentQueue<object>> orders = [];
    readonly ConcurrentDictionary<HttpContext, bool> sockets = [];

    /// <summary>Befalls every call that has no order of its own, until it is set to null again.</summary>
    public Fault? Always { get; set; }

    /// <summary>Asked, on the server's threads, about each path that has no order: a fault, a hold or null.</summary>
    public Func<string, object?>? Otherwise { get; set; }

    /// <summary>Some order has not met its call yet.</summary>
    public bool IsPending => orders.Values.Any(queue => !queue.IsEmpty);

    public void Next(string path, Fault fault) => Order(path, fault);

    /// <summary>Answers the next call so, in place of doing its work.</summary>
    public void Next(string path, Reply reply) => Order(path, reply);

    /// <summary>Lets the next call wait, before its work, until it is released.</summary>
    public HeldCall Hold(string path) => Order(path, new HeldCall());

    /// <summary>Lets the next call do its work, and holds its answer back until that is released and out of date.</summary>
    public HeldCall HoldAnswer(string path) => Order(path, new HeldCall { IsDoneFirst = true });

    public void Clear()
    {
        orders.Clear();
        Always = null;
    }

    public void DropSockets()
    {
        foreach (var socket in sockets.Keys)
        {
            // One that has just ended by itself cannot be dropped any more.
            lock (socket)
            {
                if (sockets.ContainsKey(socket))
                {
                    socket.Abort();
                }
            }
        }
    }

    internal object? Take(string path) =>
        orders.TryGetValue(path, out var queue) && queue.TryDequeue(out var order) ? order : Always ?? Otherwise?.Invoke(path);

    internal async Task RunSocket(HttpContext context, RequestDelegate handler)
    {
        sockets[context] = true;
        try
        {
            await handler(context);
        }
        finally
        {
            lock (context)
            {
                sockets.TryRemove(context, out _);
            }
        }
    }

    T Order<T>(string path, T order) where T : notnull
    {
        orders.GetOrAdd(path, _ => []).Enqueue(order);
        return order;
    }
}

/// <summary>A call that waits for the test.</summary>
public sealed class HeldCall
{
    readonly TaskCompletionSource<Fault?> released = new(TaskCreationOptions.RunContinuationsAsynchronously);
    volatile bool hasArrived;
    volatile bool isOver;
    volatile bool isGivenUp;

    public bool HasArrived => hasArrived;

    /// <summary>The work is done, whether or not anybody still listened.</summary>
    public bool IsOver => isOver;

    /// <summary>Nobody listens any longer.</summary>
    public bool IsGivenUp => isGivenUp;

    internal bool IsDoneFirst { get; init; }

    /// <param name="fault">What then befalls it.</param>
    public void Release(Fault? fault = null) => released.TrySetResult(fault);

    internal Task End()
    {
        isOver = true;
        return Task.CompletedTask;
    }

    internal void GiveUp() => isGivenUp = true;

    internal Task<Fault?> Wait(CancellationToken cancel)
    {
        hasArrived = true;
        return released.Task.WaitAsync(cancel);
    }
}
