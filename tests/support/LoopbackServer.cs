using System.Collections.Concurrent;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Tests;

/// <summary>A real HTTP server on a free port of this machine, which can also misbehave: stay silent, trickle, hang up.</summary>
sealed class LoopbackServer : IDisposable
{
    readonly TcpListener listener = new(IPAddress.Loopback, 0);
    readonly ConcurrentQueue<Call> calls = [];
    readonly Action<Call>? answer;

    /// <param name="answer">Runs on a thread of the server. Without one, the test answers <see cref="Calls"/> by hand.</param>
    public LoopbackServer(Action<Call>? answer = null)
    {
        this.answer = answer;
        listener.Start();
        Origin = $"http://{listener.LocalEndpoint}";

        // Its own thread, because other tests may keep the whole pool busy.
        new Thread(Serve) { IsBackground = true }.Start();
    }

    public string Origin { get; }

    public Call[] Calls => [.. calls];

    /// <summary>Waits for the call of that number, from 0, while game time stands still.</summary>
    public Call WaitForCall(int index = 0)
    {
        var hasCome = SpinWait.SpinUntil(() => calls.Count > index, HeadlessHost.PatienceSeconds * 1000);
        Assert.True(hasCome, $"Call {index} never came.");
        return Calls[index];
    }

    public void Dispose()
    {
        listener.Dispose();
        Array.ForEach(Calls, call => call.HangUp());
    }

    void Serve()
    {
        while (true)
        {
            try
            {
                var call = new Call(listener.AcceptTcpClient());
                calls.Enqueue(call);
                answer?.Invoke(call);
            }
            catch (IOException)
            {
                // That client has gone; others may come.
            }
            catch (Exception error) when (error is SocketException or InvalidOperationException)
            {
                return;
            }
        }
    }

    public sealed class Call
    {
        const string NoReuse = "Connection: close";

        readonly TcpClient client;
        readonly NetworkStream stream;

        public Call(TcpClient client)
        {
            this.client = client;
            client.NoDelay = true;
            stream = client.GetStream();
            var start = ReadLine().Split(' ');
            Method = start[0];
            Target = start[1];
            while (ReadLine().Split(": ", 2) is [var name, var value])
            {
                Headers[name] = value;
            }

            Body = new byte[int.Parse(Headers.GetValueOrDefault("Content-Length", "0"))];
            stream.ReadExactly(Body);
        }

        public string Method { get; }

        /// <summary>The path and the query, as they came.</summary>
        public string Target { get; }

        public Dictionary<string, string> Headers { get; } = new(StringComparer.OrdinalIgnoreCase);

        public byte[] Body { get; }

        public string Text => Encoding.UTF8.GetString(Body);

        public void Reply(string body, int status = 200) => Reply(Encoding.UTF8.GetBytes(body), status);

        public void Reply(byte[] body, int status = 200, params string[] headers)
        {
            Begin(status, [$"Content-Length: {body.Length}", .. headers]);
            stream.Write(Method == "HEAD" ? [] : body);
            HangUp();
        }

        public void Begin(int status, params string[] headers) =>
            Write($"HTTP/1.1 {status} {(HttpStatusCode)status}\r\n{string.Join("\r\n", [NoReuse, .. headers])}\r\n\r\n");

        public void Write(string text) => stream.Write(Encoding.UTF8.GetBytes(text));

        public void HangUp() => client.Dispose();

        string ReadLine()
        {
            var line = new StringBuilder();
            while (stream.ReadByte() is not '\n' and var letter)
            {
                line.Append(letter < 0 ? throw new EndOfStreamException() : (char)letter);
            }

            return line.ToString().TrimEnd('\r');
        }
    }
}
