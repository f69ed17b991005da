/*
 * Tracks a press on a promotion's picture, shrinks the button while it is held, and hands a good
 * press to the manager as a click. Between press and release, Follow watches for scrolling, which
 * revokes the press, and for the pointer leaving or returning. The subclasses choose the frame and
 * the touch size, and the main form adds a caption. SetLocalScale has to be called before the
 * button has a touch area.
 */
namespace QuibBloom;

/// <summary>Turns a press on a promotion into a delayed click.</summary>
public abstract class CrossPromotionButton : TouchArea
{
    const float OnDownScale = 0.9f;
    const float TweenDuration = 1;

    readonly CrossPromotionManagerV2 manager;
    bool isPress;
    bool isMouseover;
    float colliderSize;

    protected CrossPromotionButton(CrossPromotionManagerV2 manager, CrossPromotion promotion, CrossPromotionFrame frame)
    {
        this.manager = manager;
        Name = promotion.Af_ad;
        Active = false;
        CurCP = promotion;
        Frame = Add(frame);
        Pressed = _ => OnMouseDown();
        Released = _ => OnMouseUp();
        Cancelled = RevokeClick;
        Components.Add(new Ticker(Follow));
    }

    public CrossPromotion CurCP { get; }

    public CrossPromotionFrame Frame { get; }

    /// <summary>The touch area's side, as a share of the picture's.</summary>
    protected virtual float TouchShare => 1;

    public virtual void SetLocalScale(float side)
    {
        Frame.Side = side;
        // A lineup icon of side 2 gets 2.2 here. At a zoom of 0.9 its Size becomes about 2.44,
        // which the zoom brings back to 2.2.
        colliderSize = side * TouchShare;
        OnUpdateTweenButton();
    }

    /// <summary>Keeps the touch area steady, or a press at its edge would slip off as the button shrinks.</summary>
    public void OnUpdateTweenButton() => Size = new(colliderSize / Zoom);

    public void ButtonDown()
    {
        Zoom = 1;
        OnUpdateTweenButton();
        TweenButton(OnDownScale);
    }

    public void ButtonUp() => TweenButton(1);

    public bool CheckMouseOver() => Input.AreaAt(Input.Pointer) == this;

    public void RevokeClick()
    {
        isPress = false;
        isMouseover = false;
        ButtonUp();
    }

    void TweenButton(float zoom)
    {
        // Ends the tween under way, or a quick press and release would leave two of them pulling
        // the zoom different ways.
        this.KillTweens();
        this.ScaleTo(zoom, TweenDuration).Ease(Ease.OutElastic, 1.2f, 0.15f).OnUpdate(OnUpdateTweenButton).Unscaled();
    }

    void OnMouseDown()
    {
        isPress = true;
        isMouseover = true;
        ButtonDown();
        // A new press stops a click that is still waiting in the manager.
        manager.StopOnClickCo();
    }

    void OnMouseUp()
    {
        // isPress is already false if scrolling has revoked the press. RevokeClick below clears
        // only the button's own state, so a click started here goes on.
        if (isPress && CheckMouseOver())
        {
            manager.StartOnClickCo(CurCP);
        }

        RevokeClick();
    }

    void Follow()
    {
        if (isPress && manager.scrollMoving)
        {
            RevokeClick();
        }
        else if (isPress && CheckMouseOver() != isMouseover)
        {
            isMouseover = !isMouseover;
            (isMouseover ? ButtonDown : (Action)ButtonUp)();
        }
    }
}

public sealed class CP_BtnLineup(CrossPromotionManagerV2 manager, CrossPromotion promotion)
    : CrossPromotionButton(manager, promotion, new CP_FrameLineup(promotion))
{
    protected override float TouchShare => 1.1f;
}

public sealed class CP_BtnMain : CrossPromotionButton
{
    readonly SceneObject caption = new("Caption");
    float side;

    public CP_BtnMain(CrossPromotionManagerV2 manager, CrossPromotion promotion)
        : base(manager, promotion, new CP_FrameMain(promotion)) => Add(caption);

    public override void SetLocalScale(float side)
    {
        base.SetLocalScale(side);
        // SetDestText reads this field for the caption's place and width, so it has to be set
        // first.
        this.side = side;
        SetDestText(CurCP.Desc);
    }

    public void SetDestText(string text)
    {
        // ToList makes a copy, since destroying a label may change Children during the loop.
        caption.Children.ToList().ForEach(old => old.Destroy());
        caption.Y = -side / 2 - 0.2f;
        var label = caption.Add(Label.Plain(text, Lettering.Counter with { Size = 0.38f }, side + 0.4f));
        label.X = -label.Bounds.Center.X;
    }
}
