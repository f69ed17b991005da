namespace QuibBloom;

/// <summary>The picture of something on sale, before slowly turning rays of light.</summary>
public sealed class Showpiece : SceneObject
{
    const float RaysShare = 1.35f;

    public Showpiece(float width)
    {
        Glow = Add(new Sprite("fx-rays") { Width = width * RaysShare, Alpha = 0.7f });
        Glow.Components.Add(new RotationLoop { speed = 0.2f });
        Picture = Add(new Sprite { Width = width, Height = width });
    }

    public Sprite Glow { get; }

    public Sprite Picture { get; }
}
