using System.Net;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace StandIn;

/// <summary>Stands in for all of the game's servers, on this machine only.</summary>
public sealed partial class Server : IDisposable
{
    readonly CancellationTokenSource stopping = new();
    readonly List<Route> routes = [];
    readonly WebApplication? app;

    Server(ServerOptions options)
    {
        Options = options;
        State = new StateFile(options.StateFolder);
        Services = StandIn.Services.Of(this);
        foreach (var service in Services)
        {
            var own = new Routes(this, service);
            service.Map(own);
            routes.AddRange(own.All);
        }

        State.Save();
        if (options.IsInMemory)
        {
            return;
        }

        var builder = WebApplication.CreateEmptyBuilder(new());
        builder.Services.AddSingleton<IHostLifetime, OwnLifetime>();
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            kestrel.Listen(IPAddress.Loopback, options.Port);
            kestrel.Limits.MaxRequestLineSize = 256 * 1024;
        });
        app = builder.Build();
        app.UseWebSockets();
        app.Run(Serve);
    }

    public ServerOptions Options { get; }

    public StateFile State { get; }

    public Faults Faults { get; } = new();

    public IReadOnlyList<Service> Services { get; }

    /// <summary>The one lock over all state.</summary>
    public Lock Gate { get; } = new();

    public string Origin => app?.Urls.Single() ?? "http://127.0.0.1";

    public DateTimeOffset Now => Options.Clock.GetUtcNow();

    /// <summary>Ends whatever a service runs beside its calls.</summary>
    public CancellationToken Stopping => stopping.Token;

    public static Server Start(ServerOptions options)
    {
        var server = new Server(options);
        if (server.app is { } app)
        {
            Task.Run(() => app.StartAsync()).GetAwaiter().GetResult();
        }

        return server;
    }

    public T Get<T>() where T : Service => Services.OfType<T>().Single();

    /// <summary>For changes from outside a handler: takes the lock, and keeps the state afterwards.</summary>
    public T Change<T>(Func<T> work)
    {
        // A call may make hundreds of changes within its own, and every save writes all that the server knows.
        var isOutermost = !Gate.IsHeldByCurrentThread;
        lock (Gate)
        {
            var result = work();
            if (isOutermost)
            {
                State.Save();
            }

            return result;
        }
    }

    /// <inheritdoc cref="Change{T}"/>
    public void Change(Action work) => Change(() =>
    {
        work();
        return true;
    });

    /// <param name="prefixes">The services that the game is to know of; none means all.</param>
    public GameConfiguration Configuration(int timeOutSec = 15, params string[] prefixes)
    {
        var game = new GameConfiguration(timeOutSec);
        var chosen = prefixes.Length == 0 ? Services : prefixes.Select(prefix => Services.First(one => one.Prefix == prefix));
        foreach (var service in chosen)
        {
            service.Configure(game);
        }

        return game;
    }

    public void Dispose()
    {
        if (stopping.IsCancellationRequested)
        {
            return;
        }

        stopping.Cancel();
        if (app == null)
        {
            return;
        }

        Task.Run(async () =>
        {
            await app.StopAsync(new CancellationToken(canceled: true));
            await app.DisposeAsync();
        }).GetAwaiter().GetResult();
    }

    // The default one takes over the signals of the process, which may be a test run's.
    sealed class OwnLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
