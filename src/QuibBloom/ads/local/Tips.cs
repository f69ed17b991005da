namespace QuibBloom;

/// <summary>Playing tips of two short lines, each with a picture.</summary>
static class Tips
{
    const double BannerSeconds = 30;

    public static readonly (string Text, string Picture)[] All =
    [
        ("Bounce a shot off the wall\nto reach the tight spots.", "bubble-blue"),
        ("Pop high! Whatever hangs\nbelow comes tumbling down.", "bubble-red"),
        ("Wrong color? Tap the waiting\nbubble to swap the two.", "bubble-green"),
        ("Moves that are left at the end\nturn into extra points.", "bubble-yellow"),
        ("A baby that falls is saved too.\nCut what it hangs from!", "baby-happy"),
    ];

    static int shownCount;

    /// <summary>The index of the banner's tip.</summary>
    public static int OnBanner => (int)(Time.UnscaledNow / BannerSeconds) % All.Length;

    /// <summary>For a card, which must not repeat the banner under it.</summary>
    public static string Next()
    {
        var index = shownCount++ % All.Length;
        return index == OnBanner ? Next() : All[index].Text;
    }
}
