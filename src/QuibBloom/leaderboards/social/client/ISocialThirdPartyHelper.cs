namespace QorvPlatform.Social;

/// <summary>What differs from one game service to the next.</summary>
public interface ISocialThirdPartyHelper
{
    /// <summary>Prepares the service's client and makes it the active one.</summary>
    void Activate();

    /// <summary>Passes what the service knows of the signed-in player on to analytics.</summary>
    void SendPlayerStatData();

    void UnAuthenticate();
}

/// <summary>For a build without a game service.</summary>
public sealed class SocialThirdPartyMockHelper : ISocialThirdPartyHelper
{
    public void Activate() { }

    public void SendPlayerStatData() { }

    public void UnAuthenticate() { }
}
