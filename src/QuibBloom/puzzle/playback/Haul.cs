namespace QuibBloom;

/// <summary>
/// One number that grows while fallen bubbles burst; a number for each would bury the shooter. It grows in size too, and
/// turns to gold once it is worth that.
/// </summary>
internal sealed class Haul : Label
{
    const float Linger = 0.55f;
    const float FadeSeconds = 0.25f;
    const int Golden = 400;

    /// <summary>So many points make it this much larger.</summary>
    const float PointsForDouble = 1100;

    const float LargestGrowth = 1.25f;

    static readonly TextStyle Modest = Lettering.Outlined(0.8f, Palette.Forest);
    static readonly TextStyle Gold =
        Lettering.Outlined(0.8f, Palette.Rust) with { Fill = Palette.Glow, FillBottom = Palette.Amber };

    Spring pulse = new(500, 20);
    double lastAt = double.MinValue;
    float growth;
    int sum;

    public Haul() : base("", Modest) => Components.Add(new Ticker(Step));

    /// <summary>How many raises the number on show has seen.</summary>
    public int Count { get; private set; }

    public void Raise(int points)
    {
        var isNew = Alpha <= 0;
        Count = isNew ? 1 : Count + 1;
        sum = isNew ? points : sum + points;
        Text = $"+{sum.Grouped()}";
        Style = sum >= Golden ? Gold : Modest;
        Alpha = 1;
        lastAt = Time.Now;
        pulse.Speed.X = 6;
    }

    void Step()
    {
        growth = float.Lerp(growth, Math.Min(LargestGrowth, sum / PointsForDouble), 0.2f);
        Zoom = (1 + growth) * (1 + pulse.Step().X);
        Alpha = (float)Math.Clamp(1 - (Time.Now - lastAt - Linger - growth / 2) / FadeSeconds, 0, 1);
    }
}
