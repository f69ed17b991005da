namespace QuibBloom;

/// <summary>The picture of a notice, floating before slowly turning rays.</summary>
sealed class NoticePicture : SceneObject
{
    static readonly Color Gold = Palette.Honey;

    public NoticePicture(string image, float height = 2.9f) => Children.Add(
    [
        new Sprite("fx-rays") { Width = height * 1.4f, Tint = Gold, Components = { new RotationLoop { speed = -0.25f } } },
        new Sprite(image) { Height = height, Components = { new AnimateUpDown { offset = new(0, 0.08f), duration = 1.2f } } },
    ]);
}
