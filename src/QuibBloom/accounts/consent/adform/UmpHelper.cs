namespace QorvPlatform.Ump;

/// <summary>The way to the ad network's consent form.</summary>
public static class UmpHelper
{
    static IUmpConsent? umpConsent;

    static Task<UmpResult> NoProvider =>
        Task.FromResult(new UmpResult(UmpStatusType.NoInstance, "IUmpConsent impl does not exist"));

    public static void SetUmpConsent(IUmpConsent? consent)
    {
        Debugger.Assert(consent != null, "UmpHelper.SetUmpConsent consent is null");
        umpConsent = consent;
    }

    public static Task<UmpResult> ShowConsent() => umpConsent?.Show() ?? NoProvider;

    public static Task<UmpResult> ShowConsentAgain() => umpConsent?.ShowAgain() ?? NoProvider;
}

/// <summary>Somebody who can put the ad-consent form before the player.</summary>
public interface IUmpConsent
{
    /// <summary>Shows the form that was prepared at the start, if one is needed.</summary>
    Task<UmpResult> Show();

    /// <summary>Checks anew, and shows the form wherever consent is needed at all.</summary>
    Task<UmpResult> ShowAgain();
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
