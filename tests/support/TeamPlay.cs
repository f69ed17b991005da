using QorvPlatform.Tessar;
using StandIn;

namespace Tests;

/// <summary>A signed-in player and teams on a stand-in, without any screens. The picture tool uses this too.</summary>
static class TeamPlay
{
    public const int Level = 30;

    static TeamDBController Teams => TeamDBController.Instance;

    /// <summary>The whole game on the map, signed in. Before this, <c>server.Connect("/accounts", "/teams", ...)</c>.</summary>
    /// <param name="host">The run.</param>
    /// <param name="name">The player's name in teams; empty for one who has yet to be asked.</param>
    /// <param name="nextLevel">As for <see cref="Journey.StartAt"/>.</param>
    public static void StartForTeams(this HeadlessHost host, string name = "Ann", int nextLevel = Level + 1)
    {
        host.StartAt(nextLevel);
        host.Introduce(name, nextLevel - 1);
    }

    /// <summary>Only the account and the team controller, which is quicker. Before this, <c>server.Connect(...)</c>.</summary>
    public static void SignInForTeams(this HeadlessHost host, string name = "Ann")
    {
        Wallet.Load();
        ApplicationEventHelper.Initialize();
        AurikHelper.Init();
        Teams.Initialize(new TessarCustom());
        host.Introduce(name, Level);
    }

    /// <summary>A team in the player's country, made up from its leader down.</summary>
    public static StoredTeam AddTeam(this Server server, string name, int members = 6, bool isPrivate = false, int minLevel = 0)
    {
        var team = new StoredTeam { Name = name, Description = "Come in!", IsPrivate = isPrivate, RequiredLevel = minLevel };
        return server.Change(() => new MadeUpTeams(server.Roster(), NativeInterface.GetCurrentLocaleID(), server.Now.UtcDateTime)
            .Add(team, members));
    }

    /// <summary>Puts the player into the team, and waits until the controller has it and its chat.</summary>
    public static StoredPlayer EnterTeam(this HeadlessHost host, Server server, StoredTeam team, TeamRank rank = TeamRank.Member)
    {
        var me = new StoredPlayer { UserId = Teams.MyData.UId!, Name = Teams.MyData.Name!, Score1 = Teams.MyData.Level };
        server.Change(() =>
        {
            server.Member(team, 0).Rank = rank == TeamRank.Leader ? TeamRank.CoLeader : TeamRank.Leader;
            server.Roster().Admit(team, me, rank);
        });
        host.AwaitReal(Teams.UpdateMyInfoAsync());
        host.AwaitReal(Teams.ManuallyConnectSocketAsync());
        host.UntilReal(() => Teams.HasChatLog);
        return me;
    }

    /// <summary>Goes on with another account, as after a login whose player keeps what the server has. Gives its id.</summary>
    public static string ChangeAccount(this HeadlessHost host, Server server)
    {
        var other = server.Get<AccountService>().Create();
        AurikHelper.Info = new() { userId = other.UserId, password = other.Password };
        AurikHelper.SessionKey = other.Session;
        host.Run(0.1);
        return other.UserId;
    }

    /// <summary>The member who came at that place; 0 is the founder. They can act through <see cref="Chat"/>.</summary>
    public static StoredPlayer Member(this Server server, StoredTeam team, int place) =>
        server.Change(() => server.Roster().Players[team.Members[place]]);

    public static Roster Roster(this Server server) => server.Get<TeamService>().Roster;

    public static ChatService Chat(this Server server) => server.Get<ChatService>();

    static void Introduce(this HeadlessHost host, string name, int level)
    {
        host.AwaitReal(AurikHelper.WaitReady());
        host.UntilReal(() => Teams.IsTeamDBValid);
        Teams.GetTessar().MyUserName = name;
        QorvPlatform.Tessar.Ui.TeamSceneHandler.MyLevel = level;
        host.AwaitReal(Teams.UpdateMyScoreAsync(level, 0));
    }
}
