using Microsoft.AspNetCore.Http;

namespace StandIn;

/// <summary>The paths of one service, below its prefix. A path that ends in "*" takes everything that begins so.</summary>
public sealed class Routes(Server server, Service service)
{
    readonly List<Route> all = [];

    internal IReadOnlyList<Route> All => all;

    /// <summary>Answers HEAD too.</summary>
    public void Get(string path, Func<Call, object> handler) => Add(HttpMethods.Get, path, handler);

    public void Post(string path, Func<Call, object> handler) => Add(HttpMethods.Post, path, handler);

    public void Add(string method, string path, Func<Call, object> handler) =>
        all.Add(new Route(service, method, service.Prefix + path, handler, null));

    /// <summary>A POST that needs a live session key in the header "apiKey", and finds its owner in the call.</summary>
    public void PostForPlayer(string path, Func<Call, object> handler) => Post(path, ForPlayer(handler));

    public Func<Call, object> ForPlayer(Func<Call, object> handler) => call =>
        server.Get<AccountService>().OwnerOf(call.Headers.GetValueOrDefault("apiKey")) is { } userId
            ? handler(call with { UserId = userId })
            : Reply.Unauthorized;

    /// <summary>
    /// A connection that stays, such as a WebSocket. The handler runs outside the lock and must end with the context's
    /// <see cref="HttpContext.RequestAborted"/>, which is how sockets are dropped and how the server stops.
    /// </summary>
    public void Socket(string path, RequestDelegate handler) =>
        all.Add(new Route(service, HttpMethods.Get, service.Prefix + path, null, handler));
}

sealed record Route(Service Service, string Method, string Path, Func<Call, object>? Handler, RequestDelegate? Socket)
{
    public bool Takes(string method, string path) =>
        (method == Method || (HttpMethods.IsHead(method) && HttpMethods.IsGet(Method)))
        && (Path.EndsWith('*') ? path.StartsWith(Path[..^1], StringComparison.Ordinal) : path == Path);
}
