namespace QuibBloom;

/// <summary>Rings what a special would strike. Boosters are too dear to be spent on an empty row.</summary>
internal sealed class GuideArea(Round round) : SceneObject
{
    const float RingWidth = 1.02f;

    readonly Forecast forecast = new(round);
    readonly Art? ring = Art.Get("guide-target");
    readonly Art? glow = Art.Get("fx-dot");

    public List<Point> Struck { get; } = [];

    public void Show(Landing landing, Piece shot)
    {
        Struck.Clear();
        var events = forecast.Of(landing, shot).Events;
        for (var i = 0; i < events.Count; i++)
        {
            // Only its own blow: what that sets off in turn stays a surprise.
            if (events[i].Source == landing.Cell && events[i].Cell != landing.Cell)
            {
                Struck.Add(events[i].Cell);
            }
        }
    }

    protected override void Draw(Painter painter)
    {
        var beat = (float)Math.Sin(Time.Now * 7);
        for (var i = 0; i < Struck.Count && ring != null && glow != null; i++)
        {
            var at = Board.Center(Struck[i]);
            painter.Picture(glow, at, new(1.5f), 0, Color.White.WithAlpha(0.45f + 0.25f * beat));
            painter.Picture(ring, at, new(RingWidth + 0.03f * beat), 0, Color.White);
        }
    }
}
