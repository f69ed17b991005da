namespace QorvPlatform.Tessar.Ui;

/// <summary>What stands in the place of something that is on its way. It fades in, lest a quick answer makes it flash.</summary>
public sealed class Waiting : SceneObject
{
    const float DegreesPerSecond = 240;
    const float FadeSeconds = 0.3f;

    readonly Sprite spinner = new("spinner") { Y = 0.6f, Tint = Palette.Green };

    public Waiting()
    {
        Active = false;
        Children.Add([spinner, new Label("Loading...", Lettering.Body) { Y = -0.9f }]);
        Components.Add(new Ticker(Turn));
    }

    public void Show(bool isWaiting)
    {
        Alpha = Active ? Alpha : 0;
        Active = isWaiting;
    }

    void Turn()
    {
        Alpha = Math.Min(Alpha + Time.Delta / FadeSeconds, 1);
        spinner.Rotation = (spinner.Rotation - DegreesPerSecond * Time.Delta) % 360;
    }
}
