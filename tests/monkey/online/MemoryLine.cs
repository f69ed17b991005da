using System.Net;
using System.Net.Http.Headers;
using QorvPlatform.Tessar.Database.MarqelServer;
using StandIn;

namespace Tests;

/// <summary>
/// The line between the game and the stand-in, without a socket and on the main thread. What is sent reaches the server between
/// two steps of the game, and so does whatever comes back.
/// </summary>
/// <param name="meet">Says of each path what befalls it, and after how many steps.</param>
sealed class MemoryLine(Server server, Func<string, (Fault? Fault, int Lag)> meet, Action<string> note)
{
    readonly List<(long Due, Action Work)> underWay = [];
    readonly List<ChatLine> lines = [];
    bool isOver;

    static long Step => Time.FrameCount;

    public void Connect()
    {
        HttpTransfer.MemoryLine = Exchange;
        SocketManager.Dial = (_, _) =>
        {
            var line = new ChatLine(server.Chat(), this);
            lines.Add(line);
            return line;
        };
    }

    /// <summary>What is due comes to its end, in the order in which it was sent.</summary>
    public void Pass()
    {
        while (underWay.FindIndex(call => isOver || call.Due <= Step) is >= 0 and var next)
        {
            var (_, work) = underWay[next];
            underWay.RemoveAt(next);
            work();
        }
    }

    /// <summary>Servers work on while the game does not run.</summary>
    public void PassBy(int steps)
    {
        for (var index = 0; index < underWay.Count; index++)
        {
            underWay[index] = underWay[index] with { Due = underWay[index].Due - steps };
        }

        Pass();
    }

    public void DropSockets() => lines.ForEach(line => line.Abort());

    /// <summary>Nothing of this start of the game may reach the server during the next.</summary>
    public void End()
    {
        isOver = true;
        Pass();
        lines.ForEach(line => line.Abort());
    }

    /// <summary>Sends something on its way, which meets what the weather has for that path.</summary>
    /// <param name="after">It must not overtake what arrives in that step.</param>
    /// <returns>The step in which it arrives.</returns>
    public long Send(string path, Action<Fault?> arrive, long after = 0)
    {
        var (fault, lag) = meet(path);
        var due = Math.Max(Step + lag, after);
        Do(() => arrive(fault), due);
        return due;
    }

    public void Do(Action work, long due) => underWay.Add((due, work));

    public void Note(string line) => note(line);

    Task<HttpResponseMessage> Exchange(HttpRequestMessage request, CancellationToken cancel)
    {
        var call = Call.Read(request);
        var answer = new TaskCompletionSource<HttpResponseMessage>();

        // The server works on for a game that has given up.
        cancel.Register(() => answer.TrySetCanceled(cancel));
        Send(call.Path, fault =>
        {
            var isDone = fault is null or Fault.CutAfter;
            var reply = fault is Fault.CutBefore or Fault.Silence ? null : server.Answer(call, isDone ? null : fault);
            Note($"{call.Method} {call.Path} {(fault == null ? reply!.Status : fault)}");
            if (reply == null || fault == Fault.CutAfter)
            {
                answer.TrySetException(new HttpIOException(HttpRequestError.ResponseEnded, "The response ended prematurely."));
            }
            else
            {
                answer.TrySetResult(MessageOf(reply));
            }
        });
        return answer.Task;
    }

    static HttpResponseMessage MessageOf(Reply reply)
    {
        var content = new ByteArrayContent(reply.Body);
        content.Headers.ContentType = MediaTypeHeaderValue.Parse(reply.ContentType);
        return new((HttpStatusCode)reply.Status) { Content = content };
    }
}
