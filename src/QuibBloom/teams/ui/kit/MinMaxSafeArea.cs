namespace Utility.Global;

/// <summary>Pulls an object that is as tall as the view part of the way out from under a notch or a system bar, once.</summary>
public sealed class MinMaxSafeArea : Component
{
    const float Share = 0.4f;

    public void ApplySafeArea()
    {
        var top = Share * SafeArea.NotchHeightInUnit();
        var bottom = Share * SafeArea.BottomNotchHeightInUnit();
        Object.Y += (bottom - top) / 2;
        Object.Zoom *= 1 - (top + bottom) / View.Height;
    }

    protected override void Awake() => ApplySafeArea();
}
