/*
 * Keeps two independent states: the inherited shadow, which tints the fir under Dimmed, and the
 * light, which drives the lights, glow and glints beside it. Setting LightOn plays the change with
 * sound and movement, while LightUpImmediately just puts the end state in place; both go through
 * Switch. Neither touches the shadow, so callers set that separately.
 */
namespace QuibBloom;

/// <summary>The fir beside a level of the challenge. It stands on its origin and lights up when the level is cleared.</summary>
public sealed class EventTree : ShadowedObject
{
    const float Width = 1.8f;

    static readonly Vector2 Foot = new(0.5f, 0.05f);

    static readonly ParticleStyle Glints = new("fx-glint")
    {
        Area = new(1.3f, 1.8f),
        Speed = (0.1f, 0.9f),
        Size = (0.25f, 0.6f),
        Life = (0.6f, 1.1f),
        Fade = (0.3f, 0.5f),
        Colors = [Color.White, Palette.Gold],
    };

    public Color Transparent = Color.Clear;

    readonly Sprite lightUpSprite = new("challenge-tree-lights") { Width = Width, Pivot = Foot };
    readonly Sprite glow = new("challenge-tree-glow") { Y = 0.75f, Order = -1 };
    readonly Emitter treeBlingBling = new(Glints) { Y = 1.2f, Rate = 1.2f };
    bool isLit;

    public EventTree()
    {
        Dimmed.Add(new Sprite("challenge-tree") { Width = Width, Pivot = Foot });
        Children.Add([glow, lightUpSprite, treeBlingBling]);
        LightUpImmediately(false);
    }

    /// <summary>How far its light spreads.</summary>
    public float GlowWidth
    {
        init => glow.Width = value;
    }

    public bool LightOn
    {
        get => isLit;
        // Plays even when the value is the one already held, so setting false on an unlit tree
        // still makes the sound and the shake.
        set
        {
            var timings = CoefficientController.Instance;
            Switch(value);
            ZNSoundHelper.Play(value ? "common.complete" : "bubble_shoot");
            if (value)
            {
                lightUpSprite.TintTo(Color.White, timings.treeLightOnTime);
                glow.ScaleTo(1, timings.treeLightOnTime).From(Vector2.Zero).Ease(Ease.OutBack);
                this.PunchScale(0.16f, 0.6f);
                treeBlingBling.Burst(16);
            }
            else
            {
                // Switch has already hidden the glow, so only the lights are left to fade.
                lightUpSprite.TintTo(Transparent, timings.treeLightOffTime).Ease(Ease.OutSine);
                this.PunchRotation(5, timings.treeLightOffTime);
            }
        }
    }

    public void LightUpImmediately(bool on)
    {
        Switch(on);
        lightUpSprite.Tint = on ? Color.White : Transparent;
    }

    void Switch(bool on)
    {
        // Stops a fade still running on the lights, which would otherwise go on overwriting the
        // tint that the caller sets next.
        lightUpSprite.KillTweens();
        isLit = glow.Active = treeBlingBling.Loops = on;
    }
}
