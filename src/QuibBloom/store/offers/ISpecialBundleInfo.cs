namespace QuibBloom;

/// <summary>An offer that comes and goes.</summary>
public interface ISpecialBundleInfo
{
    bool IsAvailable();

    /// <summary>What is left of the offer's window; zero for an offer without one.</summary>
    TimeSpan GetRemainTime();
}
