using System.Text;

namespace QorvModule.Network;

/// <summary>One HTTP exchange on a worker thread, which the main thread looks at frame by frame. Sending never throws.</summary>
public class HttpTransfer
{
    const int ChunkBytes = 16 * 1024;
    const int FirstErrorStatus = 400;

    static readonly TimeSpan AbandonedLifetime = TimeSpan.FromMinutes(5);

    static readonly HttpClient Client = new(new SocketsHttpHandler
    {
        UseCookies = false,
        UseProxy = !Application.IsHeadless,
        PooledConnectionLifetime = TimeSpan.FromMinutes(10),
    })
    {
        Timeout = Timeout.InfiniteTimeSpan,
    };

    readonly HttpRequestMessage request;
    readonly CancellationTokenSource abort = new();
    Task<WebRequestError>? exchange;
    long received;
    long expected;

    /// <exception cref="UriFormatException">The address is not a whole http or https one.</exception>
    public HttpTransfer(HttpMethod method, string url, byte[]? body = null)
    {
        if (!DesktopShell.IsWebLink(url, out var address))
        {
            throw new UriFormatException("A request needs a whole http or https address.");
        }

        request = new HttpRequestMessage(method, address) { Content = body == null ? null : new ByteArrayContent(body) };
    }

    internal static event Action<HttpTransfer, Uri>? Sent;

    /// <summary>
    /// What requests leave through. A run that has to repeat puts a line in memory here: the whole exchange then stays on the main
    /// thread.
    /// </summary>
    internal static Func<HttpRequestMessage, CancellationToken, Task<HttpResponseMessage>>? MemoryLine { get; set; }

    public bool IsDone => exchange is { IsCompleted: true };

    /// <summary>Like the reply's parts below, this is for when the transfer is done.</summary>
    public WebRequestError Error => IsDone ? exchange!.Result : WebRequestError.NoReply(WebRequestHelper.TIME_OUT);

    /// <summary>The reply's HTTP status; 0 without a reply.</summary>
    public int Status { get; private set; }

    /// <summary>For a request whose status says it all: the body is not read, however long it is.</summary>
    public bool SkipsBody { get; init; }

    public Dictionary<string, string> ResponseHeaders { get; } = new(StringComparer.OrdinalIgnoreCase);

    public byte[] Bytes { get; private set; } = [];

    public string Text => Encoding.UTF8.GetString(Bytes).TrimStart('\uFEFF');

    public long BytesReceived => Interlocked.Read(ref received);

    /// <summary>From 0 to 1. A reply that does not tell its length creeps towards 1.</summary>
    public float Progress => Interlocked.Read(ref expected) is > 0 and var length
        ? (float)BytesReceived / length
        : (float)BytesReceived / (BytesReceived + ChunkBytes);

    public void SetHeaders(IEnumerable<KeyValuePair<string, string>> headers)
    {
        foreach (var (name, value) in headers)
        {
            // Peers get a value exactly as it was given, so the one check is that it cannot start another header.
            if (value.AsSpan().ContainsAny('\r', '\n') || !TrySetHeader(name, value))
            {
                throw new FormatException($"The header {name} cannot be sent.");
            }
        }
    }

    public void Send()
    {
        var address = request.RequestUri!;
        exchange = !Servers.MayReach(address.IdnHost) ? Task.FromResult(WebRequestError.NoReply("not connected"))
            : MemoryLine == null ? Task.Run(Run)
            : Run();
        Sent?.Invoke(this, address);
    }

    /// <summary>Sends, and resumes on the main thread at the end; after so many real seconds that end is a time-out.</summary>
    public async Task SendAsync(double limitSeconds = double.PositiveInfinity, CancellationToken cancel = default)
    {
        var limit = Wait.RealSeconds(limitSeconds);
        Send();
        try
        {
            await Frame.Until(() => IsDone || limit.IsDone, cancel);
        }
        finally
        {
            if (!IsDone)
            {
                exchange = Task.FromResult(WebRequestError.NoReply(WebRequestHelper.TIME_OUT));
                abort.Cancel();
            }
        }
    }

    public void Abort() => abort.Cancel();

    /// <summary>Nobody waits any longer. An upload may still finish, but a silent server does not keep the socket.</summary>
    public void Abandon() => abort.CancelAfter(AbandonedLifetime);

    /// <summary>On the worker thread: true when no request is needed.</summary>
    protected virtual bool TryAnswerLocally() => false;

    /// <summary>On the worker thread, with the body of a good reply. What it throws becomes the error's text.</summary>
    protected virtual void Process(byte[] body)
    {
    }

    static string Describe(Exception error) => $"{error.GetType().Name}: {error.GetBaseException().Message}";

    bool TrySetHeader(string name, string value)
    {
        if (request.Headers.TryAddWithoutValidation(name, value))
        {
            return true;
        }

        // What describes the body is said once, so the last word holds.
        var headers = (request.Content ??= new ByteArrayContent([])).Headers;
        headers.Remove(name);
        return headers.TryAddWithoutValidation(name, value);
    }

    async Task<WebRequestError> Run()
    {
        try
        {
            if (TryAnswerLocally())
            {
                return default;
            }

            using var response = await (MemoryLine?.Invoke(request, abort.Token)
                ?? Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, abort.Token));
            Status = (int)response.StatusCode;
            if (!SkipsBody)
            {
                await Download(response);
            }

            return Finish(response);
        }
        catch (Exception error)
        {
            return WebRequestError.NoReply(Describe(error));
        }
    }

    async Task Download(HttpResponseMessage response)
    {
        foreach (var (name, values) in response.Headers.NonValidated.Concat(response.Content.Headers.NonValidated))
        {
            ResponseHeaders[name] = values.ToString();
        }

        Interlocked.Exchange(ref expected, response.Content.Headers.ContentLength ?? 0);
        await using var stream = await response.Content.ReadAsStreamAsync(abort.Token);
        var body = new BoundedBuffer();
        var chunk = new byte[ChunkBytes];
        while (await stream.ReadAsync(chunk, abort.Token) is > 0 and var count)
        {
            body.Write(chunk, 0, count);
            Interlocked.Add(ref received, count);
        }

        Bytes = body.ToArray();
    }

    WebRequestError Finish(HttpResponseMessage response)
    {
        var isHttpError = Status >= FirstErrorStatus;
        try
        {
            if (!SkipsBody && response.Content.Headers.ContentEncoding.Contains("gzip"))
            {
                Bytes = GZipCompressor.Unpack(Bytes);
            }

            if (isHttpError)
            {
                return new(false, true, $"HTTP/{response.Version} {Status} {response.ReasonPhrase}");
            }

            Process(Bytes);
            return default;
        }
        catch (Exception error)
        {
            return new(false, isHttpError, Describe(error));
        }
    }
}
