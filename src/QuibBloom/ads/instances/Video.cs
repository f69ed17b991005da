/*
 * Defines what each network's rewarded video must offer, and creates one through the factories
 * subscribed to CreateInstance. Adapters fill in the abstract members, while the public checks
 * pass on to their Impl versions. An adapter can also hand its close callback to the safe
 * resolver, which calls it if the network stays silent after the game resumes.
 */
namespace Zintra.Promotion;

/// <summary>A source of rewarded videos, of whichever network has registered a factory.</summary>
public abstract class Video
{
    public readonly AdManager.AdType AdType = AdManager.AdType.VIDEO;
    public readonly AdManagerVideoCallbackListener admanagerCallback = new();
    public string zoneId = "";

    public delegate Video? Factory(string stype, string key1, string[] pID);

    public static event Factory? CreateInstance;

    public enum Result
    {
        COMPLETE_SHOW,
        USER_CANCELED,
        SHOW_FAILED,
        NOT_POSSIBLE_TO_SHOW,
        LOAD_TIMEOUT,
    }

    /// <summary>False while the source needs a connection that the device does not have.</summary>
    public abstract bool IsReachable { get; }

    public bool IsLoadable => IsLoadableImpl();

    public bool IsAvailable => IsAvailableImpl();

    public static Video? Create(string stype, string key1, string[] pID)
    {
        Debugger.Assert(stype != null, "Video.Create stype is null");
        Debugger.Assert(key1 != null, "Video.Create key1 is null");
        Debugger.Assert(pID != null, "Video.Create pID is null");
        // Without a subscriber this gives null; with several, all run and the value of the last is
        // the one returned.
        var video = CreateInstance?.Invoke(stype!, key1!, pID!);
        Debugger.Assert(video != null, $"Video.Create Fail : UnknownType {stype}");
        if (video != null)
        {
            // Set only after the factory has returned, so an adapter's constructor still sees the
            // empty default and must take the key from its own arguments.
            video.zoneId = key1!;
            Debugger.Verbose($"{stype}:{key1}] Video.Create Done");
        }

        return video;
    }

    public bool IsLoaded() => IsLoadedImpl();

    public abstract void Destroy();

    public abstract void Initialize();

    public abstract void Load(Action<bool>? onLoaded);

    public abstract void Show(string zone, Action? onShown, Action<Result>? onClosed);

    public abstract string GetNetworkAdapterName();

    /// <summary>
    /// The resolver is shared by all videos and holds one callback at a time. Once the network
    /// itself reports the close, SetResolved has to be called, or the callback is called a second
    /// time with this result.
    /// </summary>
    protected static void RegisterClosedCallbackSafeResolver(Action<Result> callback, Result result, float delay) =>
        AdManagerVideoClosedCallbackSafeResolver.SetCallback(callback, result, delay);

    protected abstract bool IsLoadedImpl();

    protected abstract bool IsLoadableImpl();

    protected abstract bool IsAvailableImpl();
}
