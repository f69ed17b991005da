namespace QuibBloom;

/// <summary>The title picture: the wood with its quibs, the logo, and the bar.</summary>
public sealed class LoadingView : SceneObject
{
    const float BarWidth = 7.6f;
    const float BarRim = 0.09f;
    const float ShortestFill = 0.42f;
    const float BarCatchUp = 0.25f;

    /// <summary>From the bottom of the playfield to the middle of the quibs' picture.</summary>
    const float CastY = 6.32f;

    /// <summary>The logo floats midway between the quibs' ears and the top.</summary>
    const float LogoY = 4.9f;
    const float BreathSeconds = 2.4f;

    readonly Sprite logo = new("logo");
    readonly Sprite fill = new("bar-fill") { Pivot = new(0, 0.5f), X = BarRim - BarWidth / 2 };
    readonly SceneObject bar = new("Bar") { Y = 1.35f, Active = false };
    float shown;

    public LoadingView()
    {
        bar.Add(new Sprite("bar") { Size = new(BarWidth, 0.57f) });
        bar.Add(fill);
        bar.Add(new Label("Loading...", Lettering.Counter with { Size = 0.46f }) { Y = -0.68f });
        Children.Add(new Scenery("forest"));
        Children.Add(new Anchor(0, -1) { Children = { new Sprite("title-cast") { Y = CastY }, bar } });
        Children.Add(logo);
        Components.Add(new Ticker(Animate));
        Animate();
    }

    /// <summary>The bar stays hidden until there is something to show.</summary>
    public void ShowProgress(float share)
    {
        shown += (share - shown) * BarCatchUp;
        bar.Active = share > 0;
        fill.Size = new(float.Lerp(ShortestFill, BarWidth - 2 * BarRim, shown), 0.39f);
    }

    void Animate()
    {
        var beat = (float)Time.UnscaledNow * MathF.Tau / BreathSeconds;
        logo.Rotation = 1.2f * MathF.Sin(beat / 2);
        logo.Y = LogoY + 0.08f * MathF.Sin(beat);
    }
}
