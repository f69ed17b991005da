namespace QuibBloom;

/// <summary>The wood, sea or cave around the board, with motes in the air. It leans with the aim.</summary>
internal sealed class PlayScenery : SceneObject
{
    const float AimShift = 0.12f;

    static readonly ParticleStyle Motes = new("fx-dot")
    {
        Life = (4, 7),
        Speed = (0.1f, 0.35f),
        Direction = (50, 130),
        Size = (0.12f, 0.34f),
        Area = new(30, 12),
        Fade = (0.3f, 0.4f),
        Colors = [Palette.Ivory.WithAlpha(0.6f), Color.White.WithAlpha(0.4f)],
    };

    readonly Scenery land;
    Spring lean = new(30, 11);

    public PlayScenery(string theme)
    {
        land = Add(new Scenery(theme));
        land.Air.Add(new Emitter(Motes) { Rate = 7, Loops = true }).Burst(24);
    }

    /// <summary>From -1, aiming left, to 1.</summary>
    public float Aim { get; set; }

    public void Arrange(float groundY, float lift)
    {
        land.Shift = -lean.Step(new(Aim, 0)).X * AimShift;
        land.GroundY = groundY;
        land.Lift = lift;
        land.Arrange();
    }
}
