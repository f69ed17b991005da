namespace QorvPlatform;

/// <summary>The calls that the platform makes of Firebase: its app, analytics, messaging and crash reporter.</summary>
public interface IFirebaseSdk
{
    event EventHandler<string>? TokenReceived;

    event EventHandler<FirebaseMessage>? MessageReceived;

    /// <summary>True when everything that Firebase depends on is available.</summary>
    Task<bool> CheckAndFixDependenciesAsync();

    void CreateDefaultApp();

    void SetAnalyticsCollectionEnabled(bool isEnabled);

    void SetAnalyticsUserId(string userId);

    void SetUserProperty(string key, string value);

    void EnableTokenRegistrationOnInit();

    Task<string?> GetTokenAsync();

    void SetCrashUserId(string userId);

    void SetCrashCustomKey(string key, string value);

    void LogToCrashReport(string line);

    void ReportNonFatal(Exception error);
}

/// <summary>A push message as the SDK delivers it; any part may be missing.</summary>
public sealed record FirebaseMessage(string? Title, string? Body, IReadOnlyDictionary<string, string>? Data);
