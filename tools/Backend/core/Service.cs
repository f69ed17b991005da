namespace StandIn;

/// <summary>
/// One of the game's servers, under a prefix of its own. Its handlers and hooks run under <see cref="Server.Gate"/>;
/// whatever a test may call takes that lock itself.
/// </summary>
public abstract class Service(Server server, string prefix)
{
    public string Prefix => prefix;

    /// <summary>What the service answers when a test has it refuse a call.</summary>
    public virtual object Refusal => Outcome.Failure("Refused");

    protected Server Server => server;

    protected string Url => server.Origin + prefix;

    /// <summary>Runs when all services exist, so it may ask for the others.</summary>
    public abstract void Map(Routes routes);

    /// <summary>Adds the entries that point the game at this service.</summary>
    public abstract void Configure(GameConfiguration game);

    public virtual void OnAccountCreated(string userId)
    {
    }

    public virtual void OnAccountDeleted(string userId)
    {
    }
}
