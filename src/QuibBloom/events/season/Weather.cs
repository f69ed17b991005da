namespace QuibBloom;

/// <summary>What drifts down over a season's screens. Pieces fade in anywhere, so none has far to fall.</summary>
static class Weather
{
    static readonly ParticleStyle Flakes = new("fx-snowflake", "fx-dot", "fx-dot")
    {
        Life = (2.5f, 4),
        Speed = (0.5f, 1.2f),
        Direction = (250, 285),
        Size = (0.16f, 0.36f),
        Spin = (-50, 50),
        Fade = (0.2f, 0.3f),
    };

    static readonly ParticleStyle Foliage = Flakes with { Images = ["fx-maple"], Size = (0.35f, 0.6f), Spin = (-110, 110) };

    public static Emitter Snow(Vector2 area, float rate) => new(Flakes with { Area = area }) { Rate = rate, Loops = true };

    public static Emitter Leaves(Vector2 area, float rate) => new(Foliage with { Area = area }) { Rate = rate, Loops = true };
}
