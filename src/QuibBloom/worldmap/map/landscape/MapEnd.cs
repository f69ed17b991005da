namespace QuibBloom;

/// <summary>The sign after the last level, before the wall of cloud that closes the map.</summary>
sealed class MapEnd : SceneObject
{
    const float BankY = 2.9f;

    static readonly Art Bank = Art.Get("map-cloud-bank")!;

    public MapEnd() => Add(new Sprite("map-sign")
    {
        Children =
        {
            new Label("More levels\ncoming soon!", Lettering.Outlined(0.68f, Palette.Bark)) { Y = 0.45f, MaxWidth = 4.2f },
        },
    });

    protected override void Draw(Painter painter) =>
        Landscape.DrawAcross(painter, Bank, BankY, Vector2.One, Landscape.WindowFrom(this));
}
