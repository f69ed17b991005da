namespace QorvPlatform;

/// <summary>The calls that are made of Firebase's remote configuration.</summary>
public interface IRemoteConfig
{
    FetchInfo LastFetch { get; }

    Task SetDefaultsAsync(IReadOnlyDictionary<string, string> defaults);

    Task FetchAsync(TimeSpan cacheExpiration);

    /// <summary>Makes the fetched values the ones that are read.</summary>
    Task ActivateAsync();

    string GetString(string key);
}

public sealed record FetchInfo(FetchStatus Status, FetchFailureReason Reason = default, DateTime ThrottledUntil = default);

public enum FetchStatus
{
    Success,
    Failure,
    Pending,
}

public enum FetchFailureReason
{
    None,
    Throttled,
    Error,
}
