namespace Zintra.Promotion;

/// <summary>A place where an interstitial may show: a popup's or scene's name, "YTIME" (a cleared level) or "resume".</summary>
public sealed class InterstitialZone
{
    public string Name = "";
    public WHEN When;

    /// <summary>Seconds that must have passed since the last full-screen advert.</summary>
    public int Interval;

    public enum WHEN
    {
        NONE,
        IN,
        OUT,
    }

    public bool IsStatusMatch(string? condition, WHEN when) => Name == condition && When == when;

    public override string ToString() => $"Zone ({Name}) When ({When}) Interval ({Interval})";
}

public sealed class InterstitialZoneList
{
    public InterstitialZone[] list = [];
}
