namespace QuibBloom;

/// <summary>Makes the <see cref="TouchArea"/> that carries it wobble like jelly when it is pressed and let go.</summary>
public sealed class JellyButtonTween : Component
{
    const float Amplitude = 1.2f;
    const float Period = 0.15f;

    public float onDownScale = 0.9f;
    public float onUpScale = 1.1f;
    public float tweenDuration = 1.3f;

    /// <summary>Shrinks under a press, where it would otherwise grow.</summary>
    public bool isDownScale;

    public TWEEN_MODE mode;

    /// <summary>What wobbles in <see cref="TWEEN_MODE.CHILD"/>.</summary>
    public SceneObject? target;

    Vector2 restScale;
    bool isDown;
    Tween? spring;

    public enum TWEEN_MODE
    {
        /// <summary>The area itself wobbles.</summary>
        FENCY,

        CHILD,
    }

    /// <summary>Stays pressed until it is let go, also when the pointer slides off.</summary>
    public bool UseOnReleaseInsteadOfOnUp { get; private set; }

    TouchArea Area => (TouchArea)Object;

    SceneObject Body => mode == TWEEN_MODE.CHILD ? target ?? Object : Object;

    public void InternalSetUseOnReleaseInsteadOfOnUp(bool state) => UseOnReleaseInsteadOfOnUp = state;

    protected override void Awake() => restScale = Body.Scale;

    protected override void OnEnable()
    {
        Area.Pressed += ButtonDown;
        isDown = false;
        Body.Scale = restScale;
    }

    protected override void OnDisable()
    {
        Area.Pressed -= ButtonDown;
        spring?.Kill();
    }

    protected override void Update()
    {
        if (isDown && !(Area.IsPressed && (UseOnReleaseInsteadOfOnUp || Area.Covers(Input.Pointer))))
        {
            ButtonUp();
        }
    }

    void ButtonUp()
    {
        isDown = false;
        TweenButton(from: null, to: 1, withoutTween: isDownScale ? 1 : onDownScale);
    }

    void ButtonDown(Vector2 point)
    {
        isDown = true;
        if (isDownScale)
        {
            TweenButton(from: 1, to: onDownScale, withoutTween: onDownScale);
        }
        else
        {
            TweenButton(from: onDownScale, to: onUpScale, withoutTween: 1);
        }
    }

    void TweenButton(float? from, float to, float withoutTween)
    {
        spring?.Complete();
        if (tweenDuration <= 0)
        {
            Body.Scale = restScale * withoutTween;
            return;
        }

        Body.Scale = restScale * from ?? Body.Scale;
        spring = Body.ScaleTo(restScale * to, tweenDuration).Ease(Ease.OutElastic, Amplitude, Period);
    }
}
