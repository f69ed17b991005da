/*
 * Asks Google Play for the offered version code and keeps the first successful answer for the life
 * of the object. Get first makes sure that AppUpdateHelper, whose state is shared with the update
 * screen, has heard from the store, then AskStore puts the question again through a fresh manager.
 * A failure at either step yields the running version instead.
 */
using QorvModule.StoreUpdateBase;

namespace QorvModule.StoreUpdateGoogleStore;

/// <summary>The version code that Google Play offers. When it does not say, as on a desktop, the game's own.</summary>
public sealed class GooglePlayStoreVersionGetter : IStoreVersionGetter
{
    const string Name = nameof(GooglePlayStoreVersionGetter);

    QorvVersion? cache;

    public async Task<QorvVersion> Get(CancellationToken cancellationToken)
    {
        if (cache is { } known)
        {
            Debugger.Verbose($"{Name}: has Cached: {known}");
            return known;
        }

        if (!AppUpdateHelper.IsInitialized)
        {
            Debugger.Verbose($"{Name}: Initialize AppUpdateHelper");
            await AppUpdateHelper.InitializeAsync(cancellationToken);
        }

        var ownVersion = new QorvVersion(Application.Version);
        if (!AppUpdateHelper.IsSuccess)
        {
            Debugger.Verbose($"{Name}: Initialize AppUpdateHelper Failed! Return {ownVersion}");
            return ownVersion;
        }

        try
        {
            // A null answer or an exception leaves the cache empty, so the next call asks again.
            // Cancellation is caught here too: a time-out gives the own version, not an exception.
            cache = await AskStore(cancellationToken);
        }
        catch (Exception error)
        {
            Debugger.Error(error.ToString());
        }

        return cache ?? ownVersion;
    }

    static async Task<QorvVersion?> AskStore(CancellationToken cancellationToken)
    {
        Debugger.Verbose($"{Name}: Start AppUpdateManager");
        // Plugin was set when the helper succeeded, because the helper returns early without one.
        var result = await AppUpdateHelper.Plugin!().GetAppUpdateInfo().WaitAsync(cancellationToken);
        if (!result.IsSuccessful)
        {
            Debugger.Verbose($"{Name}: appUpdateInfoOperation Failed. Load Default Version");
            Debugger.Verbose(result.Error);
            return null;
        }

        var version = new QorvVersion(result.Info.AvailableVersionCode);
        Debugger.Verbose($"{Name} Result: {result.Info}");
        Debugger.Verbose($"{Name}: Success: {version}");
        return version;
    }
}
