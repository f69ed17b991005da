/*
 * Plays a short scene between winning a level and seeing its result, and closes itself.
 * OnEnterPopup sets the starting poses and lays the picture, the bloom, the Scatter burst and the
 * closing call on one Sequence, with the ribbon playing beside it. Fireworks runs as a separate
 * routine over the first part. Times are in seconds from entry, so moving one means checking its
 * neighbours.
 */
namespace QuibBloom;

/// <summary>The band that says the level is won, with the mission's picture and fireworks. Takes the level.</summary>
[Template(Name)]
public sealed class ClearRibbonPopupHandler() : RibbonAnimation("Clear!")
{
    public const string Name = "ClearRibbonPopup";

    const float CaptionAt = 0.3f;
    const float LeaveAt = 2;

    /// <summary>As the band leaves, a flower opens in its place and holds the eye until the result comes.</summary>
    const float BloomAt = 1.95f;

    /// <summary>
    /// The bloom's last growth fills what is left: 2.75 - 1.95 - 0.45 = 0.35 seconds. This must
    /// therefore stay above 2.4.
    /// </summary>
    const float Seconds = 2.75f;
    const float BloomRadius = 3.6f;
    const int Sparkles = 20;
    const float FireworkPause = 0.2f;

    static readonly Vector2[] FireworkPlaces =
        [new(-3, 5.6f), new(3.1f, 6.6f), new(-2.4f, -4.6f), new(2.9f, -3.9f), new(0, 7.4f), new(-3.8f, 4), new(0.4f, -6)];

    static readonly ParticleStyle Streaks = new("fx-spark")
    {
        Life = (0.8f, 1.05f),
        Speed = (8, 9.5f),
        Size = (0.9f, 1.2f),
        Growth = 0.45f,
        FacesFlight = true,
        Gravity = 3,
        Drag = 3.2f,
    };

    static readonly ParticleStyle Glitter = new("fx-star", "fx-glint", "fx-petal")
    {
        Life = (0.7f, 1.1f),
        Speed = (1, 7),
        Size = (0.3f, 0.6f),
        Spin = (-240, 240),
        Gravity = 3.5f,
        Drag = 2.8f,
    };

    static readonly ParticleStyle Flash = new("fx-dot")
    {
        Life = (0.4f, 0.4f),
        Speed = (0, 0),
        Size = (3, 3),
        Growth = 2,
        Additive = true,
    };

    readonly Sprite bloom = new("fx-bloom");
    readonly Sprite img = new() { Y = 0.2f, Pivot = new(0.5f, 0), Width = 7 };
    readonly Emitter streaks = new(Streaks);
    readonly Emitter glitter = new(Glitter);
    readonly Emitter flash = new(Flash);

    public static void Show(Data.Level level, Action? onClose = null, PopupOpening? via = null) =>
        Open(Name, level, onClose, via);

    public override void OnEnterPopup(object param)
    {
        var level = (Data.Level)param;
        Ribbon.Dress(PopupUiConverter.SkinOf(PopupUiConverter.KindOf(level)));
        img.Image = MissionStory.Of(level).WinPicture;
        // The picture starts flat, wide and invisible, which gives the elastic tween something to
        // spring from. An earlier run ends with it at zero height and the bloom at 1.5, so all
        // three values are set on entry.
        img.Scale = new(1.5f, 0.2f);
        img.Alpha = 0;
        bloom.Zoom = 0;
        Ribbon.Play(CaptionAt, LeaveAt).Target(this);
        // The picture springs up from 0.3 to 1.3, squashes from 1.5 to 1.7, stretches until 1.8
        // and is flat at 2.0. Those last three steps meet end to end, so a changed length has to
        // shift the following start. The bloom opens at 1.95, just before the picture is gone, and
        // no gap shows between them.
        new Sequence()
            .Insert(CaptionAt, img.FadeTo(1, 0.05f))
            .Insert(CaptionAt, img.ScaleTo(1, 1).Ease(Ease.OutElastic))
            .Insert(1.5f, img.ScaleTo(new Vector2(1.3f, 0.7f), 0.2f))
            .Insert(1.7f, img.ScaleTo(new Vector2(0.4f, 1.3f), 0.1f))
            .Insert(1.8f, img.ScaleTo(new Vector2(1, 0), 0.2f))
            .Insert(BloomAt, bloom.ScaleTo(1.1f, 0.4f).Ease(Ease.OutBack, 2))
            .Insert(BloomAt, bloom.RotateTo(0, 0.6f).From(120).Ease(Ease.OutCubic))
            .CallAt(BloomAt + 0.15f, Scatter)
            .Insert(BloomAt + 0.45f, bloom.ScaleTo(1.5f, Seconds - BloomAt - 0.45f).Ease(Ease.InQuad))
            .CallAt(Seconds, () => Close())
            .Target(this);
        // Low memory drops only the fireworks; the burst in Scatter still plays.
        if (!Director.isMemoryLow)
        {
            StartRoutine(Fireworks());
        }
    }

    protected override void Build()
    {
        Object.Wide = true;
        Ribbon.Y = -0.8f;
        // The emitters go in before the base builds and the picture and bloom after it, so those
        // two come later among the children.
        Object.Children.Add([flash, streaks, glitter]);
        base.Build();
        // The sequence calls Close at the end of its own exit, so no further time is spent on
        // closing.
        Object.Components.Add(new PopupAnimation { closeDuration = 0 });
        Object.Children.Add([img, bloom]);
    }

    void Scatter()
    {
        for (var i = 0; i < Sparkles; i++)
        {
            // SinCosPi takes half turns, so 2 * i / 20 spreads the bursts evenly, 18 degrees
            // apart. For i = 5 it gets 0.5, a quarter turn, which puts the burst at (0, 3.6). The
            // 2f keeps the division from being done in integers.
            var (sin, cos) = float.SinCosPi(2f * i / Sparkles);
            glitter.Burst(3, BloomRadius * new Vector2(cos, sin), Confetti.Colors[i % Confetti.Colors.Length]);
        }
    }

    /// <summary>
    /// Seven bursts 0.2 seconds apart put the last at 1.2 seconds, well before the ribbon leaves at
    /// 2.
    /// </summary>
    IEnumerator Fireworks()
    {
        for (var i = 0; i < FireworkPlaces.Length; i++)
        {
            // There are six colours for seven places, so the last burst has the first colour
            // again.
            var color = Confetti.Colors[i % Confetti.Colors.Length];
            flash.Burst(1, FireworkPlaces[i], color);
            streaks.Burst(40, FireworkPlaces[i], color);
            glitter.Burst(18, FireworkPlaces[i], Color.Lerp(color, Color.White, 0.4f));
            ZNSoundHelper.Play($"clear_fireworks{i % 3 + 1}");
            yield return Wait.Seconds(FireworkPause);
        }
    }
}
