namespace QorvModule.Utility;

/// <summary>Adjusts the area of the <see cref="ExtensibleSafeArea"/> on the same object. In an area y is up.</summary>
public abstract class AbstractSafeAreaExtension : Component
{
    public virtual bool NeedUpdate() => false;

    public virtual void ChangeSafeAreaInPixel(ref Rect area)
    {
    }

    /// <summary>In shares of the window.</summary>
    public abstract void ChangeSafeAreaInRatio(ref Rect area);
}

/// <summary>Fits its object, a <see cref="Space"/>, to the part of the window that nothing covers.</summary>
public sealed class ExtensibleSafeArea : Component
{
    const float FakeNotchShare = 0.05f;

    /// <summary>Pretends a notch at both ends, to try a layout.</summary>
    public bool fakeNotch;

    AbstractSafeAreaExtension[] extensions = [];

    public void UpdateAnchor()
    {
        var window = new Vector2(View.PixelWidth, View.PixelHeight);
        var fake = fakeNotch ? window.Y * FakeNotchShare : 0;
        var area = new Rect(0, View.CoveredPixels.Bottom + fake, window.X, window.Y - View.CoveredPixels.Top - fake);
        foreach (var extension in extensions)
        {
            extension.ChangeSafeAreaInPixel(ref area);
        }

        area = area.Transform(Matrix3x2.CreateScale(Vector2.One / window));
        foreach (var extension in extensions)
        {
            extension.ChangeSafeAreaInRatio(ref area);
        }

        ((Space)Object).Size = area.Size * View.Window.Size;
        Object.WorldPosition = (area.Center - new Vector2(0.5f)) * View.Window.Size;
    }

    protected override void Start()
    {
        extensions = [.. Object.Components.OfType<AbstractSafeAreaExtension>()];
        UpdateAnchor();
    }

    protected override void Update()
    {
        if (Array.Exists(extensions, static extension => extension.NeedUpdate()))
        {
            UpdateAnchor();
        }
    }
}
