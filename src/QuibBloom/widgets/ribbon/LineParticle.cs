namespace QuibBloom;

/// <summary>Speed streaks that race across a band from right to left while it is active.</summary>
public sealed class LineParticle(int count = 7, float height = 2.1f) : Component
{
    const float Stagger = 0.1f;

    static readonly string[] Looks = ["particle_line01", "particle_line02", "particle_line03", "particle_line04"];

    // Only for the eye, so it must not draw on the game's chances.
    static readonly Random random = new(1);

    public readonly List<Sprite> particleList = [];
    public float leftX = -22;
    public float rightX = 8;

    public void StartAnimation()
    {
        StopAnimation();
        for (var i = 0; i < particleList.Count; i++)
        {
            InitPosition(particleList[i]);
            StartTween(particleList[i], i);
        }
    }

    public void StopAnimation() => particleList.ForEach(StopTween);

    public void InitPosition(SceneObject obj) => obj.X = 0;

    public void StartTween(Sprite particle, int index)
    {
        var beside = View.Window.Right - View.Field.Right;
        particle.X = rightX + beside;
        particle.Image = Looks[random.Next(Looks.Length)];
        particle.Scale = new(float.Lerp(5, 15, random.NextSingle()), 1);
        particle.MoveXTo(leftX - beside, float.Lerp(0.4f, 0.6f, random.NextSingle()))
            .Ease(Ease.Linear)
            .Delay(index * Stagger)
            .Id(IdOf(particle))
            .Then(() => StartTween(particle, index));
    }

    public void StopTween(Sprite particle) => Tweens.Kill(IdOf(particle));

    protected override void Build()
    {
        // Steps of the golden ratio scatter the lanes, so that streaks that start together are never neighbours.
        particleList.AddRange(Enumerable.Range(1, count).Select(i => new Sprite { Y = (i * 0.618f % 1 - 0.5f) * height }));
        Object.Children.Add(particleList);
    }

    protected override void OnEnable() => StartAnimation();

    protected override void OnDisable() => StopAnimation();

    static string IdOf(Sprite particle) => $"Streak_{particle.Id}";
}
