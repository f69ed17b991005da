namespace QorvPlatform;

/// <summary>The calls that the platform makes of Firebase: its app, analytics, messaging and crash reporter.</summary>
public interface IFirebaseSdk
{
    event EventHandler<string>? TokenReceived;

    event EventHandler<FirebaseMessage>? MessageReceived;

    /// <summary>Nothing in a build without that package.</summary>
    IRemoteConfig? RemoteConfig { get; }

    /// <summary>True when everything that Firebase depends on is available.</summary>
    Task<bool> CheckAndFixDependenciesAsync();

    void CreateDefaultApp();

    void DisposeDefaultApp();

    void LogEvent(string eventName, FirebaseParameter[] parameters);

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

/// <param name="Value">A text or a double.</param>
public readonly record struct FirebaseParameter(string Name, object Value);

/// <summary>A push message as the SDK delivers it; any part may be missing.</summary>
public sealed record FirebaseMessage(string? Title, string? Body, IReadOnlyDictionary<string, string>? Data);
