/*
 * Maps each key to one scene object, so a later Write under the same key replaces the earlier
 * object.
 */
namespace QorvModule;

/// <summary>Scene objects that have made themselves findable under a key.</summary>
public sealed class WhiteBoard : Singleton<WhiteBoard>
{
    readonly Dictionary<string, SceneObject> boards = [];

    public void Write(string key, SceneObject value) => boards[key] = value;

    public void Erase(string key) => boards.Remove(key);

    public SceneObject? Read(string key) => boards.GetValueOrDefault(key);

    /// <summary>
    /// A destroyed object counts as missing here, whereas the untyped Read still returns it.
    /// </summary>
    public T? Read<T>(string key) where T : class => Read(key) is { IsDestroyed: false } found ? found.Get<T>() : null;
}
