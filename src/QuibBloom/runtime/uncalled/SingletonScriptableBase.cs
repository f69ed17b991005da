using QorvModule.ResourceCacheSystem;

namespace QorvModule.Utility;

/// <summary>A module's JSON settings text, read once on first use. The game's own tables have a stricter base.</summary>
public abstract class SingletonScriptableBase<T> where T : SingletonScriptableBase<T>, new()
{
    static T? instance;

    /// <summary>Null while the text is missing; the next access tries again.</summary>
    public static T? Instance
    {
        get
        {
            if (instance == null)
            {
                instance = ResourcesCacheHelper.Load<T>(new T().GetPathUnderResourcesFolder());
                instance?.OnInitialize();
            }

            return instance;
        }
    }

    public abstract string GetPathUnderResourcesFolder();

    protected virtual void OnInitialize() { }
}
