/*
 * Keeps the object's scale from when it woke and springs between two sizes: a press starts from
 * the resting scale and goes to 94 percent of it, a release or a cancel goes back. Both end in
 * SpringTo. Only a TouchArea is wired up in Awake; on any other object the pointer methods run
 * only when called.
 */
namespace QorvPlatform.Tessar.Ui;

/// <summary>Squeezes a plain touch area while it is held, and lets it wobble back.</summary>
public class ButtonTweener : Component
{
    const float Squeeze = 0.94f;
    const float SmallestScale = 0.1f;

    public float tweenDuration = 1.3f;

    Vector2 originScale;
    Vector2 onUpScale;
    Tween? spring;

    public bool UseOnReleaseInsteadOfOnUp { get; private set; }

    public void InternalSetUseOnReleaseInsteadOfOnUp(bool state) => UseOnReleaseInsteadOfOnUp = state;

    /// <summary>
    /// Works from the scale at waking, so calls do not compound: 2 and then 0.5 leave half that
    /// size.
    /// </summary>
    public void ChangeScale(float targetScale) => Object.Scale = onUpScale = originScale * targetScale;

    public void OnPointerDown()
    {
        Object.Scale = onUpScale;
        SpringTo(onUpScale * Squeeze);
    }

    public void OnPointerUp() => SpringTo(onUpScale);

    protected override void Awake()
    {
        originScale = Object.Scale;
        // With a side under 0.1, as when the object wakes at scale 0, a release would spring back
        // to almost nothing, so it rests at 1.
        onUpScale = Math.Min(originScale.X, originScale.Y) < SmallestScale ? Vector2.One : originScale;
        if (Object is TouchArea area)
        {
            area.Pressed += _ => OnPointerDown();
            area.Released += _ => OnPointerUp();
            area.Cancelled += OnPointerUp;
        }
    }

    protected override void OnDisable() => Object.KillTweens();

    void SpringTo(Vector2 scale)
    {
        spring?.Complete();
        if (tweenDuration <= 0)
        {
            Object.Scale = scale;
        }
        else
        {
            spring = Object.ScaleTo(scale, tweenDuration).Ease(Ease.OutElastic, 1.2f, 0.15f);
        }
    }
}
