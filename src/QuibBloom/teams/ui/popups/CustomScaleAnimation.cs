namespace QorvPlatform.Tessar.Ui;

/// <summary>A popup's way in: it swells a little and settles. It leaves at once.</summary>
public sealed class CustomScaleAnimation(SceneObject root) : Component, IPopupAnimation
{
    readonly Vector2 originScale = root.Scale;

    public async Task AnimationIn()
    {
        root.Scale = originScale;
        await new Sequence().Append(Step(1.015f, 0.16f)).Append(Step(0.995f, 0.08f)).Append(Step(1, 0.06f)).Target(root);
    }

    public Task AnimationOut() => Task.CompletedTask;

    Tween Step(float zoom, float seconds) => root.ScaleTo(originScale * zoom, seconds).Ease(Ease.OutSine);
}
