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

    static Sprite Cheerer(float x, float tilt) => Babies.Cheering(new(x, 1), 1.5f, tilt);
}
