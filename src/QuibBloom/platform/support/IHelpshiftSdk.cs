namespace QorvPlatform.HelpHelpshift;

/// <summary>The calls that the game makes of the support SDK, which exists on phones only.</summary>
public interface IHelpshiftSdk
{
    void install(string? apiKey, string? domainName, string? appId, IReadOnlyDictionary<string, string> config);

    void registerDeviceToken(string token);

    void updateMetaData(IReadOnlyDictionary<string, string> metaData);

    void showFAQs();

    void showConversation();
}
