/*
 * Prepares a level's board before play and reports the player's choice as a Result; it does not
 * start the level itself. Build wires the buttons and hangs the parts on the board once, then
 * OnEnterPopup fills them from the level, sizes the board and lets it arrive. Play responds only
 * after OnDidEnterPopup. On a hard level with an offer due, the board's buttons stay disabled
 * until OfferHardLevelBundle has shown the bundle.
 */
namespace QuibBloom;

/// <summary>Stands between a tapped level and its play: best result, mission and the Play button. Takes the level.</summary>
[Template(Name)]
public sealed partial class ReadyPopupHandler : Popup
{
    public const string Name = "ReadyPopup";

    const float Height = 9.65f;
    const float HardOfferDelay = 0.5f;

    readonly LevelPanel board;
    readonly StarRow stars = new() { Y = -1.55f };
    readonly Label scoreCaption = new("", Lettering.Body);
    readonly Label score = new("0", Lettering.Body with { Size = 0.66f });
    readonly MissionCard mission = new() { Y = -5.1f };
    readonly GuideOffer guideOffer = new() { Y = 3.65f };
    readonly TextButton play = new("Play", ButtonColor.Orange, 5.8f, ButtonSize.Large);
    readonly SocialArea socialArea = new() { Y = -1.15f };
    Data.Level? shownLevel;
    /// <summary>
    /// False from entry until the popup has fully arrived, so an early tap on Play is ignored.
    /// </summary>
    bool isClickable;

    /// <summary>
    /// The board is made here because a field initializer cannot refer to the instance method
    /// OnClickClose.
    /// </summary>
    public ReadyPopupHandler() => board = new("", OnClickClose);

    /// <summary>
    /// PLAY comes only from the Play button and GUIDE_FREEBOOSTER only from the guide offer.
    /// Closing, escaping and a sync that takes the level away all give CLOSE.
    /// </summary>
    public enum Result
    {
        PLAY,
        CLOSE,
        GUIDE_FREEBOOSTER,
    }

    public static void Show(Data.Level level, Action<Result?>? onClose = null, PopupOpening? via = null) =>
        Open(Name, level, onClose, via);

    public override void OnEnterPopup(object param)
    {
        var level = (Data.Level)param;
        var story = MissionStory.Of(level);
        isClickable = false;
        shownLevel = level;
        score.Text = level.record.bestScore.Grouped();
        // A best score of 0 means there is none to show, so the number is hidden and the caption
        // invites instead.
        score.Active = level.record.bestScore > 0;
        scoreCaption.Text = score.Active ? "Best score" : "Yours to win!";
        score.Style = score.Style with { Fill = PopupUiConverter.AccentOf(level) };
        guideOffer.Active = !LevelTool.IsEventLevel(level) && GuideOffer.IsDue(level);
        stars.Show(level.record.starCount);
        SetForm();
        socialArea.Show(level, bannerKind: "1");
        mission.Show(level, isWon: false);
        board.Dress(level);
        // The base height of 9.65 grows by the room of the guide offer only when that is shown,
        // and the social area is passed separately in the same way. Both must have settled their
        // Active state before this call.
        board.Fit(Height + (guideOffer.Active ? GuideOffer.Room : 0), socialArea.Active ? SocialArea.Room : 0);
        board.Arrive(this, stars, mission, guideOffer);
        board.Quib.Mood = story.Mission == Mission.KillWolf ? QuibMood.Worried : QuibMood.Calm;
        board.Quib.Cheer(story.Mission == Mission.KillWolf ? 0 : 1.6f);

        var isOfferDue = level.isHardLevel && HardLevel.IsAvailable(level.levelNumber);
        // Locks the board's buttons right away when an offer is coming, so that the player cannot
        // start the level in the moments before it appears.
        EnableButtons(!isOfferDue);
        if (isOfferDue)
        {
            StartRoutine(OfferHardLevelBundle(level));
        }
    }

    public override void OnDidEnterPopup() => isClickable = true;

    public void OnClickPlay()
    {
        if (isClickable)
        {
            Close(Result.PLAY);
        }
    }

    public void OnClickClose() => Close(Result.CLOSE);

    /// <summary>
    /// The first press only dismisses the hint if it is showing; the next one closes the popup.
    /// </summary>
    public override void OnEscape()
    {
        if (tutorial.Active)
        {
            OnClickCloseTutorial();
        }
        else
        {
            Close(Result.CLOSE);
        }
    }

    /// <summary>
    /// Synced progress may no longer reach the shown level, and then the popup closes. It relies on
    /// OnEnterPopup having stored the level.
    /// </summary>
    public override void OnAfterSync()
    {
        if (!LevelTool.IsReached(shownLevel!))
        {
            Close(Result.CLOSE);
        }
    }

    // Signing in may bring other progress with it, so the player picks the level anew.
    public void OnClickFacebookConnect() => socialArea.Connect(WhileOpen(OnClickClose));

    public void OnClickGuideFreeBooster() =>
        GuideOffer.Watch("ReadyBoosterPopup", "ready", WhileOpen(() => Close(Result.GUIDE_FREEBOOSTER)));

    protected override void Build()
    {
        play.Clicked = OnClickPlay;
        guideOffer.Button.Clicked = OnClickGuideFreeBooster;
        socialArea.Button.Clicked = OnClickFacebookConnect;
        // The skin lists name the parts of this popup that the board is to dress, so they are
        // filled here, before any opening calls Dress.
        board.Skins.stars = stars.Hollows;
        board.Skins.descriptions = [guideOffer];
        board.Skins.notes = [scoreCaption, guideOffer.Caption];
        var best = new Stack(Axis.Horizontal, 0.25f) { Y = -2.8f, Children = { scoreCaption, score } };
        board.Head.Children.Add([stars, best, mission]);
        board.Foot.Children.Add([guideOffer, new MainStep(play) { Y = 1.6f }, socialArea]);
        Object.Add(board);
        BuildHiddenAreas();
    }

    IEnumerator OfferHardLevelBundle(Data.Level level)
    {
        yield return Wait.Seconds(HardOfferDelay);

        // The daily quest introduces itself over this popup, and is not to be buried under an offer.
        yield return UntilOnTop();
        // Opening and date are noted only after both waits, directly before the bundle is shown,
        // and the buttons come back last.
        HardLevel.SetOpened(level.levelNumber);
        HardLevel.LastOpenDate = DeviceTimeController.Instance.Now;
        BundlePopupHandler.Show(BundlePopupInfoList.Instance["hardlevel"]);
        EnableButtons(true);
    }

    /// <summary>
    /// Walks inactive parts as well, so a button that is hidden now does not keep an outdated state
    /// when it is shown later.
    /// </summary>
    void EnableButtons(bool enable)
    {
        foreach (var button in board.Tree(includeInactive: true).OfType<Button>())
        {
            button.Interactable = enable;
        }
    }
}
