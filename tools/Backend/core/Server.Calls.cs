using System.Collections.Concurrent;
using System.Text.Json;
using Microsoft.AspNetCore.Http;

namespace StandIn;

// The way of one request: recorded, met by the fault that was ordered for it, and handled.
public sealed partial class Server
{
    readonly ConcurrentQueue<Call> calls = [];

    /// <summary>Every request so far in the order of arrival, if the options ask for that.</summary>
    public IReadOnlyList<Call> Calls => [.. calls];

    public IReadOnlyList<Call> CallsTo(string path) => [.. calls.Where(call => call.Path == path)];

    /// <summary>Takes a call without a socket.</summary>
    /// <param name="fault">A refusal or garbage. Whatever else can go wrong happens on the caller's line.</param>
    public Reply Answer(Call call, Fault? fault = null)
    {
        if (routes.Find(route => route.Takes(call.Method, call.Path)) is not { Handler: not null } route)
        {
            return Reply.NotFound;
        }

        return fault is { } spoilt ? Spoil(route, spoilt) : Handle(route, call);
    }

    static Reply Spoil(Route route, Fault fault) => fault == Fault.Refuse
        ? Reply.Of(route.Service.Refusal)
        : Reply.Text("<html>\u0001{\"result\":[");

    // Part of a reply goes out first, since HTTP clients quietly repeat a request whose connection closed without one.
    static async Task Cut(HttpContext context)
    {
        context.Response.ContentLength = 2;
        await context.Response.Body.WriteAsync("{"u8.ToArray());
        await context.Response.Body.FlushAsync();
    }

    static async Task Send(HttpContext context, Reply reply)
    {
        context.Response.StatusCode = reply.Status;
        context.Response.ContentType = reply.ContentType;
        context.Response.ContentLength = reply.Body.Length;
        await context.Response.Body.WriteAsync(reply.Body);
    }

    async Task Serve(HttpContext context)
    {
        using var abortOnStop = Stopping.Register(context.Abort);
        var request = context.Request;
        var route = routes.Find(route => route.Takes(request.Method, request.Path.Value ?? ""));
        var call = await Call.Read(request);
        var order = Faults.Take(call.Path);
        if (Options.RecordsCalls)
        {
            calls.Enqueue(call);
        }

        if (order is HeldCall held)
        {
            using var watch = context.RequestAborted.Register(held.GiveUp);
            var answer = held.IsDoneFirst && route?.Handler != null ? Handle(route, call) : null;
            order = (object?)await held.Wait(Stopping) ?? answer;
            context.Response.OnCompleted(held.End);
        }

        await (order switch
        {
            _ when route == null => Send(context, Reply.NotFound),
            Reply reply => Send(context, reply),
            Fault.Refuse => Send(context, Spoil(route, Fault.Refuse)),
            Fault.Garbage => Send(context, Spoil(route, Fault.Garbage)),
            Fault.Silence => Task.Delay(Timeout.Infinite, context.RequestAborted),
            Fault.CutBefore => Cut(context),
            Fault.CutAfter => HandleAndCut(route),
            _ when route.Socket != null => Faults.RunSocket(context, route.Socket),
            _ => Send(context, Handle(route, call)),
        });

        Task HandleAndCut(Route route)
        {
            _ = route.Handler == null ? null : Handle(route, call);
            return Cut(context);
        }
    }

    Reply Handle(Route route, Call call)
    {
        try
        {
            // Written under the lock, so that a reply may hold live state.
            return Change(() => Reply.Of(route.Handler!(call)));
        }
        catch (JsonException error)
        {
            return Reply.Json(Outcome.Failure($"Invalid input: {error.Message}"), StatusCodes.Status400BadRequest);
        }
        catch (Exception error)
        {
            Console.Error.WriteLine($"{call.Path}: {error}");
            return Reply.Json(Outcome.Failure(error.Message), StatusCodes.Status500InternalServerError);
        }
    }
}
