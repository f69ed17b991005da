namespace QuibBloom;

/// <summary>
/// Where the advert banner ends and how much of the playfield is left above it. Measured anew each time: windows change.
/// </summary>
public static class QuibBannerAnchor
{
    const float MarginWithoutBanner = 1;

    // Never cleared, so that buying the adverts away does not move the board in the middle of a session.
    static bool isBannerHeightOn;

    /// <summary>How far the banner reaches up into the playfield: not at all when it has the window's footer.</summary>
    internal static float BannerHeight => SpriteBannerAnchor.IsBannerActive && AdManager.Instance.Running && !View.HasFooter
        ? Math.Max(0, View.Window.Bottom + AdManager.GetBannerHeightInPixel() / View.PixelsPerUnit - View.Bottom)
        : 0;

    public static Vector2 GetScreenSize2() => View.Size;

    /// <summary>The lowest height in the world that content may use.</summary>
    public static float GetBannerPositionY()
    {
        if (Brimwell.IsRich || Wallet.GetItemCount(ItemId.AdFree) > 0)
        {
            return View.Bottom;
        }

        isBannerHeightOn = true;
        return View.Bottom + BannerHeight;
    }

    public static Vector2 GetScreenSize()
    {
        var height = View.Top - GetBannerPositionY();
        return new(View.Width, isBannerHeightOn ? height : height - MarginWithoutBanner);
    }

    /// <summary>The widest spacing below the given one that divides the span between the two objects evenly.</summary>
    public static float GetWidgetInterval(SceneObject topMask, SceneObject bottomMask, float originalwidgetInterval)
    {
        var span = Math.Abs(topMask.Y - 2) + Math.Abs(bottomMask.Y);
        return span / (MathF.Truncate(span / originalwidgetInterval) + 1);
    }

    public static void SetBottomPosition(SceneObject bottom) => bottom.Y = GetBannerPositionY();
}
