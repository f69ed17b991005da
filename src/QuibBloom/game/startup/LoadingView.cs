namespace QuibBloom;

/// <summary>The title picture: the wood, the emblem with the game's name, and the bar.</summary>
public sealed class LoadingView : SceneObject
{
    const float BarWidth = 7.6f;
    const float BarRim = 0.09f;
    const float ShortestFill = 0.42f;
    const float BarCatchUp = 0.25f;
    const float EmblemY = 6.1f;
    const float BreathSeconds = 2.4f;

    readonly SideScenery sides = new("forest");
    readonly Sprite scenery = new("loading-picture");
    readonly Sprite emblem = new("logo-emblem") { Width = 5.8f };
    readonly Sprite fill = new("bar-fill") { Pivot = new(0, 0.5f), X = BarRim - BarWidth / 2 };
    readonly SceneObject bar = new("Bar") { Y = 1.35f, Active = false };
    float shown;

    public LoadingView()
    {
        bar.Add(new Sprite("bar") { Size = new(BarWidth, 0.57f) });
        bar.Add(fill);
        bar.Add(new Label("Loading...", Lettering.Counter with { Size = 0.46f }) { Y = -0.68f });
        Children.Add(sides);
        Children.Add(scenery);
        Children.Add(emblem);
        Children.Add(new Label("Quib Bloom", Lettering.Outlined(1.7f, Palette.Forest) with { Shadow = 0.08f }) { Y = 2.7f });
        Children.Add(new Anchor(0, -1) { Children = { bar } });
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
        sides.Arrange();
        scenery.Zoom = View.Height / View.MinHeight;
        var beat = (float)Time.UnscaledNow * MathF.Tau / BreathSeconds;
        emblem.Rotation = 1.5f * MathF.Sin(beat / 2);
        emblem.Y = EmblemY + 0.08f * MathF.Sin(beat);
    }
}
