using static System.FormattableString;

namespace QuibBloom;

/// <summary>A badge with a ring. Back on the map, what the last levels earned flies into it.</summary>
public abstract class ProgressBadge(BadgeFace face) : BaseBadge(face)
{
    /// <summary>From the start of the earn animation until the ring begins to move.</summary>
    protected const float GainSeconds = 1.5f;

    const float AppearSeconds = 0.35f;
    const float FlySeconds = 0.35f;

    static readonly Vector2 GainSpot = new(1.9f, 0.15f);

    public readonly CircularProgress progress = new() { Zoom = 0.94f };

    readonly SceneObject gain = new("Gain") { Active = false };
    readonly Sprite animIcon = new() { Width = 1.2f, Height = 1.2f };
    readonly Label animationCount = new("", Lettering.OnPicture) { X = 0.7f, Align = TextAlign.Left };

    /// <summary>Shows the reserved progress arriving, and uses it up.</summary>
    /// <param name="onEnd">Runs exactly once, also when the badge is hidden or goes away meanwhile: the map waits for it.</param>
    public void ShowAnimation(Action? onEnd)
    {
        var (picture, count) = TakeReserved();
        if (!IsRunning)
        {
            onEnd?.Invoke();
            return;
        }

        animIcon.Image = picture;
        animationCount.Text = Invariant($"+{count}");
        StartRoutine(FlyIn());
        StartRoutine(Earn(onEnd));
    }

    protected abstract (string? Picture, int Count) TakeReserved();

    /// <summary>The steps of the ring, from the start of the earn animation.</summary>
    protected abstract IEnumerator MoveRing();

    protected Tween FillTo(float share, float seconds, Ease ease) =>
        Tween.Value(progress.Percent, share, seconds, value => progress.Percent = value).Ease(ease).Target(this);

    protected override void Build()
    {
        base.Build();
        Face.Add(progress);
        Object.Add(gain).Children.Add([new Sprite("glow") { Width = 2.4f }, animIcon, animationCount]);
    }

    protected override void OnDisable() => gain.Active = false;

    IEnumerator Earn(Action? onEnd)
    {
        try
        {
            yield return MoveRing();
        }
        finally
        {
            onEnd?.Invoke();
        }
    }

    IEnumerator FlyIn()
    {
        gain.Active = true;
        gain.Position = GainSpot;
        animationCount.Alpha = 1;
        yield return Motion.Over(AppearSeconds, share => gain.Zoom = Ease.OutBack.At(share, 2));
        yield return Wait.Seconds(GainSeconds - AppearSeconds - FlySeconds);
        yield return Motion.Over(FlySeconds, share =>
        {
            gain.Position = GainSpot * (1 - Ease.InBack.At(share, 1.7f));
            gain.Zoom = 1 - 0.4f * share;
            animationCount.Alpha = 1 - share;
        });
        gain.Active = false;
        Face.PunchScale(0.2f, 0.35f);
    }
}
