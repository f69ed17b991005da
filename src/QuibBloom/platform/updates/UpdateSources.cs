namespace QorvModule.StoreUpdateBase;

/// <summary>Knows the newest version that the store offers.</summary>
public interface IStoreVersionGetter
{
    Task<QorvVersion> Get(CancellationToken cancellationToken);
}

/// <summary>Knows which versions players should move to.</summary>
public interface IVersionSuggestionsGetter
{
    Task<List<VersionSuggestion>> Get(CancellationToken cancellationToken);
}

/// <summary>The store's own update screen.</summary>
public interface ISystemUpdatePopupHandler
{
    bool IsAvailable();

    Task Show();
}

/// <summary>Knows the version that is running.</summary>
public sealed class LocalVersionGetter
{
    public Task<QorvVersion> Get(CancellationToken cancellationToken) =>
        Task.FromResult(new QorvVersion(Application.Version, NativeInterface.GetBundleVersionCode()));
}
