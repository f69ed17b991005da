using Zintra.Promotion;

namespace QuibBloom;

public enum MediationInitTiming
{
    WithAdManager,
    NextFrame,
}

/// <summary>What the ad manager needs of an ad network beside its single adverts.</summary>
public interface IMediationHelper
{
    void Initialize();

    void SetAdsMuted(bool muted);

    int GetBannerHeightInPixel(AdSize adSize);
}
