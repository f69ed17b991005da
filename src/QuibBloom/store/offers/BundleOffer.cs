namespace QuibBloom;

/// <summary>An offer that introduces itself with a popup, and only from then on stands in the store.</summary>
public abstract class BundleOffer<T>(string seenKey) : Singleton<T>, ISpecialBundleInfo where T : class, new()
{
    /// <summary>Any write marks it seen, for good, and does not save.</summary>
    public bool HadSeenPopup
    {
        get => Preferences.GetInt(seenKey, 0) == 1;
        set => Preferences.SetInt(seenKey, 1);
    }

    public bool IsOnStore => IsAvailable() && HadSeenPopup;

    public abstract bool IsAvailable();

    public virtual TimeSpan GetRemainTime() => TimeSpan.Zero;
}
