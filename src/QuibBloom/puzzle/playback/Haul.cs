namespace QuibBloom;

/// <summary>One number that grows while fallen bubbles burst; a number for each would bury the shooter.</summary>
internal sealed class Haul : Label
{
    const float Linger = 0.55f;
    const float FadeSeconds = 0.25f;

    Spring pulse = new(500, 20);
    double lastAt = double.MinValue;
    int sum;

    public Haul() : base("", Lettering.Outlined(0.8f, Palette.Forest)) => Components.Add(new Ticker(Step));

    public void Raise(int points)
    {
        sum = (Alpha > 0 ? sum : 0) + points;
        (Text, Alpha, lastAt, pulse.Speed.X) = ($"+{sum}", 1, Time.Now, 6);
    }

    void Step()
    {
        Zoom = 1 + pulse.Step().X;
        Alpha = (float)Math.Clamp(1 - (Time.Now - lastAt - Linger) / FadeSeconds, 0, 1);
    }
}
