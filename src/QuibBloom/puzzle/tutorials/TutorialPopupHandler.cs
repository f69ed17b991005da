/*
 * Presents a hint either as a speech bubble beside its target or as a panel with a picture and an
 * OK button. Show passes a Param to OnEnterPopup, which switches on the parts that the hint needs
 * and fills in the texts; Build has put those parts together. FollowTarget then places them, once
 * on entry and again in each LateUpdate. A tap goes through Close2, the button and escape through
 * Close. OnLeavePopup undoes what entry did to the scene, so a change to one of the two usually
 * needs its match in the other.
 */
using static QuibBloom.TutorialInfo;

namespace QuibBloom;

/// <summary>Shows one hint over the play scene.</summary>
[Template(Name)]
public sealed class TutorialPopupHandler : Popup
{
    public const string Name = "TutorialPopup";

    /// <summary>
    /// The tap area keeps this size only for hints at the box; for others it covers the window.
    /// </summary>
    const float BoxTouchSide = 3;

    // From the target to the near edge of the speech bubble: room for the hole and the arrow.
    const float SpeechGap = 3.8f;

    // From the middle of the lowest row: the speech never covers the board that it speaks of.
    const float BoardGap = 0.8f;

    static readonly Color Dark = Palette.Night.WithAlpha(0.7f);
    /// <summary>
    /// Must stay below Dark: static fields are set in the order of their text.
    /// </summary>
    static readonly Color Dusk = Dark.WithAlpha(0.4f);

    readonly Backdrop curtainBg = new() { Blurs = false, Dim = Dark };
    readonly Spotlight mask = new();
    readonly HintSubjects subjects = new();
    readonly HintPointer pointer = new();
    readonly TouchArea tapArea = new(new(BoxTouchSide)) { Name = "Hint" };
    readonly SceneObject card = new("Card");
    readonly HintSpeech speech = new();
    readonly Panel full = new("", 10.6f);
    readonly Sprite fullSprite = new() { Y = 2, Width = 7.1f, Height = 4.1f };
    readonly Sprite fullRays = new("fx-rays") { Y = 2, Width = 5.4f, Tint = Palette.Gold };
    readonly Label fullMessage = new("", Lettering.Body) { Y = -1.45f, MaxWidth = 7.3f, MaxHeight = 2.3f };
    Tutorial? tutorial;
    SceneObject? target;
    BoardView? board;
    /// <summary>
    /// What entry hid and leaving has to show again; null when nothing was hidden.
    /// </summary>
    SceneObject? shooter;
    Action<Vector2>? tapped;

    public override PopupKind Kind => PopupKind.Clear;

    protected override bool SlidesAudibly => true;

    public static void Show(Param param, Action? onClose = null, PopupOpening? via = null) => Open(Name, param, onClose, via);

    public override void OnEnterPopup(object param)
    {
        var (hint, playScene, pointedAt, whenTapped) = (Param)param;
        tutorial = hint;
        target = pointedAt;
        tapped = whenTapped;
        board = playScene.GetAll<BoardView>().FirstOrDefault();
        // Only a mission hint has subjects. For others, or without a board, the empty list clears
        // those of the hint before.
        subjects.Show(board?.Bubbles.Where(bubble => IsSubject(bubble, hint)) ?? []);
        full.Active = hint.popupType == Layout.Full;
        speech.Active = tapArea.Active = !full.Active;

        // It has come up to speak.
        shooter = speech.Active ? playScene.GetAll<ShooterView>().FirstOrDefault()?.Quib : null;
        shooter?.Active = false;
        tapArea.Wide = tapArea.CoversWindow = hint.arrowType != Target.Box;
        mask.Active = hint.isMask;
        mask.Radius = hint.maskSize;
        // Without isShowBg the spotlight stays, only in the other shade; isMask alone decides
        // whether there is one.
        mask.Dim = hint.isShowBg ? Dark : Dusk;
        // Never on together with the mask, or the scene would be dimmed twice.
        curtainBg.Active = hint.isShowBg && !hint.isMask;
        pointer.Show(hint, target as HintBounce);
        if (full.Active)
        {
            full.Title.Text = hint.title;
            fullMessage.Text = hint.message;
            fullSprite.Image = hint.spriteName;
            fullRays.Active = hint.arrowType != Target.None;
        }
        else
        {
            speech.IsAiry = hint.popupType == Layout.Middle;
            speech.Say(TextOf(hint), asksForTap: hint.isShowBg && hint.arrowType != Target.Box, TargetPosition);
        }

        // Comes last, since it reads full.Active and the height of the speech, which are settled
        // above.
        FollowTarget();
    }

