namespace QuibBloom;

/// <summary>Flies the icon of one gained item into its counter, with the screen locked.</summary>
public static class ItemGainAnimation
{
    public const float DUR = 0.66f;

    const string Key = "ItemGainAnimation";
    const float FadeSeconds = 0.33f;

    // Chosen so that, at the scales that screens usually ask for, an icon arrives as large as the counter's own.
    const float ItemWidth = 1.35f;
    const float HeartWidth = 2.1f;

    public static bool IsPlaying { get; private set; }

    /// <summary>The name of an item's sprite; null for an item that has none.</summary>
    public static string? SpriteOf(string itemId) =>
        BrimwellContext.Instance.GetInventoryItemByID(itemId) is { iconSpriteName: not "" and var icon } ? icon : null;

    /// <param name="onShow">Runs exactly once, after the lock is lifted, even when the target is destroyed in flight.</param>
    /// <returns>False, and nothing happens, while another item flies.</returns>
    public static bool Show(
        string itemId, SceneObject from, SceneObject to, Action? onShow,
        float startScale = 1, float endScale = 0, Ease ease = Ease.Linear)
    {
        if (IsPlaying)
        {
            return false;
        }

        var isHeart = itemId.Contains("heart");
        var isInfinite = itemId == ItemId.InfiniteMinutes;
        var flyer = itemWidget.Take(itemWidget.Item, from, startScale);
        flyer.sprite.Image = SpriteOf(itemId);
        flyer.sprite.Width = isHeart ? HeartWidth : ItemWidth;
        flyer.sprite.Zoom = isInfinite ? 1.2f : 1.6f;
        if (flyer.sprite.Image == null)
        {
            EngineLog.Warning($"The item '{itemId}' has no icon and flies unseen.");
        }

        var flight = new Sequence()
            .Append(flyer.FlyTo(to, DUR).Ease(ease))
            .Join(flyer.Object.ScaleTo(endScale * (isInfinite ? 1.33f : 1) * itemWidget.ZoomOf(to), DUR).Ease(ease));
        if (isHeart)
        {
            flight.Append(flyer.Object.FadeTo(0, FadeSeconds));
        }

        var hold = ScreenLock.Hold();
        flight.Id(Key).Target(to).OnKill(() =>
        {
            // Idle before the callback, which may well start the next flight.
            IsPlaying = false;
            flyer.PutAway();
            hold.Dispose();
            onShow?.Invoke();
        });
        IsPlaying = true;
        return true;
    }

    /// <summary>Ends the flight at once.</summary>
    public static void Skip() => Tweens.Complete(Key);
}
