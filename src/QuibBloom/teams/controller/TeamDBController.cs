using System.Globalization;
using System.Runtime.CompilerServices;
using QorvPlatform.Tessar.Database.MarqelServer;
using QorvPlatform.Tessar.TeamLog;

namespace QorvPlatform.Tessar;

/// <summary>
/// The one way to teams for the screens and the leaderboards: it keeps the player's team and its chat, and talks to both
/// servers. Main thread only. Operations answer with a code and do not throw.
/// </summary>
public sealed partial class TeamDBController : Singleton<TeamDBController>, IApplicationEventListener
{
    const string Tag = "TeamDBController :: ";
    const float ThrottleSeconds = 0.1f;

    public static readonly ThrottleAction<List<ChatMessage>> OnMyChatValueChanged = new(ThrottleSeconds);

    /// <summary>Raised at once, without the wait.</summary>
    public static readonly ThrottleAction<User, Team> OnMyDataValueChanged = new(ThrottleSeconds);

    /// <summary>About the network, not the socket.</summary>
    public static readonly ThrottleAction<bool> OnConnectionChanged = new(ThrottleSeconds);

    /// <summary>With the team in which the player was until now, and which they did not leave by themselves.</summary>
    public static event Action<Team>? OnTeamLost;

    readonly Readings readings;
    readonly TeamChat chat;
    readonly Outbox outbox;
    readonly Sayings sayings;
    readonly Gifts gifts;
    readonly ReceivedLives receivedLives;
    readonly JoinRequests joinRequests;
    readonly Decisions decisions;
    readonly Founding founding;

    bool localInitialized;
    Tessar? tessar;
    CancellationTokenSource? accountWatch;

    public TeamDBController()
    {
        readings = new(() => IsTeamDBValid && !QorvTeamServerConnector.Line.IsBusy, ReadMembership, TakeOver);
        readings.Outdated += ForgetCaches;
        chat = new(OnMyChatValueChanged.ThrottleInvoke);
        outbox = new(() => Me, chat, () => FetchLog(isAgain: true));
        sayings = new(() => Me, outbox);
        gifts = new(() => Me, outbox, chat, RewardHelp);
        receivedLives = new(() => Me, chat);
        joinRequests = new(() => Me);
        decisions = new(() => Me, readings, outbox, chat);
        founding = new(() => Me, readings, GreetNewTeam);
    }

    public Team TeamData => Standing.Team;

    /// <summary>The closed teams that were asked. Another list after every change.</summary>
    public IReadOnlyList<string> PendingTeams => Standing.Pending;

    /// <summary>Oldest first.</summary>
    public List<ChatMessage> Chats => chat.Messages;

    /// <summary>The device has a network.</summary>
    public bool IsConnected { get; private set; }

    public int callbackOrder => 0;

    public bool IsOpen => tessar?.IsOpen ?? false;

    public User MyData => tessar?.GetUserData() ?? default;

    // Screens ask this in every frame, and the account's own answer writes a line each time that it is no.
    public bool Initialized =>
        localInitialized && AurikHelper.CurrentState == LoginState.Connected && !string.IsNullOrEmpty(AurikHelper.SessionKey);

    /// <summary>There is a network, an account and a server to ask. Otherwise operations refuse at once.</summary>
    public bool IsTeamDBValid => IsConnected && Initialized && QorvTeamServerConnector.HasAddress;

    /// <summary>For code that runs only once the controller is initialised.</summary>
    Tessar Me => tessar!;

    Membership Standing => tessar?.Membership ?? Membership.None;

    public Tessar GetTessar() => tessar ?? new Tessar();

    public string GetTeamBadgeSpriteKey(int badgeIndex) => GetTessar().GetTeamBadgeSpriteKey(badgeIndex);

    public string GetTeamCreatePriceText() => GetTessar().GetTeamCreatePriceText();

    public string GetUnlockText() => GetTessar().GetUnlockText();

    public bool HasTeam() => Standing.HasTeam;

    public bool IsMyUserExist() => !string.IsNullOrWhiteSpace(MyData.Name);

    public bool IsPendingTeamId(string? teamId) => teamId != null && Standing.Pending.Contains(teamId);

    /// <summary>Neither connects nor reads anything. A second call is ignored until <see cref="Clear"/>.</summary>
    public void Initialize(Tessar? tessar)
    {
        if (localInitialized)
        {
            return;
        }

        this.tessar = tessar;
        Debugger.Assert(tessar != null, $"{Tag}Initialize : tessar is null");
        QorvTeamServerConnector.Init(tessar);
        QorvChatServerConnector.Init(tessar);
        GlobalNetworkChecker.SetCheckerWithEngineDefault(maxTryCount: 5, tryInterval: 2, reachableInterval: 600);
        SubscribeToChat();
        QorvTeamServerConnector.LateRequestEnded += FindOutAtLast;
        GlobalNetworkChecker.OnNetworkStateChanged += NetworkStateChanged;
        ApplicationEventHelper.AddListener(this);
        accountWatch = new();
        WatchAccount(accountWatch.Token).Forget();
        localInitialized = true;
    }

    public void Clear()
    {
        if (!localInitialized)
        {
            return;
        }

        GlobalNetworkChecker.OnNetworkStateChanged -= NetworkStateChanged;
        UnsubscribeFromChat();
        QorvTeamServerConnector.LateRequestEnded -= FindOutAtLast;
        QorvChatServerConnector.DisconnectAsync().Forget();
        ApplicationEventHelper.RemoveListener(this);
        accountWatch?.Cancel();
        IsConnected = false;
        Chats.Clear();
        ClearTeamData();
        localInitialized = false;
    }

    public void OnApplicationFocus(bool focused)
    {
    }

    void IApplicationEventListener.OnApplicationPause(bool paused)
    {
    }

    public void OnApplicationQuit() => Clear();

    public void SendLogForTeamRewardAction(string? teamRewardEvent) => Log(TeamLogAction.Team_reward, teamRewardEvent);

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);

    static void Require(
        string? value, [CallerMemberName] string operation = "", [CallerArgumentExpression(nameof(value))] string name = "") =>
        Debugger.Assert(!string.IsNullOrEmpty(value), $"{Tag}{operation} :: {name} is null or empty");

    /// <summary>Why an operation on the player's own team cannot start, or null when it can.</summary>
    DBResult? RefusalWithoutTeam() =>
        !IsTeamDBValid ? new DBResult(DBErrorCode.NoInternetConnection)
        : !HasTeam() ? new DBResult(DBErrorCode.UserNotJoinTeam)
        : null;

    void Log(TeamLogAction action, string? source = null) =>
        TeamLogHelper.SendTeamLog(action, TeamData, source);

    void NetworkStateChanged(bool reachable)
    {
        IsConnected = reachable;
        OnConnectionChanged.ThrottleInvoke(reachable);
    }
}
