/*
 * Lets a FullScreenSlot serve as an Interstitial. The slot keeps the advert, its status and its
 * loading, while this class passes calls on and translates how a showing ended. Both share
 * admanagerCallback: Show stores the caller's callbacks there, and the slot invokes OnAdShown from
 * it. OnRuntimeMethodLoad adds the factory that creates these adapters.
 */
namespace Zintra.Promotion;

public sealed class AdMobInterstitialImpl : Interstitial
{
    readonly FullScreenSlot slot;

    public AdMobInterstitialImpl(string key, string[]? pID = null)
    {
        Debugger.Assert(key != null, "AdMobInterstitialImpl key is null");
        slot = new(AdType, key ?? "", "admob", admanagerCallback);
        placementID = pID ?? ["none"];
    }

    public string[] placementID { get; }

    /// <summary>Load phase: before the first scene.</summary>
    public static void OnRuntimeMethodLoad() => CreateInstance += (_, key1, pID) => new AdMobInterstitialImpl(key1, pID);

    public override void Initialize() => Debugger.Verbose("AdMobInterstitialImpl] Initialize()");

    public override void Load(Action<bool>? onLoaded) => slot.Load(onLoaded);

    public override void Show(string zone, Action? onShown, Action<Result>? onClosed)
    {
        admanagerCallback.OnAdShown = onShown;
        admanagerCallback.OnAdClosed = onClosed;
        // Success, a close after the impression was recorded, becomes CLICKED. Failed and
        // LoadedTooLate both fall to the last arm and become SHOW_FAILED.
        slot.Show(zone, ending => admanagerCallback.OnAdClosed?.Invoke(ending switch
        {
            ShowEnding.Success => Result.CLICKED,
            ShowEnding.ClosedEarly => Result.CLOSED,
            ShowEnding.Refused => Result.NOT_LOADED,
            _ => Result.SHOW_FAILED,
        }));
    }

    public override void Destroy() => slot.Destroy();

    public override string GetNetworkAdapterName() => slot.NetworkAdapterName;

    protected override bool IsLoadedImpl(string zone) => slot.Status == AdStatus.Loaded;

    protected override bool IsLoadableImpl() => slot.IsLoadable;
}
