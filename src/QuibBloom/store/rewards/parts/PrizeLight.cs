namespace QuibBloom;

/// <summary>The light behind a prize: rays that turn against each other, glints, and a burst of petals as it appears.</summary>
public sealed class PrizeLight : SceneObject
{
    const float GrowSeconds = 0.45f;

    static readonly Color Gold = Palette.Gold;

    static readonly ParticleStyle Petals = new("fx-petal", "fx-confetti", "fx-star", "fx-leaf")
    {
        Speed = (5, 15),
        Direction = (10, 170),
        Size = (0.28f, 0.55f),
        Life = (1.2f, 2.1f),
        Spin = (-320, 320),
        Gravity = 9,
        Drag = 2,
        Colors = [Gold, Palette.Pink, Palette.Lime, Palette.Sky, Color.White],
    };

    readonly SceneObject rays = new("Rays");
    readonly Emitter petals = new(Petals);
    readonly Emitter glints;

    /// <param name="width">How far the rays reach, from side to side.</param>
    public PrizeLight(float width)
    {
        // Or the rays would end in a straight edge where a wide window goes on.
        Wide = true;
        rays.Children.Add(
        [
            Wheel(width, Gold.WithAlpha(0.75f), degreesPerStep: 0.25f),
            Wheel(width * 0.75f, Color.White.WithAlpha(0.45f), degreesPerStep: -0.18f),
            new Sprite("glow") { Width = width * 0.7f },
        ]);
        glints = new Emitter(new("fx-glint")
        {
            Area = new(width * 0.55f),
            Speed = (0, 0.3f),
            Size = (0.3f, 0.7f),
            Life = (0.7f, 1.2f),
            Fade = (0.4f, 0.5f),
            Colors = [Color.White, Gold],
        })
        {
            Rate = 6,
            Loops = true,
        };
        Children.Add([rays, glints, petals]);
    }

    public void TurnOff()
    {
        rays.KillTweens();
        rays.Zoom = 0;
        glints.Stop(clear: true);
        petals.Stop(clear: true);
    }

    public void Flare()
    {
        rays.ScaleTo(1, GrowSeconds).From(Vector2.Zero).Ease(Ease.OutBack);
        glints.Loops = true;
        petals.Burst(Director.isMemoryLow ? 16 : 60);
    }

    public void Fade()
    {
        rays.KillTweens();
        rays.ScaleTo(0, GrowSeconds).Ease(Ease.InBack);
        glints.Stop();
    }

    static Sprite Wheel(float width, Color tint, float degreesPerStep) =>
        new("fx-rays") { Width = width, Tint = tint, Components = { new RotationLoop { speed = degreesPerStep } } };
}
