namespace QorvModule.ZNConsent;

/// <summary>The system's permission to track. A desktop has no such question, so a request ends at once, undecided.</summary>
public static class AppTracking
{
    public enum Answer
    {
        NOT_DETERMINED,
        RESTRICTED,
        DENIED,
        AUTHORIZED,
    }

    public static event Action<Answer>? OnAuthorizationRequestDone;

    public static Answer Status => Answer.NOT_DETERMINED;

    public static void RequestAuthorization() => OnAuthorizationRequestDone?.Invoke(Status);
}
