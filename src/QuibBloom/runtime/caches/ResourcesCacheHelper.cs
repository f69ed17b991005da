namespace QorvModule.ResourceCacheSystem;

/// <summary>Fills the caches from the settings texts that are named like their classes.</summary>
public static class ResourcesCacheHelper
{
    /// <summary>Takes a frame for each cache when somebody watches the progress, and no frame otherwise.</summary>
    public static async Task InitializeAsync(IProgress<float>? progress = null)
    {
        SpriteCacheHelper.InitializeManually(Load<SpriteCacheScriptable>());
        await Show(0.33f);
        MaterialCacheHelper.InitializeManually(Load<MaterialCacheScriptable>());
        await Show(0.66f);
        UiStyleCacheHelper.InitializeManually(Load<UiStyleCacheScriptable>());
        progress?.Report(1);

        Task Show(float share)
        {
            progress?.Report(share);
            return progress == null ? Task.CompletedTask : Frame.Next();
        }
    }

    /// <summary>Null when there is no such text.</summary>
    public static T? Load<T>(string? name = null) where T : class =>
        new JsonTextAssetLoader<T?>(name ?? typeof(T).Name, null).TryLoad(out var asset) ? asset : null;

    /// <summary>Hands the manager back, with an error line when there is none yet.</summary>
    internal static T? Expect<T>(T? manager, string assetName) where T : class
    {
        if (manager == null)
        {
            EngineLog.Error($"The cache is not initialized: no {assetName} is registered. Load one from assets/settings.");
        }

        return manager;
    }
}
