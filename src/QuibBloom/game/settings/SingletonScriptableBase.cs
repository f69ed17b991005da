namespace QuibBloom;

/// <summary>A settings table that is read once, from <c>assets/settings/NAME.json</c>, and kept for the run.</summary>
public abstract class SingletonScriptableBase<T> where T : SingletonScriptableBase<T>, new()
{
    const string Suffix = ".asset";

    /// <summary>The table, or an empty one when its file is missing.</summary>
    public static T Instance => field ??= Load();

    public virtual string GetPathUnderResourcesFolder() => typeof(T).Name + Suffix;

    static T Load()
    {
        var empty = new T();
        return SettingsAsset.Load<T>(empty.GetPathUnderResourcesFolder().Replace(Suffix, "")) ?? empty;
    }
}
