namespace QuibBloom;

/// <summary>
/// A pooled icon on its way into a counter. It flies at the top of the world, where no mask cuts it and no popup covers it,
/// and keeps aiming at its target should that move.
/// </summary>
public sealed class itemWidget : Recycler
{
    public const string Item = "ItemWidget";
    public const string Coin = "CoinWidget";

    public readonly Sprite sprite = new("daily_coin") { Width = 1 };

    public static itemWidget Take(string template, SceneObject from, float scale)
    {
        var flyer = ZNPool.GetItem<itemWidget>(template, World.Root)!;
        var icon = flyer.Object;
        icon.Order = Layer.FlyIns;
        icon.Alpha = 1;
        icon.Position = from.WorldPosition;
        icon.Zoom = scale * ZoomOf(from);
        return flyer;
    }

    public static float ZoomOf(SceneObject place) => Math.Abs(place.WorldScale.Y);

    public Tween FlyTo(SceneObject to, float seconds)
    {
        var start = Object.Position;
        return Tween.Value(0, 1, seconds, share => Object.Position = Vector2.Lerp(start, to.WorldPosition, share)).Target(Object);
    }

    public void PutAway()
    {
        if (!IsDestroyed)
        {
            ZNPool.Abandon(Object);
        }
    }

    protected override void Build() => Object.Children.Add(sprite);

    [Template(Item), Template(Coin)]
    static itemWidget Create() => new();
}
