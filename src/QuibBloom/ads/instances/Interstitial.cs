/*
 * Defines what each network's interstitial must offer and how one is made without knowing the
 * network. An adapter subscribes to CreateInstance beforehand; Create then asks the subscribers
 * for an object that fits the type name. The public checks pass on to the Impl methods, which the
 * adapter fills in.
 */
namespace Zintra.Promotion;

/// <summary>A full-screen advert between two screens, of whichever network has registered a factory.</summary>
public abstract class Interstitial
{
    public readonly AdManager.AdType AdType = AdManager.AdType.INTERSTITIAL;
    public readonly AdManagerInterstitialCallbackListener admanagerCallback = new();

    public delegate Interstitial? Factory(string stype, string key1, string[] pID);

    public static event Factory? CreateInstance;

    public enum Result
    {
        CLICKED,
        CLOSED,
        SHOW_FAILED,
        NOT_POSSIBLE_TO_SHOW,
        NOT_LOADED,
    }

    public bool IsLoadable => IsLoadableImpl();

    public static Interstitial? Create(string stype, string key1, string[] pID)
    {
        Debugger.Assert(stype != null, "Interstitial.Create stype is null");
        Debugger.Assert(key1 != null, "Interstitial.Create key1 is null");
        Debugger.Assert(pID != null, "Interstitial.Create pID is null");
        // The result is null when nobody has subscribed. With several subscribers each one is
        // called, but an event call returns only the value of the last, so the order of
        // subscription matters.
        var interstitial = CreateInstance?.Invoke(stype!, key1!, pID!);
        Debugger.Assert(interstitial != null, $"Interstitial.Create Fail : UnknownType {stype}");
        // May be null for an unknown type, as the return type says, so callers have to check it.
        return interstitial;
    }

    public bool IsLoaded(string zone) => IsLoadedImpl(zone);

    public abstract void Initialize();

    public abstract void Load(Action<bool>? onLoaded);

    public abstract void Show(string zone, Action? onShown, Action<Result>? onClosed);

    public abstract void Destroy();

    public abstract string GetNetworkAdapterName();

    protected abstract bool IsLoadedImpl(string zone);

    protected abstract bool IsLoadableImpl();
}
