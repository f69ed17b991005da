/*
 * Builds a band, its caption, streaks and bubbles, all but the bubbles hidden by alpha until Play.
 * Play puts the pieces back at their start and returns one sequence that brings them in and takes
 * them out, so the same ribbon can be played again. Dress changes only the strip's image and the
 * caption's outline, and leaves the motion alone.
 */
namespace QuibBloom;

/// <summary>A band with a few words that sweeps in from the right, holds for a breath and leaves to the left.</summary>
public sealed class Ribbon : SceneObject
{
    const float Offstage = 15;
    const int BubbleCount = 14;

    static readonly Vector2 Flat = new(1, 0);

    static readonly ParticleStyle Bubbles = new("bubble-red", "bubble-green", "bubble-blue", "bubble-yellow", "bubble-purple")
    {
        Life = (0.7f, 0.95f),
        Speed = (8, 12),
        Direction = (60, 120),
        Size = (0.55f, 0.9f),
        Spin = (-120, 120),
        Area = new(8, 0.4f),
        Gravity = 22,
        Fade = (0.1f, 0.25f),
    };

    public readonly Sprite bg = new("ribbon-strip");
    public readonly Label ready;
    public readonly LineParticle lineParticle = new();
    public readonly Emitter bubbleAnimator = new(Bubbles);

    Sequence? playing;

    public Ribbon(string caption)
    {
        Wide = true;
        ready = new Label(caption, Lettering.Title with { Size = 1.5f }) { MaxWidth = View.Width - 1.6f };
        Children.Add([bubbleAnimator, bg, lineParticle.Object, ready]);
        // Dividing by Zoom cancels the ribbon's own scale, so the band still spans the window when
        // the ribbon is zoomed or the window changes.
        Components.Add(new Ticker(() => bg.Width = View.Window.Width / Zoom));
        bg.Alpha = ready.Alpha = lineParticle.Object.Alpha = 0;
    }

    public void Dress(Skin skin)
    {
        bg.Image = skin.Strip;
        ready.Style = ready.Style with { OutlineColor = skin.Outline };
    }

    /// <summary>Ends 0.6 seconds after it begins to leave.</summary>
    public Sequence Play(float captionAt = 0.2f, float leaveAt = 1)
    {
        // Two sequences must not drive the same pieces, so the earlier one ends before the reset.
        playing?.Kill();
        var streaks = lineParticle.Object;
        bg.X = Offstage;
        bg.Scale = Vector2.One;
        bg.Alpha = 0;
        ready.X = Offstage;
        ready.Scale = Flat;
        ready.Alpha = 0.5f;
        streaks.Alpha = 0;
        // Times count from the start. By default the caption arrives at 0.5 and leaves at 1.05;
        // the band is gone at 1.3, and the wait ends it all at 1.6. The bubbles burst at 0.3
        // whatever captionAt is, and a captionAt later than leaveAt - 0.25 would make the
        // caption's two moves overlap.
        return playing = new Sequence()
            .Insert(0, Slide(bg, 0, Vector2.One, 1, 0.4f))
            .Insert(0, streaks.FadeTo(1, 0.4f))
            .Insert(captionAt, ready.MoveXTo(0, 0.3f).Ease(Ease.OutBack, 1))
            .Insert(captionAt, ready.ScaleTo(1, 0.3f))
            .Insert(captionAt, ready.FadeTo(1, 0.3f))
            .CallAt(0.3f, () => bubbleAnimator.Burst(BubbleCount))
            .Insert(leaveAt, Slide(bg, -Offstage, Flat, 0, 0.3f))
            .Insert(leaveAt, streaks.FadeTo(0, 0.3f))
            .Insert(leaveAt + 0.05f, Slide(ready, -Offstage, Flat, 0, 0.2f))
            .Wait(0.3f);
    }

    /// <summary>
    /// The three tweens share one length and start together, so the slide takes exactly the seconds
    /// given.
    /// </summary>
    static Sequence Slide(SceneObject piece, float x, Vector2 scale, float alpha, float seconds) =>
        new Sequence().Append(piece.MoveXTo(x, seconds)).Join(piece.ScaleTo(scale, seconds)).Join(piece.FadeTo(alpha, seconds));
}
