/*
 * Chooses what the team panel shows and keeps its data fresh. Build puts the views together, and
 * Init, which needs them in place, sets up the team controller and makes the first choice. From
 * then on Update starts a Read when one is due, or a Refresh when the servers become usable or
 * cease to be. The data event then picks between the solo tabs and the team view and redraws,
 * while lock and connection are settled in ActiveOneOfLockUIAndUnlockUI.
 */
using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

/// <summary>The team panel, with its four views: locked, no connection, the tabs for finding a team, or the team.</summary>
/// <param name="close">What its close button does.</param>
public sealed class TeamTab(Action close) : Component, ITeamTopNodeListener
{
    const string ConnectionLog = "team db debug TeamSceneHandler::OnChangeDBConnection";

    /// <summary>Nobody announces an edit or a promotion, and a notice may be lost with its author's line.</summary>
    const double ReadingSeconds = 5;
    const double FirstRetrySeconds = 1;

    readonly SocialPanel panel = new("Team", close);
    readonly SceneObject noConnection = Notice.NoConnection("The teams");
    readonly SceneObject lockUI = new TessarLockedUI().Object;
    readonly SceneObject unLockUI = new("Unlocked") { Active = false };
    readonly TeamTopNodeHandler topNodeHandler = new();
    readonly SceneObject soloGO = new("Solo") { Active = false };
    readonly TeamUIBase joinUI = new TeamListUI();
    readonly TeamUIBase searchUI = new TeamSearchUI();
    readonly TeamUIBase createUI = new TeamCreateUI();
    readonly SceneObject groupGO = new MyTeamUI().Object;
    readonly Waiting waiting = new();
    /// <summary>
    /// CanShow as it was when the views were last chosen; Update refreshes when the two differ.
    /// </summary>
    bool couldShow;
    /// <summary>
    /// Stays set until the solo view is really on screen, so a redraw asked for while it is hidden
    /// is not lost.
    /// </summary>
    bool isRedrawDue;
    double nextReading;
    double retrySeconds;

    public enum TabIndex
    {
        Join,
        Search,
        Create,
    }

    public TabIndex CurrentTabIndex { get; set; }

    /// <summary>There is something known of the player's team, or a server to ask now.</summary>
    bool CanShow => Teams.IsTeamDBValid && (soloGO.Active || groupGO.Active || !Teams.IsServerBusy);

    public void Init(Tessar tessar)
    {
        TimerManager.Instance.Initialize(new TimerDatasource());
        Teams.Initialize(tessar);
        // Searches upwards for this component, so the handler must already hang under it.
        topNodeHandler.Init();
        ActiveOneOfLockUIAndUnlockUI(!Teams.IsOpen);
    }

    /// <summary>Shows what is known at once, since the server's answer may never come, and asks for more.</summary>
    public void Refresh()
    {
        ActiveOneOfLockUIAndUnlockUI(!Teams.IsOpen);
        // Only a note: the redraw itself happens in OnMyDataValueChanged.
        isRedrawDue = true;
        Read().Forget();
    }

    public void UpdateScore(int level, int crown) => Teams.UpdateMyScoreAsync(level, crown).Forget();

    /// <summary>
    /// The order must match TabIndex. An index outside it gives null, which the callers pass over.
    /// </summary>
    public TeamUIBase? GetTeamUI(int tabIndex) => new[] { joinUI, searchUI, createUI }.ElementAtOrDefault(tabIndex);

    public void OnClickTab(int tabIndex)
    {
        var current = GetTeamUI((int)CurrentTabIndex);
        if (tabIndex == (int)CurrentTabIndex)
        {
            // The chosen tab again means a reload, and OnMyDataValueChanged relies on this to
            // redraw the current view.
            current?.Redraw();
            return;
        }

        current?.Deactivate();
        CurrentTabIndex = (TabIndex)tabIndex;
        GetTeamUI(tabIndex)?.Activate();
    }

    protected override void Build()
    {
        // Join stays active because CurrentTabIndex starts at 0, which is Join.
        searchUI.Object.Active = createUI.Object.Active = false;
        lockUI.Active = noConnection.Active = groupGO.Active = false;
        soloGO.Children.Add([joinUI.Object, searchUI.Object, createUI.Object, topNodeHandler.Object]);
        unLockUI.Children.Add([soloGO, groupGO, waiting]);
        Object.Add(panel).Content.Children.Add([lockUI, unLockUI, noConnection]);
        Object.AddComponent(new TeamSceneHandler(this));
    }

