namespace QuibBloom;

/// <summary>The title picture: the wood, the emblem with the game's name, and the bar.</summary>
public sealed class LoadingView : SceneObject
{
    const float BarWidth = 7.6f;
    const float BarRim = 0.09f;
    const float ShortestFill = 0.42f;
    const float BarCatchUp = 0.25f;

    /// <summary>What the first picture is made of.</summary>
    public static readonly string[] Sprites = ["loading-picture", "logo-emblem", "side-forest", "bar", "bar-fill"];

    readonly SceneObject scenery = new("Scenery") { Wide = true };
    readonly Sprite emblem = new("logo-emblem") { Y = 6.1f, Width = 5.8f };
    readonly Sprite fill = new("bar-fill") { Pivot = new(0, 0.5f), X = BarRim - BarWidth / 2 };
    readonly SceneObject bar = new("Bar") { Y = 1.35f, Active = false };
    float shown;

    public LoadingView()
    {
        var picture = new Sprite("loading-picture");
        foreach (var side in (int[])[-1, 1])
        {
            scenery.Add(new Sprite("side-forest") { Pivot = new(0, 0.5f), X = side * (View.Width / 2 - 0.02f), Scale = new(side, 1) });
        }

        scenery.Add(picture);
        bar.Add(new Sprite("bar") { Size = new(BarWidth, 0.57f) });
        bar.Add(fill);
        bar.Add(new Label("Loading...", Lettering.Counter with { Size = 0.46f }) { Y = -0.68f });
        Children.Add(scenery);
        Children.Add(emblem);
        Children.Add(new Label("Quib Bloom", Lettering.Outlined(1.7f, 0x14503a) with { Shadow = 0.08f }) { Y = 2.7f, MaxWidth = 10 });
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
        scenery.Zoom = View.Height / View.MinHeight;
        var beat = (float)Time.UnscaledNow * MathF.Tau / 2.4f;
        emblem.Rotation = 1.5f * MathF.Sin(beat / 2);
        emblem.Y = 6.1f + 0.08f * MathF.Sin(beat);
    }
}
