/*
 * Runs the team's chat panel: its controls, its subscriptions and what shows at each step. Build
 * connects the controls; OnEnable loads the chat and starts listening for changes of chat and
 * player data, and OnDisable stops that and empties the list. UpdateChat turns incoming messages
 * into chatMsgs, from which the table draws its rows. Update sets the states of empty, waiting and
 * connecting, then catches up on what a touch has held back and keeps the newest message in view.
 */
using static QorvPlatform.Tessar.Ui.TeamKit;

namespace QorvPlatform.Tessar.Ui;

/// <summary>The team's chat: the list of messages, and under it the ways to ask for lives and to say something.</summary>
public sealed partial class TeamChatUI(TeamInfoHolder teamInfoHolder) : TeamUIBase, IChatItemClickListener
{
    /// <summary>What may be written. Of what others have written, <see cref="PlayerText"/> shows as much as a label can bear.</summary>
    public const int MaxChatTextLength = PlayerText.LongestText;

    /// <summary>In minutes.</summary>
    public const int RequestHeartCoolTime = 240;

    const float ListTop = TeamInfoHolder.StripHeight + 0.12f;
    const float ListBottom = 2.45f;
    const float AskWidth = 5;

    readonly TableView tableView = SocialPanel.Table(ListTop, ListBottom);
    /// <summary>
    /// The limit is the length at which OnChatTyping warns, so the warning comes with the last
    /// character that fits.
    /// </summary>
    readonly TextField chatInputField = new(8.05f, "Say something...") { Limit = MaxChatTextLength, KeepsFocus = true };
    readonly IconButton sendButton = new("icon-send") { Name = "Send", Sound = ClickSound };
    readonly TextButton requestHeartBtn = TeamButton("Ask for lives", ButtonColor.Pink, AskWidth, ButtonSize.Small);
    readonly TextButton requestHeartDisabledBtn = new("Wait", ButtonColor.Grey, AskWidth, ButtonSize.Small) { Sound = null };
    readonly TextButton newsButton = TeamButton("New messages", ButtonColor.Blue, 4, ButtonSize.Small);
    readonly Notice silence = new("quib-wave", "Say hello!", "Nobody has written anything yet.");
    readonly Waiting waiting = new();
    readonly Sprite connecting = new("toast") { Size = new(3.1f, 0.68f), Position = new(0.78f, -0.4f) };

    /// <summary>
    /// The team for which the text in the field was written. DropForeignDraft clears the field when
    /// the player's team is no longer this one.
    /// </summary>
    string? draftTeamId;

    public override void Abandon() => tableView.ClearAllCells();

    public void OnMyDataChanged(User user, Team team)
    {
        DropForeignDraft();
        teamInfoHolder.Setup(team);

        // With the rank it may have changed whether join requests show.
        if (IsRunning && listedRank != MyRank)
        {
            // Under a finger UpdateChat returns before it stores the new rank, but marks the
            // update as due, and CatchUpAfterTouch then does it.
            UpdateChat(Teams.Chats);
        }
    }

    public void UpdateRequestHeartButton()
    {
        var hasLives = Teams.GetTessar().EnableHeartSystem;
        // The timer starts only after the server has agreed, so isAsking covers the time before
        // that. Without the heart system neither button shows; otherwise exactly one does.
        var mustWait = hasLives && (isAsking || TimerManager.Instance.IsRunning(TimerTypeImpl.TeamRequestHeartCooltime));
        requestHeartBtn.Active = hasLives && !mustWait;
        requestHeartDisabledBtn.Active = mustWait;
    }

    protected override void Build()
    {
        chatInputField.Changed = OnChatTyping;
        chatInputField.Submitted = OnChatFinished;
        // Takes the same path as Enter, then gives the field the focus again so that the next
        // message can be typed at once.
        sendButton.Clicked = () =>
        {
            OnChatFinished(chatInputField.Text);
            Keyboard.GiveFocus(chatInputField);
        };
        requestHeartBtn.Icon = "img_heart";
        requestHeartBtn.Clicked = OnClickRequestHeart;
        requestHeartDisabledBtn.Icon = "icon-clock";
        requestHeartDisabledBtn.Clicked = OnClickDisabledAskLives;
        requestHeartDisabledBtn.Active = newsButton.Active = false;
        var disabledTimer = new TimerTextUpdater(TimerTypeImpl.TeamRequestHeartCooltime, requestHeartDisabledBtn.Caption)
        {
            // Without a wait the button shows only while the request is on its way.
            finishedText = "Asking...",
        };
        // Update leaves these two buttons alone, so the end of the timer has to bring the pink one
        // back.
        requestHeartDisabledBtn.AddComponent(disabledTimer).onTimerEnd += UpdateRequestHeartButton;
        newsButton.Clicked = () => ShowNewest(GlideSeconds);
        connecting.Add(new Label("Connecting...", Lettering.Counter with { Size = 0.36f }));
        teamInfoHolder.Add(connecting);
        BindTable();
        Object.Children.Add(
        [
            silence,
            waiting,
            tableView,
            SocialPanel.AtBottom(ListBottom + 0.6f, newsButton),
            SocialPanel.AtBottom(1.82f, requestHeartBtn, requestHeartDisabledBtn),
            SocialPanel.AtBottom(0.62f, new Stack(Axis.Horizontal, 0.1f) { Children = { chatInputField, sendButton } }),
        ]);
    }

    protected override void OnEnable()
    {
        // The team may have changed while the panel was not listening.
        DropForeignDraft();
        // The listeners added below hear only of later changes, so what is there already is read
        // here.
        UpdateChat(Teams.Chats);
        UpdateRequestHeartButton();
        TeamDBController.OnMyChatValueChanged.AddListener(UpdateChat);
        TeamDBController.OnMyDataValueChanged.AddListener(OnMyDataChanged);
    }

    protected override void OnDisable()
    {
        TeamDBController.OnMyChatValueChanged.RemoveListener(UpdateChat);
        TeamDBController.OnMyDataValueChanged.RemoveListener(OnMyDataChanged);
        // With nothing listed before, the next UpdateChat jumps straight to the newest message
        // instead of gliding or offering the news button.
        chatMsgs = [];
        // The cache gains an entry for each different text, and this is where it is emptied.
        normalSizes.Clear();
        teamInfoHolder.Setup(Teams.TeamData);
    }

    // What was meant for one team must not be a tap away from being told to another.
    void DropForeignDraft()
    {
        if (Teams.MyData.TeamId != draftTeamId)
        {
            draftTeamId = Teams.MyData.TeamId;
            chatInputField.Text = "";
        }
    }

    protected override void Update()
    {
        sendButton.Interactable = !chatInputField.IsBlank;
        sendButton.Color = sendButton.Interactable ? ButtonColor.Green : ButtonColor.Grey;
        connecting.Active = !Teams.IsSocketConnected;
        // An empty list means silence only if it was built from a chat log and that log is still
        // there. Before the log arrives hasShownLog is false, and the waiting sign shows instead.
        silence.Active = chatMsgs.Count == 0 && hasShownLog && Teams.HasChatLog;
        waiting.Show(chatMsgs.Count == 0 && !silence.Active);
        // Goes first because it may rebuild the list; FollowWindow then notes the reading position
        // for the next step from the list as it stands.
        CatchUpAfterTouch();
        FollowWindow();
    }
}
