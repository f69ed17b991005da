namespace QorvModule.Utility;

/// <summary>Shifts the area's upper and lower edge on a notched iPhone, by shares of the screen.</summary>
public sealed class IosNotchOffsetSafeAreaExtension : AbstractSafeAreaExtension
{
    public float topRatioOffset;
    public float bottomRatioOffset;

    /// <summary>Pretends to be on such a device, to try a layout.</summary>
    public bool fakeDevice;

    public static bool IsNotchDevice => OperatingSystem.IsIOS() && View.CoveredPixels != (0, 0);

    public override void ChangeSafeAreaInRatio(ref Rect area)
    {
        if (fakeDevice || IsNotchDevice)
        {
            area = area with { Bottom = area.Bottom + bottomRatioOffset, Top = area.Top + topRatioOffset };
        }
    }
}

/// <summary>Narrows the area to the middle of a window that is wider than the given proportion.</summary>
public sealed class PortraitSafeArea : AbstractSafeAreaExtension
{
    public float maxScreenWidth = 3;
    public float maxScreenHeight = 4;

    int previousWidth;
    int previousHeight;

    public override bool NeedUpdate()
    {
        var hasChanged = previousWidth != View.PixelWidth || previousHeight != View.PixelHeight;
        (previousWidth, previousHeight) = (View.PixelWidth, View.PixelHeight);
        return hasChanged;
    }

    public override void ChangeSafeAreaInRatio(ref Rect area)
    {
        var excess = Math.Max(0, 1 - maxScreenWidth / maxScreenHeight * View.PixelHeight / View.PixelWidth);
        area = area with { Left = area.Left + excess / 2, Right = area.Right - excess / 2 };
    }
}
