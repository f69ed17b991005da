namespace QuibBloom;

/// <summary>Keeps a screen that needs the playfield's whole height clear of the advert banner: it moves up and shrinks.</summary>
sealed class AboveBanner : ViewFitter
{
    protected override void Fit()
    {
        var bottom = QuibBannerAnchor.GetBannerPositionY();
        Object.Y = (View.Top + bottom) / 2;
        Object.Zoom = Math.Min(1, (View.Top - bottom) / View.MinHeight);
    }
}
