/*
 * Runs the popup shown for a won level and reports through ClearType how the player leaves it.
 * Show opens it with a Param, and OnEnterPopup fits the board to the level, then starts three
 * things side by side: the Celebrate routine, the timer in HoldButtons that brings the buttons in,
 * and, outside event levels, the timer that leads to OpenOffer. The timers count from entry and do
 * not wait for the routine. Leaving by a button or the back key ends in Close, and OnLeavePopup
 * takes down a promotion that is still showing.
 */
namespace QuibBloom;

public enum ClearType
{
    Next,
    Replay,
    Close,
}

/// <summary>Celebrates a won level. Takes a <see cref="Param"/>.</summary>
[Template(Name)]
public sealed class ClearPopupHandler : Popup
{
    public const string Name = "ClearPopup";

    const float Height = 11.7f;
    /// <summary>
    /// Counted from entry. With three stars ClearResult.Reveal takes 0.4 + 3 * 2 * 0.2 = 1.6
    /// seconds, so at 2.2 the buttons come after the last star has landed.
    /// </summary>
    const float ButtonDelay = 2.2f;
    const float OfferDelay = 2;
    const float OfferPause = 0.3f;

    readonly LevelPanel board;
    readonly ClearResult result = new() { Y = -2.05f };
    readonly Confetti confetti = new();
    readonly Sprite rays = new("fx-rays") { Y = 1.9f, Width = 12, Tint = Palette.Brass, Additive = true, Order = -1 };
    readonly MissionCard mission = new() { Y = -7.25f };
    readonly TextButton next = new("Next", ButtonColor.Orange, 5, ButtonSize.Large);
    readonly IconButton replay = new("icon-retry") { Name = "Replay", Zoom = 1.3f };
    readonly SocialArea socialArea = new() { Y = -1.15f };
    /// <summary>
    /// The objects HoldButtons scales. Next and Replay sit inside wrappers, so scaling a wrapper to
    /// 1 leaves Replay its own zoom of 1.3; the close button is scaled directly.
    /// </summary>
    readonly SceneObject[] buttonPlaces;

    public ClearPopupHandler()
    {
        board = new("", OnClickClose);
        buttonPlaces =
        [
            board.Foot.Add(new SceneObject { Position = new(-2.85f, 1.6f), Children = { replay } }),
            board.Foot.Add(new MainStep(next) { Position = new(1.05f, 1.6f) }),
            board.Panel.CloseButton,
        ];
    }

    public bool DisableButton
    {
        get;
        set
        {
            field = value;
            next.Interactable = replay.Interactable = socialArea.Button.Interactable = !value;
            board.Panel.CloseButton.Interactable = !value;
        }
    }

    public static void Show(Param param, Action<ClearType?>? onClose = null, PopupOpening? via = null) =>
        Open(Name, param, onClose, via);

    public override void OnEnterPopup(object param)
    {
        // The names are bound by position, so they must follow the order of Param's parameters;
        // the third, IsFirstClear, is not used here.
        var (level, scoreInfo, _, beatsBest, hasStartedSale) = (Param)param;
        HoldButtons();
        // Level 12 asks for MAIN and level 13 for LINEUP. This has to run before isRowShown is
        // worked out, which reads back the state and mode that resulted.
        CrossPromotionManagerV2.Instance?.Show(Name, level.levelNumber % 2 == 0 ? CP_Mode.MAIN : CP_Mode.LINEUP);
        var isEventLevel = LevelTool.IsEventLevel(level);
        if (!isEventLevel)
        {
            After(OfferDelay, () => OpenOffer(level, hasStartedSale));
        }

        // The row of other games lies where the invitation would be.
        var isRowShown = CrossPromotionManagerV2.Instance is { state: CP_State.SHOW, mode: CP_Mode.LINEUP };
        socialArea.Show(level, bannerKind: "0", isWelcome: !isEventLevel && !isRowShown && level.levelNumber > 0);
        mission.Show(level, isWon: true);
        board.Dress(level);
        // The invitation and the row of games take the same strip, so the same room is kept for
        // either. SocialArea.Active is read here, after its Show.
        board.Fit(Height, socialArea.Active || isRowShown ? SocialArea.Room : 0);
        board.Arrive(this, result, mission);
        // Must come before Celebrate starts, because it zeroes the score and hides the effects
        // that Reveal then animates.
        result.Prepare(PopupUiConverter.AccentOf(level));
        StartRoutine(Celebrate(scoreInfo, beatsBest));
    }

