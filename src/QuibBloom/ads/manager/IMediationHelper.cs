namespace Zintra.Promotion;

/// <summary>What the ad manager needs of an ad network beside its single adverts.</summary>
public interface IMediationHelper
{
    void Initialize();

    void SetAdsMuted(bool muted);

    int GetBannerHeightInPixel(AdSize adSize);
}
