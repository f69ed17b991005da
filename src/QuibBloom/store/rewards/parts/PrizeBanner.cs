namespace QuibBloom;

/// <summary>The title of a reward that has no panel, with two babies cheering behind it.</summary>
public sealed class PrizeBanner : SceneObject
{
    readonly Label title = new("", Lettering.OnBanner) { Y = 0.28f, MaxWidth = 5 };

    public PrizeBanner(string text)
    {
        Text = text;
        Children.Add([Cheerer(-2.6f, 14), Cheerer(2.6f, -14), new Sprite(Skin.Normal.Banner) { Width = 8 }, title]);
    }

    public string Text
    {
        get => title.Text;
        set => title.Text = value;
    }

    static Sprite Cheerer(float x, float tilt) => new("baby-happy")
    {
        Position = new(x, 1),
        Width = 1.5f,
        Rotation = tilt,
        Components = { new AnimateUpDown { duration = x < 0 ? 0.36f : 0.42f } },
    };
}