    protected override void OnEnable()
    {
        TeamDBController.OnConnectionChanged.AddListener(OnConnectionChanged);
        TeamDBController.OnMyDataValueChanged.AddListener(OnMyDataValueChanged);
        TeamDBController.OnTeamLost += TellOfLoss;
        Application.Quitting += Teams.Clear;
    }

    protected override void OnDisable()
    {
        // These events are static and would go on calling a disabled tab.
        TeamDBController.OnConnectionChanged.RemoveListener(OnConnectionChanged);
        TeamDBController.OnMyDataValueChanged.RemoveListener(OnMyDataValueChanged);
        TeamDBController.OnTeamLost -= TellOfLoss;
        Application.Quitting -= Teams.Clear;
    }

    // No event tells of an account that becomes ready behind the cover.
    protected override void Update()
    {
        waiting.Show(!soloGO.Active && !groupGO.Active);
        if (Teams.IsOpen && couldShow != CanShow)
        {
            // Comes before the timed reading, as Refresh reads too and moves nextReading on.
            Refresh();
        }
        else if (Time.Now >= nextReading && (Object.WorldScale != Vector2.Zero || PopupManager.CurrentPopup is TeamInfoPopup))
        {
            // A panel scaled to zero does not poll, unless a TeamInfoPopup is open.
            Read().Forget();
        }
    }

    static void TellOfLoss(Team team) =>
        MessageBoxAnim.Show($"You are no longer in\n{PlayerText.Quote(team.Name, Team.LongestName)}.");

    async Task Read()
    {
        // Set before the await, or Update would start another reading in each frame until the
        // answer came.
        nextReading = Time.Now + ReadingSeconds;
        await Teams.UpdateMyInfoAsync();
        // Failures in a row wait 1, 2, 4 and then 5 seconds; a success sets this to 0, so the next
        // failure begins at 1 again.
        retrySeconds = Teams.IsMyInfoCurrent ? 0 : Math.Clamp(2 * retrySeconds, FirstRetrySeconds, ReadingSeconds);
        nextReading = Teams.IsMyInfoCurrent ? nextReading : Time.Now + retrySeconds;
    }

    void ActiveOneOfLockUIAndUnlockUI(bool isLock)
    {
        // Taken once for both tests below, so exactly one of the three views is active: the lock
        // goes first, then the lack of a connection.
        couldShow = CanShow;
        lockUI.Active = isLock;
        noConnection.Active = !isLock && !couldShow;
        unLockUI.Active = !isLock && couldShow;
        if (unLockUI.Active && !Teams.IsSocketConnected)
        {
            Teams.ManuallyConnectSocketAsync().Forget();
        }
    }

    void OnConnectionChanged(bool connected)
    {
        Debugger.Verbose($"{ConnectionLog} {connected}");
        Debugger.Verbose($"{ConnectionLog} {System.Environment.CurrentManagedThreadId}, {Thread.CurrentThread.Name}");
        if (Teams.IsOpen)
        {
            ActiveOneOfLockUIAndUnlockUI(isLock: false);
        }
    }

    void OnMyDataValueChanged(User me, Team team)
    {
        ActiveOneOfLockUIAndUnlockUI(!Teams.IsOpen);
        if (!Teams.IsOpen)
        {
            return;
        }

        var hasTeam = Teams.HasTeam();
        // Equal values mean that the solo view is about to appear or vanish: inactive and no team,
        // or active and a team. This and the next test need the old states, so they stand before
        // the assignments.
        isRedrawDue |= soloGO.Active == hasTeam;
        if (groupGO.Active != hasTeam && Object.WorldScale != Vector2.Zero)
        {
            SecondClick.Expect();
        }

        soloGO.Active = !hasTeam;
        groupGO.Active = hasTeam;
        panel.Panel.Title.Text = hasTeam ? "MyTeam" : "Team";
        if (soloGO.ActiveInHierarchy && isRedrawDue)
        {
            isRedrawDue = false;
            OnClickTab((int)CurrentTabIndex);
            // The handler marks Join whenever it is enabled, though Search or Create may be
            // current. SetCurrentTab puts the mark right without reporting a click.
            topNodeHandler.SetCurrentTab((int)CurrentTabIndex);
        }
        else if (soloGO.ActiveInHierarchy)
        {
            // The same view is still up and no full redraw is due, so its rows are enough.
            GetTeamUI((int)CurrentTabIndex)?.RedrawRows();
        }
    }
}
