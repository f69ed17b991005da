using static QuibBloom.ShopItem;

namespace QuibBloom;

/// <summary>
/// All that a purchase or a gift has brought, in the light over whatever is open. It takes no tap, nothing waits for it, and
/// it goes where such things are kept: coins and hearts to the counters at the top, boosters down to their bar.
/// </summary>
public sealed class Spoils : SceneObject
{
    const int Columns = 4;
    const float Column = 2.35f;
    const float Row = 2.3f;
    const float Rim = 0.8f;
    const float ShowSeconds = 1.5f;
    const float FlySeconds = 0.4f;
    const float Stagger = 0.06f;

    static readonly List<Package> waiting = [];
    static Spoils? shown;

    Spoils(Package[] goods)
    {
        Order = Layer.FlyIns;
        Wide = true;
        var rows = (goods.Length + Columns - 1) / Columns;
        var band = Add(new Sprite("ribbon-strip-prize") { Size = new(4 * View.Width, rows * Row + Rim) });
        var light = Add(new Sprite("fx-rays") { Width = 8, Tint = Palette.Gold, Alpha = 0.5f });
        band.ScaleTo(1, 0.2f).From(new(1, 0)).Ease(Ease.OutCubic);
        light.RotateBy(40, ShowSeconds + FlySeconds).Ease(Ease.Linear);
        foreach (var part in new SceneObject[] { band, light })
        {
            part.FadeTo(0, 0.25f).Delay(ShowSeconds + goods.Length * Stagger);
        }

        for (var i = 0; i < goods.Length; i++)
        {
            var inRow = Math.Min(Columns, goods.Length - i / Columns * Columns);
            Present(goods[i], i, new((i % Columns - (inRow - 1) / 2f) * Column, ((rows - 1) / 2f - i / Columns) * Row));
        }

        Tween.After(ShowSeconds + FlySeconds + goods.Length * Stagger, Destroy).Target(this);
    }

    /// <summary>
    /// Gifts may come several at once, with the next message already over the screen or while an earlier one is still shown: all
    /// that came is shown together when there is a free view of it. What has no picture, such as a season's pass, has a screen of
    /// its own.
    /// </summary>
    public static void Show(Package[] rewards)
    {
        var isFirst = waiting.Count == 0;
        waiting.AddRange(rewards.Where(reward => reward.count > 0 && ItemGainAnimation.SpriteOf(reward.itemId) != null));
        if (isFirst && waiting.Count > 0)
        {
            ShowWaiting().Forget();
        }
    }

    static async Task ShowWaiting()
    {
        await Frame.Until(() => shown is null or { IsDestroyed: true }
            && !SystemDialog.IsAnyOpen && !LoadingScene.IsShown && !Scene.IsSceneChanging);
        Package[] goods = [.. waiting.GroupBy(reward => reward.itemId).Select(Sum)];
        waiting.Clear();
        shown = World.Root.Add(new Spoils(goods));
        ZNSoundHelper.Play("common_treasure");
    }

    static Package Sum(IGrouping<string, Package> same) =>
        new() { itemId = same.Key, count = (int)Math.Min(same.Sum(reward => (long)reward.count), Wallet.Infinite - 1) };

    static string AmountOf(Package reward) => reward.itemId switch
    {
        ItemId.InfiniteMinutes => BundleContents.FormatMinutes(reward.count),
        ItemId.Coin => reward.count.Grouped(),
        _ => $"x{reward.count.Grouped()}",
    };

    static Vector2 HomeOf(string itemId) => itemId switch
    {
        ItemId.Coin => new Vector2(0, View.Top) + TopUI.ItemSpot,
        ItemId.InfiniteMinutes or ItemId.FreeHeart => new Vector2(0, View.Top) + TopUI.HeartSpot,
        _ => new(0, View.Bottom),
    };

    void Present(Package reward, int index, Vector2 place)
    {
        var item = Add(new SceneObject(reward.itemId)
        {
            Position = place,
            Zoom = 0,
            Children =
            {
                new Sprite("glow") { Width = 2.6f },
                new Sprite(ItemGainAnimation.SpriteOf(reward.itemId)) { Width = 1.6f, Y = 0.3f },
                new Label(AmountOf(reward), Lettering.Outlined(0.68f, Palette.Rust)) { Y = -0.58f, MaxWidth = 2.2f },
            },
        });
        new Sequence()
            .Wait(index * Stagger)
            .Append(item.ScaleTo(1, 0.3f).Ease(Ease.OutBack, 2.2f))
            .Wait(ShowSeconds - 0.3f)
            .Append(item.MoveTo(HomeOf(reward.itemId), FlySeconds).Ease(Ease.InBack))
            .Join(item.ScaleTo(0.3f, FlySeconds).Ease(Ease.InQuad))
            .Target(item)
            .Then(item.Destroy);
    }
}
