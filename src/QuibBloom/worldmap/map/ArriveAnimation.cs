/*
 * Plays a one-second wreath and a burst of sparkles, then calls back. Build attaches both and
 * hides the wreath through Init. StartAnimation goes through Init as well, so each run starts from
 * the same hidden state.
 */
using System.Globalization;

namespace QuibBloom;

/// <summary>The wreath and the sparkles around the level at which the marker arrives.</summary>
public sealed class ArriveAnimation : Component
{
    const float Seconds = 1;
    const float GateZoom = 1.2f;
    const int SparkleCount = 26;

    readonly Sprite gate = new("level-gate");
    readonly Emitter particle = new(new ParticleStyle("fx-glint", "fx-petal", "fx-star")
    {
        Life = (0.6f, 1),
        Speed = (3, 6.5f),
        Size = (0.35f, 0.6f),
        Spin = (-200, 200),
        Drag = 2.5f,
        Gravity = 2,
        Colors = [Color.White, Palette.Lemon, Palette.Pink],
    });

    /// <summary>
    /// Taken from the object's own id, so that Init kills the sequence of this object and not that
    /// of another level.
    /// </summary>
    string TweenId => Object.Id.ToString(CultureInfo.InvariantCulture);

    public void StartAnimation(Action end)
    {
        Init();
        ZNSoundHelper.Play("common_openlevel");
        particle.Burst(SparkleCount);
        // The wreath grows from 0 to 1.2 over the whole second, while it fades in until 0.5 and
        // out again until 1.
        new Sequence()
            .Insert(0, gate.ScaleTo(GateZoom, Seconds).Ease(Ease.OutCubic))
            .Insert(0, gate.FadeTo(1, Seconds / 2))
            .Insert(Seconds / 2, gate.FadeTo(0, Seconds / 2))
            .Id(TweenId)
            .Then(end);
    }

    public void Init()
    {
        particle.Stop(clear: true);
        Tweens.Kill(TweenId);
        gate.Zoom = 0;
        gate.Alpha = 0;
    }

    protected override void Build()
    {
        // Larger than the button, or the wreath would spend its brightest moment on the number.
        Object.Children.Add([new SceneObject { Zoom = 1.25f, Children = { gate } }, particle]);
        Init();
    }
}
