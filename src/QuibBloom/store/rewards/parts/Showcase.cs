namespace QuibBloom;

/// <summary>A window into the wood on a panel, with light behind whatever is put into it.</summary>
public sealed class Showcase : SceneObject
{
    const float Width = 7.4f;
    const float Rim = 0.3f;

    public Showcase(float height, float lightY = 0)
    {
        var size = new Vector2(Width, height);
        Light = new PrizeLight(Width) { Y = lightY };
        Children.Add(
        [
            new Sprite("window") { Size = size },
            new Mask(size - new Vector2(Rim)) { CornerRadius = Rim, Children = { Light } },
        ]);
    }

    public PrizeLight Light { get; }
}
