namespace QuibBloom;

/// <summary>A dark plate with a clock and the time that is left.</summary>
public sealed class TimerPill : Sprite
{
    public TimerPill(EventTimer timer) : base("pill")
    {
        Width = 3.7f;
        Add(new Sprite("icon-clock") { X = -1.3f, Width = 0.58f });
        Add(new Label("00:00", Lettering.Counter) { X = 0.3f, Components = { timer } });
    }
}