    public override void OnLeavePopup()
    {
        // The next hint may have other subjects or none, and the quib has to be back for play.
        pointer.Hide();
        subjects.Show([]);
        board = null;
        shooter?.Active = true;
    }

    public void Close()
    {
        // Ignores the request while the popup is still coming or already going, so a quick second
        // tap does not close it twice.
        if (!Scene.IsPopupShowing && !Scene.IsPopupClosing)
        {
            Close(null);
        }
    }

    public void Close2()
    {
        // Who clicks the words has read them, and aims at nothing.
        var isOnWords = speech.Covers(Input.Pointer);
        ZNSoundHelper.Play("common_button");
        Close();
        // If Close refused, the popup is still open and the tap must not reach the game behind it.
        if (!IsOpen && !isOnWords)
        {
            tapped?.Invoke(Input.Pointer);
        }
    }

    public override void OnEscape() => Close();

    protected override void Build()
    {
        tapArea.Clicked = Close2;
        var button = new TextButton("OK", ButtonColor.Orange, 4.6f, ButtonSize.Large) { Y = -3.65f, Clicked = Close };
        full.Children.Add([fullRays, fullSprite, fullMessage, button]);
        card.Children.Add([speech, full]);
        Object.Children.Add([curtainBg, mask, subjects, pointer, card, tapArea]);
        Object.AddComponent(new PopupAnimation { panel = card, closeDuration = 0 });
    }

    // Every step, since the window may change its shape under an open hint.
    protected override void LateUpdate()
    {
        fullRays.Rotation -= 20 * Time.Delta;
        FollowTarget();
    }

    /// <summary>
    /// A hint without a target is placed as if it pointed at the origin.
    /// </summary>
    Vector2 TargetPosition => target?.WorldPosition ?? Vector2.Zero;

    static bool IsSubject(BubbleHandler bubble, Tutorial hint) =>
        hint.arrowType == Target.Mission && bubble.Piece.Type == BubbleType.Baby;

    static string TextOf(Tutorial hint) => hint.popupType == Layout.Middle
        ? $"Time to learn a New Item,\n<size=150%><color=#e8641b>{hint.spriteName}</color></size>\n"
            + "Unlimited use on this level only"
        : hint.message;

    /// <summary>
    /// The cast to a nullable makes Min give null for a board without bubbles, where plain floats
    /// would throw. The top of the view then stands in.
    /// </summary>
    float LowestBubble() => board?.Bubbles.Min(bubble => (float?)bubble.Object.WorldPosition.Y) ?? View.Top;

    /// <summary>
    /// Moves hole, pointer and tap area to the target and finds the height of the card. With a
    /// speech 2 high, a target at 4 and the lowest bubble at 0, gap is 4.8 and the card would go to
    /// -0.8; underBoard is -1.8, the lower of the two, and wins. A target at or below 0 that is no
    /// bubble gets the speech above it.
    /// </summary>
    void FollowTarget()
    {
        var at = mask.Position = pointer.Position = tapArea.Position = TargetPosition;
        var gap = SpeechGap + speech.Height / 2;
        var isHigh = tutorial is { arrowType: Target.Bubble } || at.Y > 0;
        var underBoard = LowestBubble() - BoardGap - speech.Height / 2;
        var y = isHigh ? Math.Min(at.Y - gap, underBoard) : at.Y + gap;
        // The panel stays in the middle. The speech keeps its centre 2 from either edge; Clamp
        // throws if the view is less than 4 high.
        card.Y = full.Active ? 0 : Math.Clamp(y, View.Bottom + 2, View.Top - 2);
    }

    /// <param name="Tapped">What the tap that closes the hint also does, when the hint asks for just that.</param>
    public sealed record Param(Tutorial Hint, SceneObject PlayScene, SceneObject? Target, Action<Vector2>? Tapped = null);
}
