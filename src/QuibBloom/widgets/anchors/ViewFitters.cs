namespace QuibBloom;

/// <summary>Fits its object to the view when it starts, and again whenever the window changes.</summary>
public abstract class ViewFitter : Component
{
    protected abstract void Fit();

    protected override void OnEnable()
    {
        View.Changed += Fit;
        Fit();
    }

    protected override void OnDisable() => View.Changed -= Fit;
}

/// <summary>Raises its object on tall screens.</summary>
public sealed class UIFloaterByAspectRatio : ViewFitter
{
    const double TallRatio = 1.9;
    const float Lift = 0.75f;

    protected override void Fit() => Object.Position = new(0, (double)View.PixelHeight / View.PixelWidth >= TallRatio ? Lift : 0);
}

/// <summary>
/// Scales a background, keeping its proportions, until it covers the playfield; a wide one covers the whole window.
/// </summary>
public sealed class BGStretch : ViewFitter
{
    public void StretchScale()
    {
        if (!Object.Bounds.IsEmpty)
        {
            var needed = (Object.Wide ? View.Window : View.Field).Size / Object.Bounds.Size;
            Object.Zoom = Math.Max(needed.X, needed.Y);
        }
    }

    protected override void Fit() => StretchScale();
}
