namespace QorvPlatform;

public enum FirebaseType
{
    Mock,
    Implemented,
}

/// <summary>Says whether a real Firebase stands behind the platform.</summary>
public static class FirebaseHelper
{
    /// <summary>Set by a phone's launcher. Without one, the start-up check ends as "finished, not usable".</summary>
    public static IFirebaseSdk? Sdk { get; set; }

    public static FirebaseType ImplementationType => Sdk == null ? FirebaseType.Mock : FirebaseType.Implemented;
}
