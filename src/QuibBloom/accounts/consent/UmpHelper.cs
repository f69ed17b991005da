namespace QuibBloom;

/// <summary>Not available yet: the ad network's consent form. It answers that there is no form to show.</summary>
public static class UmpHelper
{
    public static bool HasForm => false;

    public static Task<UmpResult> ShowConsent() =>
        Task.FromResult(new UmpResult(UmpStatusType.NoInstance, "IUmpConsent impl does not exist"));

    public static Task<UmpResult> ShowConsentAgain() => ShowConsent();
}

/// <summary>What came of asking for the ad-consent form.</summary>
public sealed record UmpResult(UmpStatusType status, string message);

/// <summary>The states and outcomes of the ad-consent form.</summary>
public enum UmpStatusType
{
    NoInstance,
    BeforeLoad,
    UpdateError,
    LoadError,
    ShowError,
    NotRequired,
    Obtained,
    ReadyToShow,
    Agreed,
    Rejected,
}
