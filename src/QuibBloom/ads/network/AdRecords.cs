namespace QuibBloom;

public enum AdPrecision
{
    Unknown,
    Estimated,
    PublisherProvided,
    Precise,
}

/// <summary>What one impression has earned, in millionths of the currency.</summary>
public sealed record AdValue(long Micros, AdPrecision Precision, string Currency);

/// <summary>Which of the mediated networks served an advert.</summary>
public sealed record AdResponse(string AdapterName, string Id);

/// <summary>In density-independent pixels; 0 leaves the measure to the network.</summary>
public sealed record BannerSize(int Width, int Height, bool IsAdaptive = false);

public sealed record AdRequest(IReadOnlyDictionary<string, string> Extras)
{
    /// <summary>Asks for adverts that are not personalised where the player had a say and has not agreed.</summary>
    public static AdRequest ForThisPlayer() =>
        new(new Dictionary<string, string> { ["npa"] = Platform.IsEU() && !Platform.IsTargetingAdsAgreed ? "1" : "0" });
}
