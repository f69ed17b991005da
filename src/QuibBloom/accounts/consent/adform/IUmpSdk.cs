namespace QorvPlatform.Ump;

/// <summary>The game's calls of the consent SDK. Each ends with the message of its error, or null for none.</summary>
public interface IUmpSdk
{
    /// <summary>Valid after a successful <see cref="Update"/>.</summary>
    ConsentStatus ConsentStatus { get; }

    Task<string?> Update(bool tagForUnderAgeOfConsent);

    Task<(IConsentForm? form, string? error)> LoadForm();
}

public interface IConsentForm
{
    /// <summary>Ends when the player has closed it and the answer is stored.</summary>
    Task<string?> Show();
}

public enum ConsentStatus
{
    Unknown,
    NotRequired,
    Required,
    Obtained,
}
