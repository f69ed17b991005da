namespace QuibBloom;

/// <summary>The strips at the top and bottom of the window that a notch or a system bar covers.</summary>
public static class SafeArea
{
    public static bool IsNoSafearea => View.CoveredPixels == (0, 0);

    public static float NotchHeightInPixel => View.CoveredPixels.Top;

    public static float BottomNotchHeightInPixel => View.CoveredPixels.Bottom;

    public static float NotchHeightInUnit() => NotchHeightInPixel / View.PixelsPerUnit;

    public static float BottomNotchHeightInUnit() => BottomNotchHeightInPixel / View.PixelsPerUnit;
}

/// <summary>Moves its object down below the notch.</summary>
public sealed class SafeAreaController : Component
{
    protected override void Awake() => Object.Y -= SafeArea.NotchHeightInUnit();
}

/// <summary>Records the room that an object wants above a bottom notch. It does not move the object.</summary>
public sealed class BottomNotchAnchor : Component
{
    public float offset;
}