    public override void OnLeavePopup()
    {
        if (CrossPromotionManagerV2.Instance is { state: CP_State.SHOW } promotion)
        {
            promotion.Hide();
        }
    }

    public void OnClickNext() => Close(ClearType.Next);

    public void OnClickReplay() => Close(ClearType.Replay);

    public void OnClickClose() => Close(ClearType.Close);

    public override void OnEscape() => Close(ClearType.Close);

    public void OnClickFacebookConnect() => socialArea.Connect();

    protected override void Build()
    {
        next.Clicked = OnClickNext;
        replay.Clicked = OnClickReplay;
        socialArea.Button.Clicked = OnClickFacebookConnect;
        rays.Components.Add(new RotationLoop { speed = 0.25f });
        board.Quib.Mood = QuibMood.Happy;
        board.Skins.stars = result.Hollows;
        board.Skins.notes = [result.Caption];
        board.Behind.Add(rays);
        board.Head.Add(mission);
        board.Foot.Add(socialArea);

        // Over the banner, since a landing star is far larger than its hollow.
        board.Add(result);
        // The result hangs on the board itself, not on Head, so its offset is raised by half the
        // height: -2.05 + 5.85 = 3.8. As this adds to Y, a second run would move it again.
        result.Y += Height / 2;
        Object.Wide = true;
        Object.Children.Add([board, confetti]);
        Object.Components.Add(new PopupAnimation { panel = board });
    }

    // The buttons arrive only when they work, so that nobody taps in vain.
    void HoldButtons()
    {
        DisableButton = true;
        Array.ForEach(buttonPlaces, place => place.Zoom = 0);
        After(ButtonDelay, () =>
        {
            DisableButton = false;
            Array.ForEach(buttonPlaces, place => place.ScaleTo(1, 0.3f).Ease(Ease.OutBack).Target(this));
        });
    }

    /// <summary>
    /// Reveal is waited for, so the volley, the stamp and the advert follow the last star. The
    /// volley grows with the star count.
    /// </summary>
    IEnumerator Celebrate(ScoreInfo scoreInfo, bool beatsBest)
    {
        confetti.Rain();
        rays.ScaleTo(1, 0.9f).From(Vector2.Zero).Ease(Ease.OutCubic).Target(this);
        yield return result.Reveal(scoreInfo.score, scoreInfo.star, this);
        confetti.Shoot(scoreInfo.star);

        if (beatsBest)
        {
            result.StampBest(this);
        }

        // With three stars this is reached about 1.6 seconds after entry, ahead of the first
        // OpenOffer at 2 seconds, which then waits for as long as the screen is locked.
        AdManager.Instance.ShowInterstitial("YTIME", isEnter: true, onClose: null);
    }

    /// <summary>
    /// Calls itself again every 0.3 seconds until the screen is unlocked and this popup is on top,
    /// then opens the offers once.
    /// </summary>
    void OpenOffer(Data.Level level, bool hasStartedSale)
    {
        if (ScreenLock.IsLock || !IsOnTop)
        {
            // Under an advert it would open, and spend its confetti, unseen. And it would cover what the player has opened since.
            After(OfferPause, () => OpenOffer(level, hasStartedSale));
        }
        else
        {
            ClearOffers.Open(level, hasStartedSale);
        }
    }

    /// <param name="BeatsBest">There was a best score before this run, and it is beaten.</param>
    /// <param name="HasStartedSale">The win has begun the episode's sale, which is announced here.</param>
    public sealed record Param(
        Data.Level Level, ScoreInfo ScoreInfo, bool IsFirstClear, bool BeatsBest = false, bool HasStartedSale = false);
}
