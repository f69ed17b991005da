/*
 * Creates the services for one server in a fixed order; a new service has to be added to this
 * array to be among them, and all receive the same server instance.
 */
namespace StandIn;

/// <summary>Everything that the stand-in serves, one line a service.</summary>
static class Services
{
    public static Service[] Of(Server server) =>
    [
        new AccountService(server),
        new CloudService(server),
        new ItemService(server),
        new LogService(server),
        new PostbackService(server),
        new SolverService(server),
        new SheetService(server),
        new ControlService(server),
        new TimeService(server),
        new UpdateService(server),
        new TeamService(server),
        new ChatService(server),
        new BoardService(server),
        new AdService(server),
    ];
}
