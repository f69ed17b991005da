/*
 * Draws the path of a shot as drifting dots and a ghost of the ball on the cell where it would
 * stick. Show has to run for each new aim: it has Round.Trace fill the corners and keeps the
 * colour and the mode, which Draw only reads. Between two calls the dots still drift, as Draw
 * takes their offset from the clock.
 */
namespace QuibBloom;

/// <summary>The dotted way of the shot, in the board's space.</summary>
internal sealed class AimGuide : SceneObject
{
    const float DotGap = 0.46f;
    const float FirstDot = 0.55f;
    const float Drift = 1.1f;

    /// <summary>How far the plain guide reaches beyond its bounce; it fades over this length.</summary>
    const float Tail = 4.5f;

    readonly List<Vector2> corners = [];
    readonly Art? dot = Art.Get("guide-dot");
    readonly Art? core = Art.Get("guide-core");
    readonly Sprite target = new() { Width = 0.94f, Alpha = 0.65f };
    readonly Round round;
    Color color;
    bool isSuper;

    public AimGuide(Round round)
    {
        this.round = round;
        Active = false;
        Order = 1;
        Area = Add(new GuideArea(round));
        Add(target).Children.Add(new Sprite("guide-target") { Width = 1.15f });
    }

    public GuideArea Area { get; }

    /// <summary>Where the shot would stick.</summary>
    public Point? Cell { get; private set; }

    public void Show(float angle, Piece shot, bool superguide)
    {
        var landing = round.Trace(angle, corners);
        Active = true;
        Cell = landing.Cell;
        color = BubbleLook.Tint(shot);
        isSuper = superguide;
        // The area is shown only for special pieces that would stick somewhere. The plain guide
        // allows one bounce at most, the super guide any number.
        Area.Active = shot.Type != BubbleType.Normal && Cell != null && (superguide || landing.Bounces <= 1);
        if (Area.Active)
        {
            Area.Show(landing, shot);
        }

        target.Active = Area.Active || (superguide && Cell != null);
        // Without a cell the target is inactive, so the default position is never seen.
        target.Position = Board.Center(Cell ?? default);
        target.Image = BubbleLook.Pictures(shot).Ball;
        target.Zoom = 1 + 0.06f * (float)Math.Sin(Time.Now * 7);
    }

    protected override void Draw(Painter painter)
    {
        // Three corners make two legs, and the plain guide stops after the second. An empty list
        // gives -1 and nothing is drawn.
        var legs = isSuper ? corners.Count - 1 : Math.Min(2, corners.Count - 1);
        // The first dot drifts from 0.55 to 1.01 and then falls back by exactly one gap, so the
        // row seems to flow on. The fade-in hides the dot that appears at the start.
        var along = FirstDot + (float)(Time.Now * Drift % DotGap);
        for (var leg = 0; leg < legs && dot != null && core != null; leg++)
        {
            var length = Vector2.Distance(corners[leg], corners[leg + 1]);
            for (; along < length; along += DotGap)
            {
                var fadeIn = leg == 0 ? (along - FirstDot) / DotGap : 1;
                // Full strength up to 1.5 past the bounce, half at 3, nothing at 4.5.
                var fadeOut = !isSuper && leg == 1 ? 1.5f * (1 - along / Tail) : 1;
                var fadeEnd = leg == corners.Count - 2 ? (length - along) / (DotGap / 2) : 1;
                var strength = Math.Clamp(Math.Min(fadeIn, Math.Min(fadeOut, fadeEnd)), 0, 1);
                var at = Vector2.Lerp(corners[leg], corners[leg + 1], along / length);
                var size = new Vector2(0.42f + 0.3f * strength);
                var fade = Color.White.WithAlpha(strength);
                painter.Picture(dot.Dyed(color), at, size, 0, fade);
                painter.Picture(core, at, size, 0, fade);
            }

            // Carries the spacing round the corner: on a leg of length 2, a dot due at 2.2 lands
            // 0.2 into the next leg.
            along -= length;
        }
    }
}
