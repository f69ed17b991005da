using System.Runtime.InteropServices;

namespace Engine;

/// <summary>
/// How particles look and move. Pairs are the least and the most; each particle draws its own value between them.
/// </summary>
public sealed record ParticleStyle(params string[] Images)
{
    public (float Min, float Max) Life { get; init; } = (0.5f, 0.8f);
    public (float Min, float Max) Speed { get; init; } = (2, 4);

    /// <summary>Degrees, counter-clockwise from the right.</summary>
    public (float Min, float Max) Direction { get; init; } = (0, 360);

    /// <summary>The width in units at birth.</summary>
    public (float Min, float Max) Size { get; init; } = (0.3f, 0.5f);

    /// <summary>The size at death, as a share of that at birth.</summary>
    public float Growth { get; init; } = 1;

    /// <summary>Degrees a second. Particles that spin start at any angle.</summary>
    public (float Min, float Max) Spin { get; init; }

    /// <summary>Points the picture's right side along the flight.</summary>
    public bool FacesFlight { get; init; }

    /// <summary>The rectangle around the point of birth in which they appear.</summary>
    public Vector2 Area { get; init; }

    /// <summary>Units a second squared, downwards.</summary>
    public float Gravity { get; init; }

    /// <summary>The share of its speed that a particle loses each second.</summary>
    public float Drag { get; init; }

    /// <summary>Shares of the life spent fading in and out.</summary>
    public (float In, float Out) Fade { get; init; } = (0, 0.4f);

    public Color[] Colors { get; init; } = [Color.White];
    public bool Additive { get; init; }
}

/// <summary>
/// Throws particles, in bursts or as a stream. They live in this object's space, so one emitter can serve a whole board.
/// </summary>
public class Emitter : SceneObject
{
    // A generator of its own: what is only for the eye must not change the chances of the game.
    static readonly Random random = new(1);

    readonly ParticleStyle style;
    readonly Art[] images;
    readonly List<Particle> particles = [];
    float streamLeft;
    float due;

    public Emitter(ParticleStyle style)
    {
        this.style = style;
        images = [.. style.Images.Select(Art.Get).OfType<Art>()];
        Components.Add(new Ticker(Step));
    }

    /// <summary>Particles a second while it streams.</summary>
    public float Rate { get; set; }

    /// <summary>Streams all the time that it is active.</summary>
    public bool Loops { get; set; }

    /// <summary>Where streamed particles are born: move this, not the object, to leave a trail.</summary>
    public Vector2 Source { get; set; }

    public bool IsAlive => Loops || streamLeft > 0 || particles.Count > 0;

    /// <summary>Streams for that long.</summary>
    public void Play(float seconds) => streamLeft = seconds;

    /// <summary>Ends the stream; what is in the air flies on unless it is cleared too.</summary>
    public void Stop(bool clear = false)
    {
        Loops = false;
        streamLeft = 0;
        if (clear)
        {
            particles.Clear();
        }
    }

    public void Burst(int count, Vector2 at = default, Color? color = null)
    {
        for (var i = 0; i < count && images.Length > 0; i++)
        {
            var (sin, cos) = MathF.SinCos(float.DegreesToRadians(Pick(style.Direction)));
            var dye = color ?? style.Colors[random.Next(style.Colors.Length)];
            var image = images[random.Next(images.Length)].Dyed(dye);
            particles.Add(new Particle
            {
                Image = image,
                Position = at + style.Area * new Vector2(Pick((-0.5f, 0.5f)), Pick((-0.5f, 0.5f))),
                Velocity = new Vector2(cos, sin) * Pick(style.Speed),
                Scale = Pick(style.Size) / image.Size.X,
                Rotation = style.Spin == default ? 0 : Pick((0, 360)),
                Spin = Pick(style.Spin),
                Life = Pick(style.Life),
                Alpha = dye.A,
            });
        }
    }

    protected internal override void Draw(Painter painter)
    {
        foreach (ref var particle in CollectionsMarshal.AsSpan(particles))
        {
            var age = particle.Age / particle.Life;
            var alpha = Math.Min(1, Math.Min((age + 1e-4f) / style.Fade.In, (1 - age + 1e-4f) / style.Fade.Out));
            var scale = particle.Scale * float.Lerp(1, style.Growth, age * (2 - age));
            var angle = style.FacesFlight
                ? float.RadiansToDegrees(MathF.Atan2(particle.Velocity.Y, particle.Velocity.X))
                : particle.Rotation;
            var tint = Color.White.WithAlpha(particle.Alpha * alpha);
            painter.Picture(particle.Image, particle.Position, new Vector2(scale), angle, tint, style.Additive);
        }
    }

    static float Pick((float Min, float Max) range) => float.Lerp(range.Min, range.Max, random.NextSingle());

    void Step()
    {
        if (Loops || streamLeft > 0)
        {
            streamLeft -= Time.Delta;
            due += Rate * Time.Delta;
            Burst((int)due, Source);
            due %= 1;
        }

        foreach (ref var particle in CollectionsMarshal.AsSpan(particles))
        {
            particle.Velocity =
                particle.Velocity * Math.Max(0, 1 - style.Drag * Time.Delta) - new Vector2(0, style.Gravity * Time.Delta);
            particle.Position += particle.Velocity * Time.Delta;
            particle.Rotation += particle.Spin * Time.Delta;
            particle.Age += Time.Delta;
        }

        particles.RemoveAll(static particle => particle.Age >= particle.Life);
    }

    struct Particle
    {
        public Art Image;
        public Vector2 Position, Velocity;
        public float Scale, Rotation, Spin, Age, Life, Alpha;
    }
}
