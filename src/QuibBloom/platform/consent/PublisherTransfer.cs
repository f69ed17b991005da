namespace QorvPlatform.Core;

/// <summary>Consent was given to one publisher: under another, the player is asked again.</summary>
public static class PublisherTransfer
{
    public const string BEFORE_PUBLISHER_KEY = "publishertransfer_before_publisher_key";

    // This publisher took the game over before the key existed, so a missing key may mean an inherited install.
    const string EditionPublisher = "ternwick";

    public enum PublisherTransferState
    {
        NotInitialized,
        NotInitializedTernwick,
        PublisherMatched,
        PublisherNotMatched,
    }

    /// <summary>Load phase: before the first scene.</summary>
    public static void Init()
    {
        var state = GetTransferState(out var currentPublisher);
        Debugger.Verbose($"PublisherTransfer. state:{state}");
        if (state == PublisherTransferState.PublisherMatched)
        {
            return;
        }

        Preferences.SetString(BEFORE_PUBLISHER_KEY, currentPublisher);
        if (state != PublisherTransferState.NotInitialized)
        {
            DeleteConsent();
        }

        Preferences.Save();
    }

    static PublisherTransferState GetTransferState(out string currentPublisher)
    {
        currentPublisher = PlatformContext.ConfigurationTable.pubid ?? "";
        var earlierPublisher = Preferences.GetString(BEFORE_PUBLISHER_KEY);
        if (string.IsNullOrWhiteSpace(earlierPublisher))
        {
            return currentPublisher.Equals(EditionPublisher, StringComparison.OrdinalIgnoreCase)
                ? PublisherTransferState.NotInitializedTernwick
                : PublisherTransferState.NotInitialized;
        }

        return earlierPublisher == currentPublisher
            ? PublisherTransferState.PublisherMatched
            : PublisherTransferState.PublisherNotMatched;
    }

    static void DeleteConsent()
    {
        Debugger.Info("PublisherTransfer.DeleteConsent");
        Platform.SetConsentAgree(Platform.CONSENT.TOS_Agreed, false);
        Platform.SetConsentAgree(Platform.CONSENT.Targeting_Ads_Agreed, false);
    }
}
